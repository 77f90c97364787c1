// Puts effects into a world.
#pragma once
#include "engine/view/world.h"

namespace view {

void AddMuzzleBlast(World& world, vec3 muzzle, vec3 direction, float size);
void AddSplash(World& world, vec2 place, float height, float age);
void AddSmoke(World& world, vec3 from, vec3 drift, float size, int puffs, vec4 tone);
void AddFire(World& world, vec3 place, float size);
void AddTracer(World& world, vec3 from, vec3 to, float part, float length);   // part: how far it has flown

}
