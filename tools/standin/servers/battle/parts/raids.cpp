// Carriers of the computer: they send a group at the enemy who is nearest, and fly it home again.
#include "battle/control/angles.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/parts/flights.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr float kCruises = 20, kHomewards = 30, kTurns = 60, kRaidHeight = 12.5f;   // units and degrees a second
constexpr float kSees = 300, kDropsTorpedoes = 50, kDropsBombs = 8, kLands = 30;    // how near they come
constexpr double kReportGap = 0.5;

namespace {
// Step runs each carrier's raid: Send waits for its time and starts a group, Fly steers it to the
// target and back, and Drop turns its living planes into shells. The planes themselves belong to
// Flights; a Raid holds only the plan, and its group must match the flight that is up.
class Raids : public Part {
 public:
  using Part::Part;
  static constexpr Turn kTurn = kFlies;
  void Step(float seconds) override;

 private:
  struct Raid {
    double next = 0, told = 0;   // the next take-off; the next report
    std::uint32_t group = 0, target = 0;
    float heading = 0;
    bool returns = false;
  };
  void Send(Ship& ship);
  void Fly(Ship& ship, Raid& raid, float seconds);
  void Drop(Ship& ship, const Raid& raid);
  Flights& mFlights = mBattle.The<Flights>();
  std::map<std::uint32_t, Raid> mRaids;   // by ship
};
const Joins<Raids> kRaids;
}

void Raids::Step(float seconds) {
  for (Ship& ship : mSea.ships) {
    const auto raid = mRaids.find(ship.index);
    if (ship.isSailed) continue;   // her captain flies them
    // Send is tried at every step while no group is up, and keeps the time between raids itself.
    if (raid == mRaids.end() || !mFlights.IsUp({ship.index, raid->second.group}))
      Send(ship);
    else if (ship.IsAfloat())
      Fly(ship, raid->second, seconds);
    else {
      // A carrier that sinks with her group in the air gets no more of its flight: it crashes and
      // is then closed by Land.
      mFlights.Crash({ship.index, raid->second.group});
      mFlights.Land({ship.index, raid->second.group});
    }
  }
}

void Raids::Send(Ship& ship) {
  const bool isCarrier = std::ranges::any_of(ship.figures.weapons, [](const Weapon& weapon) {
    return weapon.kind == kTorpedoPlane || weapon.kind == kBomber;
  });
  if (!isCarrier || !ship.IsAfloat() || mBattle.IsTruce()) return;
  // Must be read before the next line, which creates the entry.
  const bool isNew = !mRaids.contains(ship.index);
  Raid& raid = mRaids[ship.index];
  const float rest = ship.order == kAirRaids ? 0.2f : 1;
  // The first raid waits 12 to 30 seconds, or 2.4 to 6 under the order kAirRaids.
  if (isNew) raid.next = mSea.now + mSea.Random(12, 30) * rest;
  if (mSea.now < raid.next) return;
  // Set before the search for enemies, so a carrier that sees none waits a whole gap before she
  // looks again. The gap counts from the take-off, not from the landing.
  raid.next = mSea.now + mSea.Random(20, 45) * rest;
  raid.returns = false;
  raid.heading = ship.heading;
  raid.target = 0;
  // Torpedo planes and bombers take turns, even if the last turn found no enemy.
  raid.group = raid.group == TorpedoAirforce ? BomberAirforce : TorpedoAirforce;
  const List<Ship*> enemies = mSea.EnemiesOf(ship, kSees);
  if (enemies.empty()) return;
  raid.target = enemies[0]->index;
  TCM_WARPLANE_TAKEOFF ask{
      .StartPosition = Place{ship.place}, .TargetPosition = Coordinate3D{}, .GroupIndex = raid.group};
  const auto& planes = mFlights.Of({ship.index, raid.group}).planes;
  for (const Weapon& weapon : ship.figures.weapons) {
    const auto plane = planes.find(std::uint32_t(weapon.slot));
    // A slot that the flight doesn't know yet counts as a plane at hand; a known one needs hit
    // points left.
    const bool isThere = plane == planes.end() || plane->second.hitPoints > 0;
    if (isThere && weapon.kind == (raid.group == TorpedoAirforce ? kTorpedoPlane : kBomber))
      ask.Equipslots.push_back(std::uint32_t(weapon.slot));
  }
  mFlights.OnTakeOff(ship, ask);
}

void Raids::Fly(Ship& ship, Raid& raid, float seconds) {
  Flight& flight = mFlights.Of({ship.index, raid.group});
  // With every plane shot down there is nothing to steer, so the flight is closed. An empty flight
  // ends here as well.
  if (std::ranges::none_of(flight.planes, [](auto& plane) { return plane.second.hitPoints > 0; }))
    return mFlights.Land({ship.index, raid.group});
  const Ship* target = mSea.Find(raid.target);
  // Once set it stays set, so a group never turns back to attack. It also keeps the next line from
  // reading a target that is gone.
  raid.returns |= !target || !target->IsAfloat();
  const glm::vec2 way = (raid.returns ? ship.place : target->place) - flight.place;
  // Near picks the turn of the circle closest to the present heading: at 350 degrees with the way
  // at 10, wanted is 370, and the group turns by 20 and not back by 340.
  const float wanted = Near(HeadingOf(way), raid.heading), speed = raid.returns ? kHomewards : kCruises;
  // A step of 0.1 seconds turns it by 6 degrees at most. The heading may run past 360; it is
  // brought back only for the report.
  raid.heading += std::clamp(wanted - raid.heading, -kTurns * seconds, kTurns * seconds);
  const glm::vec2 ahead = Ahead2(raid.heading), place = flight.place + ahead * (speed * seconds);
  // Written at every step, before Drop, which starts its shells from this place. The reports below
  // are rarer.
  flight.place = place;
  if (raid.returns && glm::length(way) < kLands) return mFlights.Land({ship.index, raid.group});
  const bool isNear = glm::length(way) < (raid.group == TorpedoAirforce ? kDropsTorpedoes : kDropsBombs);
  // Being near isn't enough: the nose must point within 10 degrees of the target. Otherwise the
  // group flies on and comes round again.
  if (!raid.returns && isNear && std::abs(wanted - raid.heading) < 10) {
    Drop(ship, raid);
    raid.returns = true;
  }
  if (mSea.now < raid.told) return;
  raid.told = mSea.now + kReportGap;
  // The place it will reach in one second at this speed, sent along with where it is now.
  const glm::vec2 soon = place + ahead * speed;
  constexpr std::uint32_t kLevel = 7;   // ten degrees, as a byte: it isn't steered
  // The circle is scaled to 255, so 90 degrees becomes 63.75 and is sent as 64. It goes into the
  // second lowest byte of Orientation, and the level into the highest.
  const auto heading = std::uint32_t(std::lround(Near(raid.heading, 180) * (255 / 360.f)));
  mFlights.OnMove(ship.index, {.position_x = soon.x,
                               .position_y = kRaidHeight,
                               .position_z = soon.y,
                               .Orientation = (heading & 255) << 8 | kLevel << 24,
                               .Speed = speed,
                               .current_x = place.x,
                               .current_y = kRaidHeight,
                               .current_z = place.y,
                               .GroupIndex = raid.group});
}

void Raids::Drop(Ship& ship, const Raid& raid) {
  constexpr float kRuns = 12, kRange = 120, kFan = 2.5f, kFalls = 1;   // units a second, units, degrees, seconds
  const Flight& flight = mFlights.Of({ship.index, raid.group});
  const bool isTorpedo = raid.group == TorpedoAirforce;
  int number = 0;
  for (const Weapon& weapon : ship.figures.weapons) {
    const auto plane = flight.planes.find(std::uint32_t(weapon.slot));
    if (plane == flight.planes.end() || plane->second.hitPoints <= 0) continue;
    // Gives 0, 1, -1, 2, -2 and so on, so the planes spread evenly to both sides. Lost planes take
    // no number and leave no gap.
    const float side = float((number + 1) / 2) * (number % 2 ? 1.f : -1.f);
    ++number;
    // Planes are 1.2 units apart across the heading. Torpedoes also fan out, by 5 degrees for a
    // side of 2, while bombs fall side by side, 8 units ahead.
    const glm::vec2 ahead = Ahead2(raid.heading), from = flight.place + glm::vec2(ahead.y, -ahead.x) * (side * 1.2f),
                    aim = isTorpedo ? from + Ahead2(raid.heading + kFan * side) * kRange : from + ahead * kDropsBombs;
    // The raised counter is the shell's key, and the message below sends the same number as its
    // UID. A torpedo lives for 120 / 12 = 10 seconds, a bomb for 1.
    mSea.shells[++mSea.lastShell] = {.shooter = ship.index,
                                     .kind = isTorpedo ? int(kTorpedo) : int(kBomber),
                                     .damage = weapon.damage,
                                     .pierces = weapon.pierces,
                                     .from = from,
                                     .aim = aim,
                                     .speed = kRuns,
                                     .fired = mSea.now,
                                     .ends = mSea.now + (isTorpedo ? kRange / kRuns : kFalls),
                                     .isJudged = true,
                                     .isDropped = isTorpedo};
    ++ship.deeds[LinesOf(weapon.kind).shots];
    Tell(SM_ATTACK,
         {.UnitIndex = ship.index,
          .EquipSlot = plane->first,
          .Shells = {ShellInfo{
              .UID = mSea.lastShell, .StartPosition = Place{from, kRaidHeight / 2}, .AttackPosition = Place{aim}}},
          .Speed = kRuns,
          .time = Now()});
  }
}
}
