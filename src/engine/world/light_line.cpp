#include "engine/world/light_line.h"

#include <algorithm>

#include "engine/scene/clock.h"
#include "engine/view/world.h"

constexpr int kMostLights = 160;

void AddLightLine(view::World& world, const LightLine& line, glm::vec3 from, glm::vec3 to, float scale) {
  const float length = glm::distance(from, to), gap = std::max(line.gap * scale, length / kMostLights);
  if (length < 1) return;
  const glm::vec3 way = (to - from) / length;
  const float shift = glm::fract(float(gClock.scaledSeconds) * line.pace * scale / gap);
  for (float at = shift * gap; at < length; at += gap)
    world.puffs.push_back({from + way * at, line.width * scale, way * gap * 0.42f, 0,
                           line.colour * glm::vec4(3, 3, 3, 1), view::Puff::Streak});
}
