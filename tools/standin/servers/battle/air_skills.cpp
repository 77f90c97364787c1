// What captains' aircraft do besides attacking: drops, firebombs, rockets, scouts, and spare ones.
#include <cmath>

#include "battle/aircraft/air_types.h"
#include "battle/control/fight_flags.h"
#include "battle/skills/skill_types.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/PROTO_SKILL.h"
#include "tables/StdSkill.h"
#include "tools/standin/servers/battle/sea_battle.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

namespace standin {
// AddZone counts up from kFirstZone, so the first zone is unit 9500 and the next is 9501. kFalls
// serves twice: clients get it as the time of a drop's fall, and AddZone holds the zone back for
// as long. The two have to agree, or a zone would work before its drop is down.
constexpr std::uint32_t kFirstZone = 9500, kFalls = 2500;   // a unit's number; ms that drops take
// This makes 50 units. ShowBelow uses it whole as the circle's radius, and OnScout uses half of it
// to set the circle's centre back from the target.
constexpr std::uint32_t kScoutSees = 5000;                  // hundredths of a unit, round its circle's centre
constexpr float kHeight = 12.5f;
// Marks a zone that is there just to time its own disappearance. TendZones tells it by this value,
// so it must not equal a skill type.
constexpr int kWreck = -1;   // a zone that no skill has laid
// Stands where aircraft have their group when UnitOf numbers a steered torpedo. HitSteered finds
// the torpedo again by the same number, so all calls must use this one.
constexpr std::uint32_t kSteeredGroup = 9;

// One test of the sum covers both coordinates: if either is NaN or infinite, so is the sum, and
// opposite infinities add up to NaN. The reference is tested first, so a missing place gives false
// and isn't read. The height isn't looked at.
static bool IsPlace(const Ref<PROTO_ARENA_SKILL::Coordinate3D>& place) {
  return place && std::isfinite(place->px + place->pz);
}
// A skill without a row in the table gives -1 rather than an error, so callers can compare the
// result with the type they want straight away.
static int TypeOf(std::uint32_t skill) {
  const auto row = GetMetaData<StdSkill>(int(skill), false);
  return row ? row->type : -1;
}

// Zones: friends are helped there, or enemies burn.

std::uint32_t SeaBattle::AddZone(Zone zone) {
  // Whatever start the caller put in is overwritten: a zone laid at 100 s begins at 102.5 s, when
  // its drop has come down.
  zone.begins = mSea.now + kFalls / 1000.;
  // The number comes from how many were laid, not from how many are left, so a zone that has gone
  // doesn't hand its number on to a new one while clients may still show the old.
  const std::uint32_t unit = kFirstZone + mZonesLaid++;
  mZones[unit] = zone;
  return unit;
}
// Zones that haven't begun are walked too, but neither help nor end. Ships are served before the
// end is checked, so a zone still works in the very pass that removes it.
void SeaBattle::TendZones() {
  for (auto zone = mZones.begin(); zone != mZones.end();) {
    const auto& [unit, what] = *zone;
    const Ship* by = mSea.Find(what.by);
    // Comparing "same camp" with helps covers both sorts of zone: with helps set, ships of the
    // layer's camp match, the layer too, and without it the others do. A ship that still has the
    // buff is passed over, so staying inside doesn't pile it up; it is given anew once it has
    // gone.
    for (Ship& ship : mSea.ships)
      if (mSea.now >= what.begins && ship.IsAfloat() && (ship.camp == by->camp) == what.helps &&
          glm::distance(ship.place, what.centre) < what.radius && !ship.buffs.contains(what.buff))
        Give(ship, what.buff, what.by);
    // The time counts from the beginning, not from the laying. Fire that lasts 6 s and was laid at
    // 100 s begins at 102.5 s and is over at 108.5 s.
    const bool isOver = mSea.now >= what.begins + what.lasts;
    // Clients know a zone by its unit number, and each kind has its own message for going. All of
    // them must be sent before the erase below, since unit and what refer into the entry.
    if (isOver && what.kind == ST_HangMuAirDropSkill) Tell(SM_SKILL_AIRDROP_DISAPPEAR, {.UnitIndex = unit});
    if (isOver && what.kind == ST_ZTDDZSkill)
      Tell(SM_SKILL_BUFF_CIRCLE_DISAPPEAR, {.UnitIndex = unit, .OwnerIndex = what.by});
    if (isOver && what.kind == kWreck) Tell(SM_SKILL_PLANE_WRECK_DISAPPEAR, {.UnitIndex = unit});
    // Erasing makes the iterator useless, so the walk goes on from the one that erase returns.
    zone = isOver ? mZones.erase(zone) : std::next(zone);
  }
}

void SeaBattle::OnAirDrop(std::uint32_t index, const TCM_SKILL_AIRDROP& drop) {   // asked for twice: once will do
  constexpr std::uint32_t kRadius = 500;                                          // fiftieths of a unit
  // The type is checked as well as the place, so another skill that comes with this message lays
  // nothing; nor does one that the table doesn't have.
  if (!MayCall(index, drop.AttackPos) || TypeOf(drop.skill_stdid) != ST_HangMuAirDropSkill) return;
  // The zone counts in whole units and the message below in fiftieths: 500 / 50 gives 10 units.
  // Change kRadius and both follow.
  const std::uint32_t unit = AddZone({.by = index,
                                      .centre = {drop.AttackPos->px, drop.AttackPos->pz},
                                      .radius = kRadius / 50.f,
                                      .kind = ST_HangMuAirDropSkill});
  // The unit number from AddZone goes along, because TendZones names the same one when the zone
  // disappears.
  Tell(SM_SKILL_AIRDROP, {.time = float(mSea.now),
                          .AttackPos = drop.AttackPos,
                          .ShipIndex = index,
                          .skill_stdid = drop.skill_stdid,
                          .R = kRadius,
                          .UnitIndex = unit,
                          .throw_time = kFalls});
}
void SeaBattle::OnDropCircle(std::uint32_t index, const TCM_SKILL_BUFF_CIRCLE& drop) {
  constexpr std::uint32_t kRadius = 1500, kDropped = 1;   // hundredths of a unit
  if (!MayCall(index, drop.AttackPos)) return;
  // Here the radius is in hundredths, unlike the air drop's: 1500 / 100 gives 15 units. What isn't
  // named here, such as how long it lasts, is left to Zone's own defaults.
  const std::uint32_t unit = AddZone({.by = index,
                                      .centre = {drop.AttackPos->px, drop.AttackPos->pz},
                                      .radius = kRadius / 100.f,
                                      .kind = ST_ZTDDZSkill});
  Tell(SM_SKILL_BUFF_CIRCLE, {.time = float(mSea.now),
                              .attackpos = drop.AttackPos,
                              .shipindex = index,
                              .skill_stdid = drop.skill_stdid,
                              .radii = kRadius,
                              .unitindex = unit,
                              .throwtime = kFalls,
                              .type = kDropped});
}
void SeaBattle::OnDropMines(std::uint32_t index, const TCM_SKILL_THROW_WATERMINE& drop) {
  constexpr float kApart = 6;   // units
  if (!MayCall(index, drop.AttackPos)) return;
  // One message shows the whole drop, and the mines themselves are then laid one by one through
  // OnMine.
  Tell(SM_SKILL_THROW_WATERMINE, {.time = float(mSea.now),
                                  .ShipIndex = index,
                                  .skill_stdid = drop.skill_stdid,
                                  .throw_time = kFalls,
                                  .AttackPos = drop.AttackPos});
  // Three mines in a row along x, with the middle one on the place asked for: for x = 100 they lie
  // at 94, 100 and 106, all with the same z.
  for (int i = -1; i <= 1; ++i) {
    const auto place =
        PROTO_ARENA_LOGIC::Coordinate3D{.px = drop.AttackPos->px + float(i) * kApart, .pz = drop.AttackPos->pz};
    // Start and target are the same place, so the mine has no way to go from where it is laid.
    OnMine(index, {.StartPosition = place, .AttackPosition = place}, 0);
  }
}

// Firebombs and rockets

void SeaBattle::TellFirebombs(std::uint32_t index, std::uint32_t skill) {
  constexpr std::uint32_t kFlies = 1200;   // ms
  // Looked up with find, so that asking doesn't make empty flights for a captain who has none.
  const auto bombers = mFlights.find({index, BomberAirforce}), torpedoes = mFlights.find({index, TorpedoAirforce});
  // Torpedo planes are named just when they are up and the bombers aren't. With both up, or
  // neither, air_type is 0.
  const bool isTorpedo =
      torpedoes != mFlights.end() && torpedoes->second.isUp && (bombers == mFlights.end() || !bombers->second.isUp);
  // use_count is what is left, not what was used, so callers change mFirebombs first and tell
  // afterwards.
  Tell(SM_SKILL_BURNBOMB_INFO, {.time = float(mSea.now),
                                .skill_stdid = skill,
                                .unitindex = index,
                                .use_count_max = kFirebombs,
                                .use_count = mFirebombs[index],
                                .air_type = isTorpedo,
                                .bomb_time = kFlies,
                                .state = mFirebombs[index] > 0});
  // With the last bomb gone the skill itself is reported as well, after its count of 0.
  if (!mFirebombs[index]) Tell(SM_SKILL_USE_STATE, {.UnitIndex = index, .SkillId = skill});
}
void SeaBattle::OnFirebomb(std::uint32_t index, const TCM_SKILL_BURNBOMB_ATTACK& bomb) {
  // The count is filled by OnAirSkill when the throwing skill is used. A captain without an entry
  // gets 0 here, so the bomb is refused, and the count can't fall below zero.
  if (!MayCall(index, bomb.AttackPos) || !mFirebombs[index]) return;
  --mFirebombs[index];
  // With helps off, TendZones gives the fire to enemies of the thrower within 8 units and spares
  // the thrower's own camp.
  AddZone({.lasts = 6,
           .by = index,
           .centre = {bomb.AttackPos->px, bomb.AttackPos->pz},
           .radius = 8,
           .buff = kFire,
           .helps = false});
  TellFirebombs(index, bomb.Skill_Stdid);
}
// This shows the salvo and does no harm. The harm comes with OnRocketDown, when the client reports
// where a rocket came down.
void SeaBattle::OnRockets(std::uint32_t index, const TCM_SKILL_CLUSTER_ROCKETS_ATTACK& salvo) {
  constexpr float kSpeed = 100;
  const Ship* ship = mSea.Find(index);
  // There is no single place to hand to MayCall, so the ship is checked here: it must exist and be
  // afloat.
  if (!ship || !ship->IsAfloat()) return;
  Tell(SM_SKILL_CLUSTER_ROCKETS_ATTACK, {.UnitIndex = index,
                                         .Shells = salvo.Shells,
                                         .Speed = kSpeed,
                                         .time = float(mSea.now),
                                         .skill_stdid = salvo.Skill_Stdid});
}
void SeaBattle::OnRocketDown(std::uint32_t index, const TCM_SKILL_CLUSTER_ROCKETS_ATTACK_OK& hit) {
  constexpr float kReach = 3, kShare = 0.04f;   // units; of a fresh ship's strength
  // Due at once, since the rocket is already down. The share of 0.04 goes with the bomb, where
  // OnSubmarineAircraft's strike in OnArrived leaves it to the default.
  if (MayCall(index, hit.AttackPos))
    mBombs.push_back({mSea.now, index, {hit.AttackPos->px, hit.AttackPos->pz}, {kReach, kReach}, 0, kShare});
}

// Scouts: a seaplane's circle, and a submarine's aircraft

void SeaBattle::OnScout(std::uint32_t index, const TCM_SKILL_DETECTWARPLANE_OPER& ask) {
  constexpr double kStays = 45;   // seconds
  // Both places are read below, so both must be there: the start goes through MayCall, and the
  // target is tested by itself.
  if (!MayCall(index, ask.StartPosition) || !IsPlace(ask.TargetPosition)) return;
  const auto start = PROTO_ARENA_LOGIC::Coordinate3D{
      .px = ask.StartPosition->px, .py = ask.StartPosition->py, .pz = ask.StartPosition->pz};
  // The target's height is set here and not taken from the client, while the start keeps the
  // height it came with.
  const auto target =
      PROTO_ARENA_LOGIC::Coordinate3D{.px = ask.TargetPosition->px, .py = kHeight, .pz = ask.TargetPosition->pz};
  Flight& flight = mFlights[{index, WaterAirforce}];
  // Sets the flight up and keeps what it was before, which decides between a take-off and a change
  // of course for one that is flying already.
  const bool wasUp = std::exchange(flight.isUp, true);
  flight.skill = ask.Skill_Stdid;
  Scout& scout = mScouts[{index, WaterAirforce}];
  // All three assignments hang on this condition. A new target for a scout in the air therefore
  // doesn't lengthen its 45 seconds, mend its plane or move it back to the start.
  if (!wasUp)
    scout = {.until = mSea.now + kStays}, flight.place = {start.px, start.pz}, flight.planes[0] = {.hitPoints = 900};
  const glm::vec2 way{target.px - start.px, target.pz - start.pz};
  // The centre lies 25 units short of the target, on the line from the start: from (0, 0) to (100,
  // 0) it is (75, 0). With the radius of 50 in ShowBelow, the target is then halfway to the rim.
  // When start and target are the same, the 0.01 prevents a division by zero, and the centre is
  // the target.
  scout.centre = glm::vec2(target.px, target.pz) - way / std::max(glm::length(way), 0.01f) * (kScoutSees / 200.f);
  // Counts the take-off and each change of course alike. It has to come before TellScouts, which
  // sends the number.
  ++scout.sent;
  if (wasUp) {
    Tell(SM_WARPLANE_CHANGE, {.Index = index,
                              .StartPosition = start,
                              .TargetPosition = target,
                              .GroupIndex = WaterAirforce,
                              .UnitIndex = UnitOf(index, WaterAirforce)});
  } else {
    // The plane is made known under its unit number first, and the take-off then refers to that
    // number.
    TellPlane(index, WaterAirforce, start, target);
    Tell(SM_WARPLANE_TAKEOFF, {.Index = index,
                               .StartPosition = start,
                               .TargetPosition = target,
                               .Equipslots = {0},
                               .GroupIndex = WaterAirforce,
                               .UnitIndex = UnitOf(index, WaterAirforce)});
  }
  TellScouts(index, ask.Skill_Stdid);
}
void SeaBattle::TellPlane(std::uint32_t index, std::uint32_t group, const PROTO_ARENA_LOGIC::Coordinate3D& place,
                          const PROTO_ARENA_LOGIC::Coordinate3D& target) {
  constexpr std::uint32_t kStrength = 900;
  // A scout has no weapon slot of its ship to describe, so its news is put together here and not
  // by NewsOf. The 900 must match the hitPoints that OnScout and OnSubmarineAircraft give the
  // plane.
  Tell(SM_INIT_WARPLANE,
       {.RoleIndex = index,
        .UnitIndex = UnitOf(index, group),
        .Warplanes = {TWarplane{.Weapon = TWarshipWeapon{.props = {TFightProp{.id = 65, .value = int(kStrength)}}},
                                .hp = kStrength}},
        .GroupIndex = group,
        .Position = place,
        .TargetPosition = target});
  Tell(SM_APPEAR, {.Index = UnitOf(index, group), .Position = place}, index);
}
void SeaBattle::TellScouts(std::uint32_t index, std::uint32_t skill) {
  constexpr std::uint32_t kOften = 4;
  // The count comes from the seaplane's entry in mScouts, so the same call serves after an order
  // and, from EndScout, after the count is set back to 0.
  Tell(SM_SKILL_DETECTWARPLANE_INFO, {.time = float(mSea.now),
                                      .skill_stdid = skill,
                                      .Radius = kScoutSees,
                                      .UnitIndex = index,
                                      .select_max = kOften,
                                      .select_cur = mScouts[{index, WaterAirforce}].sent});
}
void SeaBattle::OnSubmarineAircraft(std::uint32_t index, const TCM_SKILL_SUBMARINE_WARPLANE_TAKEOFF& ask) {
  Scout& scout = mScouts[{index, SubmarineAirforce}];
  // One at a time: while the last one is still up, a new one is refused even if charges are left.
  // Nothing is spent on a refusal.
  if (!MayCall(index, ask.TargetPosition) || !IsPlace(ask.StartPosition) || scout.charges <= 0 ||
      mFlights[{index, SubmarineAirforce}].isUp)
    return;
  Flight& flight = mFlights[{index, SubmarineAirforce}];
  flight.isUp = true, flight.skill = ask.Skill_Stdid, flight.planes[0] = {.hitPoints = 900};
  flight.place = {ask.StartPosition->px, ask.StartPosition->pz};
  // Unlike the seaplane's circle, the centre is the target itself, because OnArrived drops the
  // bomb there.
  scout.until = mSea.now + 60, scout.centre = {ask.TargetPosition->px, ask.TargetPosition->pz};
  // The comparison sees the count before it is lowered. The first launch from a full stock starts
  // the recharge clock; a further one, while the stock is already short, leaves the running clock
  // alone, or launching often would keep putting the next charge off.
  if (scout.charges-- == kCharges) scout.charged = mSea.now + kChargeTakes;
  const auto start = PROTO_ARENA_LOGIC::Coordinate3D{.px = flight.place.x, .py = 0, .pz = flight.place.y},
             target = PROTO_ARENA_LOGIC::Coordinate3D{.px = scout.centre.x, .pz = scout.centre.y};
  TellPlane(index, SubmarineAirforce, start, target);
  Tell(SM_WARPLANE_TAKEOFF, {.Index = index,
                             .StartPosition = start,
                             .TargetPosition = target,
                             .Equipslots = {0},
                             .GroupIndex = SubmarineAirforce,
                             .UnitIndex = UnitOf(index, SubmarineAirforce)});
  TellCharges(index, ask.Skill_Stdid);
}
void SeaBattle::TellCharges(std::uint32_t index, std::uint32_t skill) {
  const Scout& scout = mScouts[{index, SubmarineAirforce}];
  // A full stock has no charge on its way, and its old time means nothing, so 0 is sent. The same
  // floor holds when the time has passed and WatchScouts hasn't come round yet: a negative number
  // must not reach the unsigned cast below.
  const double left = scout.charges < kCharges ? std::max(scout.charged - mSea.now, 0.) : 0;
  Tell(SM_SKILL_SUBMARINE_WARPLANE_INFO, {.time = float(mSea.now),
                                          .skill_stdid = skill,
                                          .Radius = 800,
                                          .UnitIndex = index,
                                          .beans_max = kCharges,
                                          .beans_cur = std::uint32_t(scout.charges),
                                          .beans_times = std::uint32_t(left * 1000),
                                          .add_times = std::uint32_t(kChargeTakes * 1000)});
}
void SeaBattle::OnArrived(std::uint32_t index) {   // it strikes once, and is gone
  constexpr float kReach = 8;
  const auto scout = mScouts.find({index, SubmarineAirforce});
  // Without a scout, or once its time is up, there is no strike.
  if (scout == mScouts.end() || scout->second.until <= mSea.now) return;
  // The bomb falls one second from now on the centre kept at take-off; the call brings no place of
  // its own.
  mBombs.push_back({mSea.now + 1, index, scout->second.centre, {kReach, kReach}});
  // Shortens its time, so that WatchScouts sends it to land 4 seconds from now instead of after
  // the full minute.
  scout->second.until = mSea.now + 4;
}

void SeaBattle::EndScout(std::uint32_t index) {
  // The message after a loss or a landing doesn't name the skill, so it is taken from the flight,
  // where OnScout left it.
  const std::uint32_t skill = mFlights[{index, WaterAirforce}].skill;
  // Set back before telling, so that clients see a fresh count with the next scout.
  mScouts[{index, WaterAirforce}].sent = 0;
  TellScouts(index, skill);
  Tell(SM_SKILL_USE_STATE, {.UnitIndex = index, .SkillId = skill});
}

void SeaBattle::WatchScouts() {   // each second
  // Walks a copy, because EndSteered erases from mSteered and would pull the entry from under the
  // loop.
  for (const auto& [index, torpedo] : std::map(mSteered))
    if (mSea.now >= torpedo.until) EndSteered(index);
  for (auto& [key, scout] : mScouts) {
    const auto& [index, group] = key;
    const Ship* ship = mSea.Find(index);
    Flight& flight = mFlights[key];
    // One charge at a time, and the next one's clock starts now. At the full count this stops, and
    // the clock waits for OnSubmarineAircraft to set it again.
    if (group == SubmarineAirforce && scout.charges < kCharges && mSea.now >= scout.charged)
      ++scout.charges, scout.charged = mSea.now + kChargeTakes, TellCharges(index, flight.skill);
    const bool isSeaplane = group == WaterAirforce;
    // Called for a seaplane that is down too: without a centre nobody is below it, which takes
    // back the sight of ships it had found.
    if (isSeaplane) ShowBelow(*ship, flight.isUp ? std::optional(scout.centre) : std::nullopt);
    if (!flight.isUp || mSea.now < scout.until) continue;
    // Keeps the order to land from being repeated each second while a seaplane flies home. Its
    // flight stays up until OnLanded or a loss ends it, and should neither come, the order goes
    // out again after 60 seconds.
    scout.until = mSea.now + 60;   // it is on its way
    // A submarine's aircraft doesn't wait for a report of its landing: it counts as down at once,
    // and another may start if a charge is left.
    if (!isSeaplane) flight.isUp = false;
    Tell(SM_WARPLANE_LAND,
         {.Index = index, .GroupIndex = group, .UnitIndex = UnitOf(index, group), .state = isSeaplane});
  }
}
// Whoever hides below it is seen through smoke and water.
void SeaBattle::ShowBelow(const Ship& ship, std::optional<glm::vec2> centre) {
  List<std::uint32_t> seen;
  for (const Ship& other : mSea.ships) {
    if (other.camp == ship.camp) continue;
    // Without a centre this is false for all, and the distance isn't worked out.
    const bool isBelow = centre && other.IsAfloat() && glm::distance(other.place, *centre) < kScoutSees / 100.f;
    if (isBelow) seen.push_back(other.index);
    // Kept for each pair of scouting ship and enemy, and false when first met. Two scouts over the
    // same enemy thus don't mix up each other's changes.
    bool& wasBelow = mBelowScouts[{ship.index, other.index}];
    // Stores the new state and tells it just when it differs from the old one, so a ship that
    // stays below causes one message when it gets in and one when it gets out.
    if (std::exchange(wasBelow, isBelow) != isBelow)
      Tell(SM_PROP_CHANGE, {.UnitIndex = other.index, .flags = {TFightFlag{.id = kSharedSight, .value = isBelow}}}, 0,
           ship.camp);
  }
  // While there is a centre, the list goes out on each call even if it is empty, so ships that
  // have left drop out of it.
  if (centre || !seen.empty()) Tell(SM_SMOKE_VISIBLE_LIST, {.index = ship.index, .visible_list = seen}, 0, ship.camp);
}

void SeaBattle::TellSkillStates(const SeaCaptain& captain) {   // that clients don't ask for
  // Skills of other types are passed over in silence, so both lists below can be handed in whole.
  const auto tell = [&](std::uint32_t skill) {
    if (TypeOf(skill) == ST_SubmarineAirforceSkill) TellCharges(captain.index, skill);
  };
  for (const int skill : wishes.skills) tell(std::uint32_t(skill));
  for (auto& skill : captain.skills) tell(skill->skill_std_id);
}

// Aircraft that come down on purpose

void SeaBattle::OnWreck(std::uint32_t index, const TCM_SKILL_PLANE_WRECK& ask) {
  constexpr float kFloats = 20;   // seconds
  if (!MayCall(index, ask.AttackPos)) return;
  // With a radius of 0 no distance is smaller, so the wreck gives no ship anything. It uses the
  // zones just for their clock: TendZones tells that it is gone after 2.5 + 20 = 22.5 seconds.
  const std::uint32_t unit = AddZone({.lasts = kFloats, .by = index, .radius = 0, .kind = kWreck});
  Tell(SM_SKILL_PLANE_WRECK, {.time = float(mSea.now),
                              .AttackPos = ask.AttackPos,
                              .ShipIndex = index,
                              .plane_type = ask.plane_type,
                              .skill_stdid = ask.skill_stdid,
                              .UnitIndex = unit});
  // Takes all living planes of that group, and does nothing if the group isn't up.
  OnCrash(index, ask.plane_type);
}
void SeaBattle::OnExplosion(std::uint32_t index, const TCM_SKILL_PLANE_EXPLODE& ask) {
  constexpr float kReach = 8, kPart = 0.12f;   // units; of a fresh ship's strength
  if (!MayCall(index, ask.AttackPos)) return;
  Tell(SM_SKILL_PLANE_EXPLODE, {.time = float(mSea.now),
                                .AttackPos = ask.AttackPos,
                                .ShipIndex = index,
                                .plane_type = ask.plane_type,
                                .skill_stdid = ask.skill_stdid});
  // Falls due at once, with a greater reach and share than a rocket's in OnRocketDown: 8 units and
  // 0.12 against 3 and 0.04.
  mBombs.push_back({mSea.now, index, {ask.AttackPos->px, ask.AttackPos->pz}, {kReach, kReach}, 0, kPart});
  // Comes last, so clients hear of the explosion before they hear that its planes are lost.
  OnCrash(index, ask.plane_type);
}

// A torpedo that its captain steers

void SeaBattle::OnSteeredTorpedo(std::uint32_t index, const TCM_SKILL_OPEN_AIR_TORPEDO& ask) {
  constexpr std::uint32_t kRuns = 40000, kStrength = 4;   // ms
  // One torpedo for each captain: mSteered is keyed by the ship, and a second would overwrite the
  // first while clients still show it.
  if (!MayCall(index, ask.StartPosition) || !IsPlace(ask.TargetPosition) || mSteered.contains(index)) return;
  // 40000 ms make 40 seconds here. If it strikes nothing until then, WatchScouts ends it.
  mSteered[index] = {ask.skill_stdid, mSea.now + kRuns / 1000.};
  Tell(SM_OPENAIR_TORPEDO_INIT,
       {.RoleIndex = index,
        .UnitIndex = UnitOf(index, kSteeredGroup),
        .CurHP = kStrength,
        .SkillId = ask.skill_stdid,
        .Position = PROTO_ARENA_LOGIC::Coordinate3D{.px = ask.StartPosition->px, .pz = ask.StartPosition->pz},
        .props = {TFightProp{.id = 50, .value = 1000}, TFightProp{.id = 9, .value = 3500},
                  TFightProp{.id = 1, .value = int(kStrength)}},
        .UID = ask.UID,
        .TargetPosition = PROTO_ARENA_LOGIC::Coordinate3D{.px = ask.TargetPosition->px, .pz = ask.TargetPosition->pz}});
  Tell(SM_SKILL_OPENAIR_TORPEDO_INFO, {.time = float(mSea.now),
                                       .skill_stdid = ask.skill_stdid,
                                       .Skill_State = 1,
                                       .UnitIndex = index,
                                       .left_time = kRuns,
                                       .max_time = kRuns});
}
void SeaBattle::OnTorpedoMove(std::uint32_t index, const TCM_OPENAIR_TORPEDO_MOVE& move) {
  // The move is passed on and nothing of it is kept, so whether the torpedo hit comes from
  // OnTorpedoStrikes and not from its place.
  if (mSteered.contains(index))
    Tell(SM_OPENAIR_TORPEDO_MOVE,
         {.WarshipIndex = index,
          .UnitIndex = UnitOf(index, kSteeredGroup),
          .position_x = move.position_x,
          .position_y = move.position_y,
          .position_z = move.position_z,
          .Orientation = move.Orientation,
          .time = float(mSea.now),
          .Speed = move.Speed,
          .current_x = move.current_x,
          .current_y = move.current_y,
          .current_z = move.current_z},
         index);
}
void SeaBattle::OnTorpedoStrikes(std::uint32_t index, std::uint32_t unit) {
  constexpr float kPart = 0.35f;
  // Must come first: a report without a torpedo on its way does no harm and ends nothing.
  if (!mSteered.contains(index)) return;
  Ship *by = mSea.Find(index), *victim = mSea.Find(unit);
  // The harm is a share of the victim's full strength, not of what it has left: 40000 gives 14000.
  if (victim && victim->IsAfloat() && victim->camp != by->camp)
    Harm(*victim, by, victim->figures.hitPoints * kPart, 0, 0, kTorpedo);
  // Ends it whatever it struck, also if that was a friend, a wreck or no ship at all.
  EndSteered(index);
}
void SeaBattle::HitSteered(std::uint32_t unit, std::uint32_t by) {
  for (auto& [index, torpedo] : mSteered) {
    // The shooter names a unit, while mSteered is keyed by ship, so the number of each torpedo is
    // worked out and compared.
    if (UnitOf(index, kSteeredGroup) != unit) continue;
    // Any hit takes one point, whatever the weapon, and the message carries what is left after it.
    Tell(SM_OPENAIR_TORPEDO_DAMAGE,
         {.WarshipIndex = index, .UnitIndex = unit, .hp = --torpedo.hitPoints, .Damage = 1, .Sourceindex = by});
    // Leaving the loop here matters: EndSteered erases the very entry it stands on.
    return torpedo.hitPoints ? void() : EndSteered(index);
  }
}
void SeaBattle::EndSteered(std::uint32_t index) {
  // Read before the erase, since the last message still names the skill. Callers make sure that
  // there is a torpedo.
  const std::uint32_t skill = mSteered[index].skill;
  mSteered.erase(index);
  Tell(SM_OPENAIR_TORPEDO_DIE, {.WarshipIndex = index, .UnitIndex = UnitOf(index, kSteeredGroup)});
  // The same message that OnSteeredTorpedo sends at the start, now with state and times left
  // unset.
  Tell(SM_SKILL_OPENAIR_TORPEDO_INFO, {.time = float(mSea.now), .skill_stdid = skill, .UnitIndex = index});
}

// Spare aircraft

void SeaBattle::TellSpares(std::uint32_t index, std::uint32_t skill) {
  // Sends how many uses are left, so OnAirSkill counts a use before it calls this.
  Tell(SM_SKILL_SPARE_HANGAR, {.time = float(mSea.now),
                               .skill_stdid = skill,
                               .UnitIndex = index,
                               .recover_num = kSpares - mSparesUsed[index],
                               .max_num = kSpares});
}
void SeaBattle::OnAirSkill(std::uint32_t index, std::uint32_t skill) {
  const int type = TypeOf(skill);
  // Fills the count up to kFirebombs and doesn't add to what is left.
  if (type == ST_HangMuThrowSkill) mFirebombs[index] = kFirebombs, TellFirebombs(index, skill);
  if (type != ST_SpareHangarSkill || mSparesUsed[index] >= kSpares) return;
  ++mSparesUsed[index];
  // Nothing comes back in this loop: it just ends the wait. FireFlak then returns the planes on
  // its next pass, provided that their flight is down and the carrier afloat.
  for (auto& [key, flight] : mFlights)   // all that are lost, at once
    for (auto& [slot, plane] : flight.planes)
      if (key.first == index && plane.hitPoints <= 0) plane.back = 0;
  TellSpares(index, skill);
}
}
