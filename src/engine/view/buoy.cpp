/*
 * Builds the buoy in one MeshBuilder: Body sets the float, cage and pole, then Cloth hangs the
 * flag from the pole, both tinted by the flag's colour.
 */
#include "engine/view/buoy.h"

#include <cmath>

namespace view {

constexpr vec3 kIron{0.16f, 0.19f, 0.22f}, kWhite{0.72f, 0.73f, 0.72f};
constexpr float kDeck = 3, kCage = 14, kTop = 46;   // heights

static void Body(MeshBuilder& m, vec3 colour) {
  m.Brush(kIron);
  m.Prism(Ellipse(15, 15, 16), {0, -2, 0}, 2.4f, 1, {}, true);
  m.Brush(colour * 0.85f);
  // Starts where the iron part ends, -2 + 2.4 = 0.4, and reaches up to kDeck, where the cage
  // stands.
  m.Prism(Ellipse(14, 14, 16), {0, 0.4f, 0}, kDeck - 0.4f, 0.92f, {}, true);
  m.Brush(kWhite);
  for (const vec2 corner : {vec2(-1, -1), vec2(1, -1), vec2(1, 1), vec2(-1, 1)})
    m.Tube({corner.x * 4, kDeck, corner.y * 4}, {corner.x, kCage, corner.y}, 0.45f, 0.35f, 6);
  m.Brush(colour * 0.85f);
  m.Prism(Ellipse(5, 5, 10), {0, kCage, 0}, 2.5f, 0.6f, {}, true);
  m.Brush(kWhite);
  m.Tube({0, kCage, 0}, {0, kTop, 0}, 0.55f, 0.35f, 8);
}

static void Cloth(MeshBuilder& m, vec3 colour) {   // with folds, seen from both sides
  constexpr vec2 kSize{25, 14};
  const auto at = [&](float along, float down) {
    // The factor `along` keeps the cloth straight at the pole and lets the folds deepen towards
    // the free end.
    const float fold = std::sin(along * 7.5f + down * 0.8f) * 1.7f * along;
    return vec3(along * kSize.x, kTop - 0.6f - down * kSize.y - along * 1.6f, fold);
  };
  m.Brush(colour);
  m.Sheet(12, 3, at);
  // Running `along` backwards reverses the winding, which gives the sheet its other side.
  m.Sheet(12, 3, [&](float along, float down) { return at(1 - along, down); });
}

Model Buoy(vec3 flagColour) {
  MeshBuilder m;
  Body(m, flagColour);
  Cloth(m, flagColour);
  return Finish(m);
}

}
