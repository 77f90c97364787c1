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

void CreateShipSmokeEffect(int unitIndex, glm::vec3 pos, float radius);
void FreeShipSmokeEffect(int unitIndex);   // the oldest of that unit
void FreeAllShipSmoke();
bool IsInShipSmoke(const ShipController& controller);   // never true for the player's side
}
