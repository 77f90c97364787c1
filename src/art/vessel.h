// Ships afloat.
#pragma once
#include "art/ships.h"
#include "engine/world/model.h"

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
}

// A ship afloat at its object's place: rolls in the swell and, under way, draws a wake.
class ShipOnWater : public WorldPart {
 public:
  view::ShipModel ship;
  float speed = 0;   // 0 to 1

  void AddTo(view::World& world, glm::vec3 place, float heading) const override;
};
