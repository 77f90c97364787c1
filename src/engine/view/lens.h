// What lies over the finished picture of the 3D scene.
#pragma once
#include <glm/glm.hpp>
#include <vector>

namespace view {

struct Lens {
  float grey = 0, glow = 0;        // 1: without any colour; bright places glow twice as much
  float flash = 0;                 // dark towards the edges
  float depth = 0;                 // 1: seen through deep water
  std::vector<glm::vec4> curves;   // nine: what red, green and blue become, from none to full; empty: as they are
  bool operator==(const Lens&) const = default;
};

}
