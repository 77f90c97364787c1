// Screens of smoke on the sea, which hide ships from their enemies.
#pragma once
#include "engine/scene/scene_object.h"

class ShipController;

namespace ShipSmokeEffectManager {
struct ShipSmokeEffect {
  int UnitIndex;   // of the skill's unit that laid it
  Weak<SceneObject> Cloud;
  glm::vec3 Position;
  float Radius;   // units of the scene
};

void CreateShipSmokeEffect(int UnitIndex, glm::vec3 Pos, float Radius);
void FreeShipSmokeEffect(int UnitIndex);                // the oldest of that unit
bool IsInShipSmoke(const ShipController& Controller);   // never true for the player's side
}
