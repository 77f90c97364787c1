// A press loads firebombs; the aircraft that are up throw them one by one.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/parts/zones.h"
using namespace PROTO_ARENA_SKILL;
using PROTO_ARENA_LOGIC::SM_SKILL_USE_STATE;

namespace standin {
constexpr std::uint32_t kFirebombs = 3;

namespace {
class Firebombs : public Part {
 public:
  using Part::Part;
  void OnPress(Ship& ship, std::uint32_t skill);
  void OnThrown(Ship& ship, const TCM_SKILL_BURNBOMB_ATTACK& bomb);

 private:
  void TellLeft(std::uint32_t index, std::uint32_t skill);
  std::map<std::uint32_t, std::uint32_t> mLeft;   // by ship
};
const Words kFirebombWords{{CM_SKILL_BURNBOMB_ATTACK, &Firebombs::OnThrown}};
const SkillRows kFirebombSkill{{ST_HangMuThrowSkill, &Firebombs::OnPress}};
}

void Firebombs::OnPress(Ship& ship, std::uint32_t skill) {
  mBattle.The<Skills>().Apply(ship, skill);
  mLeft[ship.index] = kFirebombs;
  TellLeft(ship.index, skill);
}

void Firebombs::OnThrown(Ship& ship, const TCM_SKILL_BURNBOMB_ATTACK& bomb) {
  if (!IsPlace(bomb.AttackPos) || !mLeft[ship.index]) return;
  --mLeft[ship.index];
  mBattle.The<Zones>().Add(
      {.lasts = 6, .by = ship.index, .centre = At(bomb.AttackPos), .radius = 8, .buff = kFire, .helps = false});
  TellLeft(ship.index, bomb.Skill_Stdid);
}

void Firebombs::TellLeft(std::uint32_t index, std::uint32_t skill) {
  constexpr std::uint32_t kFlies = 1200;   // ms
  Flights& flights = mBattle.The<Flights>();
  const bool isTorpedo = flights.IsUp({index, TorpedoAirforce}) && !flights.IsUp({index, BomberAirforce});
  Tell(SM_SKILL_BURNBOMB_INFO, {.time = Now(),
                                .skill_stdid = skill,
                                .unitindex = index,
                                .use_count_max = kFirebombs,
                                .use_count = mLeft[index],
                                .air_type = isTorpedo,
                                .bomb_time = kFlies,
                                .state = mLeft[index] > 0});
  if (!mLeft[index]) Tell(SM_SKILL_USE_STATE, {.UnitIndex = index, .SkillId = skill});
}
}
