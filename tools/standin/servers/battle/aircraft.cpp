// Aircraft of captains' carriers: they may take off whenever they ask, others see them fly, and enemies' flak thins
// them out.
#include "battle/aircraft/air_types.h"
#include "battle/skills/fighter_skills.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// A plane stands two flak hits and falls to the third: 900, 550, 200, gone.
constexpr float kFlakRange = 30, kFlakHits = 0.12f, kFlakDamage = 350, kPlaneStrength = 900;   // units; chance a second
// Lose adds this to the time of the loss; the spare hangar skill cuts it short by setting the time
// to 0.
constexpr double kNewPlane = 30;                                                               // seconds
constexpr float kFlightHeight = 12.5f;
// kFighters is a group's number, not a count of planes.
constexpr std::uint32_t kFighters = 3, kShells = 8;

// With all that a client has to know of them, whoever hears of them first in the air.
TSM_INIT_WARPLANE SeaBattle::NewsOf(std::uint32_t index, std::uint32_t group) {
  // Makes an empty flight if there is none. The ship itself must exist, as its weapons are read
  // below.
  Flight& flight = mFlights[{index, group}];
  const auto place = Coordinate3D{.px = flight.place.x, .py = flight.isUp ? kFlightHeight : 0, .pz = flight.place.y};
  // For a flight that is up, the status depends on whether others have seen it move yet: before
  // that, fighters count as taking off and the other groups as still in the ship, and OnFlight
  // changes this with the first move. bAttack is set once no attacks are left.
  TSM_INIT_WARPLANE news{.RoleIndex = index,
                         .UnitIndex = UnitOf(index, group),
                         .GroupIndex = group,
                         .Position = place,
                         .status = std::uint32_t(!flight.isUp         ? AirforceState_InShip
                                                 : flight.isSeen      ? AirforceState_Fly
                                                 : group == kFighters ? AirforceState_takeoff
                                                                      : AirforceState_InShip),
                         .bAttack = flight.attacks == 0,
                         .TargetPosition = place};
  // Walks the ship's weapons and picks those whose slot has a plane in this flight, so a plane in
  // a slot without a weapon isn't listed.
  for (const Weapon& weapon : mSea.Find(index)->figures.weapons) {
    const auto plane = flight.planes.find(std::uint32_t(weapon.slot));
    if (plane == flight.planes.end()) continue;
    TWarshipWeapon about{.StdWeaponID = std::uint32_t(weapon.id), .EquipSlot = plane->first};
    for (const auto& [id, value] : weapon.props)
      about.props.push_back(TFightProp{.id = std::uint32_t(id), .value = value});
    // Lost planes are listed too, marked as dead, so a client who comes late knows which slots are
    // empty.
    news.Warplanes.push_back(
        TWarplane{.Weapon = about, .hp = std::uint32_t(plane->second.hitPoints), .Dead = plane->second.hitPoints <= 0});
  }
  return news;
}

void SeaBattle::OnTakeOff(std::uint32_t index, const TCM_WARPLANE_TAKEOFF& ask) {
  Ship* ship = mSea.Find(index);
  // A take-off without slots is refused before anything changes, so no flight is up without planes
  // through this call.
  if (!ship || !ship->IsAfloat() || ask.Equipslots.empty()) return;
  Flight& flight = mFlights[{index, ask.GroupIndex}];
  // isSeen is cleared so that OnFlight lets the flight appear to others anew. The place starts at
  // the ship, whatever start the client sent, and there is one attack for OnAirAttack to use up.
  flight.isUp = true, flight.isSeen = false, flight.place = ship->place, flight.attacks = 1;
  // Planes in the slots asked for start at full strength, whatever was left of them. Other slots
  // of the group stay as they were.
  for (const std::uint32_t slot : ask.Equipslots) flight.planes[slot] = {.hitPoints = kPlaneStrength};
  ++ship->deeds[kPlanesSent];
  // NewsOf reads the flight, so it has to be filled in by now; the take-off message then refers to
  // a unit that clients know.
  Tell(SM_INIT_WARPLANE, NewsOf(index, ask.GroupIndex));
  Tell(SM_WARPLANE_TAKEOFF, {.Index = index,
                             .StartPosition = ask.StartPosition,
                             .TargetPosition = ask.TargetPosition,
                             .Equipslots = ask.Equipslots,
                             .GroupIndex = ask.GroupIndex,
                             .UnitIndex = UnitOf(index, ask.GroupIndex)});
  // Fighters get their magazines instead of a number of attacks, so the last message is skipped
  // for them.
  if (ask.GroupIndex == kFighters) return TellFighters(index, Fighter_Fly);
  Tell(SM_WARPLANE_ATTACK_COUNT, {.UnitIndex = index, .GroupIndex = ask.GroupIndex, .Count = flight.attacks});
}

// Fighters: full magazines when they leave; once they are back, one after the other is repaired, and then all are
// loaded.
void SeaBattle::TellFighters(std::uint32_t index, int state) {
  constexpr std::uint32_t kRepair = 3000, kNew = 8000, kLoad = 6000;   // ms
  // Called for both ends of a flight: OnTakeOff passes the flying state, OnLanded the repair
  // state.
  Flight& flight = mFlights[{index, kFighters}];
  PROTO_ARENA_SKILL::TSM_SKILL_PLANE_FIGHT_WEAPON_INFO news{.time = float(mSea.now),
                                                            .skill_stdid = flight.skill,
                                                            .unitindex = index,
                                                            .state = std::uint32_t(state),
                                                            .relode_time = kLoad,
                                                            .relive_index = 1,
                                                            .relode_cd = kLoad};
  // The index counts from 1 in the order of the slots' map. The time depends on the plane: 900
  // left takes 1000 ms, 550 takes 3000, and a lost one 8000.
  for (const auto& [slot, plane] : flight.planes)
    news.weapon.push_back(PROTO_ARENA_SKILL::TPLANE_FIGHT_WEAPON{
        .index = std::uint32_t(news.weapon.size() + 1),
        .equipslot = slot,
        .hp = std::uint32_t(plane.hitPoints),
        .relive_time = plane.hitPoints > 0 ? plane.hitPoints < kPlaneStrength ? kRepair : 1000u : kNew});
  Tell(PROTO_ARENA_SKILL::SM_SKILL_PLANE_FIGHT_WEAPON_INFO, news);
  // Fills the magazines to 8 of 8 on both occasions; in between, the client itself reports how
  // many are left.
  Tell(PROTO_ARENA_SKILL::SM_SKILL_PLANE_FIGHT_INIT_SHELL, {.time = float(mSea.now),
                                                            .skill_stdid = flight.skill,
                                                            .unitindex = index,
                                                            .shell_init = kShells,
                                                            .shell_count = kShells});
}
void SeaBattle::OnFighterState(std::uint32_t index, const PROTO_ARENA_SKILL::TCM_SKILL_PLANE_FIGHT_CHANGE_STATE& news) {
  constexpr std::uint32_t kState = 2, kCount = 4;
  // The value means different things by type: shells left for this one, the planes' state for the
  // next. Other types are dropped without an answer.
  if (news.type == kCount)
    Tell(PROTO_ARENA_SKILL::SM_SKILL_PLANE_FIGHT_UPDATE_SHELL,
         {.time = float(mSea.now), .skill_stdid = news.skill_stdid, .unitindex = index, .shell_count = news.value});
  if (news.type == kState)
    Tell(PROTO_ARENA_SKILL::SM_SKILL_PLANE_FIGHT_INFO,
         {.time = float(mSea.now), .skill_stdid = news.skill_stdid, .unitindex = index, .plane_state = news.value},
         index);
}
// They attack what flies near them, by themselves.
void SeaBattle::FightInTheAir() {
  constexpr float kReach = 40, kHits = 0.4f, kHarm = 250;
  // Each fighter flight looks at all flights, so it may fire at several enemies in one pass, once
  // at each.
  for (const auto& [key, fighters] : mFlights) {
    if (key.second != kFighters || !fighters.isUp) continue;
    for (auto& [other, prey] : mFlights) {
      // Comparing camps also keeps a flight from firing at itself, since it is among those walked.
      const bool isNear = prey.isUp && mSea.Find(other.first)->camp != mSea.Find(key.first)->camp &&
                          glm::distance(prey.place, fighters.place) < kReach;
      const auto alive = [](auto& entry) { return entry.second.hitPoints > 0; };
      // The first living plane on each side stands for its flight, so hits gather on one plane
      // until it falls and then go on to the next.
      const auto victim = std::ranges::find_if(prey.planes, alive);
      const auto shooter = std::ranges::find_if(fighters.planes, alive);
      if (!isNear || victim == prey.planes.end() || shooter == fighters.planes.end()) continue;
      // The shot is shown before the dice are thrown, so misses are seen as well.
      Tell(SM_WARPLANE_AUTO_FIRE, {.UnitIndex = key.first,
                                   .WarplaneIndex = UnitOf(key.first, key.second),
                                   .TargetIndex = other.first,
                                   .TargetIndex2 = UnitOf(other.first, other.second),
                                   .sourceWarplaneGroup = kFighters,
                                   .sourceEquipSlot = shooter->first,
                                   .targetEquipSlot = victim->first});
      // Four hits bring down a fresh plane: 900, 650, 400, 150, gone.
      if (mSea.Random(0, 1) < kHits) HitPlane(other.first, other.second, victim->first, key.first, kHarm, false);
    }
  }
}
void SeaBattle::OnAirAttack(std::uint32_t index, std::uint32_t group) {
  const auto flight = mFlights.find({index, group});
  // Without attacks left nothing happens, so the count doesn't run below zero.
  if (flight == mFlights.end() || !flight->second.isUp || !flight->second.attacks) return;
  --flight->second.attacks;
  Tell(SM_WARPLANE_ATTACK_COUNT, {.UnitIndex = index, .GroupIndex = group, .Count = flight->second.attacks});
}

// For a captain who comes when they are up already.
void SeaBattle::SendFlights(const SeaCaptain& captain) {
  for (const auto& [key, flight] : mFlights) {
    // Flights in their ship are left out; clients hear of those from OnTakeOff when they leave.
    if (!flight.isUp) continue;
    const auto [index, group] = key;
    // First what it is, then how many attacks it has, and then where it appears, as the later
    // messages build on the unit named here.
    TellOne(captain, SM_INIT_WARPLANE, NewsOf(index, group));
    TellOne(captain, SM_WARPLANE_ATTACK_COUNT, {.UnitIndex = index, .GroupIndex = group, .Count = flight.attacks});
    // The captain's own planes needn't appear to them.
    if (index != captain.index)
      TellOne(captain, SM_APPEAR,
              {.Index = UnitOf(index, group), .Position = Coordinate3D{.px = flight.place.x, .pz = flight.place.y}});
  }
}

void SeaBattle::OnFlight(std::uint32_t index, const TCM_WARPLANE_MOVE& move) {
  const auto flight = mFlights.find({index, move.GroupIndex});
  // A place that isn't finite is refused before it is stored. With NaN for a place, each
  // comparison of distances would be false, and neither flak nor fighters could reach the flight.
  if (flight == mFlights.end() || !flight->second.isUp || !std::isfinite(move.current_x + move.current_z)) return;
  // This is the place that FireFlak, OrderFlak and FightInTheAir measure from.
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
  // OnTakeOff clears the mark, so this happens once for each flight and not with every move.
  if (!std::exchange(flight->second.isSeen, true))   // their clients let it take off with its first move
    Tell(
        SM_APPEAR,
        {.Index = UnitOf(index, move.GroupIndex), .Position = Coordinate3D{.px = move.current_x, .pz = move.current_z}},
        index);
}

void SeaBattle::OnLanded(std::uint32_t index, std::uint32_t group) {
  const auto flight = mFlights.find({index, group});
  // Checks and clears in one step, so a second report of the same landing is dropped. Once the
  // flight is down, FireFlak may bring its lost planes back.
  if (flight == mFlights.end() || !std::exchange(flight->second.isUp, false)) return;
  Tell(SM_WARPLANE_LAND, {.Index = index, .GroupIndex = group, .UnitIndex = UnitOf(index, group)});
  if (group == kFighters) TellFighters(index, Fighter_Repair);
  // A seaplane's landing also closes its skill: the count of orders goes back to 0 and clients are
  // told.
  if (group == WaterAirforce) EndScout(index);
}

// Into an island, or down with their ship
void SeaBattle::OnCrash(std::uint32_t index, std::uint32_t group) {
  const auto flight = mFlights.find({index, group});
  if (flight == mFlights.end() || !flight->second.isUp) return;
  // The ship is passed as its own killer, which Lose reports as none. Planes lost before are
  // skipped, or their wait would start again.
  for (auto& [slot, plane] : flight->second.planes)
    if (plane.hitPoints > 0) Lose(index, group, slot, index);
}
void SeaBattle::Lose(std::uint32_t index, std::uint32_t group, std::uint32_t slot, std::uint32_t by) {
  Plane& plane = mFlights[{index, group}].planes[slot];
  // OnCrash comes here with planes that still have strength, so it is set to 0 and not taken for
  // granted. The new plane is due in 30 seconds, but FireFlak also waits until the flight is down.
  plane.hitPoints = 0, plane.back = mSea.now + kNewPlane;
  Tell(SM_WARPLANE_DIE, {.UnitIndex = index,
                         .EquipSlot = slot,
                         .BeKilledIndex = by == index ? 0 : by,
                         .GropIndex = group,
                         .WarplaneIndex = UnitOf(index, group)});
  // OnScout and OnSubmarineAircraft send a single plane, so its loss ends the flight. Other groups
  // stay up until they land, even with planes missing.
  if (group == WaterAirforce || group == SubmarineAirforce) mFlights[{index, group}].isUp = false;
  if (group == WaterAirforce) EndScout(index);
}

void SeaBattle::HitPlane(std::uint32_t index, std::uint32_t group, std::uint32_t slot, std::uint32_t by, float damage,
                         bool isAimed) {
  const auto flight = mFlights.find({index, group});
  Ship *carrier = mSea.Find(index), *shooter = mSea.Find(by);
  // Friends can't harm each other's planes, and a flight that has landed is out of reach even if
  // the hit was fired before.
  if (flight == mFlights.end() || !flight->second.isUp || !carrier || !shooter || carrier->camp == shooter->camp)
    return;
  const auto plane = flight->second.planes.find(slot);
  if (plane == flight->second.planes.end() || plane->second.hitPoints <= 0) return;
  // Never more than the plane has left, so the strength stops at 0 and the casts to unsigned below
  // stay valid. With 200 left, a hit of 350 counts as 200.
  const float lost = std::min(damage, plane->second.hitPoints);
  plane->second.hitPoints -= lost;
  Tell(SM_WARPLANE_DAMAGE, {.UnitIndex = index,
                            .EquipSlot = slot,
                            .hp = std::uint32_t(plane->second.hitPoints),
                            .Damage = std::uint32_t(lost),
                            .Sourceindex = by,
                            .WarplaneIndex = UnitOf(index, group),
                            .ActiveAttack = isAimed});
  if (plane->second.hitPoints > 0) return;
  // Both sides' reports count the plane here and not in Lose, so a crash is nobody's kill.
  ++shooter->deeds[EReportField_BreakPlane], ++carrier->deeds[EReportField_BeBreakPlane];
  Lose(index, group, slot, by);
}

// Clients show it, of all ships.
void SeaBattle::OrderFlak(std::uint32_t carrier, std::uint32_t group) {
  const Flight& flight = mFlights[{carrier, group}];
  // Clients get the target's sort as a number: 4 for fighters, 2 for a seaplane, 3 for a
  // submarine's aircraft and 1 for any other group.
  const std::uint32_t kind = group == kFighters ? 4 : group == WaterAirforce ? 2 : group == SubmarineAirforce ? 3 : 1;
  // One message for each flak weapon of each enemy ship in reach. It just shows the firing:
  // whether a plane is hit is decided in FireFlak, with the same reach, so the two tests must stay
  // alike.
  for (const Ship& ship : mSea.ships)
    if (ship.camp != mSea.Find(carrier)->camp && ship.IsAfloat() &&
        glm::distance(ship.place, flight.place) < kFlakRange)
      for (const Weapon& weapon : ship.figures.weapons)
        if (weapon.kind == kFlakGun || weapon.kind == kFlak)
          Tell(SM_AUTO_FIRE, {.UnitIndex = ship.index,
                              .EquipSlot = std::uint32_t(weapon.slot),
                              .TargetIndex = UnitOf(carrier, group),
                              .TargetType = kind});
}

void SeaBattle::FireFlak() {
  for (auto& [key, flight] : mFlights) {
    const std::uint32_t index = key.first, group = key.second;
    Ship& carrier = *mSea.Find(index);
    // Shown before the hits are worked out, as these may end the flight.
    if (flight.isUp) OrderFlak(index, group);
    for (auto& [slot, plane] : flight.planes) {
      if (plane.hitPoints <= 0) {
        // Three things must hold before a lost plane returns: its time has come, its flight is
        // down, and the carrier is afloat. A plane lost in a flight that is still up therefore
        // waits for the landing, even if its 30 seconds are over.
        if (mSea.now < plane.back || flight.isUp || !carrier.IsAfloat()) continue;
        plane.hitPoints = kPlaneStrength;
        Tell(SM_WARPLANE_REILVE, {.UnitIndex = index, .EquipSlot = slot, .ReLiveType = 1});
        // A plane that has just come back isn't shot at in the same pass.
        continue;
      }
      // Each ship throws its own dice for each plane, so more enemies close by mean more hits.
      for (Ship& ship : mSea.ships) {
        // Strength and isUp are looked at again for each ship, because a hit from the ship before
        // may have brought the plane down or, through Lose, ended the flight.
        const bool isInReach = ship.camp != carrier.camp && ship.IsAfloat() && flight.isUp && plane.hitPoints > 0 &&
                               glm::distance(ship.place, flight.place) < kFlakRange;
        if (!isInReach || mSea.Random(0, 1) > kFlakHits) continue;
        HitPlane(index, group, slot, ship.index, kFlakDamage, false);
      }
    }
  }
}
}
