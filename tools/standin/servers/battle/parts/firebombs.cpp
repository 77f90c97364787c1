// A press loads firebombs; the aircraft that are up throw them one by one.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/bombs.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
#include "tools/standin/servers/battle/parts/zones.h"
using namespace PROTO_ARENA_SKILL;
using PROTO_ARENA_LOGIC::SM_SKILL_USE_STATE;

namespace standin {
// Throw divides this by 1000, so Drop gets 1.2 seconds, while TellLeft sends the plain 1200.
constexpr std::uint32_t kFirebombs = 3, kBombTakes = 1200;   // ms
constexpr float kReach = 8;                                  // units

namespace {
class Firebombs : public Part {
 public:
  using Part::Part;
  void Load(Ship& ship, SeaSkill& skill);
  void Throw(Ship& ship, SeaSkill& skill, const TCM_SKILL_BURNBOMB_ATTACK& bomb);
  void TellLeft(Ship& ship, SeaSkill& skill);
  void OnFlightBegun(Ship& ship, std::uint32_t group) override;

 private:
  // Read with [], so a ship that has not loaded yet gets an entry of 0, which counts as none left.
  std::map<std::uint32_t, std::uint32_t> mLeft;   // by ship
};
const SkillRows kFirebombSkill{{ST_HangMuThrowSkill, OnPress(&Firebombs::Load), AtStart(&Firebombs::TellLeft)}};
const SkillWords kFirebombWords{{CM_SKILL_BURNBOMB_ATTACK, &Firebombs::Throw}};
}

void Firebombs::Load(Ship& ship, SeaSkill& skill) {
  // A press sets the number and doesn't add to it: with one bomb left she has three again, not
  // four.
  mLeft[ship.index] = kFirebombs;
  TellLeft(ship, skill);
}

void Firebombs::Throw(Ship& ship, SeaSkill& skill, const TCM_SKILL_BURNBOMB_ATTACK& bomb) {
  // The second test also keeps the count from being lowered below 0 further down.
  if (!IsPlace(bomb.AttackPos) || !mLeft[ship.index]) return;
  // The skill's figure is shared among the full load: a figure of 900 makes 300 for each bomb,
  // however many are left.
  mBattle.The<Bombs>().Drop({ship.index, At(bomb.AttackPos), {kReach, kReach}, 0, skill.Figure() / kFirebombs},
                            kBombTakes / 1000.);
  mBattle.The<Zones>().Add({.lasts = 6,
                            .by = ship.index,
                            .centre = At(bomb.AttackPos),
                            .radius = kReach,
                            .buff = {.id = kFire},
                            .helps = false});
  // The last bomb, from 1 to 0, also sends the skill's use state. The line after it tells the new
  // count in either case.
  if (!--mLeft[ship.index]) Tell(SM_SKILL_USE_STATE, {.UnitIndex = ship.index, .SkillId = skill.id});
  TellLeft(ship, skill);
}

void Firebombs::OnFlightBegun(Ship& ship, std::uint32_t) {   // whoever takes off carries them
  // There is no such skill on some ships, hence the pointer; they are told nothing.
  SeaSkill* skill = mBattle.The<Skills>().OfType(ship, ST_HangMuThrowSkill);
  if (skill && mLeft[ship.index]) TellLeft(ship, *skill);
}

void Firebombs::TellLeft(Ship& ship, SeaSkill& skill) {
  Flights& flights = mBattle.The<Flights>();
  // True while torpedo aircraft are up without bombers. With both up, or neither, air_type is 0.
  // OnFlightBegun calls this again because a take-off can change the answer.
  const bool isTorpedo = flights.IsUp({ship.index, TorpedoAirforce}) && !flights.IsUp({ship.index, BomberAirforce});
  Tell(SM_SKILL_BURNBOMB_INFO, {.time = Now(),
                                .skill_stdid = skill.id,
                                .unitindex = ship.index,
                                .use_count_max = kFirebombs,
                                .use_count = mLeft[ship.index],
                                .air_type = isTorpedo,
                                .bomb_time = kBombTakes,
                                .state = mLeft[ship.index] > 0});
}
}
