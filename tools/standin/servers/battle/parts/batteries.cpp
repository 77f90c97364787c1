// A captain lays his secondary guns himself, in place of the main ones, until he switches back.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
class Batteries : public Part {
 public:
  using Part::Part;
  void Switch(Ship& ship, SeaSkill& skill) {
    mBattle.SetFlag(ship, kAimsSecondaryGuns, !ship.flags.contains(kAimsSecondaryGuns));
    TellNext(ship, skill);
  }
  void TellNext(Ship& ship, SeaSkill& skill) {
    const std::uint32_t nextPress = ship.flags.contains(kAimsSecondaryGuns) ? 1 : 2;   // back, or to them: its names
    Tell(SM_SKILL_SKILL_STATE, {.UnitIndex = ship.index, .skill_stdid = skill.id, .skill_state = nextPress});
  }
};
const SkillRows kBatteries{{ST_ControlViceMainBattery, OnPress(&Batteries::Switch), AtStart(&Batteries::TellNext)}};
}
}
