// A battle that no server knows of: the lesson's ships, made by messages that the client writes itself. It ends with
// this object.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"
#include "net/codec/handlers.h"

class AIShipController;

class OwnSea {
 public:
  OwnSea();   // puts the player to sea; the battle is ready three seconds later
  OwnSea(const OwnSea&) = delete;
  ~OwnSea();
  static Weak<AIShipController> AddEnemy(int unit, int ship, glm::vec3 place, float heading);   // nobody sees her yet

 private:
  const Link mServers;   // as they were: what ships report reaches nobody meanwhile
};
