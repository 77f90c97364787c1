/*
 * Keeps the aircraft groups of all ships, each under the pair of its ship's index and its kind,
 * and passes their news between clients. Messages reach the handlers through one table; they
 * change the stored flight and then tell the others. OnTakeOff or SendOne puts a group up, Land
 * takes it down, and Lose does so for craft that fly alone. Once a second enemy ships fire at what
 * is up, by way of FireFlak, Hit and Lose, and lost planes return while their group is down. Other
 * parts hear of a carrier's take-off and of the end of a flight.
 */
#include "tools/standin/servers/battle/parts/flights.h"

#include "battle/skills/skill_types.h"
#include "data/tables/property_ids.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tools/standin/servers/battle/parts/craft_moves.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
// The first multiplies the damage of one hit, so 50 becomes 225; the second multiplies the chance
// of a hit on a group in open formation.
constexpr float kFlakRounds = 4.5f, kOpen = 0.6f;   // that strike together; hits in open order
constexpr double kNewPlane = 30;                    // seconds
constexpr float kFlightHeight = 12.5f;

const Words kFlights{{CM_WARPLANE_TAKEOFF, &Flights::OnTakeOff},     {CM_WARPLANE_MOVE, &Flights::OnMove},
                     {CM_WARPLANE_LAND, &Flights::OnLanded},         {CM_WARPLANE_DASH, &Flights::OnCrash},
                     {CM_WARPLANE_ATTACK_COUNT, &Flights::OnAttack}, {CM_WARPLANE_BOMB_RUN, &Flights::OnBombRun}};

// With all that a client has to know of them, whoever hears of them first in the air.
TSM_INIT_WARPLANE Flights::NewsOf(Group group) {
  const Flight& flight = mFlights[group];
  const Place place{flight.place, flight.isUp ? kFlightHeight : 0};
  // A group that is up but hasn't moved is told as taking off if it is fighters, and as still in
  // the ship otherwise; the first OnMove makes it fly. bAttack is set when no attacks are left.
  // Without a target of its own the group's place is sent as the target.
  return {.RoleIndex = group.first,
          .UnitIndex = UnitOf(group),
          .Warplanes = PlanesOf(group),
          .GroupIndex = group.second,
          .Position = place,
          .status = std::uint32_t(!flight.isUp              ? AirforceState_InShip
                                  : flight.hasMoved         ? AirforceState_Fly
                                  : group.second == Fighter ? AirforceState_takeoff
                                                            : AirforceState_InShip),
          .bAttack = flight.attacks == 0,
          .TargetPosition = flight.target ? Place{*flight.target, kFlightHeight} : place};
}
List<Ref<TWarplane>> Flights::PlanesOf(Group group) {
  const Flight& flight = mFlights[group];
  List<Ref<TWarplane>> planes;
  const auto add = [&](const TWarshipWeapon& about, const Plane& plane) {
    planes.push_back(TWarplane{.Weapon = about, .hp = std::uint32_t(plane.hitPoints), .Dead = plane.hitPoints <= 0});
  };
  // SendOne is what sets a target. It also fills slot 0 before it asks for the news, which the
  // at() below needs.
  if (flight.target) {   // it flies alone, and is no weapon of its ship
    const Plane& plane = flight.planes.at(0);
    add({.props = {TFightProp{.id = AtSea::AircraftHull, .value = int(plane.whole)}}}, plane);
    return planes;
  }
  // Goes by the ship's weapons, since their ids and properties have to be sent along. A weapon
  // whose slot isn't in this flight belongs to another group, or to none.
  for (const Weapon& weapon : mSea.Find(group.first)->figures.weapons) {
    const auto plane = flight.planes.find(std::uint32_t(weapon.slot));
    if (plane == flight.planes.end()) continue;
    TWarshipWeapon about{.StdWeaponID = std::uint32_t(weapon.id), .EquipSlot = plane->first};
    for (const auto& [id, value] : weapon.props)
      about.props.push_back(TFightProp{.id = std::uint32_t(id), .value = value});
    // Added to the weapon's own properties, for fighters alone.
    if (group.second == Fighter)
      about.props.push_back(TFightProp{.id = AtSea::FighterReturn, .value = kNewFighterTakes});
    add(about, plane->second);
  }
  return planes;
}

// For a captain who comes when they are up already.
void Flights::Show(const SeaCaptain& captain) {
  for (const auto& [group, flight] : mFlights) {
    if (!flight.isUp) continue;
    mBattle.TellOne(captain, SM_INIT_WARPLANE, NewsOf(group));
    mBattle.TellOne(captain, SM_WARPLANE_ATTACK_COUNT,
                    {.UnitIndex = group.first, .GroupIndex = group.second, .Count = flight.attacks});
    // The captain's own group gets no SM_APPEAR, though he is sent the other two messages about
    // it.
    if (group.first != captain.index)
      mBattle.TellOne(captain, SM_APPEAR, {.Index = UnitOf(group), .Position = Place{flight.place}});
  }
}

// The weapon must sit in this slot and have AircraftHull among its properties. If none does, the
// default strength of a Plane is used, so that the plane has hit points in any case.
float Flights::StrengthOf(Group group, std::uint32_t slot) {
  for (const Weapon& weapon : mSea.Find(group.first)->figures.weapons)
    if (const auto own = weapon.props.find(AtSea::AircraftHull); weapon.slot == int(slot) && own != weapon.props.end())
      return float(own->second);
  return Plane().whole;
}

// Up and down

void Flights::OnTakeOff(Ship& ship, const TCM_WARPLANE_TAKEOFF& ask) {
  // Leaves before mFlights[group] could create a flight without planes.
  if (ask.Equipslots.empty()) return;
  const Group group{ship.index, ask.GroupIndex};
  // The same entry serves each take-off of this group, so whatever the last flight left behind has
  // to be reset here.
  Flight& flight = mFlights[group];
  flight.isUp = true;
  flight.hasMoved = flight.isOpen = flight.hasFormed = false;
  flight.place = ship.place;
  flight.attacks = 1;
  // 0 means not known yet: TellSpeed then notes the first speed without sending it as a change.
  flight.speed = 0;
  // Lets HelpBeginner work once more, as it does so once for each flight.
  flight.rearms = 0;
  // Planes start whole, even if they were damaged or lost on the last flight. Slots that aren't
  // asked for keep their state.
  for (const std::uint32_t slot : ask.Equipslots)
    flight.planes[slot] = {.hitPoints = StrengthOf(group, slot), .whole = StrengthOf(group, slot)};
  ++ship.deeds[kPlanesSent];
  Tell(SM_INIT_WARPLANE, NewsOf(group));
  Tell(SM_APPEAR, {.Index = UnitOf(group), .Position = Place{flight.place}}, ship.index);
  Tell(SM_WARPLANE_TAKEOFF, {.Index = ship.index,
                             .StartPosition = ask.StartPosition,
                             .TargetPosition = ask.TargetPosition,
                             .Equipslots = ask.Equipslots,
                             .GroupIndex = ask.GroupIndex,
                             .UnitIndex = UnitOf(group)});
  // Must come after isUp is set, because parts may ask IsUp in their answer, as the firebombs do
  // to choose between bombers and torpedo aircraft.
  for (Part* part : mBattle.Parts()) part->OnFlightBegun(ship, ask.GroupIndex);
  if (ask.GroupIndex != Fighter)
    Tell(SM_WARPLANE_ATTACK_COUNT, {.UnitIndex = ship.index, .GroupIndex = ask.GroupIndex, .Count = flight.attacks});
}

// For craft that fly alone to a target. Unlike OnTakeOff it doesn't call OnFlightBegun, but the
// end of such a flight is told through OnFlightOver.
void Flights::SendOne(Group group, std::uint32_t skill, const Place& from, const Place& to) {
  const std::uint32_t index = group.first;
  Flight& flight = mFlights[group];
  flight.isUp = true;
  flight.hasMoved = false;
  flight.skill = skill;
  flight.place = from.at;
  flight.target = to.at;
  // Slot 0 stands for the single plane; whole stays at its default, which is the same number.
  flight.planes[0] = {.hitPoints = Plane().whole};
  Tell(SM_INIT_WARPLANE, NewsOf(group));
  Tell(SM_APPEAR, {.Index = UnitOf(group), .Position = from}, index);
  Tell(SM_WARPLANE_TAKEOFF, {.Index = index,
                             .StartPosition = from,
                             .TargetPosition = to,
                             .Equipslots = {0},
                             .GroupIndex = group.second,
                             .UnitIndex = UnitOf(group)});
}

void Flights::OnMove(std::uint32_t index, const TCM_WARPLANE_MOVE& move) {
  const Group group{index, move.GroupIndex};
  const auto flight = mFlights.find(group);
  // One test for both coordinates: if either is infinite or not a number, so is the sum, even for
  // infinities of opposite sign. Moves of a group that has landed are dropped.
  if (flight == mFlights.end() || !flight->second.isUp || !std::isfinite(move.current_x + move.current_z)) return;
  flight->second.place = {move.current_x, move.current_z};
  flight->second.hasMoved = true;
  auto told = PassedOn<TSM_WARPLANE_MOVE>(move, Now());
  told.GroupIndex = move.GroupIndex;
  told.Index = index;
  told.UnitIndex = UnitOf(group);
  Tell(SM_WARPLANE_MOVE, told, index);
}

void Flights::OnLanded(std::uint32_t index, const TCM_WARPLANE_LAND& news) { Land({index, news.GroupIndex}); }
Flight& Flights::FormedBy(const Ship& ship, int formation) {
  // Relies on the order of the skill types: those up to the second bomber formation mean bombers,
  // higher ones torpedo aircraft.
  const bool isBomber = formation <= ST_HangMuBomberAirSwitchFormationSkill_2;
  return mFlights[{ship.index, isBomber ? BomberAirforce : TorpedoAirforce}];
}
bool Flights::HasFormed(const Ship& ship, int formation) { return FormedBy(ship, formation).hasFormed; }
void Flights::Form(const Ship& ship, int formation) {
  Flight& flight = FormedBy(ship, formation);
  flight.hasFormed = true;
  // The second formation of either kind is the open one, which FireFlak hits less often.
  flight.isOpen =
      formation == ST_HangMuBomberAirSwitchFormationSkill_2 || formation == ST_HangMuTorpedoAirSwitchFormationSkill_2;
}
void Flights::Land(Group group) {
  const auto flight = mFlights.find(group);
  // Reads and clears isUp in one go. A second landing ends here, so parts hear of the end once and
  // find the group already down.
  if (flight == mFlights.end() || !std::exchange(flight->second.isUp, false)) return;
  Tell(SM_WARPLANE_LAND, {.Index = group.first, .GroupIndex = group.second, .UnitIndex = UnitOf(group)});
  for (Part* part : mBattle.Parts()) part->OnFlightOver(*mSea.Find(group.first), group.second);
}

void Flights::OnCrash(std::uint32_t index, const TCM_WARPLANE_DASH& news) { Crash({index, news.GroupIndex}); }
void Flights::Crash(Group group) {
  const auto flight = mFlights.find(group);
  if (flight == mFlights.end() || !flight->second.isUp) return;
  // Lose overwrites the plane in its slot and neither adds nor removes one, so the loop may go on
  // over the same map. The ship's own index as the culprit is sent as 0, nobody's kill.
  for (auto& [slot, plane] : flight->second.planes)
    if (plane.hitPoints > 0) Lose(group, slot, group.first);
}
void Flights::Lose(Group group, std::uint32_t slot, std::uint32_t by) {
  const auto [index, kind] = group;
  Flight& flight = mFlights[group];
  // Starts the wait of 30 seconds: a plane lost at 100 may be back from 130, if FireFlak finds its
  // group down by then.
  flight.planes[slot] = {.back = mSea.now + kNewPlane};
  Tell(SM_WARPLANE_DIE, {.UnitIndex = index,
                         .EquipSlot = slot,
                         .BeKilledIndex = by == index ? 0 : by,
                         .GropIndex = kind,
                         .WarplaneIndex = UnitOf(group)});
  // Other kinds stay up even after their last plane, until Land is called. Craft that fly alone
  // have no other plane, so their flight ends here, with isUp cleared before the parts are told.
  if (kind != WaterAirforce && kind != SubmarineAirforce) return;
  flight.isUp = false;   // it flew alone
  for (Part* part : mBattle.Parts()) part->OnFlightOver(*mSea.Find(index), kind);
}

void Flights::OnRaised(Ship& ship) {   // she has new aircraft, too
  // Ends the wait for lost planes but doesn't restore them: FireFlak does that, once the group is
  // down.
  for (auto& [group, flight] : mFlights)
    for (auto& [slot, plane] : flight.planes)
      if (group.first == ship.index) plane.back = mSea.now;
}

// What they do, and what is done to them

void Flights::OnAttack(std::uint32_t index, const TCM_WARPLANE_ATTACK_COUNT& news) {
  const auto flight = mFlights.find({index, news.GroupIndex});
  // With no attacks left the news is dropped, so the count can't fall below 0.
  if (flight == mFlights.end() || !flight->second.isUp || !flight->second.attacks) return;
  --flight->second.attacks;
  Tell(SM_WARPLANE_ATTACK_COUNT, {.UnitIndex = index, .GroupIndex = news.GroupIndex, .Count = flight->second.attacks});
  HelpBeginner(flight->first, flight->second);
}
void Flights::HelpBeginner(Group group, Flight& flight) {
  constexpr float kNear = 120;        // units
  constexpr double kHasDropped = 4;   // seconds
  const SeaCaptain* captain = mBattle.CaptainOf(group.first);
  // rearms is above 0 both while a refill is due and, as infinity, after it was given, so a
  // beginner gets one in each flight at most.
  if (!captain || !captain->isBeginner || flight.rearms > 0) return;
  const Ship& carrier = *mSea.Find(group.first);
  const bool isAnyoneNear = std::ranges::any_of(mSea.ships, [&](const Ship& ship) {
    return ship.IsAfloat() && ship.camp != carrier.camp && glm::distance(ship.place, flight.place) < kNear;
  });
  // Dropping at 100 with no enemy within 120 units makes the refill due at 104; EachSecond gives
  // it at its first turn from then on.
  if (!isAnyoneNear) flight.rearms = mSea.now + kHasDropped;
}
// Gives one more attack to each bomber and torpedo group of the ship that is up, not just to the
// one that ran out. Returns whether there was one, so that a caller can tell a refill that had no
// effect.
bool Flights::Rearm(const Ship& ship) {
  bool isUp = false;
  for (auto& [group, flight] : mFlights) {
    // Compares by the order of the kinds: those above TorpedoAirforce aren't refilled.
    if (group.first != ship.index || !flight.isUp || group.second > TorpedoAirforce) continue;
    isUp = true;
    Tell(SM_WARPLANE_ATTACK_COUNT, {.UnitIndex = ship.index, .GroupIndex = group.second, .Count = ++flight.attacks});
  }
  if (isUp) Tell(PROTO_ARENA_SKILL::SM_SKILL_PlaneReload, {.UnitIndex = ship.index});
  return isUp;
}
void Flights::OnBombRun(std::uint32_t index, const TCM_WARPLANE_BOMB_RUN& news) {
  Tell(SM_WARPLANE_BOMB_RUN, {.UnitIndex = index, .GroupIndex = news.GroupIndex}, index);
}

void Flights::Hit(Group group, std::uint32_t slot, std::uint32_t by, float damage, bool isAimed) {
  const auto flight = mFlights.find(group);
  Ship *carrier = mSea.Find(group.first), *shooter = mSea.Find(by);
  // Both ships must exist and be on different sides. The carrier may have sunk: being afloat isn't
  // asked.
  if (flight == mFlights.end() || !flight->second.isUp || !carrier || !shooter || carrier->camp == shooter->camp)
    return;
  const auto plane = flight->second.planes.find(slot);
  if (plane == flight->second.planes.end() || plane->second.hitPoints <= 0) return;
  // No more than the plane has: 225 against 100 left takes 100. The rest is then exactly 0, which
  // keeps the unsigned hp in the message from wrapping around.
  const float lost = std::min(damage, plane->second.hitPoints);
  plane->second.hitPoints -= lost;
  Tell(SM_WARPLANE_DAMAGE, {.UnitIndex = group.first,
                            .EquipSlot = slot,
                            .hp = std::uint32_t(plane->second.hitPoints),
                            .Damage = std::uint32_t(lost),
                            .Sourceindex = by,
                            .WarplaneIndex = UnitOf(group),
                            .ActiveAttack = isAimed});
  // Deeds and news are for the hit that brings her down. Earlier ones were told by the message
  // above.
  if (plane->second.hitPoints > 0) return;
  ++shooter->deeds[EReportField_BreakPlane];
  ++carrier->deeds[EReportField_BeBreakPlane];
  Note(*shooter, HitNews::AircraftDown);
  Lose(group, slot, by);
}

// The average over those weapons that have the property: 40 and 60 give 50. If none has it, damage
// falls back to 50 and accuracy to 1000, and any other property to 0.
float Flights::Flak(const Ship& ship, int property) {
  constexpr float kHarms = 50, kAims = 1000;   // of what her crew has at hand, until she has real ones
  float sum = 0, guns = 0;
  for (const Weapon& weapon : ship.figures.weapons)
    if (const auto own = weapon.props.find(property); own != weapon.props.end()) {
      sum += float(own->second);
      ++guns;
    }
  return guns ? sum / guns : property == AtSea::FlakDamage ? kHarms : property == AtSea::FlakAccuracy ? kAims : 0;
}
static bool ReachesUp(const Ship& ship, glm::vec2 place) {
  constexpr float kByItself = 0.23f;   // of the range of guns that are aimed
  // A ship without this property can't reach aircraft at all. With a range of 1000 after the
  // divisor she reaches 230 units, or 460 while ordered to guard the air.
  const auto range = ship.figures.props.find(AtSea::FlakRange);
  return ship.IsAfloat() && range != ship.figures.props.end() &&
         glm::distance(ship.place, place) <
             kByItself * float(range->second) / AtSea::FlakRange.divisor * (ship.order == kGuardsAir ? 2.f : 1.f);
}
void Flights::EachSecond() {
  for (auto& [group, flight] : mFlights) {
    if (flight.isUp) {
      OrderFlak(group);
      TellSpeed(group, flight);
    }
    if (flight.isUp && flight.rearms > 0 && mSea.now >= flight.rearms) {
      // Infinity is never reached by the clock, so this runs once in a flight, and it still counts
      // as above 0 for HelpBeginner.
      flight.rearms = std::numeric_limits<double>::infinity();
      Rearm(*mSea.Find(group.first));
    }
    // Also called for groups that are down, because it is where lost planes come back.
    FireFlak(group, flight);
  }
}

void Flights::TellSpeed(Group group, Flight& flight) {   // what their ship carries may change it on the way
  // If several weapons of the group have a speed, the last one counts. A change is sent when an
  // earlier speed was known, so the first look stays silent.
  const int before = flight.speed;
  for (const Weapon& weapon : mSea.Find(group.first)->figures.weapons)
    if (const auto own = weapon.props.find(AtSea::AircraftSpeed);
        own != weapon.props.end() && flight.planes.contains(std::uint32_t(weapon.slot)))
      flight.speed = own->second;
  if (before && before != flight.speed)
    Tell(SM_AIRFLEET_PROP_CHANGE, {.UnitIndex = group.first,
                                   .airfleet_index = group.second,
                                   .props = {TFightProp{.id = AtSea::AircraftSpeed, .value = flight.speed}}});
}

// Clients show it, of all ships.
void Flights::OrderFlak(Group group) {
  const std::uint32_t kind = group.second == Fighter             ? 4
                             : group.second == WaterAirforce     ? 2
                             : group.second == SubmarineAirforce ? 3
                                                                 : 1;
  // Sends the shots to be shown and harms nothing; FireFlak decides the hits by itself, with the
  // same reach. Each flak weapon of each ship in reach makes a message.
  for (const Ship& ship : mSea.ships)
    if (ship.camp != mSea.Find(group.first)->camp && ReachesUp(ship, mFlights[group].place))
      for (const Weapon& weapon : ship.figures.weapons)
        if (weapon.kind == kFlakGun || weapon.kind == kFlak)
          Tell(SM_AUTO_FIRE, {.UnitIndex = ship.index,
                              .EquipSlot = std::uint32_t(weapon.slot),
                              .TargetIndex = UnitOf(group),
                              .TargetType = kind});
}

void Flights::FireFlak(Group group, Flight& flight) {
  const Ship& carrier = *mSea.Find(group.first);
  for (auto& [slot, plane] : flight.planes) {
    if (plane.hitPoints <= 0) {
      // All three must hold for a return: the wait is over, the group is down and the carrier is
      // afloat.
      if (mSea.now < plane.back || flight.isUp || !carrier.IsAfloat()) continue;
      plane = {.hitPoints = StrengthOf(group, slot), .whole = StrengthOf(group, slot)};
      Tell(SM_WARPLANE_REILVE, {.UnitIndex = group.first, .EquipSlot = slot, .ReLiveType = 1});
      continue;
    }
    for (const Ship& ship : mSea.ships) {
      // Asked anew for each ship, as the one before may have shot the plane down, or ended the
      // flight if it flew alone. The remaining ships then don't fire at it.
      const bool isInReach =
          ship.camp != carrier.camp && flight.isUp && plane.hitPoints > 0 && ReachesUp(ship, flight.place);
      if (!isInReach) continue;
      // Guarding the air trebles the chance: 0.1 becomes 0.3, and against an open formation 0.18.
      // Each ship rolls once a second for each plane.
      const float hits = Flak(ship, AtSea::FlakAccuracy) / kWhole * (ship.order == kGuardsAir ? 3.f : 1.f);
      if (mSea.Random(0, 1) < hits * (flight.isOpen ? kOpen : 1))
        Hit(group, slot, ship.index, kFlakRounds * Flak(ship, AtSea::FlakDamage), false);
    }
  }
}
}
