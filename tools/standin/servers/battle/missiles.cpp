// Missiles of ships' launchers. Each launch empties a cell; the last one sends the launcher back to be loaded.
#include "battle/control/angles.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tools/standin/servers/battle/sea_battle.h"
#include "tools/standin/servers/battle/tally.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr std::uint32_t kFirstMissile = 20000, kLaunched = 1;   // units; a missile's state

// Also without a target: then it comes down where it was aimed.
void SeaBattle::Launch(Ship& ship, const Weapon& weapon, const ShellInfo& missile, int target) {
  // While the slot is loading, a launch is dropped without an answer.
  if (mSea.now < ship.loaded[weapon.slot] || !missile.AttackPosition) return;
  const Ship* victim = mSea.Find(std::uint32_t(target));
  // A victim's present place wins over the position that came with the launch. Shell and messages
  // below both use this aim, so they agree.
  const Coordinate3D aim =
      victim ? Coordinate3D{.px = victim->place.x, .pz = victim->place.y} : *missile.AttackPosition;
  if (!std::isfinite(aim.px + aim.pz)) return;
  // A speed below 1 counts as 1, which keeps the division sound. 300 units at a speed of 50 take 6
  // seconds.
  const float seconds = glm::distance(ship.place, {aim.px, aim.pz}) / std::max(weapon.speed, 1.f);
  // Kept under the missile's UID. For a sailed ship the entry lasts three times the flight, 18
  // seconds instead of 6, and isJudged is off; for others it ends with the flight. Here 0 means no
  // target, while the message below says -1.
  mSea.shells[missile.UID] = {.shooter = ship.index,
                              .kind = kMissile,
                              .damage = weapon.damage,
                              .pierces = weapon.pierces,
                              .from = ship.place,
                              .aim = {aim.px, aim.pz},
                              .fired = mSea.now,
                              .ends = mSea.now + (ship.isSailed ? 3 : 1) * seconds,
                              .isJudged = !ship.isSailed,
                              .target = victim ? victim->index : 0};
  const Coordinate3D from{.px = ship.place.x, .py = 1, .pz = ship.place.y};
  int& spent = ship.spent[weapon.slot];
  // With four barrels, spent goes 1, 2, 3; the fourth launch sets it back to 0 and starts the
  // reload. As spent is a reference, the message that follows reports 0 for that last launch.
  const bool isEmpty = ++spent >= weapon.barrels;
  if (isEmpty) spent = 0, ship.loaded[weapon.slot] = mSea.now + weapon.reload;
  const auto id = std::uint32_t(weapon.id), slot = std::uint32_t(weapon.slot);
  Tell(SM_MISSILE_WEAPON, {ship.index, id, slot, std::uint32_t(spent)});
  Tell(SM_MISSILE_INIT, {.RoleIndex = ship.index,
                         .UnitIndex = kFirstMissile + mMissiles++,
                         .TargetIndex = victim ? target : -1,
                         .CurHP = 1,
                         .Position = from,
                         .UID = missile.UID,
                         .TargetPosition = aim,
                         .EquipSlot = std::uint32_t(weapon.slot),
                         .state = kLaunched,
                         .InitPosition = from});
  // Only after the last cell, and in milliseconds: 12.5 seconds are sent as 12500.
  if (isEmpty) Tell(SM_WEAPON_CD, {ship.index, id, slot, std::uint32_t(weapon.reload * 1000)});
}

// The computer's captains: one after the other, while their target lies abeam.
void SeaBattle::LaunchAtWill(Ship& ship) {
  constexpr double kBetween = 1.5;   // seconds
  const Ship* target = mSea.Find(ship.mind.target);
  // The wait in mind.fires belongs to the ship, not to a launcher: with several ready, she still
  // launches one at a time.
  if (!target || !target->IsAfloat() || mSea.now < ship.mind.fires) return;
  const glm::vec2 way = target->place - ship.place;
  const float offBow = Near(HeadingOf(way) - ship.heading, 0);
  for (const Weapon& weapon : ship.figures.weapons) {
    // A launcher with cells left stays ready, since its loaded time moves only when it is empty.
    // So one launcher may fire several times in a row, 1.5 seconds apart.
    const bool isReady = weapon.kind == kMissile && mSea.now >= ship.loaded[weapon.slot] && weapon.Bears(offBow);
    if (!isReady || glm::length(way) > ship.figures.missileRange) continue;
    ship.mind.fires = mSea.now + kBetween;
    const Coordinate3D aim{.px = target->place.x, .pz = target->place.y};
    // Returns after the first launcher that can fire, so a call sends off one missile at most. The
    // number from lastShell gives it a key of its own among the shells.
    return Launch(ship, weapon, {.UID = ++mSea.lastShell, .AttackPosition = aim}, int(target->index));
  }
}
}
