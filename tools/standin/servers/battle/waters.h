// The sea of a battle: its edges, its islands, and the ways round them. Places are x and z, in units of ten metres.
#pragma once
#include <cmath>

#include <glm/glm.hpp>

#include "engine/land/island.h"
#include "engine/sim/path_finder.h"

namespace standin {
class Waters {
 public:
  explicit Waters(const std::string& scene);   // of assets/templates/battle/seas.ui
  float Size() const { return mSize; }         // from the middle to each edge
  bool IsFree(glm::vec2 place, float room) const;
  bool IsHidden(glm::vec2 from, glm::vec2 to) const;           // land lies between
  List<glm::vec2> WayTo(glm::vec2 from, glm::vec2 to) const;   // what is still to pass; empty: no way leads there
  glm::vec2 NearestFree(glm::vec2 place, float room) const;
  float OpenHeading(glm::vec2 place, float wanted) const;   // the nearest one with a mile of open sea before the bow

 private:
  struct Land {
    glm::vec2 middle, half;
  };
  void AddIsland(glm::vec2 middle, const land::Island& island);
  float mSize = 400;
  List<Land> mLand;
  PathFinder mPaths;
};

int MapOf(const std::string& scene);   // StdMapIcon

inline glm::vec2 Ahead2(float heading) { return {std::sin(glm::radians(heading)), std::cos(glm::radians(heading))}; }
inline float HeadingOf(glm::vec2 way) { return glm::degrees(std::atan2(way.x, way.y)); }
}
