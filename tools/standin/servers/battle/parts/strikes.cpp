// Aircraft from afar: captains call them, and their bombs come down some seconds later.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/bombs.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
// Two skills with which a captain marks a place and bombs come down there after a fixed time. Both
// refuse what isn't a place, hand the area, damage and delay to Bombs, and then announce the
// strike. Nothing is kept here between calls. The one constant sets both the delay and the flight
// time that clients are told, so the bombs they see and the harm stay together.
constexpr std::uint32_t kBombFlies = 5000;   // ms

namespace {
class CalledStrikes : public Part {
 public:
  using Part::Part;
  void CallBomber(Ship& ship, SeaSkill& skill, const TCM_SKILL_SKY_BOMB& call);
  void CallBarrage(Ship& ship, SeaSkill& skill, const TCM_SKILL_AIRCARRIER_BOMB_ATK& call);
};
const SkillRows kCalledStrikes{
    {ST_XunYangBombStrikeSkill, OnPress(CM_SKILL_SKY_BOMB, &CalledStrikes::CallBomber)},
    {ST_LineDamageSkill, OnPress(CM_SKILL_AIRCARRIER_BOMB_ATK, &CalledStrikes::CallBarrage)}};
}

void CalledStrikes::CallBomber(Ship& ship, SeaSkill& skill, const TCM_SKILL_SKY_BOMB& call) {
  if (!IsPlace(call.AttackPos)) return;
  // A value of 500 is 10 units across. Bombs wants half of that, 5, hence the division by 100 and
  // not by 50.
  const auto diameter = std::uint32_t(skill.Value(2));   // fiftieths of a unit
  const float half = float(diameter) / 100;
  // Drop takes seconds, the message below milliseconds: 5000 becomes 5.
  mBattle.The<Bombs>().Drop({ship.index, At(call.AttackPos), {half, half}, 0, skill.Figure()}, kBombFlies / 1000.);
  // R carries the whole width as the skill has it, not the half that Drop was given.
  Tell(SM_SKILL_SKY_BOMB, {.time = Now(),
                           .AttackPos = call.AttackPos,
                           .ShipIndex = ship.index,
                           .skill_stdid = skill.id,
                           .FlyTime = kBombFlies,
                           .R = diameter});
}

void CalledStrikes::CallBarrage(Ship& ship, SeaSkill& skill, const TCM_SKILL_AIRCARRIER_BOMB_ATK& call) {
  constexpr glm::vec2 kStrip{30, 50};   // units, across and along, as the captain sees it
  if (!IsPlace(call.centrePosition)) return;
  // The half sizes are {15, 25}, turned by the captain's angle. The message below tells the full
  // 30 and 50, so both follow from kStrip.
  mBattle.The<Bombs>().Drop({ship.index, At(call.centrePosition), kStrip / 2.f, call.fAngle, skill.Figure(), kMainGun},
                            kBombFlies / 1000.);
  Tell(SM_SKILL_FIRE, {.skill_stdid = skill.id, .UnitIndex = ship.index});
  Tell(SM_SKILL_RECTANGLES_BOMB, {.time = Now(),
                                  .AttackPos = call.centrePosition,
                                  .ShipIndex = ship.index,
                                  .skill_stdid = skill.id,
                                  .FlyTime = kBombFlies,
                                  .fAngle = call.fAngle,
                                  .fWight = kStrip.x,
                                  .fHight = kStrip.y});
}
}
