// Circles on the sea in which the server helps ships or finds them, by its numbers. They go with the battle.
#pragma once
#include <glm/glm.hpp>

namespace BuffCircles {
struct Circle {
  glm::vec3 place{0};
  float radius = 10;   // units
  bool ofEnemies = false;
  bool hasBox = false;   // something floats in it
};
void Show(int unit, const Circle& circle, float seconds = 0);   // 0: until it ends
void Keep(int unit, const Circle& circle);                      // unseen; the server tells when it comes into sight
void Appear(int unit, float seconds);
void End(int unit);
}
