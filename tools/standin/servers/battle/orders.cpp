/*
 * Turns an order into a course and a rule for firing. FollowOrder measures from the first enemy
 * and, for some orders, from the flagship, then writes goal and way into the ship's mind; where it
 * returns false, it has set no course. MayFireAt reads the flagship's target from her mind, so
 * ships that share it depend on what she has chosen. Both go by FlagshipOf, whose null means that
 * there is no one to lead.
 */
#include "tools/standin/servers/battle/orders.h"

#include "battle/control/angles.h"

namespace standin {
// Action 32 is type 3 with number 2, an order common to all: kEscorts. Action 25 has a number past
// those four, so type 2 decides: kTorpedoRun. Unknown types get a free hand.
Order OrderOf(std::uint32_t action) {   // ten times her type, and which of its orders: the last one is its own
  constexpr Order kOfAll[] = {kFreeHand, kSameTarget, kEscorts, kSkirmishes},
                  kOfType[] = {kFreeHand, kGuardsAir, kTorpedoRun, kLongRange, kAirRaids, kAmbushes, kFreeHand};
  const std::uint32_t type = action / 10, number = action % 10;
  if (number < std::size(kOfAll)) return kOfAll[number];
  return type < std::size(kOfType) ? kOfType[type] : kFreeHand;
}

// The ship must be one of the sea's own: then the search finds at least herself, and its result
// can be used without a test for the end.
const Ship* FlagshipOf(const Sea& sea, const Ship& ship) {   // the first of her side
  const auto first = std::ranges::find(sea.ships, ship.camp, &Ship::camp);
  return &*first == &ship || !first->IsAfloat() ? nullptr : &*first;
}

static void MakeFor(Sea& sea, Ship& ship, glm::vec2 place) {
  constexpr float kBerth = 14;   // units
  ship.mind.goal = sea.waters.NearestFree(place, kBerth);
  ship.mind.way = sea.waters.WayTo(ship.place, ship.mind.goal);
}
// One way in, past her, and out again.
static void Run(Sea& sea, Ship& ship, const Ship& enemy, glm::vec2 away) {
  constexpr float kPast = 60;   // units
  // While a way is left she keeps to it; once it is empty the flag flips, so runs in and out take
  // turns.
  if (!ship.mind.way.empty()) return;
  ship.mind.withdraws = !ship.mind.withdraws;
  // Inward she aims 60 units beyond the enemy, on the side opposite to where she is. When she
  // turns outward, the bearing is taken anew, so she leaves on the side she has reached.
  MakeFor(sea, ship, ship.mind.withdraws ? enemy.place + away : enemy.place - glm::normalize(away) * kPast);
}

bool FollowOrder(Sea& sea, Ship& ship) {
  constexpr float kBeside = 28, kNear = 65;   // units
  const List<Ship*> enemies = sea.EnemiesOf(ship);
  const Ship* flagship = FlagshipOf(sea, ship);
  const bool needsFlagship = ship.order == kSameTarget || ship.order == kEscorts || ship.order == kGuardsAir;
  if (ship.order == kFreeHand || enemies.empty() || (needsFlagship && !flagship)) return false;
  const Ship& enemy = *enemies[0];
  // With guns to 120 and torpedoes to 250, reach is the greater of 120 and 150; a sight of 140
  // then cuts range to 126. Reach is at least 100, even for a ship without either weapon.
  const float reach = std::max({ship.figures.gunRange, ship.figures.torpedoRange * 0.6f, 100.f}),
              range = std::min(reach, 0.9f * ship.figures.sight),   // beyond it she would have to be told
      bearing = HeadingOf(ship.place - enemy.place);
  const auto off = [&](float share, float turn = 0) { return Ahead2(bearing + turn) * (range * share); };
  // With side 1 the place lies 28 units from the flagship towards the enemy, with -1 as far behind
  // her.
  const auto beside = [&](float side) {
    return flagship->place + Ahead2(HeadingOf(enemy.place - flagship->place)) * (side * kBeside);
  };
  switch (ship.order) {
    case kSameTarget: MakeFor(sea, ship, enemy.place + off(0.6f)); return true;
    case kEscorts: MakeFor(sea, ship, beside(1)); return true;
    case kGuardsAir: MakeFor(sea, ship, beside(-1)); return true;
    // The turn is added to her present bearing each time, so the goal moves on as she does and
    // leads her round the enemy.
    case kSkirmishes: MakeFor(sea, ship, enemy.place + off(0.8f, 40)); return true;
    case kTorpedoRun: Run(sea, ship, enemy, off(0.9f)); return true;
    case kAmbushes: MakeFor(sea, ship, enemy.place + Ahead2(bearing) * kNear); return true;
    // Long range and air raids: just inside the range, at 95 of each 100 units.
    default: MakeFor(sea, ship, enemy.place + off(0.95f)); return true;
  }
}

bool MayFireAt(const Sea& sea, const Ship& ship, const Ship& enemy) {
  if (ship.order == kAmbushes) return !ship.isDived;
  const Ship* flagship = ship.order == kSameTarget ? FlagshipOf(sea, ship) : nullptr;
  // A target of 0, or no flagship afloat, leaves her free to fire at whom she likes.
  const std::uint32_t target = flagship ? flagship->mind.target : 0;   // nobody knows whom a player aims at
  return !target || target == enemy.index;
}
}
