// Spare aircraft replace all that are lost, at once.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr std::uint32_t kSpares = 3;

namespace {
class SpareAircraft : public Part {
 public:
  using Part::Part;
  void Replace(Ship& ship, SeaSkill& skill);
  void TellLeft(Ship& ship, SeaSkill& skill);

 private:
  // A ship without an entry counts as 0 used, since the lookups create it so.
  std::map<std::uint32_t, std::uint32_t> mUsed;   // by ship
};
const SkillRows kSpareAircraft{
    {ST_SpareHangarSkill, OnPress(&SpareAircraft::Replace), AtStart(&SpareAircraft::TellLeft)}};
}

void SpareAircraft::Replace(Ship& ship, SeaSkill& skill) {
  if (mUsed[ship.index] >= kSpares) return;
  bool helps = false;
  // All() covers the flights of every ship, so the planes are picked by the owner's index, and of
  // those only the ones without hit points.
  for (auto& [group, flight] : mBattle.The<Flights>().All())
    for (auto& [slot, plane] : flight.planes)
      if (group.first == ship.index && plane.hitPoints <= 0) {
        plane.back = 0;
        helps = true;
      }
  // Only a press that brought back at least one plane counts against the three. Otherwise the
  // clock that Use has just started is set to ready again.
  if (helps)
    ++mUsed[ship.index];
  else
    mBattle.The<Skills>().SetReady(ship, skill, 0);   // it isn't wasted
  TellLeft(ship, skill);
}

void SpareAircraft::TellLeft(Ship& ship, SeaSkill& skill) {
  // The subtraction can't fall below 0, because Replace stops at kSpares. After one replacement
  // clients read 2 of 3.
  Tell(SM_SKILL_SPARE_HANGAR, {.time = Now(),
                               .skill_stdid = skill.id,
                               .UnitIndex = ship.index,
                               .recover_num = kSpares - mUsed[ship.index],
                               .max_num = kSpares});
}
}
