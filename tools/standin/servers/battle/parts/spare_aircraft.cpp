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
  void OnPress(Ship& ship, std::uint32_t skill);
  void OnAsked(Ship& ship, const TCM_SKILL_SPARE_HANGAR& ask) { TellLeft(ship.index, ask.Skill_Stdid); }

 private:
  void TellLeft(std::uint32_t index, std::uint32_t skill);
  std::map<std::uint32_t, std::uint32_t> mUsed;   // by ship
};
const Words kSpareWords{{CM_SKILL_SPARE_HANGAR, &SpareAircraft::OnAsked}};
const SkillRows kSpareSkill{{ST_SpareHangarSkill, &SpareAircraft::OnPress}};
}

void SpareAircraft::OnPress(Ship& ship, std::uint32_t skill) {
  mBattle.The<Skills>().Apply(ship, skill);
  if (mUsed[ship.index] >= kSpares) return;
  ++mUsed[ship.index];
  for (auto& [group, flight] : mBattle.The<Flights>().All())
    for (auto& [slot, plane] : flight.planes)
      if (group.first == ship.index && plane.hitPoints <= 0) plane.back = 0;
  TellLeft(ship.index, skill);
}

void SpareAircraft::TellLeft(std::uint32_t index, std::uint32_t skill) {
  Tell(SM_SKILL_SPARE_HANGAR, {.time = Now(),
                               .skill_stdid = skill,
                               .UnitIndex = index,
                               .recover_num = kSpares - mUsed[index],
                               .max_num = kSpares});
}
}
