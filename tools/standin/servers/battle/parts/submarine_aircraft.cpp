// A submarine's aircraft strikes once where it was sent. It runs on charges.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/bombs.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
namespace {
// Sends one aircraft at a time for each ship, paid for from a store of charges. Send fixes target
// and damage and starts the flight; OnArrived drops the bombs when the arrival is reported;
// EachSecond refills the charges and ends the flight when its time has run out. The record's until
// first limits the flight and, after the bombs, says when the aircraft leaves.
class SubmarineAircraft : public Part {
 public:
  using Part::Part;
  void Send(Ship& ship, SeaSkill& skill, const TCM_SKILL_SUBMARINE_WARPLANE_TAKEOFF& ask);
  void OnArrived(Ship& ship);
  void TellCharges(Ship& ship, SeaSkill& skill);
  void EachSecond() override;

 private:
  // Stays in the map after the flight, because the charges live in it: two at most, 20 seconds for
  // each.
  struct Aircraft {
    double until = 0;   // then it is gone
    glm::vec2 target{0};
    float damage = 0;
    Charges charges{2, 20};
  };
  std::map<std::uint32_t, Aircraft> mAircraft;   // by ship
};
const SkillRows kSubmarineAircraft{{ST_SubmarineAirforceSkill,
                                    OnPress(CM_SKILL_SUBMARINE_WARPLANE_TAKEOFF, &SubmarineAircraft::Send),
                                    AtStart(&SubmarineAircraft::TellCharges)}};
const Words kSubmarineAircraftWords{{CM_WARPLANE_ARRIVED, &SubmarineAircraft::OnArrived}};
}

void SubmarineAircraft::Send(Ship& ship, SeaSkill& skill, const TCM_SKILL_SUBMARINE_WARPLANE_TAKEOFF& ask) {
  Aircraft& aircraft = mAircraft[ship.index];
  const Group group{ship.index, SubmarineAirforce};
  // Spend stands last, so that a bad place or an aircraft still up costs no charge.
  if (!IsPlace(ask.TargetPosition) || !IsPlace(ask.StartPosition) || mBattle.The<Flights>().IsUp(group) ||
      !aircraft.charges.Spend(mSea.now))
    return;
  // The limit for an aircraft whose arrival is never reported: sent at 100, it is gone at 160.
  aircraft.until = mSea.now + 60;
  aircraft.target = At(ask.TargetPosition);
  aircraft.damage = skill.Figure();
  mBattle.The<Flights>().SendOne(group, skill.id, {At(ask.StartPosition)}, {aircraft.target});
  // After Spend, so that the captain sees the lower count.
  TellCharges(ship, skill);
}

void SubmarineAircraft::TellCharges(Ship& ship, SeaSkill& skill) {
  // The lookup makes the record if there is none, and from then on EachSecond goes over this ship.
  const Charges& charges = mAircraft[ship.index].charges;
  Tell(SM_SKILL_SUBMARINE_WARPLANE_INFO, {.time = Now(),
                                          .skill_stdid = skill.id,
                                          .Radius = 800,
                                          .UnitIndex = ship.index,
                                          .beans_max = charges.Most(),
                                          .beans_cur = charges.Count(),
                                          .beans_times = charges.Wait(mSea.now),
                                          .add_times = std::uint32_t(charges.Takes() * 1000)});
}

void SubmarineAircraft::OnArrived(Ship& ship) {
  constexpr float kReach = 8;
  const auto aircraft = mAircraft.find(ship.index);
  // A report without a record, or after the time has run out, is ignored.
  if (aircraft == mAircraft.end() || aircraft->second.until <= mSea.now) return;
  // Uses the target and damage kept since Send; the report brings neither. The half sizes make an
  // area 16 units across.
  mBattle.The<Bombs>().Drop({ship.index, aircraft->second.target, {kReach, kReach}, 0, aircraft->second.damage}, 1);
  // The bombs fall after 1 second, so the aircraft leaves only after them. One that arrives at 130
  // is gone at 134 instead of at its old limit.
  aircraft->second.until = mSea.now + 4;
}

void SubmarineAircraft::EachSecond() {
  for (auto& [index, aircraft] : mAircraft) {
    // Counts on every ship with a record still being found.
    Ship& ship = *mSea.Find(index);
    Flight& flight = mBattle.The<Flights>().Of({index, SubmarineAirforce});
    // Refill is reached only if the skill was found, since the news of a new charge needs it.
    if (SeaSkill* skill = mBattle.The<Skills>().Find(ship, flight.skill); skill && aircraft.charges.Refill(mSea.now))
      TellCharges(ship, *skill);
    if (!flight.isUp || mSea.now < aircraft.until) continue;
    // Without this the landing would be told again at each later call.
    flight.isUp = false;
    Tell(SM_WARPLANE_LAND,
         {.Index = index, .GroupIndex = SubmarineAirforce, .UnitIndex = UnitOf({index, SubmarineAirforce})});
  }
}
}
