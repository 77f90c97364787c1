// Captains of the computer: they make for flags, lie behind islands, keep off land and each other, and withdraw when
// hurt.
#include "battle/control/angles.h"
#include "battle/control/fight_flags.h"
#include "data/tables/property_ids.h"
#include "tools/standin/servers/battle/orders.h"

namespace standin {
constexpr float kHurt = 0.3f, kMended = 0.6f;                 // shares of her hit points: withdraws below, and until
constexpr float kArrived = 18, kBerth = 14, kRespect = 110;   // units

// Concealment shortens the range: 0.25 of it turns 200 units into 150. A dived ship is found
// within sonar range at most, and land between the two hides her in either case.
static bool Finds(const Sea& sea, const Ship& eyes, const Ship& ship, float range) {
  if (ship.isDived) range = std::min(range, eyes.figures.sonar);
  return eyes.IsAfloat() && glm::distance(eyes.place, ship.place) < range * (1 - ship.Gain(AtSea::Concealment)) &&
         !sea.waters.IsHidden(eyes.place, ship.place);
}
bool Sea::IsSeen(const Ship& ship) const {
  return std::ranges::any_of(
      ships, [&](const Ship& eyes) { return eyes.camp != ship.camp && Finds(*this, eyes, ship, eyes.figures.sight); });
}
bool Sea::KnowsOf(const Ship& ship, const Ship& enemy) const {
  return std::ranges::any_of(ships, [&](const Ship& eyes) {
    // Her own eyes reach as far as her sight, but a mate's find counts just within the range at
    // which he reports.
    const float range = &eyes == &ship ? eyes.figures.sight : eyes.figures.reports;
    return eyes.camp == ship.camp && Finds(*this, eyes, enemy, range);
  });
}

static List<Ship*> ShipsNear(Sea& sea, const Ship& ship, float within, bool areFriends) {
  List<Ship*> near;
  const auto distance = [&](const Ship* other) { return glm::distance(other->place, ship.place); };
  for (Ship& other : sea.ships)
    if ((other.camp == ship.camp) == areFriends && &other != &ship && other.IsAfloat() && distance(&other) < within)
      near.push_back(&other);
  // Nearest first: Wander takes the first enemy as the one to hunt.
  std::ranges::stable_sort(near, {}, distance);
  return near;
}
List<Ship*> Sea::EnemiesOf(const Ship& ship, float within) { return ShipsNear(*this, ship, within, false); }
List<Ship*> Sea::FriendsOf(const Ship& ship, float within) { return ShipsNear(*this, ship, within, true); }

static List<const Ship*> EnemiesNear(const Sea& sea, const Ship& ship, float range) {
  List<const Ship*> enemies;
  for (const Ship& other : sea.ships)
    if (other.camp != ship.camp && other.IsAfloat() && glm::distance(other.place, ship.place) < range)
      enemies.push_back(&other);
  return enemies;
}

// Where fewest of them reach her, and not far.
static glm::vec2 Shelter(Sea& sea, const Ship& ship, glm::vec2 middle, float most, const List<const Ship*>& enemies) {
  // Stays the answer if none of the 24 random places is free.
  glm::vec2 best = middle;
  float least = 1e9f;
  for (int i = 0; i < 24; ++i) {
    const glm::vec2 place = middle + Ahead2(sea.Random(0, 360)) * sea.Random(0, most);
    if (!sea.waters.IsFree(place, kBerth)) continue;
    // Four units of way cost 1, so one enemy who sees the place weighs as much as a detour of 120
    // units.
    float cost = glm::distance(place, ship.place) / 4;
    // An enemy hidden by land costs nothing. One in view costs 30, and more when near: with
    // boldness 1 and 50 units between them it is 30 + (110 - 50) / 2 = 60. A bolder captain minds
    // the nearness less.
    for (const Ship* enemy : enemies)
      if (!sea.waters.IsHidden(enemy->place, place))
        cost += 30 + std::max(kRespect / ship.temper.boldness - glm::distance(enemy->place, place), 0.f) / 2;
    if (cost < least) {
      best = place;
      least = cost;
    }
  }
  return best;
}

// Nobody's and the enemy's count more than their own, and those that no mate makes for.
static int ChooseFlag(const Sea& sea, const Ship& ship) {
  int best = -1;
  float least = 1e9f;
  for (int i = 0; i < int(sea.flags.size()); ++i) {
    const FlagZone& flag = sea.flags[i];
    // Costs are in units of way: an own flag that nobody is taking, 100 away, costs 250, so an
    // enemy's flag 220 away wins.
    float cost = glm::distance(flag.centre, ship.place) + (flag.owner == ship.camp && !flag.taker ? 150 : 0);
    for (const Ship& mate : sea.ships)
      if (&mate != &ship && mate.camp == ship.camp && mate.IsAfloat() && mate.mind.flag == i) cost += 60;
    // Favours the flag she makes for already, so that small changes in distance don't send her to
    // and fro.
    if (i == ship.mind.flag) cost -= 40;
    if (cost < least) {
      best = i;
      least = cost;
    }
  }
  // Without flags this is -1, which LookRound also uses for a ship that withdraws.
  return best;
}

static void ChooseTarget(Sea& sea, Ship& ship) {
  const Ship* best = nullptr;
  float least = std::max(ship.figures.gunRange, ship.figures.torpedoRange);
  for (const Ship* enemy : EnemiesNear(sea, ship, least)) {
    if (!sea.KnowsOf(ship, *enemy) || sea.waters.IsHidden(ship.place, enemy->place) || !MayFireAt(sea, ship, *enemy))
      continue;
    // Weak enemies and the present target seem nearer: at 100 units a sound ship costs 100, one
    // with half her hit points 80, and a sound one already aimed at 70.
    const float cost = glm::distance(enemy->place, ship.place) *
                       (0.6f + 0.4f * enemy->hitPoints / enemy->figures.hitPoints) *
                       (enemy->index == ship.mind.target ? 0.7f : 1);
    if (cost < least) {
      best = enemy;
      least = cost;
    }
  }
  const std::uint32_t target = best ? best->index : 0;
  // Taken anew at each look, even if the target stays the same.
  if (best) ship.mind.judged = best->Way();
  // The same target keeps its time to fire and its count of salvos; a new one has to wait 1.5 to 4
  // seconds for the first shot.
  if (std::exchange(ship.mind.target, target) == target) return;
  ship.mind.fires = sea.now + sea.Random(1.5f, 4);
  ship.mind.salvos = 0;
}

static const Ship* NearestFort(const Sea& sea, const Ship& ship) {   // of the enemy; null: there is none
  const Ship* nearest = nullptr;
  for (const Ship& fort : sea.ships)
    if (fort.IsTower() && fort.camp != ship.camp && fort.IsAfloat() &&
        (!nearest || glm::distance(fort.place, ship.place) < glm::distance(nearest->place, ship.place)))
      nearest = &fort;
  return nearest;
}

// Somewhere not far, within the refuge.
static glm::vec2 Roam(Sea& sea, const Ship& ship) {
  const glm::vec2 wanted = ship.place + Ahead2(sea.Random(0, 360)) * sea.Random(60, 140), &centre = sea.refuge.centre;
  // Places beyond 0.7 of the radius are drawn back along the line to the centre: with a radius of
  // 200, one 280 off ends up 140 off. As off is greater than most there, it can't be 0 in the
  // division.
  const float most = 0.7f * sea.refuge.radius, off = glm::distance(wanted, centre);
  return sea.waters.NearestFree(off > most ? centre + (wanted - centre) * (most / off) : wanted, kBerth);
}

// Where nothing has to be held: after somebody, or out of sight.
static void Wander(Sea& sea, Ship& ship) {
  Mind& mind = ship.mind;
  // A hunter plans anew at each look, since her prey moves. Others keep their way until it is done
  // or its goal no longer lies within the refuge.
  const List<Ship*> enemies = sea.EnemiesOf(ship);
  if (ship.isHunter && !enemies.empty())
    mind.goal = enemies[0]->place;
  else if (mind.way.empty() || !sea.refuge.Holds(mind.goal))
    mind.goal = Shelter(sea, ship, Roam(sea, ship), 50, EnemiesNear(sea, ship, 200));
  else
    return;
  mind.way = sea.waters.WayTo(ship.place, mind.goal);
}

static void Obey(Sea& sea, Ship& ship) {
  Mind& mind = ship.mind;
  // An order already taken up keeps its way, which would otherwise be sought again at each look.
  if (mind.goal == *mind.order) return;
  mind.goal = *mind.order;
  mind.way = sea.waters.WayTo(ship.place, mind.goal);
}

static void LookRound(Sea& sea, Ship& ship) {
  Mind& mind = ship.mind;
  // The pause is drawn anew each time, which spreads the search for ways over different moments.
  mind.looks = sea.now + sea.Random(1, 2);
  // Comes before the early returns below, so that ships under orders, hunters and towers get a
  // target too.
  ChooseTarget(sea, ship);
  if (mind.order) return Obey(sea, ship);
  if (FollowOrder(sea, ship)) return;
  if (ship.isHunter || sea.refuge.radius > 0) return Wander(sea, ship);
  const List<const Ship*> enemies = EnemiesNear(sea, ship, 260);
  const float health = ship.hitPoints / ship.figures.hitPoints;
  // Two limits keep her from wavering: with boldness 1 she withdraws below 0.3 of her hit points
  // and goes on until 0.6, or until no enemy is within 260 units. With boldness 1.5 she starts
  // below 0.2.
  mind.withdraws = health < (mind.withdraws ? kMended : kHurt / ship.temper.boldness) && !enemies.empty();
  const int flag = mind.withdraws ? -1 : ChooseFlag(sea, ship);
  const bool hasArrived = mind.way.empty();
  // With the same aim she sails on; once her way is done she picks another shelter near it, so she
  // doesn't lie still for good. Withdrawing counts as flag -1 here.
  if (flag == mind.flag && !hasArrived) return;
  mind.flag = flag;
  if (mind.withdraws)
    mind.goal = Shelter(sea, ship, (ship.place + ship.start) / 2.f, 120, enemies);
  else if (flag >= 0)
    mind.goal = Shelter(sea, ship, sea.flags[flag].centre, FlagZone::kRange * 0.8f, enemies);
  else if (const Ship* fort = NearestFort(sea, ship))
    mind.goal = Shelter(sea, ship, fort->place, 90, enemies);
  mind.way = sea.waters.WayTo(ship.place, mind.goal);
}

static float Wanted(const Sea& sea, const Ship& ship) {
  const Mind& mind = ship.mind;
  if (mind.way.empty()) return ship.heading;
  float heading = HeadingOf(mind.way[0] - ship.place);
  // For 10 seconds after a hit she weaves up to 15 degrees to either side, about once in 10
  // seconds; the index keeps ships from weaving in step.
  if (sea.now - ship.struck < 10) heading += 15 * float(std::sin(sea.now * 0.6 + ship.index));   // a harder mark
  for (const Ship& other : sea.ships) {
    const glm::vec2 off = other.place - ship.place;
    const float distance = glm::length(off), bearing = Near(HeadingOf(off), ship.heading) - ship.heading;
    if (&other == &ship || !other.IsAfloat() || distance > 45 || std::abs(bearing) > 70) continue;
    // The nearer the other, the harder she turns away: 15 units off makes 30 degrees, 45 makes
    // none.
    heading += (bearing > 0 ? -1 : 1) * (45 - distance);
  }
  return heading;
}

// Hulls

namespace {
// A hull is treated as a line with half the beam around it, so that distances between hulls come
// down to distances between two lines.
struct Keel {
  glm::vec2 stern, bow;
  glm::vec2 Nearest(glm::vec2 place) const {
    const glm::vec2 way = bow - stern;
    // The clamp keeps the point between both ends; the 0.01 avoids dividing by 0 when stern and
    // bow coincide.
    return stern + way * glm::clamp(glm::dot(place - stern, way) / std::max(glm::dot(way, way), 0.01f), 0.f, 1.f);
  }
  float From(glm::vec2 place) const { return glm::distance(Nearest(place), place); }
};
}
static Keel KeelOf(const Ship& ship, glm::vec2 place, float heading) {
  // The beam is taken off because the round ends add it again: 40 long and 8 wide gives a keel of
  // 32, with 4 more at each end.
  const glm::vec2 half = Ahead2(heading) * std::max(ship.figures.length - ship.figures.beam, 0.f) / 2.f;
  return {place - half, place + half};
}
static Keel KeelOf(const Ship& ship) { return KeelOf(ship, ship.place, ship.heading); }
static float RoomFor(const Ship& ship, const Ship& other) { return (ship.figures.beam + other.figures.beam) / 2; }

static float Apart(const Keel& one, const Keel& other) {   // 0: they cross
  // The sign tells on which side of the keel a place lies.
  const auto side = [](const Keel& keel, glm::vec2 place) {
    const glm::vec2 way = keel.bow - keel.stern, off = place - keel.stern;
    return way.x * off.y - way.y * off.x;
  };
  const auto parts = [&](const Keel& keel, const Keel& ends) {
    return side(keel, ends.stern) * side(keel, ends.bow) < 0;
  };
  // Both tests are needed: one keel may part the other's ends along its prolonged line without
  // touching her. If they don't cross, the shortest distance starts at one of the four ends.
  if (parts(one, other) && parts(other, one)) return 0;
  return std::min({one.From(other.stern), one.From(other.bow), other.From(one.stern), other.From(one.bow)});
}

static bool MayMeet(const Ship& ship, const Ship& other) {   // others pass below her, or through her
  const auto isFelt = [](const Ship& one) { return one.IsAfloat() && !one.isDived && !one.flags.contains(kGhost); };
  return &ship != &other && isFelt(ship) && isFelt(other) &&
         glm::distance(ship.place, other.place) < ship.figures.length + other.figures.length;
}

// Another's hull is there. Who lies in one already may leave it.
static bool IsTaken(const Sea& sea, const Ship& ship, glm::vec2 place, float heading) {
  return std::ranges::any_of(sea.ships, [&](const Ship& other) {
    if (!MayMeet(ship, other)) return false;
    const Keel keel = KeelOf(other);
    const float there = Apart(KeelOf(ship, place, heading), keel), here = Apart(KeelOf(ship), keel);
    // Keels that cross are 0 apart both before and after a small step, so a growing distance
    // between the centres counts as leaving too.
    const bool leaves = there > here || glm::distance(place, other.place) > glm::distance(ship.place, other.place);
    return there < RoomFor(ship, other) && !(here < RoomFor(ship, other) && leaves);
  });
}

static bool HasShip(const Sea& sea, const Ship& ship, glm::vec2 place) {
  constexpr float kBeside = 2;   // units
  return std::ranges::any_of(sea.ships, [&](const Ship& other) {
    return MayMeet(ship, other) && KeelOf(other).From(place) < RoomFor(ship, other) + kBeside;
  });
}

// Her engine and her rudder

static float SpeedAfter(const Figures& ship, float speed, float gear, float seconds) {
  // The most that speed can change in this step: a top speed of 30 with gathersWay 0.1 allows 3 a
  // second, so ten seconds from rest to full.
  const float change = ship.speed * ship.gathersWay * seconds;
  return speed + glm::clamp(ship.speed * gear - speed, -change, change);
}
static float HeadingAfter(const Figures& ship, float speed, float from, float to, float seconds) {
  // The rudder has its full effect from two thirds of top speed, and a tenth of it at rest, so
  // that a stopped ship can still turn.
  const float way = glm::clamp(std::abs(speed) / ship.speed * 1.5f, 0.1f, 1.f);
  return TurnBy(from, to, ship.turn * 0.4f * way * seconds);
}
static float UsualGear(const Ship& ship, float heading) {
  if (ship.mind.way.empty()) return 0.3f;
  return std::abs(Near(heading, ship.heading) - ship.heading) > 60 ? 0.6f : 1;
}

// A collision stops the engine of whoever steers his own ship: friends foresee where their turn takes them, and leave
// him room, the more the later, since he may turn as well. Below 0 it is too little.
static float RoomLeft(const Sea& sea, const Ship& ship, float heading, float gear) {
  constexpr float kRoom = 5, kMayTurn = 2;   // units; a second
  float least = 1e9f, speed = ship.speed, bow = ship.heading;
  glm::vec2 place = ship.place;
  // Looks six seconds ahead in steps of one, with the same speed and turning as Move uses, while
  // the friends are taken to hold their course.
  for (float seconds = 1; seconds <= 6; ++seconds) {
    speed = SpeedAfter(ship.figures, speed, gear, 1);
    bow = HeadingAfter(ship.figures, speed, bow, heading, 1);
    place += Ahead2(bow) * speed;
    for (const Ship& other : sea.ships) {
      const bool isUnderWay = other.isSailed && other.IsAfloat() && std::abs(other.speed) > 1;
      if (!isUnderWay || other.camp != ship.camp) continue;
      const Keel his = KeelOf(other, other.place + other.Way() * seconds, other.heading);
      // After three seconds this asks for 5 + 2 * 3 = 11 units beyond the two hulls.
      const float room = RoomFor(ship, other) + kRoom + kMayTurn * seconds;
      least = std::min(least, Apart(KeelOf(ship, place, bow), his) - room);
    }
  }
  return least;
}
static float GearFor(const Sea& sea, const Ship& ship, float heading, float usual) {
  const auto left = [&](float gear) { return RoomLeft(sea, ship, heading, gear); };
  // Without room at the usual gear she tries full ahead and half astern as well and takes what
  // leaves most; on a tie the usual one stays, being listed first.
  return left(usual) > 0 ? usual : std::ranges::max({usual, 1.f, -0.5f}, {}, left);
}

// The nearest heading that leads past the shore and other hulls, and leaves friends their room; else the one that
// leaves them most. None: only astern is left.
static std::optional<float> Clear(const Sea& sea, const Ship& ship, float wanted) {
  const float room = ship.figures.beam + 4;
  std::optional<float> best;
  float most = 0;
  for (int step = 0; step <= 9; ++step)
    for (const float side : {1, -1}) {
      const float heading = wanted + side * step * 18;
      const auto at = [&](float far) { return ship.place + Ahead2(heading) * (ship.figures.length / 2 + far); };
      const auto isFree = [&](float far) { return sea.waters.IsFree(at(far), room); };
      // Looks for free water 5, 20 and 40 units before the bow, and for a hull just at the nearest
      // point, since ships further off may have moved by then.
      if (!isFree(5) || !isFree(20) || !isFree(40) || HasShip(sea, ship, at(5))) continue;
      const float left = RoomLeft(sea, ship, heading, UsualGear(ship, heading));
      if (left > 0) return heading;
      if (best && left <= most) continue;
      best = heading;
      most = left;
    }
  return best;
}

static void Move(Sea& sea, Ship& ship, float gear, float heading, float seconds) {
  ship.speed = SpeedAfter(ship.figures, ship.speed, gear, seconds);
  const float turned = HeadingAfter(ship.figures, ship.speed, ship.heading, heading, seconds);
  // A turn that would swing her into another hull is left out, though she still moves on.
  if (!IsTaken(sea, ship, ship.place, turned)) ship.heading = turned;
  const glm::vec2 next = ship.place + ship.Way() * seconds;
  // The end that leads: her bow, or her stern when she goes astern.
  const glm::vec2 end = Ahead2(ship.heading) * (ship.figures.length / 2 * (ship.speed < 0 ? -1.f : 1.f));
  // If that end is ashore already, her middle alone has to find free water; otherwise she could
  // not get off again.
  const bool mayLeave = !sea.waters.IsFree(ship.place + end, 1);   // turning has brought it there
  if (IsTaken(sea, ship, next, ship.heading)) {
    // Stopped while going ahead, she backs for 3 seconds; stopped while backing, she gets 0 and
    // steers ahead again at the next step.
    ship.mind.astern = ship.speed > 0 ? sea.now + 3 : 0;
    ship.speed = 0;
  } else if (sea.waters.IsFree(next, 1) && (mayLeave || sea.waters.IsFree(next + end, 1)))
    ship.place = next;
  else {
    ship.mind.astern = ship.speed > 0 ? sea.now + 7 : 0;
    ship.speed = 0;
  }
}

// Hulls that touch glide apart, so that nobody is held.
static void GiveWay(const Sea& sea, Ship& ship, float seconds) {
  constexpr float kGap = 1, kGlide = 8;   // units; a second
  for (const Ship& other : sea.ships) {
    const float room = RoomFor(ship, other) + kGap;
    if (!MayMeet(ship, other)) continue;
    const auto glide = [&](glm::vec2 way, float most) {
      // Goes no further than the gap needs, and at most 8 units a second, so that the ship isn't
      // seen to jump.
      const glm::vec2 next = ship.place + way * std::min(most, kGlide * seconds);
      if (sea.waters.IsFree(next, 1)) ship.place = next;
    };
    if (Apart(KeelOf(ship), KeelOf(other)) == 0) {
      const glm::vec2 off = ship.place - other.place;
      // With both centres in one place there is no direction between them, so the lower index goes
      // to one side and the higher to the other.
      glide(glm::length(off) > 0.1f ? glm::normalize(off)
                                    : Ahead2(other.heading + (ship.index < other.index ? 90.f : -90.f)),
            room);
      continue;
    }
    // Five points along her hull are tried, and the first that is too close gives the push; the
    // break leaves the rest to the next step, as she has moved.
    for (const float part : {-0.5f, -0.25f, 0.f, 0.25f, 0.5f}) {
      const glm::vec2 own = ship.place + Ahead2(ship.heading) * ship.figures.length * part;
      const glm::vec2 off = own - KeelOf(other).Nearest(own);
      const float distance = glm::length(off);
      if (distance >= room) continue;
      glide(distance > 0.1f ? off / distance : Ahead2(other.heading + 90), room - distance);
      break;
    }
  }
}

// Whoever lies wedged between a shore and another's hull is taken off: he would bar the way of those who play.
static void ComeFree(const Sea& sea, Ship& ship, float seconds) {
  constexpr double kPatience = 10;          // seconds
  constexpr float kStirs = 5, kGlide = 8;   // units; a second
  Mind& mind = ship.mind;
  // The patience starts afresh when she has nowhere to go or has got more than 5 units away, so it
  // runs out just for ships that want to move and can't.
  if (mind.way.empty() || glm::distance(ship.place, mind.lies) > kStirs) {
    mind.lies = ship.place;
    mind.since = sea.now;
  }
  if (sea.now < mind.since + kPatience) return;
  const glm::vec2 off = sea.waters.NearestFree(ship.place, ship.figures.length) - ship.place;
  // Her place is free already; this also keeps normalize from a vector without length.
  if (glm::length(off) < 0.1f) return;
  ship.place += glm::normalize(off) * std::min(glm::length(off), kGlide * seconds);   // also over a spit of the beach
}

void Sail(Sea& sea, Ship& ship, float seconds) {
  Mind& mind = ship.mind;
  // Towers look round too, for the target, and leave before anything moves them.
  if (sea.now >= mind.looks) LookRound(sea, ship);
  if (ship.IsTower()) return;
  GiveWay(sea, ship, seconds);
  ComeFree(sea, ship, seconds);
  if (!mind.way.empty() && glm::distance(mind.way[0], ship.place) < kArrived) mind.way.erase(mind.way.begin());
  // While this lasts she backs at half speed with her heading turned 20 degrees, so that she
  // doesn't meet the same obstacle straight away.
  if (sea.now < mind.astern) return Move(sea, ship, -0.5f, ship.heading + 20, seconds);
  const std::optional<float> clear = Clear(sea, ship, Wanted(sea, ship));
  // With no heading clear she holds her present one for this step and goes astern for the next 6
  // seconds.
  if (!clear) mind.astern = sea.now + 6;
  const float heading = clear.value_or(ship.heading);
  Move(sea, ship, GearFor(sea, ship, heading, UsualGear(ship, heading)), heading, seconds);
}
}
