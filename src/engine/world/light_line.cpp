/*
 * Lays streaks of light at even gaps along a line and appends them to world.puffs, moved on by the
 * scaled clock. Widths depend on world.camera, so that must be set first.
 */
#include "engine/world/light_line.h"

#include <algorithm>

#include "engine/scene/clock.h"
#include "engine/view/world.h"

constexpr int kMostLights = 160;

float SlimWidth(const view::World& world, float width, glm::vec3 middle, glm::vec3 half) {
  constexpr float kThickest = 0.008f;   // of the distance to its nearest point
  // Where the eye lies along the light, -1 to 1 between its ends. At 10 metres the width is at
  // most 0.08.
  const float part = glm::dot(world.camera.eye - middle, half) / glm::dot(half, half);
  return std::min(width, kThickest * glm::distance(world.camera.eye, middle + half * std::clamp(part, -1.f, 1.f)));
}

void AddLightLine(view::World& world, const LightLine& line, glm::vec3 from, glm::vec3 to, float scale) {
  // Long lines get wider gaps: 1600 metres need at least 10.
  const float length = glm::distance(from, to), gap = std::max(line.gap * scale, length / kMostLights);
  if (length < 1) return;
  const glm::vec3 way = (to - from) / length;
  const float shift = glm::fract(float(gClock.scaledSeconds) * line.pace * scale / gap);
  for (float at = shift * gap; at < length; at += gap) {
    const glm::vec3 middle = from + way * at, half = way * gap * 0.42f;
    world.puffs.push_back({middle, SlimWidth(world, line.width * scale, middle, half), half, 0,
                           line.colour * glm::vec4(3, 3, 3, 1), view::Puff::Streak});
  }
}
