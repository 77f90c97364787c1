/*
 * Launches missiles from ships' launchers and counts the cells they have left. Launch checks that
 * the launcher is loaded, enters the missile in mSea.shells, counts the cell in mSpent and tells
 * the clients; the last cell starts the reload. LaunchAtWill chooses a launcher for a ship that
 * the computer commands and then takes the same way through Launch. Show repeats the counts in
 * mSpent to one captain.
 */
#include "tools/standin/servers/battle/parts/missiles.h"

#include "battle/control/angles.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
constexpr std::uint32_t kFirstMissile = 20000, kUnderWay = 1;   // units; a missile's state
const Joins<Missiles> kMissiles;

void Missiles::Launch(Ship& ship, const Weapon& weapon, const ShellInfo& missile, int target) {
  // The place must be valid even when there is a target, whose own place then replaces it as the
  // aim.
  if (mSea.now < ship.loaded[weapon.slot] || !IsPlace(missile.AttackPosition)) return;
  const Ship* victim = mSea.Find(std::uint32_t(target));
  const glm::vec2 aim = victim ? victim->place : At(missile.AttackPosition);
  const float seconds = glm::distance(ship.place, aim) / std::max(weapon.speed, 1.f);
  // Flight time is distance over speed, with a speed of at least 1 so that a zero can't divide.
  // Over 300 units at 60 a second it is 5 seconds: the entry ends after 5 for a ship that isn't
  // sailed, and after 15 for one that is.
  mSea.shells[missile.UID] = {.shooter = ship.index,
                              .kind = kMissile,
                              .damage = weapon.damage,
                              .pierces = weapon.pierces,
                              .from = ship.place,
                              .aim = aim,
                              .fired = mSea.now,
                              .ends = mSea.now + (ship.isSailed ? 3 : 1) * seconds,
                              .isJudged = !ship.isSailed,
                              .target = victim ? victim->index : 0};
  // The first launch creates the entry at 0. With four barrels it goes 1, 2, 3, and the fourth
  // launch sets it back to 0 and the launcher's loading time ahead. As a reference it is already
  // reset when the clients are told below.
  int& spent = mSpent[{ship.index, weapon.slot}];
  const bool isEmpty = ++spent >= weapon.barrels;
  if (isEmpty) {
    spent = 0;
    ship.loaded[weapon.slot] = mSea.now + weapon.reload;
  }
  const auto id = std::uint32_t(weapon.id), slot = std::uint32_t(weapon.slot);
  Tell(SM_MISSILE_WEAPON, {ship.index, id, slot, std::uint32_t(spent)});
  Tell(SM_MISSILE_INIT, {.RoleIndex = ship.index,
                         .UnitIndex = kFirstMissile + mLaunched++,
                         .TargetIndex = victim ? target : -1,
                         .CurHP = 1,
                         .Position = Place{ship.place, 1},
                         .UID = missile.UID,
                         .TargetPosition = victim ? Place{aim} : missile.AttackPosition,
                         .EquipSlot = slot,
                         .state = kUnderWay,
                         .InitPosition = Place{ship.place, 1}});
  if (isEmpty) Tell(SM_WEAPON_CD, {ship.index, id, slot, std::uint32_t(weapon.reload * 1000)});
}

void Missiles::Show(const SeaCaptain& captain) {   // whose launchers are half spent
  for (const auto& [launcher, spent] : mSpent) {
    const Ship* ship = mSea.Find(launcher.first);
    if (!ship) continue;
    for (const Weapon& weapon : ship->figures.weapons)
      if (weapon.slot == launcher.second)
        mBattle.TellOne(captain, SM_MISSILE_WEAPON,
                        {ship->index, std::uint32_t(weapon.id), std::uint32_t(weapon.slot), std::uint32_t(spent)});
  }
}

// Launches one missile a call at most, and the pause of 6 seconds holds for the whole ship, not
// for each launcher. It starts only when a launcher is found, so a ship without a shot tries again
// at the next call.
void Missiles::LaunchAtWill(Ship& ship) {
  constexpr double kBetween = 6;   // seconds
  const Ship* target = mSea.Find(ship.mind.target);
  if (!target || !target->IsAfloat() || mSea.now < ship.mind.fires) return;
  const glm::vec2 way = target->place - ship.place;
  const float offBow = Near(HeadingOf(way) - ship.heading, 0);
  for (const Weapon& weapon : ship.figures.weapons) {
    const bool isReady = weapon.kind == kMissile && mSea.now >= ship.loaded[weapon.slot] && weapon.Bears(offBow);
    if (!isReady || glm::length(way) > ship.figures.missileRange) continue;
    ship.mind.fires = mSea.now + kBetween;
    return Launch(ship, weapon, {.UID = ++mSea.lastShell, .AttackPosition = Place{target->place}}, int(target->index));
  }
}
}
