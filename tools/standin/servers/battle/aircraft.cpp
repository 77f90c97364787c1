// Aircraft of captains' carriers: they may take off whenever they ask, others see them fly, and enemies' flak thins
// them out.
#include "data/tables/meta_data.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr float kFlakRange = 30, kFlakHits = 0.35f, kFlakDamage = 350, kPlaneStrength = 900;   // units; chance a second
constexpr double kNewPlane = 30;                                                               // seconds
constexpr std::uint32_t kFirstGroup = 1000;

static std::uint32_t UnitOf(std::uint32_t ship, std::uint32_t group) { return kFirstGroup + ship * 10 + group; }

void SeaBattle::OnTakeOff(std::uint32_t index, const TCM_WARPLANE_TAKEOFF& ask) {
  Ship* ship = mSea.Find(index);
  if (!ship || !ship->IsAfloat() || ask.Equipslots.empty()) return;
  Flight& flight = mFlights[{index, ask.GroupIndex}];
  flight.isUp = true, flight.isSeen = false, flight.place = ship->place;
  for (const std::uint32_t slot : ask.Equipslots) flight.planes[slot] = {.hitPoints = kPlaneStrength};
  const std::uint32_t unit = UnitOf(index, ask.GroupIndex);
  Tell(SM_INIT_WARPLANE, {.RoleIndex = index,
                          .UnitIndex = unit,
                          .GroupIndex = ask.GroupIndex,
                          .Position = ask.StartPosition,
                          .TargetPosition = ask.TargetPosition});
  Tell(SM_WARPLANE_TAKEOFF, {.Index = index,
                             .StartPosition = ask.StartPosition,
                             .TargetPosition = ask.TargetPosition,
                             .Equipslots = ask.Equipslots,
                             .GroupIndex = ask.GroupIndex,
                             .UnitIndex = unit});
}

void SeaBattle::OnFlight(std::uint32_t index, const TCM_WARPLANE_MOVE& move) {
  const auto flight = mFlights.find({index, move.GroupIndex});
  if (flight == mFlights.end() || !flight->second.isUp || !std::isfinite(move.current_x + move.current_z)) return;
  flight->second.place = {move.current_x, move.current_z};
  Tell(SM_WARPLANE_MOVE,
       {.GroupIndex = move.GroupIndex,
        .position_x = move.position_x,
        .position_y = move.position_y,
        .position_z = move.position_z,
        .Orientation = move.Orientation,
        .time = float(mSea.now),
        .Speed = move.Speed,
        .current_x = move.current_x,
        .current_y = move.current_y,
        .current_z = move.current_z,
        .Index = index,
        .UnitIndex = UnitOf(index, move.GroupIndex)},
       index);
  if (!std::exchange(flight->second.isSeen, true))   // their clients let it take off with its first move
    Tell(
        SM_APPEAR,
        {.Index = UnitOf(index, move.GroupIndex), .Position = Coordinate3D{.px = move.current_x, .pz = move.current_z}},
        index);
}

void SeaBattle::OnLanded(std::uint32_t index, std::uint32_t group) {
  const auto flight = mFlights.find({index, group});
  if (flight == mFlights.end() || !std::exchange(flight->second.isUp, false)) return;
  Tell(SM_WARPLANE_LAND, {.Index = index, .GroupIndex = group, .UnitIndex = UnitOf(index, group)});
}

// Clients show it, of all ships.
void SeaBattle::OrderFlak(std::uint32_t carrier, std::uint32_t group) {
  const Flight& flight = mFlights[{carrier, group}];
  for (const Ship& ship : mSea.ships)
    if (ship.camp != mSea.Find(carrier)->camp && ship.IsAfloat() &&
        glm::distance(ship.place, flight.place) < kFlakRange)
      for (const Weapon& weapon : ship.figures.weapons)
        if (weapon.kind == kFlakGun || weapon.kind == kFlak)
          Tell(SM_AUTO_FIRE, {.UnitIndex = ship.index,
                              .EquipSlot = std::uint32_t(weapon.slot),
                              .TargetIndex = UnitOf(carrier, group),
                              .TargetType = 1});
}

void SeaBattle::FireFlak() {
  for (auto& [key, flight] : mFlights) {
    const std::uint32_t index = key.first, group = key.second;
    Ship& carrier = *mSea.Find(index);
    if (flight.isUp) OrderFlak(index, group);
    for (auto& [slot, plane] : flight.planes) {
      if (plane.hitPoints <= 0) {
        if (mSea.now < plane.back || flight.isUp || !carrier.IsAfloat()) continue;
        plane.hitPoints = kPlaneStrength;
        Tell(SM_WARPLANE_REILVE, {.UnitIndex = index, .EquipSlot = slot, .ReLiveType = 1});
        continue;
      }
      for (Ship& ship : mSea.ships) {
        const bool isInReach = ship.camp != carrier.camp && ship.IsAfloat() && flight.isUp && plane.hitPoints > 0 &&
                               glm::distance(ship.place, flight.place) < kFlakRange;
        if (!isInReach || mSea.Random(0, 1) > kFlakHits) continue;
        const float lost = std::min(kFlakDamage, plane.hitPoints);
        plane.hitPoints -= lost;
        Tell(SM_WARPLANE_DAMAGE, {.UnitIndex = index,
                                  .EquipSlot = slot,
                                  .hp = std::uint32_t(plane.hitPoints),
                                  .Damage = std::uint32_t(lost),
                                  .Sourceindex = ship.index,
                                  .WarplaneIndex = UnitOf(index, group)});
        if (plane.hitPoints > 0) continue;
        plane.back = mSea.now + kNewPlane;
        ++ship.deeds[EReportField_BreakPlane], ++carrier.deeds[EReportField_BeBreakPlane];
        Tell(SM_WARPLANE_DIE, {.UnitIndex = index,
                               .EquipSlot = slot,
                               .BeKilledIndex = ship.index,
                               .GropIndex = group,
                               .WarplaneIndex = UnitOf(index, group)});
      }
    }
  }
}
}
