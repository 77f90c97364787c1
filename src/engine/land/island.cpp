#include "engine/land/island.h"

#include <algorithm>
#include <cmath>

namespace land {
constexpr float kStrip = 45, kNear = 12;   // metres: the least width of a box, and how far the shore may lie from it
constexpr float kMost = 0.66f;             // of its size, from the middle: land ends before

static glm::vec2 Patch(const Island& island, glm::vec2 place) {   // of noise, that it is made of
  return glm::vec2(place.x, -place.y) * 2.f / island.size * 2.1f + island.seed;
}
// 1 in its middle, 0 at the water's edge.
static float ShoreAt(const Island& island, glm::vec2 place) {
  return 1 - glm::length(place * 2.f / island.size) * (1 + 0.32f * Layered(Patch(island, place) * 1.3f, 3));
}
float Island::HeightAt(glm::vec2 place) const {
  const float shore = ShoreAt(*this, place);
  if (shore <= 0) return shore * 40;
  const glm::vec2 q = Patch(*this, place);
  const float ridge = 1 - std::abs(Layered(q * 1.25f + 3.f, 5)) * 2.3f;
  const float land = glm::smoothstep(0.f, 0.75f, shore) * (0.35f + 0.75f * std::max(ridge, 0.f)) +
                     0.16f * Layered(q * 5.f, 4) * glm::smoothstep(0.f, 0.3f, shore);
  return 1.2f * std::min(shore * 12, 1.f) + land * height;
}

namespace {
struct Strip {   // across the island, by its corners
  glm::vec2 low{0}, high{0};
};
}

// What is land of a strip, judged by its middle; empty: there is only water.
static Strip Landward(const Island& island, Strip strip, int across) {
  constexpr float kStep = 4;
  const auto isWater = [&](float end) {
    glm::vec2 place = (strip.low + strip.high) / 2.f;
    place[across] = end;
    return ShoreAt(island, place) <= 0;
  };
  while (strip.low[across] < strip.high[across] && isWater(strip.low[across])) strip.low[across] += kStep;
  while (strip.low[across] < strip.high[across] && isWater(strip.high[across])) strip.high[across] -= kStep;
  return strip;
}

List<ShoreBox> ShoreOf(const Island& island) {
  const int along = island.size.y > island.size.x, across = 1 - along;
  const glm::vec2 most = island.size * kMost;
  const float wide = std::min(kStrip, most[along] / 10);
  List<Strip> strips;
  for (float from = -most[along]; from < most[along]; from += wide) {
    Strip strip{-most, most};
    strip.low[along] = from;
    strip.high[along] = from + wide;
    strip = Landward(island, strip, across);
    if (strip.high[across] - strip.low[across] < kNear) continue;
    const auto isLikeLast = [&](glm::vec2 Strip::* corner) {
      return std::abs((strips.back().*corner)[across] - (strip.*corner)[across]) < kNear;
    };
    if (!strips.empty() && isLikeLast(&Strip::low) && isLikeLast(&Strip::high))
      strips.back().high[along] = strip.high[along];
    else
      strips.push_back(strip);
  }
  List<ShoreBox> boxes;
  for (const Strip& strip : strips)
    boxes.push_back({(strip.low + strip.high) / 2.f * glm::vec2(-1, 1), (strip.high - strip.low) / 2.f});
  return boxes;
}
}
