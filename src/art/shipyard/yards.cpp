/*
 * Turns a ship's spec into the surface of her hull. YardOf gives the style of her country; Step
 * and Deck derive the deck's height from it, HalfWidth blends the width up to that height, Point
 * adds the overhang, and Edge follows Point along the deck. HullLines holds only references, so
 * the spec has to outlive it, and each call works out the shape anew.
 */
#include "art/shipyard/yards.h"

#include <algorithm>
#include <cmath>

namespace view {

using glm::mix, glm::smoothstep;

// Countries count from 1, so the order of the rows matters. Other numbers take the nearest row: 0
// the first, 9 the last. The array is static, so HullLines can keep the reference.
const Yard& YardOf(int country) {
  using enum TowerStyle;
  static constexpr Yard yards[] = {
      // upright and tidy
      {.tower = Stepped,
       .cap = Yard::Lip,
       .gunhouse = Yard::Angular,
       .aerial = Yard::Grid,
       .rake = 0.09f,
       .stem = 0.044f,
       .curve = 1.3f,
       .step = 0.36f,
       .hasRoundStern = true,
       .paint = {0.36f, 0.42f, 0.49f},
       .band = {0.72f, 0.50f, 0.14f},
       .wood = {0.56f, 0.44f, 0.30f}},
      // observatories at sea
      {.tower = Round,
       .cap = Yard::Cowl,
       .gunhouse = Yard::Wedge,
       .aerial = Yard::Ball,
       .rake = 0.20f,
       .stem = 0.058f,
       .curve = 1.6f,
       .step = 0,
       .hasRoundStern = false,
       .paint = {0.265f, 0.305f, 0.385f},
       .band = {0.70f, 0.72f, 0.84f},
       .wood = {0.40f, 0.37f, 0.36f}},
      // everything leans back
      {.tower = Tripod,
       .cap = Yard::Cowl,
       .gunhouse = Yard::Low,
       .aerial = Yard::Dish,
       .rake = 0.34f,
       .stem = 0.070f,
       .curve = 1.8f,
       .step = 0.60f,
       .hasRoundStern = false,
       .paint = {0.45f, 0.415f, 0.395f},
       .band = {0.70f, 0.14f, 0.09f},
       .wood = {0.52f, 0.36f, 0.25f}},
      // roofs upon roofs
      {.tower = Pagoda,
       .cap = Yard::Cage,
       .gunhouse = Yard::Round,
       .aerial = Yard::Grid,
       .rake = 0.16f,
       .stem = 0.060f,
       .curve = 2.4f,
       .step = 0,
       .hasRoundStern = true,
       .paint = {0.37f, 0.415f, 0.385f},
       .band = {0.15f, 0.40f, 0.27f},
       .wood = {0.46f, 0.28f, 0.20f}},
      // made to break ice
      {.tower = Block,
       .cap = Yard::Lip,
       .gunhouse = Yard::Box,
       .aerial = Yard::Dish,
       .rake = 0.03f,
       .stem = 0.030f,
       .curve = 0.6f,
       .step = 0,
       .hasRoundStern = false,
       .paint = {0.50f, 0.55f, 0.595f},
       .band = {0.17f, 0.36f, 0.60f},
       .wood = {0.44f, 0.40f, 0.36f}},
      // palaces, with a ram
      {.tower = Obelisk,
       .cap = Yard::Crown,
       .gunhouse = Yard::Dome,
       .aerial = Yard::Ball,
       .rake = 0.0f,
       .stem = -0.016f,
       .curve = 0.9f,
       .step = 0.36f,
       .hasRoundStern = true,
       .paint = {0.50f, 0.465f, 0.405f},
       .band = {0.70f, 0.48f, 0.18f},
       .wood = {0.60f, 0.47f, 0.30f}},
  };
  return yards[std::clamp(country, 1, 6) - 1];
}

float HullLines::Step() const {
  if (s.kind == ShipClass::Destroyer) return 0.587f;
  return s.kind == ShipClass::Cruiser ? yard.step : 0;
}

// The sheer adds s.sheer times the freeboard at the bow and a quarter of that at t 0.725; the
// stern rises by 0.12.
float HullLines::Deck(float t) const {
  const float rise =
      s.sheer * powf(std::max(t - 0.45f, 0.f) / 0.55f, 2) + 0.12f * powf(std::max(1 - t / 0.25f, 0.f), 2);
  const float step = Step(), forecastle = s.kind == ShipClass::Destroyer ? 0.45f : 0.32f;
  // At the step itself the deck is still low and jumps right after it, which is why Stations adds
  // a second point there.
  return s.freeboard * (1 + rise + (step > 0 && t > step ? forecastle : 0));
}

// t has to lie within 0 and 1: below 0, a round stern would take the root of a negative number.
float HullLines::HalfWidth(float t, float y) const {
  constexpr float kKnuckle = 0.74f;   // above it the sides stand upright
  const float stern = std::min(t / (y > 0 ? 0.05f : 0.09f), 1.f);
  const float round = yard.hasRoundStern ? sqrtf(1 - (1 - stern) * (1 - stern)) : 1;
  // aft starts to rise before the stern, so a square stern keeps about 0.44 of the full width at
  // the waterline and 0.67 at the deck.
  const float aft = smoothstep(-0.12f, 0.42f, t), fore = std::max((t - 0.45f) / 0.55f, 0.f);
  const float atWater = t < 0.45f ? mix(0.36f, 1.f, aft) * round : 1 - powf(fore, 1.9f);
  // A higher power keeps the deck wide for longer: at t 0.725 the waterline has 0.73 of the full
  // width, the deck 0.95 if flare is 1.
  const float atDeck = t < 0.45f ? mix(0.62f, 1.f, aft) * round : 1 - powf(fore, mix(2.2f, 4.2f, s.flare));
  if (y < 0) return s.beam / 2 * atWater * powf(std::max(1 + y / s.draft, 0.f), 0.3f);
  const float up = y / Deck(t), out = up < kKnuckle ? 0.93f * powf(up / kKnuckle, 1.7f)
                                                    : mix(0.93f, 1.f, (up - kKnuckle) / (1 - kKnuckle));
  return s.beam / 2 * mix(atWater, atDeck, out);
}

vec3 HullLines::Point(float t, float y, float side) const {
  const float up = y / Deck(1), ahead = smoothstep(0.72f, 1.f, t), behind = 1 - smoothstep(0.f, 0.12f, t);
  // Both branches give -stem at the waterline, so the bow has no break there. With stem 0.07 and a
  // length of 200, the waterline ends 14 aft of the deck; a negative stem puts it ahead, as a ram.
  const float rake = y > 0 ? yard.stem * (powf(up, yard.curve) - 1)
                           : std::abs(yard.stem) * 0.8f * up - yard.stem;   // her deck is as long as she
  return {side * HalfWidth(t, y), y, Z(t) + s.length * (rake * ahead + (1 - std::min(up, 1.f)) * 0.016f * behind)};
}

vec3 HullLines::Edge(float t, float side, float inwards) const {
  const vec3 edge = Point(t, Deck(t), side);
  // The clamp keeps a point from crossing to the other side where the deck is narrower than
  // inwards.
  return {side * std::max(std::abs(edge.x) - inwards, 0.f), edge.y, edge.z};
}

std::vector<float> HullLines::Stations() const {
  std::vector<float> stations{0, 0.002f, 0.006f, 0.013f, 0.023f, 0.036f, 0.052f};
  for (int i = 0; i < 46; ++i) stations.push_back(0.072f + 0.0187f * i);
  for (const float t : {0.93f, 0.945f, 0.958f, 0.97f, 0.98f, 0.988f, 0.995f, 1.f}) stations.push_back(t);
  if (const float step = Step(); step > 0) stations.insert(stations.end(), {step, step + 0.0004f});
  // The step's pair was appended last, but Railings joins neighbours and needs them in order.
  std::sort(stations.begin(), stations.end());
  return stations;
}

}
