// Puts ships and effects into a world.
#pragma once
#include "engine/view/ships.h"
#include "engine/view/world.h"

namespace view {

struct Vessel {
  const ShipModel* model;
  vec2 place;             // x, z
  float heading, speed;   // speed: 0 to 1
  vec2 aim{0};            // point that the turrets follow, if any

  mat4 Pose(float seconds) const;
  std::vector<vec4> Turrets() const;
  vec3 Muzzle(int turret, int barrel, float seconds, vec3* direction) const;
};

void AddVessel(World& world, const Vessel& vessel);
void AddMuzzleBlast(World& world, vec3 muzzle, vec3 direction, float size);
void AddSplash(World& world, vec2 place, float height, float age);
void AddSmoke(World& world, vec3 from, vec3 drift, float size, int puffs, vec4 tone);
void AddFire(World& world, vec3 place, float size);
void AddTracer(World& world, vec3 from, vec3 to, float part, float length);   // part: how far it has flown

}
