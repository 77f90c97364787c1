/*
 * Gives ships skills for a single use and takes them away again. A ship comes by one in two ways:
 * Fortune draws up to three for her captain to choose from, and Theft picks one of an enemy's at
 * random. Both end in Lend, which readies the skill and notes a loan with the time it ends.
 * EachSecond ends loans that are over, soon after the skill is used or when the time runs out, and
 * sinking ends them at once.
 */
#include "tools/standin/servers/battle/parts/lent_skills.h"

#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
const Joins<LentSkills> kLentSkills;

void LentSkills::Lend(Ship& ship, SeaSkill skill, Tells tells) {
  // The skill is a copy, so whatever uses and waiting time it came with are replaced: one use, and
  // ready now.
  skill.left = 1;
  skill.ready = 0;
  mLoans.push_back({ship.index, skill.id, mSea.now + kLent});
  Skills& skills = mBattle.The<Skills>();
  // Add is for lenders that leave the telling to the skills' part. Pushed straight into her list,
  // the skill comes without its messages, and the lender has to send his own.
  tells == kTells ? skills.Add(ship, skill) : skills.Of(ship).push_back(skill);
}
void LentSkills::EachSecond() {
  constexpr double kWorks = 10;   // seconds, in which clients may still tell of it
  for (Loan& loan : mLoans)
    if (const SeaSkill* skill = mBattle.The<Skills>().Find(*mSea.Find(loan.ship), loan.skill); skill && !skill->left)
      loan.until = std::min(loan.until, mSea.now + kWorks);
  // Over a copy, because End erases from mLoans and still reads the loan it was given.
  for (const Loan& loan : List<Loan>(mLoans))
    if (mSea.now >= loan.until) End(loan);
}
void LentSkills::OnSunk(Ship& victim, Ship*) {
  for (const Loan& loan : List<Loan>(mLoans))
    if (loan.ship == victim.index) End(loan);
}
void LentSkills::End(const Loan& loan) {
  mBattle.The<Skills>().Remove(*mSea.Find(loan.ship), loan.skill);
  std::erase_if(mLoans, [=](const Loan& one) { return one.ship == loan.ship && one.skill == loan.skill; });
}

namespace {
// Three skills that such ships can learn, to choose from. While the skill cools down luck may be tried once more.
class Fortune : public Part {
 public:
  using Part::Part;
  void Press(Ship& ship, SeaSkill& skill);
  void Answer(Ship& ship, SeaSkill& skill, const TCM_SKILL_COLDDOWNGAMBLING& ask);

 private:
  enum Ask { kOnceMore = 1, kState, kTakes };   // TCM_SKILL_COLDDOWNGAMBLING.type
  struct Luck {
    List<std::uint32_t> offered;
    double until = 0;
    std::uint32_t more = 0;   // times
  };
  void Offer(Ship& ship, SeaSkill& skill);
  void Take(Ship& ship, SeaSkill& skill, std::uint32_t chosen);
  void TellLuck(const Ship& ship, const SeaSkill& skill, std::uint32_t chosen = 0);
  std::map<std::uint32_t, Luck> mLuck;   // by ship
};
const SkillRows kFortune{{ST_ChooseSkill, OnPress(&Fortune::Press)}};
const SkillWords kFortuneWords{{CM_SKILL_COLDDOWNGAMBLING, &Fortune::Answer}};

// A skill of the locked enemy
class Theft : public Part {
 public:
  using Part::Part;
  void Steal(Ship& ship, SeaSkill& skill, const TCM_SKILL_STEAL_SKILL& ask);
};
const SkillRows kTheft{{ST_StealSkill, OnPress(CM_SKILL_STEAL_SKILL, &Theft::Steal)}};
}

void Fortune::Press(Ship& ship, SeaSkill& skill) {
  // Each press allows one more draw, so a captain sees two offers at most.
  mLuck[ship.index].more = 1;
  Offer(ship, skill);
}
void Fortune::Answer(Ship& ship, SeaSkill& skill, const TCM_SKILL_COLDDOWNGAMBLING& ask) {
  Luck& luck = mLuck[ship.index];
  if (ask.type == kTakes) return Take(ship, skill, ask.skill_stdid_choose);
  // When no try is left, this falls through to the answer for kState, and the client learns how
  // things stand.
  if (ask.type == kOnceMore && luck.more) {
    --luck.more;
    return Offer(ship, skill);
  }
  TellLuck(ship, skill);
}

void Fortune::Offer(Ship& ship, SeaSkill& skill) {
  constexpr std::size_t kOffered = 3;
  constexpr double kSeconds = 9;
  Luck& luck = mLuck[ship.index];
  luck.offered.clear();
  // Clients are told of 9 seconds but the answer is taken for 10, so that a choice made at the
  // last moment can still arrive.
  luck.until = mSea.now + kSeconds + 1;
  // Skills she has are left out. End removes a loan by the skill's id, so a lent double would put
  // her own at risk.
  for (const SeaSkill& one : AllSkills(ship.figures.id))
    if (!mBattle.The<Skills>().Find(ship, one.id)) luck.offered.push_back(one.id);
  std::shuffle(luck.offered.begin(), luck.offered.end(), mSea.random);
  // Cut after the shuffle, which makes it a random choice without doubles. If fewer than three are
  // left to learn, she is offered those.
  luck.offered.resize(std::min(luck.offered.size(), kOffered));
  Tell(SM_SKILL_CHOOSESKILL, {.time = Now(),
                              .skill_stdidbase = skill.id,
                              .skill_stdid = luck.offered,
                              .choosetime = std::uint32_t(kSeconds * 1000),
                              .UnitIndex = ship.index});
  TellLuck(ship, skill);
}
void Fortune::Take(Ship& ship, SeaSkill& skill, std::uint32_t chosen) {
  Luck& luck = mLuck[ship.index];
  if (!luck.offered.Contains(chosen) || mSea.now > luck.until) return;
  // One offer yields one skill: a second answer no longer finds its choice in the list.
  luck.offered.clear();
  mBattle.The<LentSkills>().Lend(ship, {.id = chosen, .level = kUsualLevel});
  TellLuck(ship, skill, chosen);
}
void Fortune::TellLuck(const Ship& ship, const SeaSkill& skill, std::uint32_t chosen) {
  Tell(SM_SKILL_CHOOSESKILLID, {.time = Now(),
                                .skill_stdid = skill.id,
                                .usetime = std::uint32_t(LentSkills::kLent * 1000),
                                .count = mLuck[ship.index].more,
                                .skill_stdidchoose = chosen,
                                .UnitIndex = ship.index});
}

void Theft::Steal(Ship& ship, SeaSkill& skill, const TCM_SKILL_STEAL_SKILL& ask) {
  Skills& skills = mBattle.The<Skills>();
  const Ship* enemy = mBattle.AfloatShip(ask.UnitIndex);
  List<SeaSkill> loot;   // that works on any ship
  if (enemy && enemy->camp != ship.camp)
    for (const SeaSkill& one : AllSkills(enemy->figures.id))
      if (one.Type() == ST_CommonSkill && !skills.Find(ship, one.id)) loot.push_back(one);
  // Nothing to steal, be it a friend, a sunk ship or an enemy without a fitting skill: the press
  // costs no waiting time. It also keeps the remainder below from dividing by zero.
  if (loot.empty()) return skills.SetReady(ship, skill, 0);
  SeaSkill stolen = loot[mSea.random() % loot.size()];
  stolen.level = kUsualLevel;
  // Told by the messages that follow, which name the stolen skill and its one use.
  mBattle.The<LentSkills>().Lend(ship, stolen, LentSkills::kIsTold);
  Tell(SM_SKILL_FIRE, {.time = Now(), .skill_stdid = skill.id, .UnitIndex = ship.index});
  Tell(SM_SKILL_STEAL_SKILLSTATE, {.time = Now(), .skill_stdidsteal = stolen.id, .UnitIndex = ship.index});
  Tell(SM_SKILL_COUNTLEFT, {.UnitIndex = ship.index, .skill_id = stolen.id, .count_left = 1});
}
}
