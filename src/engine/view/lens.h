// What lies over the finished picture of the 3D scene.
#pragma once

namespace view {

struct Lens {
  float grey = 0, glow = 0;   // 1: without any colour; bright places glow twice as much
  float flash = 0;            // dark towards the edges
  bool operator==(const Lens&) const = default;
};

}
