// Fires shells from a ship's guns, as they fire here or as the server tells.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/scene/scene_object.h"

class ShipController;
struct StdBullet;

struct Shot {
  Row<StdBullet> bullet;
  Weak<ShipController> owner;
  int slot;   // of the weapon
  glm::vec3 from, aim;
  float speed;      // units a second
  bool isRemote;    // another client reports what it hits
  bool hasSound;    // of a salvo, one
  int guid = -1;    // below 0: a new one
  float time = 0;   // when another client fired it
};
std::uint32_t FireShell(const Shot& shot);   // the number under which all clients know it

void ShowMuzzleFlash(Row<StdBullet> bullet, ShipController& ship, SceneObject& muzzle);
void PrepareShells(Row<StdBullet> bullet);   // so that the first salvo doesn't wait for its models
