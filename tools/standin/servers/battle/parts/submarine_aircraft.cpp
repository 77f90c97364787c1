// A submarine's aircraft strikes once where it was sent. It runs on charges.
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/PROTO_SKILL.h"
#include "tools/standin/servers/battle/parts/bombs.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/parts/skills.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
constexpr std::uint32_t kCharges = 2;
constexpr double kChargeTakes = 20;   // seconds

namespace {
class SubmarineAircraft : public Part {
 public:
  using Part::Part;
  void OnSent(Ship& ship, const TCM_SKILL_SUBMARINE_WARPLANE_TAKEOFF& ask);
  void OnArrived(Ship& ship);
  void TellState(const SeaCaptain& captain) override;
  void EachSecond() override;

 private:
  void TellCharges(std::uint32_t index, std::uint32_t skill);
  struct Aircraft {
    double until = 0;   // then it is gone
    glm::vec2 target{0};
    std::uint32_t charges = kCharges;
    double charged = 0;   // when the next one is
  };
  std::map<std::uint32_t, Aircraft> mAircraft;   // by ship
};
const Words kSubmarineAircraft{{CM_SKILL_SUBMARINE_WARPLANE_TAKEOFF, &SubmarineAircraft::OnSent},
                               {CM_WARPLANE_ARRIVED, &SubmarineAircraft::OnArrived}};
}

void SubmarineAircraft::OnSent(Ship& ship, const TCM_SKILL_SUBMARINE_WARPLANE_TAKEOFF& ask) {
  Aircraft& aircraft = mAircraft[ship.index];
  const Group group{ship.index, SubmarineAirforce};
  if (!IsPlace(ask.TargetPosition) || !IsPlace(ask.StartPosition) || !aircraft.charges ||
      mBattle.The<Flights>().IsUp(group))
    return;
  aircraft.until = mSea.now + 60, aircraft.target = At(ask.TargetPosition);
  if (aircraft.charges-- == kCharges) aircraft.charged = mSea.now + kChargeTakes;
  mBattle.The<Flights>().SendOne(group, ask.Skill_Stdid, {At(ask.StartPosition)}, {aircraft.target});
  TellCharges(ship.index, ask.Skill_Stdid);
}

void SubmarineAircraft::TellCharges(std::uint32_t index, std::uint32_t skill) {
  const Aircraft& aircraft = mAircraft[index];
  const double left = aircraft.charges < kCharges ? std::max(aircraft.charged - mSea.now, 0.) : 0;
  Tell(SM_SKILL_SUBMARINE_WARPLANE_INFO, {.time = Now(),
                                          .skill_stdid = skill,
                                          .Radius = 800,
                                          .UnitIndex = index,
                                          .beans_max = kCharges,
                                          .beans_cur = aircraft.charges,
                                          .beans_times = std::uint32_t(left * 1000),
                                          .add_times = std::uint32_t(kChargeTakes * 1000)});
}
void SubmarineAircraft::TellState(const SeaCaptain& captain) {
  const auto tell = [&](std::uint32_t skill) {
    if (TypeOf(skill) == ST_SubmarineAirforceSkill) TellCharges(captain.index, skill);
  };
  for (const int skill : mBattle.wishes.skills) tell(std::uint32_t(skill));
  for (auto& skill : captain.skills) tell(skill->skill_std_id);
}

void SubmarineAircraft::OnArrived(Ship& ship) {
  constexpr float kReach = 8;
  const auto aircraft = mAircraft.find(ship.index);
  if (aircraft == mAircraft.end() || aircraft->second.until <= mSea.now) return;
  mBattle.The<Bombs>().Drop({ship.index, aircraft->second.target, {kReach, kReach}}, 1);
  aircraft->second.until = mSea.now + 4;
}

void SubmarineAircraft::EachSecond() {
  for (auto& [index, aircraft] : mAircraft) {
    Flight& flight = mBattle.The<Flights>().Of({index, SubmarineAirforce});
    if (aircraft.charges < kCharges && mSea.now >= aircraft.charged)
      ++aircraft.charges, aircraft.charged = mSea.now + kChargeTakes, TellCharges(index, flight.skill);
    if (!flight.isUp || mSea.now < aircraft.until) continue;
    flight.isUp = false;
    Tell(SM_WARPLANE_LAND,
         {.Index = index, .GroupIndex = SubmarineAirforce, .UnitIndex = UnitOf({index, SubmarineAirforce})});
  }
}
}
