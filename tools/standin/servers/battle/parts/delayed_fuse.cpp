// Shells that lie in the hulls which they strike, and go off together when the skill is over.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// A shooter's entry in mHits means that her skill is working, even with no hits yet. Arm makes the
// entry, OnStruck counts into it, and Step takes it out and settles it once the buff has gone.
class DelayedFuses : public Part {
 public:
  using Part::Part;
  void Arm(Ship& ship, SeaSkill& skill);
  void TellHits(Ship& ship, SeaSkill& skill);
  void OnStruck(Ship& victim, Ship& by, int kind) override;
  void OnSunk(Ship& victim, Ship*) override;
  void Step(float) override;

 private:
  static constexpr int kMost = 20;                               // shells
  std::map<std::uint32_t, std::map<std::uint32_t, int>> mHits;   // by shooter and victim, while the skill works
  int CountOf(const Ship& ship) const;
};
const SkillRows kDelayedFuses{{ST_DelayFuseInfoSkill, OnPress(&DelayedFuses::Arm), AtStart(&DelayedFuses::TellHits)}};
}

int DelayedFuses::CountOf(const Ship& ship) const {
  // Adds up the shells in all her victims; a ship without an entry counts 0.
  int count = 0;
  if (const auto hits = mHits.find(ship.index); hits != mHits.end())
    for (const auto& [victim, shells] : hits->second) count += shells;
  return count;
}

void DelayedFuses::Arm(Ship& ship, SeaSkill& skill) {
  // The buff has to be there along with the entry, since Step takes an entry without a buff for a
  // skill that is over.
  mBattle.The<Skills>().Apply(ship, skill);
  mHits.try_emplace(ship.index);
  TellHits(ship, skill);
}
void DelayedFuses::OnStruck(Ship& victim, Ship& by, int kind) {
  // The limit of 20 is shared by all victims of one shooter. Hits beyond it are not counted.
  if (kind != kMainGun || !mHits.contains(by.index) || CountOf(by) >= kMost) return;
  ++mHits[by.index][victim.index];
  if (SeaSkill* skill = mBattle.The<Skills>().OfType(by, ST_DelayFuseInfoSkill)) TellHits(by, *skill);
}
// When the shooter herself sinks, her entry goes and the shells she has lodged never go off.
void DelayedFuses::OnSunk(Ship& victim, Ship*) {
  SeaSkill* skill = mHits.erase(victim.index) ? mBattle.The<Skills>().OfType(victim, ST_DelayFuseInfoSkill) : nullptr;
  if (skill) TellHits(victim, *skill);
}

void DelayedFuses::Step(float) {
  constexpr float kOfHull = 0.01f;   // that each shell takes
  mBattle.The<Skills>().ForEach(ST_DelayFuseInfoSkill, [&](Ship& ship, SeaSkill& skill) {
    if (!mHits.contains(ship.index) || ship.buffs.contains(skill.id)) return;
    // Taken out before any harm is done, so the loop runs over hits that nothing else can change,
    // and TellHits below reports the skill as off with 0 hits.
    const auto hits = mHits.extract(ship.index);
    // Each victim takes one blow for all her shells: 7 shells in a hull of 50000 make 0.07 * 50000
    // = 3500.
    for (const auto& [index, shells] : hits.mapped())
      if (Ship* victim = mBattle.AfloatShip(index))
        mBattle.Harm({*victim, &ship, kOfHull * float(shells) * victim->figures.hitPoints});
    TellHits(ship, skill);
  });
}
void DelayedFuses::TellHits(Ship& ship, SeaSkill& skill) {
  Tell(SM_SKILL_DELAY_FUSE_INFO, {.time = Now(),
                                  .skill_stdid = skill.id,
                                  .skill_state = mHits.contains(ship.index),
                                  .unitindex = ship.index,
                                  .hit_num = std::uint32_t(CountOf(ship)),
                                  .max_num = kMost});
}
}
