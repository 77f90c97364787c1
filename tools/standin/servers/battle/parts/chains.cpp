// Chains hold an enemy: a captain frees himself link by link, the computer by luck. Who fails is hurt.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr std::uint32_t kLinks = 3;

namespace {
// A throw takes two requests, one as the chains fly and one as they arrive; the second puts the
// victim into mChains. From then on TellLink opens a link and OnLink judges it and opens the next,
// until one fails or all three are done. EachSecond judges for the computer's ships and for
// captains whose time runs out.
class Chains : public Part {
 public:
  using Part::Part;
  void OnThrown(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEATH_CHAIN_TARGET& ask);
  void OnLink(std::uint32_t index, const TCM_SKILL_DEATH_CHAIN_DETERMINE& judged);
  void EachSecond() override;

 private:
  void TellLink(std::uint32_t victim, std::uint32_t link);
  struct Chain {
    std::uint32_t skill = 0, by = 0;
    float damage = 0;
    List<int> links = List<int>(kLinks, int(ECHAIN_WAIT));
    double until = 0;   // the link that is tried now
  };
  // One chain for each victim: another that arrives replaces the first, with all links waiting
  // again.
  std::map<std::uint32_t, Chain> mChains;   // by whom they hold
  std::set<std::uint32_t> mFlying;          // by who has thrown them
};
const SkillRows kChains{{ST_DeathChainSkill, OnPress()}};
const SkillWords kChainWords{{CM_SKILL_DEATH_CHAIN_TARGET, &Chains::OnThrown}};
const Words kLinkWords{{CM_SKILL_DEATH_CHAIN_DETERMINE, &Chains::OnLink}};
}

void Chains::OnThrown(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEATH_CHAIN_TARGET& ask) {
  constexpr std::uint32_t kFlies = 0;
  const Ship* victim = mBattle.AfloatShip(ask.TarIndex);
  const bool isThrown = ask.status == kFlies;   // then it has come
  if (!victim || ship.camp == victim->camp) return;
  // The throw spends the skill; the arrival needs the entry in mFlying that the throw left and
  // erases it, so one throw can't hold two ships. The target is checked both times, since she may
  // have sunk meanwhile.
  if (isThrown ? !mBattle.The<Skills>().Use(ship, skill) : !mFlying.erase(ship.index)) return;
  Tell(SM_SKILL_DEATH_CHAIN_TARGET, {.time = Now(),
                                     .skill_stdid = skill.id,
                                     .atk_index = ship.index,
                                     .be_atk_index = ask.TarIndex,
                                     .status = ask.status});
  if (isThrown) return void(mFlying.insert(ship.index));
  mChains[victim->index] = {.skill = skill.id, .by = ship.index, .damage = skill.Figure()};
  TellLink(victim->index, 0);
}

// Here link is the next one to try. A failed link ends it at once, whatever the number; otherwise
// 3 means that links 0, 1 and 2 have held out and she is free. An open link has 11 seconds: 1
// before it shows and 10 to answer.
void Chains::TellLink(std::uint32_t victim, std::uint32_t link) {
  constexpr std::uint32_t kBegins = 1000, kLasts = 10000;   // ms
  Chain& chain = mChains[victim];
  const bool isTorn = chain.links.Contains(ECHAIN_FAILURE), isOver = isTorn || link >= kLinks;
  if (!isOver) {
    chain.links[link] = ECHAIN_DETERMINING;
    chain.until = mSea.now + (kBegins + kLasts) / 1000.;
  }
  Tell(SM_SKILL_DEATH_CHAIN, {.time = Now(),
                              .skill_stdid = chain.skill,
                              .be_atk_index = victim,
                              .angle = std::uint32_t(mSea.Random(25, 155)),
                              .remain_time = kBegins + kLasts,
                              .determine_index = isOver ? kLinks : link,
                              .chain_status = chain.links,
                              .status = isTorn   ? ECHAIN_FAILURE
                                        : isOver ? ECHAIN_SUCCESS
                                                 : ECHAIN_DETERMINING,
                              .delay_show_time = kBegins});
  if (!isOver) return;
  Ship& ship = *mSea.Find(victim);
  // Copied first, because chain refers to the entry that the next line erases.
  const Chain held = chain;
  mChains.erase(victim);
  if (isTorn && ship.IsAfloat()) mBattle.Harm({ship, mSea.Find(held.by), held.damage, kMissile});
}

void Chains::OnLink(std::uint32_t index, const TCM_SKILL_DEATH_CHAIN_DETERMINE& judged) {
  if (!mSea.Find(index)) return;                                                  // an onlooker
  if (!mChains.contains(index)) mChains[index] = {.skill = judged.skill_stdid};   // a scenario's, which only frightens
  // The index comes from a client; 3 or more would write beyond the list of links.
  if (judged.determine_index >= kLinks) return;
  mChains[index].links[judged.determine_index] = judged.result ? ECHAIN_SUCCESS : ECHAIN_FAILURE;
  TellLink(index, judged.determine_index + 1);
}

void Chains::EachSecond() {
  constexpr float kBreaksFree = 0.6f, kTries = 0.4f;
  // Goes through a copy, because OnLink can end a chain and erase it from mChains.
  for (const auto& [victim, chain] : std::map(mChains)) {
    // A link whose time is over always fails. A ship that no captain sails tries with a chance of
    // 0.4 each second and succeeds with 0.6, so she gets through all three in about 0.6 * 0.6 *
    // 0.6 = 22 of 100 cases, if none runs out of time.
    const bool isDue = mSea.now >= chain.until, tries = !mSea.Find(victim)->isSailed && mSea.Random(0, 1) < kTries;
    const auto link = std::ranges::find(chain.links, int(ECHAIN_DETERMINING)) - chain.links.begin();
    if (isDue || tries)
      OnLink(victim, {.skill_stdid = chain.skill,
                      .determine_index = std::uint32_t(link),
                      .result = !isDue && mSea.Random(0, 1) < kBreaksFree});
  }
}
}
