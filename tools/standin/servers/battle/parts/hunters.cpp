// Unseen torpedoes: a charge each, at the nearest enemy.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/parts/bombs.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// A press spends a charge in Hunt, and EachSecond brings charges back. Both go through Of, which
// sets up a ship's charges when they are first asked for, and both tell clients the new count.
class Hunters : public Part {
 public:
  using Part::Part;
  void Hunt(Ship& ship, SeaSkill& skill, const TCM_SKILL_GHOST_HUNTER&);
  void TellCharges(Ship& ship, SeaSkill& skill);
  void EachSecond() override;

 private:
  Charges& Of(const Ship& ship, const SeaSkill& skill);
  std::map<std::uint32_t, Charges> mCharges;   // by ship
};
const SkillRows kHunters{
    {ST_GhostHunter, OnPress(CM_SKILL_GHOST_HUNTER, &Hunters::Hunt), AtStart(&Hunters::TellCharges)}};
}

Charges& Hunters::Of(const Ship& ship, const SeaSkill& skill) {
  const StdSkill& rules = *skill.Rules();
  // Milliseconds in the table, seconds here. With 30000 and -1000 as the two parameters, level 5
  // would give (30000 - 4000) / 1000 = 26.
  const double takes = (rules.propid2_par1 + rules.propid2_par2 * float(skill.level - 1)) / 1000;
  // Three charges, made at the first call. Later calls find them and drop the arguments, so a
  // level that changes in battle wouldn't change the time.
  return mCharges.try_emplace(ship.index, 3, takes).first->second;
}

void Hunters::TellCharges(Ship& ship, SeaSkill& skill) {
  const Charges& charges = Of(ship, skill);
  Tell(SM_SKILL_GHOST_HUNTER_INFO, {.time = Now(),
                                    .skill_stdid = skill.id,
                                    .unCurBeans = charges.Count(),
                                    .unMaxBeans = charges.Most(),
                                    .unAddBeansCD = charges.Wait(mSea.now),
                                    .UnitIndex = ship.index});
}

void Hunters::Hunt(Ship& ship, SeaSkill& skill, const TCM_SKILL_GHOST_HUNTER&) {
  constexpr double kRuns = 3;   // seconds
  if (!Of(ship, skill).Spend(mSea.now)) return;
  // Aimed at where she will be if she holds her course: with a way of 2 units a second, 6 units
  // ahead. Without an enemy nothing is dropped, yet the charge is spent and the press is told all
  // the same.
  if (const auto enemies = mSea.EnemiesOf(ship); !enemies.empty())
    mBattle.The<Bombs>().Drop(
        {ship.index, enemies[0]->place + enemies[0]->Way() * float(kRuns), {8, 8}, 0, skill.Figure(), kTorpedo}, kRuns);
  Tell(SM_SKILL_GHOST_HUNTER, {.time = Now(), .skill_stdid = skill.id, .state = 1, .UnitIndex = ship.index});
  TellCharges(ship, skill);
}

void Hunters::EachSecond() {
  mBattle.The<Skills>().ForEach(ST_GhostHunter, [&](Ship& ship, SeaSkill& skill) {
    // Clients hear of it only when Refill reports a change, not every second.
    if (Of(ship, skill).Refill(mSea.now)) TellCharges(ship, skill);
  });
}
}
