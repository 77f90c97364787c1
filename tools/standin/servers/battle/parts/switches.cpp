// Commanders' active skills. Most give a buff, some change what is open or stay on until they are pressed again.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/parts/skill_sets.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Press sorts active skills into three kinds: those that change skill sets go to SkillSets, plain
// ones are applied once, and switches are turned on or off by Turn. Stances come through Defend,
// where the client names the state it wants. Both switches and stances keep their ships in mOn,
// and what clients are told is read from there, so mOn has to change before TellState or
// TellStance is called.
class Switches : public Part {
 public:
  using Part::Part;
  void Press(Ship& ship, SeaSkill& skill);
  void TellState(Ship& ship, SeaSkill& skill);
  void Defend(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEFEND& ask);
  void TellStance(Ship& ship, SeaSkill& skill);
  void OnSunk(Ship& victim, Ship*) override;
  void EachSecond() override;

 private:
  void Turn(Ship& ship, SeaSkill& skill, bool isOn);
  bool IsOn(const Ship& ship) const { return mOn.contains(ship.index); }
  std::set<std::uint32_t> mOn;   // ships: each has one at most
};
const SkillRows kSwitches{
    {ST_ActiveSkill, OnPress(&Switches::Press), AtStart(&Switches::TellState)},
    {ST_DefendInfoSkill, OnPress(CM_SKILL_DEFEND, &Switches::Defend), AtStart(&Switches::TellStance)}};
}

static bool IsSwitch(const SeaSkill& skill) {
  constexpr int kHasTwoStates = 3;   // Skillactivating
  // A stance has another type and is never a switch, though its ship stands in mOn as well.
  return skill.Type() == ST_ActiveSkill && skill.Rules()->Skillactivating == kHasTwoStates;
}

void Switches::Press(Ship& ship, SeaSkill& skill) {
  // Asked before IsSwitch, here as in TellState, so a skill that changes sets never gets into mOn.
  if (ChangesSets(skill)) return mBattle.The<SkillSets>().Change(ship, skill);
  if (!IsSwitch(skill)) return mBattle.The<Skills>().Apply(ship, skill);
  const bool isOn = !IsOn(ship);
  if (isOn) mBattle.The<Skills>().SetReady(ship, skill, 0);   // it may be switched off at any time
  Turn(ship, skill, isOn);
}
void Switches::Turn(Ship& ship, SeaSkill& skill, bool isOn) {
  if (isOn) {
    mOn.insert(ship.index);
    mBattle.The<Skills>().Apply(ship, skill);
  } else {
    mOn.erase(ship.index);
    // The buff goes by the skill's own id.
    mBattle.Take(ship, {skill.id});
  }
  TellState(ship, skill);
}
void Switches::TellState(Ship& ship, SeaSkill& skill) {
  if (ChangesSets(skill)) return mBattle.The<SkillSets>().TellOpen(ship, skill);
  if (IsSwitch(skill))
    Tell(SM_SKILL_SKILL_STATE, {.UnitIndex = ship.index, .skill_stdid = skill.id, .skill_state = IsOn(ship)});
}

// What costs hull strength ends before it costs the ship.
void Switches::EachSecond() {
  // A share of the full hull: of 10000 points, 1000 is already too few to go on.
  constexpr float kLeast = 0.1f;
  for (const std::uint32_t index : std::set(mOn)) {
    Ship& ship = *mSea.Find(index);
    for (SeaSkill& skill : mBattle.The<Skills>().Of(ship)) {
      // Passes over her other skills, and over the skill of a ship that is in mOn for a stance.
      if (!IsSwitch(skill)) continue;
      if (ship.hitPoints > kLeast * ship.figures.hitPoints) return mBattle.The<Skills>().Apply(ship, skill);
      Turn(ship, skill, false);
      return mBattle.The<Skills>().SetReady(ship, skill, skill.Takes());
    }
  }
}

// A stance

void Switches::Defend(Ship& ship, SeaSkill& skill, const TCM_SKILL_DEFEND& ask) {
  // The wanted state comes with the message, so asking twice for the same one doesn't flip it, as
  // a second press of a switch would.
  if (ask.state) {
    mOn.insert(ship.index);
    Tell(SM_SKILL_FIRE, {.time = Now(), .skill_stdid = skill.id, .UnitIndex = ship.index});
  } else {
    mOn.erase(ship.index);
  }
  mBattle.Change(ship, skill, ask.state);
  TellStance(ship, skill);
}
void Switches::TellStance(Ship& ship, SeaSkill& skill) {
  Tell(SM_SKILL_DEFEND_INFO, {.time = Now(), .OwnerIndex = ship.index, .skill_stdid = skill.id, .state = IsOn(ship)});
}
void Switches::OnSunk(Ship& victim, Ship*) {
  // Erasing first makes the notices below say that it is off. A ship with nothing on has nothing
  // to end.
  if (!mOn.erase(victim.index)) return;
  for (SeaSkill& skill : mBattle.The<Skills>().Of(victim)) {
    if (skill.Type() == ST_DefendInfoSkill) {
      // A stance is undone through Change, the way Defend set it, not through Take.
      mBattle.Change(victim, skill, 0);
      TellStance(victim, skill);
    }
    if (IsSwitch(skill)) TellState(victim, skill);
  }
}
}
