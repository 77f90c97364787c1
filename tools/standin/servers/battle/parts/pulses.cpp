// Pulse mode: for a while a ship fires shells that paralyse whomever they come down near.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr std::uint32_t kPulses = 3;
constexpr double kModeLasts = 25;   // seconds
constexpr float kPulseReach = 15;   // units

namespace {
// Enter opens the mode, Shoot spends its shells, OnDown takes the client's report of where one
// fell, and Step closes the mode when its time is up.
class Pulses : public Part {
 public:
  using Part::Part;
  void Enter(Ship& ship, SeaSkill& skill);
  void Shoot(Ship& ship, SeaSkill& skill, const TCM_SKILL_EMP_ATTACK& shot);
  void OnDown(Ship& ship, SeaSkill& skill, const TCM_SKILL_EMP_ATTACK_OK& hit);
  void TellMode(Ship& ship, SeaSkill& skill);
  void Step(float) override;

 private:
  // Shells in the air are counted apart from those left, because they may come down after the mode
  // has ended. OnDown therefore asks for flying and not for isOn.
  struct Mode {
    double until = 0;
    std::uint32_t shells = 0, flying = 0;
    bool isOn = false;
  };
  std::map<std::uint32_t, Mode> mModes;   // by ship
};
const SkillRows kPulseSkills{{ST_EMPActiveSkill, OnPress(&Pulses::Enter), AtStart(&Pulses::TellMode)},
                             {ST_EMPAttackSkill, OnPress()}};
const SkillWords kPulseWords{{CM_SKILL_EMP_ATTACK, &Pulses::Shoot}, {CM_SKILL_EMP_ATTACK_OK, &Pulses::OnDown}};
}

void Pulses::Enter(Ship& ship, SeaSkill& skill) {
  // Replaces the whole entry: shells left from an earlier mode aren't added to the three, and the
  // count of flying ones starts again at 0.
  mModes[ship.index] = {.until = mSea.now + kModeLasts, .shells = kPulses, .isOn = true};
  TellMode(ship, skill);
}
void Pulses::TellMode(Ship& ship, SeaSkill& skill) {
  const Mode& mode = mModes[ship.index];
  // Before the first press until is 0, and after the mode it lies in the past. The max turns both
  // into 0 instead of a negative time.
  Tell(SM_SKILL_EMP_INFO, {.time = Now(),
                           .skill_stdid = skill.id,
                           .skill_state = mode.isOn,
                           .unitindex = ship.index,
                           .shell_max = kPulses,
                           .shell_count = mode.shells,
                           .radii = kPulseReach * 100,
                           .effect_time = float(std::max(mode.until - mSea.now, 0.) * 1000)});
}

// Shells have a skill of their own; clients name the mode's.
void Pulses::Shoot(Ship& ship, SeaSkill& skill, const TCM_SKILL_EMP_ATTACK& shot) {
  constexpr float kSpeed = 80;   // units a second
  Mode& mode = mModes[ship.index];
  SeaSkill* pulse = mBattle.The<Skills>().OfType(ship, ST_EMPAttackSkill);
  if (!mode.isOn || !pulse || !shot.Shells || !IsPlace(shot.Shells->AttackPosition)) return;
  // Use comes after the other checks, so a shot refused by them doesn't use the pulse skill.
  if (!mBattle.The<Skills>().Use(ship, *pulse)) return;
  // Can't fall below zero although it is unsigned: isOn is set together with three shells and
  // cleared when the last one goes, or by Step, which clears both.
  --mode.shells;
  ++mode.flying;
  Tell(SM_SKILL_EMP_ATTACK,
       {.UnitIndex = ship.index, .Shells = shot.Shells, .Speed = kSpeed, .time = Now(), .skill_stdid = skill.id});
  mode.isOn = mode.shells > 0;
  TellMode(ship, skill);
}
void Pulses::OnDown(Ship& ship, SeaSkill&, const TCM_SKILL_EMP_ATTACK_OK& hit) {
  Mode& mode = mModes[ship.index];
  SeaSkill* pulse = mBattle.The<Skills>().OfType(ship, ST_EMPAttackSkill);
  // Each report uses up one flying shell, so three shots allow three reports at most, and a report
  // without a shot does nothing.
  if (!mode.flying || !pulse || !IsPlace(hit.AttackPos)) return;
  --mode.flying;
  for (Ship* enemy : mSea.EnemiesOf(ship))
    if (glm::distance(enemy->place, At(hit.AttackPos)) < kPulseReach + enemy->figures.length / 2)
      Give(*enemy, *pulse, ship);
}

void Pulses::Step(float) {
  mBattle.The<Skills>().ForEach(ST_EMPActiveSkill, [&](Ship& ship, SeaSkill& skill) {
    Mode& mode = mModes[ship.index];
    // Holds once for each mode, since isOn is cleared inside; clients get a single message with no
    // shells and no time left. A mode that ended with its last shell is passed over.
    if (mode.isOn && mSea.now >= mode.until) {
      mode.isOn = false;
      mode.shells = 0;
      TellMode(ship, skill);
    }
  });
}
}
