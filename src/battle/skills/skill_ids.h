// Skills that are treated apart, by their numbers in StdSkill.
#pragma once
#include <initializer_list>

namespace SkillId {
// Of weapons that every ship may have. A single weapon has one, and so has the group that a press of its button fires.
enum : int {
  MainGun = 1000,
  MainGuns,
  TorpedoTube,
  Torpedoes,
  Dive,
  AerialTorpedo,
  TorpedoPlanes,
  AerialBomb,
  Bombers,
  MineRack,
  Mines,
  SecondaryGun,
  SecondaryGuns,
  AircraftGun,
  MissileLauncher,
  Missiles,
  AntiAircraftGun,
  AntiAircraftGuns
};

constexpr int Strike = 20105, CalledStrike = 120105;   // aircraft bomb a place; the latter comes during the battle

// Of commanders: each skill has several, as stronger ones are rows of their own.
using Ids = std::initializer_list<int>;
inline constexpr Ids kSetChanges{70160, 70163, 70167};   // the ship has two sets of skills
inline constexpr Ids kThefts{70020, 70116};              // learns a skill of a foe
inline constexpr Ids kGambles{70123, 70128, 70130};      // one of three skills is chosen
inline constexpr Ids kRages{70131, 70136, 70138};        // damage that the ship takes makes her furious
inline constexpr Ids kLastStands{70061, 70063};          // cost hit points while they are on
inline constexpr Ids kRams{70107, 70110, 70249, 75007};
}
