// The skills of weapons that every ship may have, by their numbers in StdSkill. A single weapon has one, and so has the
// group that a press of its button fires.
#pragma once

namespace SkillId {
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
}
