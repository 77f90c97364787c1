// Hits that a ship takes feed her rage. With enough of it she hunts one enemy, until she is told to stop or is calm.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Rage grows with strikes on a ship that has the skill. A press spends it on a hunt, which
// EachSecond drains and End closes. Both mHunts and the messages go by ship index, and Press, End
// and OnSunk change the Hunt before they tell of it, as TellHunt and TellRage read it from the
// map.
class Pursuit : public Part {
 public:
  using Part::Part;
  void Press(Ship& ship, SeaSkill& skill, const TCM_SKILL_COW& ask);
  void TellRage(Ship& ship, SeaSkill& skill);
  bool Allows(Ship& ship, const SeaSkill& skill) override;
  void OnStruck(Ship& victim, Ship&, int) override;
  void OnSunk(Ship& victim, Ship*) override;
  void EachSecond() override;

 private:
  static constexpr float kMost = 100;
  struct Hunt {
    float rage = 0;
    std::uint32_t target = 0;
    bool isOn = false;
  };
  void End(Ship& ship, SeaSkill& skill);
  void TellHunt(const Ship& ship, const SeaSkill& skill);
  std::map<std::uint32_t, Hunt> mHunts;   // by ship
};
const SkillRows kPursuit{{ST_MadoxSkill, OnPress(CM_SKILL_COW, &Pursuit::Press), AtStart(&Pursuit::TellRage)}};
}

bool Pursuit::Allows(Ship& ship, const SeaSkill& skill) {
  const Hunt& hunt = mHunts[ship.index];
  // During a hunt the press must pass at low rage too, since that same press stops it. Other
  // skills pass untouched.
  return skill.Type() != ST_MadoxSkill || hunt.isOn || hunt.rage >= skill.Rules()->propid1_par4;
}
void Pursuit::OnStruck(Ship& victim, Ship&, int) {
  constexpr float kOfHit = 6;
  SeaSkill* skill = mBattle.The<Skills>().OfType(victim, ST_MadoxSkill);
  Hunt& hunt = mHunts[victim.index];
  // No rage is gained during a hunt, so strikes can't prolong it. At the cap there is nothing new
  // to tell.
  if (!skill || hunt.isOn || hunt.rage >= kMost) return;
  // Each strike counts the same, whatever its damage: 96 and 6 would be 102, and stays at 100.
  hunt.rage = std::min(hunt.rage + kOfHit, kMost);
  TellRage(victim, *skill);
}

void Pursuit::Press(Ship& ship, SeaSkill& skill, const TCM_SKILL_COW& ask) {
  Hunt& hunt = mHunts[ship.index];
  if (hunt.isOn) return End(ship, skill);
  const Ship* target = mBattle.AfloatShip(ask.target_index);
  // This comes before the check of the target, so a press without a valid enemy gets a wait of 0
  // as well.
  mBattle.The<Skills>().SetReady(ship, skill, 0);   // she may stop at any time
  if (!target || target->camp == ship.camp) return;
  hunt.isOn = true;
  hunt.target = target->index;
  Tell(SM_SKILL_FIRE, {.time = Now(), .skill_stdid = skill.id, .UnitIndex = ship.index});
  mBattle.The<Skills>().Apply(ship, skill);
  TellHunt(ship, skill);
}
void Pursuit::EachSecond() {
  constexpr float kCalms = 6;   // a second
  mBattle.The<Skills>().ForEach(ST_MadoxSkill, [&](Ship& ship, SeaSkill& skill) {
    Hunt& hunt = mHunts[ship.index];
    if (!hunt.isOn) return;
    // From a full 100, sixteen seconds leave 4 and the seventeenth ends the hunt. The clamp gives
    // exactly 0, which the next test relies on.
    hunt.rage = std::max(hunt.rage - kCalms, 0.f);
    if (hunt.rage == 0 || !mBattle.AfloatShip(hunt.target)) {
      End(ship, skill);
      // The skill's full wait is set here, when the hunt ends by calm or by the loss of its
      // target.
      return mBattle.The<Skills>().SetReady(ship, skill, skill.Takes());
    }
    mBattle.The<Skills>().Apply(ship, skill);
    TellRage(ship, skill);
  });
}
void Pursuit::End(Ship& ship, SeaSkill& skill) {
  // Must precede TellHunt, which sends isOn as the state. The target stays in the Hunt, so the
  // message still names it.
  mHunts[ship.index].isOn = false;
  mBattle.Take(ship, {skill.id});
  TellHunt(ship, skill);
}

void Pursuit::OnSunk(Ship& victim, Ship*) {
  SeaSkill* skill = mBattle.The<Skills>().OfType(victim, ST_MadoxSkill);
  if (!skill) return;
  // Cleared before End and TellRage, so that both messages carry no target and no rage.
  mHunts[victim.index] = {};
  End(victim, *skill);
  TellRage(victim, *skill);
}

void Pursuit::TellHunt(const Ship& ship, const SeaSkill& skill) {
  const Hunt& hunt = mHunts[ship.index];
  Tell(SM_SKILL_COW, {.time = Now(),
                      .target_index = hunt.target,
                      .skill_stdid = skill.id,
                      .state = hunt.isOn,
                      .UnitIndex = ship.index});
}
void Pursuit::TellRage(Ship& ship, SeaSkill&) {
  const Hunt& hunt = mHunts[ship.index];
  Tell(SM_SKILL_COW_STATE, {.time = Now(),
                            .state = hunt.isOn,
                            .mad_value = std::uint32_t(hunt.rage),
                            .UnitIndex = ship.index,
                            .max_value = std::uint32_t(kMost)});
}
}
