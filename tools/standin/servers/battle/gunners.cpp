// Gunners of the computer aim as people do: ahead of the target, wide at first, nearer with each salvo.
#include "battle/control/angles.h"
#include "tools/standin/servers/battle/sea.h"

namespace standin {
// Fire adds this to mind.fires after each salvo, so a ship with several loaded weapons fires them
// one after another.
constexpr float kBetweenGuns = 0.4f;   // seconds
constexpr float kFairRun = 50;         // units that torpedoes run at least: their target can turn away

// As src/battle/projectiles/ArcBullet.cpp has it: a shell is quicker at first.
static float FlightTime(float distance, float speed, float range) {
  // A shell gains 0.075 s at no distance and 0.45 s at full range or beyond. At distance 100,
  // speed 50 and range 200 the time is 2 - 0.15 * 1.75 = 1.7375 s. The floor of 0.2 s keeps a very
  // short shot from landing before it is fired.
  return std::max(distance / speed - 0.15f * (0.5f + 2.5f * std::min(distance / range, 1.f)), 0.2f);
}

// This is how far off the computer opens fire. Torpedoes are held to 60% of their range, while
// Fire still lets them run all of it.
static float RangeOf(const Figures& ship, int kind) {
  return kind == kMainGun ? ship.gunRange : kind == kTorpedo ? ship.torpedoRange * 0.6f : ship.secondaryRange;
}

static glm::vec2 Aim(Sea& sea, const Ship& ship, const Ship& target, const Weapon& weapon) {
  const float range = RangeOf(ship.figures, weapon.kind);
  glm::vec2 aim = target.SeemsAt();
  for (int i = 0; i < 2; ++i) {   // the way there depends on the time, and the time on the way
    const float distance = glm::distance(aim, ship.place);
    const float seconds = weapon.kind == kTorpedo ? distance / weapon.speed : FlightTime(distance, weapon.speed, range);
    // The lead is counted from where the target seems to be, not from the last aim, or it would
    // add up. With a target 100 away that flees at 10 and a torpedo at speed 50, the passes give
    // 120 and then 124; the exact answer is 125.
    aim = target.SeemsAt() + ship.mind.judged * seconds;
  }
  // Practice falls from 1 to 0.7 after three salvos and stays at 0.5 from the fifth on. It narrows
  // the error of shells, not of torpedoes.
  const float distance = glm::distance(aim, ship.place), practice = std::max(1.f - 0.1f * ship.mind.salvos, 0.5f);
  const float fullError =
      weapon.kind == kTorpedo ? 15 + distance * 0.3f : (8 + distance * 0.12f) * practice * ship.temper.aim;
  const float error = fullError * (sea.isDecided ? 0.3f : 1);
  std::normal_distribution<float> normal(0, 1);
  // The small offset keeps normalize from dividing by zero when the aim is the ship's own place.
  const glm::vec2 along = glm::normalize(aim - ship.place + glm::vec2(0, 0.01f)), across{along.y, -along.x};
  return aim + along * normal(sea.random) * error + across * normal(sea.random) * error * 0.5f;
}

// The first weapon in the list that is loaded, bears and reaches wins, so the order of
// figures.weapons is the order of preference.
static const Weapon* Ready(const Sea& sea, Ship& ship, const Ship& target) {
  const float distance = glm::distance(target.SeemsAt(), ship.place);
  const float offBow = Near(HeadingOf(target.SeemsAt() - ship.place) - ship.heading, 0);
  for (const Weapon& weapon : ship.figures.weapons)
    if (weapon.damage > 0 && weapon.kind <= kTorpedo && sea.now >= ship.loaded[weapon.slot] && weapon.Bears(offBow) &&
        distance < RangeOf(ship.figures, weapon.kind) && (weapon.kind != kTorpedo || distance > kFairRun))
      return &weapon;
  return nullptr;
}

Salvo Fire(Sea& sea, Ship& ship) {
  const Ship* target = sea.Find(ship.mind.target);
  if (!target || !target->IsAfloat() || sea.now < ship.mind.fires) return {};
  const Weapon* weapon = Ready(sea, ship, *target);
  if (!weapon || sea.waters.IsHidden(ship.place, target->SeemsAt())) return {};
  const glm::vec2 aim = Aim(sea, ship, *target, *weapon);
  ship.aims = HeadingOf(aim - ship.place);
  ship.loaded[weapon->slot] = sea.now + weapon->reload * sea.Random(1, 1.15f);
  ship.mind.fires = sea.now + kBetweenGuns;
  // Only the slot of the first weapon counts as practice; salvos from other slots leave the aim as
  // wide as it was.
  if (weapon->slot == ship.figures.weapons[0].slot) ++ship.mind.salvos;
  Salvo salvo{weapon, aim};
  const int barrels = std::min(weapon->barrels, 12);
  for (int i = 0; i < barrels; ++i) {
    Shell shell{ship.index, weapon->kind, weapon->damage, weapon->pierces, ship.place, aim, weapon->speed, sea.now};
    if (weapon->kind == kTorpedo) {   // a fan
      // The fan is centred on the aim with 4 degrees between neighbours: four barrels get -6, -2,
      // 2 and 6.
      const float heading = ship.aims + (float(i) - float(barrels - 1) / 2) * 4;
      shell.aim = ship.place + Ahead2(heading) * ship.figures.torpedoRange;
      shell.ends = sea.now + ship.figures.torpedoRange / weapon->speed;
    } else {
      // The square root spreads the shells evenly over the circle. Without it half of them would
      // fall within half the radius, which is a quarter of the area.
      shell.aim += Ahead2(sea.Random(0, 360)) * std::sqrt(sea.Random(0, 1)) * ship.figures.spread;
      shell.ends = sea.now +
                   FlightTime(glm::distance(shell.aim, ship.place), weapon->speed, RangeOf(ship.figures, weapon->kind));
    }
    shell.isJudged = true;
    salvo.shells.push_back(++sea.lastShell);
    sea.shells[sea.lastShell] = shell;
  }
  return salvo;
}

// The offset is split into parts along and across the bow, so the deck is a rectangle that turns
// with the ship, with 0.3 to spare on either side.
static bool IsOnDeck(const Ship& ship, glm::vec2 place) {
  const glm::vec2 off = place - ship.place, bow = Ahead2(ship.heading);
  const float ahead = glm::dot(off, bow), aside = glm::dot(off, {bow.y, -bow.x});
  return std::abs(ahead) < ship.figures.length / 2 && std::abs(aside) < ship.figures.beam / 2 + 0.3f;
}

// Shells come down at a slant, so that a high side catches some that aimed too far.
bool Strikes(const Sea& sea, const Shell& shell, const Ship& ship, float seconds) {
  if (shell.kind == kMissile) return ship.index == shell.target && sea.now >= shell.ends;
  const glm::vec2 way = glm::normalize(shell.aim - shell.from + glm::vec2(0, 1e-3f));
  if (shell.kind == kTorpedo) {
    // The way covered in this step is searched backwards every half unit, so that a quick torpedo
    // can't leap over a narrow ship between two ticks. At speed 45 and 0.05 s the step is 2.25
    // units, which makes five points.
    const float run = float(sea.now - shell.fired) * shell.speed, step = seconds * shell.speed;
    for (float back = 0; back <= step; back += 0.5f)
      if (IsOnDeck(ship, shell.from + way * (run - back))) return true;
    return false;
  }
  if (sea.now < shell.ends) return false;
  // The search goes from the point of aim back towards the gun. A height of 2 gives points at 0,
  // 0.7, 1.4, 2.1 and 2.8, so a shell aimed up to 2.8 units too far still hits.
  for (float back = 0; back < ship.figures.height * 1.5f; back += 0.7f)
    if (IsOnDeck(ship, shell.aim - way * back)) return true;
  return false;
}
}
