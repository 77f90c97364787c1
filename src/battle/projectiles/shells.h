// Shells on their way. Whoever fires gets the number under which all clients know the shell.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/scene/scene_object.h"

class ActorController;
class ShipController;
struct StdBullet;

struct Shot {
  Row<StdBullet> bullet;
  Weak<ShipController> owner;
  int slot;   // of the weapon
  glm::vec3 from, aim;
  float speed;     // units a second
  bool isRemote;   // another client reports what it hits
  bool hasSound;   // of a salvo, one
};
std::uint32_t FireShell(const Shot& shot);
