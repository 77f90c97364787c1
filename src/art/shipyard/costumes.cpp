// Ships in fancy dress: what is built on them for fun, along their edges and round their towers.
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "art/shipyard/shipwright.h"

namespace view {

constexpr vec3 kGold{0.86f, 0.62f, 0.20f}, kRed{0.80f, 0.13f, 0.10f}, kBlue{0.12f, 0.34f, 0.72f},
    kGreen{0.16f, 0.52f, 0.22f}, kYellow{0.93f, 0.74f, 0.14f}, kPink{0.88f, 0.42f, 0.58f}, kWood{0.42f, 0.28f, 0.16f},
    kIce{0.62f, 0.80f, 0.92f}, kFrost{0.88f, 0.93f, 0.97f}, kLeaf{0.16f, 0.38f, 0.14f};
constexpr vec3 kBright[] = {kRed, kYellow, kBlue, kGreen, kPink};

// A dome closes the upper half and two narrowing tubes the lower, down to one radius below the
// centre.
static void Ball(MeshBuilder& m, vec3 centre, float radius) {
  m.Dome(centre, vec3(radius), 10);
  m.Tube(centre, centre - UP * radius * 0.8f, radius, radius * 0.45f, 10);
  m.Tube(centre - UP * radius * 0.8f, centre - UP * radius, radius * 0.45f, 0.02f, 10);
}

static void Balloons(MeshBuilder& m, vec3 foot, int salt) {
  constexpr int kCount = 11;
  for (int i = 0; i < kCount; ++i) {
    // Turning by 2.4 radians and moving out with the square root of i spreads the bunch evenly.
    // The first balloon hangs highest, at 10.5 m, and the last, 2.2 away, at 7.2 m. salt turns the
    // bunch and shifts its colours.
    const float turn = i * 2.4f + salt, away = 0.7f * std::sqrt(float(i));
    const vec3 place = foot + vec3(std::cos(turn) * away * 1.6f, 10.5f - away * 1.5f, std::sin(turn) * away * 1.6f);
    m.Brush(kBright[(i + salt) % 5]);
    Ball(m, place, 1.35f);
    m.Brush(WHITE);
    // The string ends 1.3 m below the centre, just inside the ball's 1.35 m, so no gap shows.
    m.Wire(foot, place - UP * 1.3f, 0.05f);
  }
}

// Turned to wind a toy up: its axle points out of her side.
static void Key(MeshBuilder& m, vec3 at, float side, float size) {
  const vec3 out(side, 0, 0), handle = at + out * size * 1.2f;
  m.Brush(kGold, Surface::Steel);
  m.Tube(at, handle, size * 0.18f, size * 0.18f);
  for (const float end : SIDES) {   // each wing is a ring
    const vec3 middle = handle + vec3(0, 0, end * size * 0.95f);
    constexpr int kSteps = 12;
    const auto rim = [&](int i) {
      const float turn = i * glm::two_pi<float>() / kSteps;
      return middle + size * 0.72f * vec3(0, std::cos(turn), std::sin(turn));
    };
    // The last step asks for rim(kSteps), a full turn, and so closes the ring.
    for (int i = 0; i < kSteps; ++i) m.Tube(rim(i), rim(i + 1), size * 0.2f, size * 0.2f, 6);
  }
}
static void Blocks(MeshBuilder& m, vec3 foot, float size) {
  const vec3 places[] = {{0.55f, 0, 0}, {-0.55f, 0, 0.1f}, {0, 1, 0.05f}};
  for (int i = 0; i < 3; ++i) {
    m.Brush(kBright[i]);
    m.Box(foot + places[i] * size, vec3(size));
    m.Brush(WHITE);
    // The white box is 2% wider than the block, so it stands out of the two side faces instead of
    // lying in the same plane.
    m.Box(foot + places[i] * size + UP * size * 0.25f, vec3(size * 1.02f, size * 0.5f, size * 0.5f));
  }
}

static void Spire(MeshBuilder& m, vec3 foot, float width, float height) {   // a tower of ice
  m.Brush(kIce);
  m.Prism(Ellipse(width, width, 8), foot, height * 0.6f, 0.85f);
  m.Brush(kFrost);
  // Every second corner of the eight gets a battlement, so four in all, and the cone rises between
  // them.
  for (int i = 0; i < 8; i += 2) {
    const float turn = i * glm::quarter_pi<float>();
    m.Box(foot + vec3(std::cos(turn) * width * 0.45f, height * 0.6f, std::sin(turn) * width * 0.45f),
          vec3(width * 0.24f));
  }
  m.Brush({0.36f, 0.62f, 0.86f});
  m.Tube(foot + UP * height * 0.6f, foot + UP * height, width * 0.4f, 0.03f, 8);
}
static void Icicles(MeshBuilder& m, vec3 edge, int salt) {
  m.Brush(kFrost);
  // Lengths below the edge cycle through 1.2, 2.2 and 3.2 m with salt.
  m.Tube(edge + UP * 0.4f, edge - UP * (1.2f + salt % 3), 0.5f, 0.03f, 5);
}

static void Tree(MeshBuilder& m, vec3 foot, int salt) {
  m.Brush(kWood);
  m.Tube(foot, foot + UP * 2.6f, 0.35f, 0.22f, 6);
  // A salt that divides by 3 gives blossom. DressUp can pass -1, which gives leaves and a crown 1
  // m lower than salt 0 would.
  m.Brush(salt % 3 ? kLeaf : kPink);   // some are in blossom
  Ball(m, foot + UP * (3.9f + salt % 2), 1.9f);
  Ball(m, foot + vec3(0.5f, 5.3f + salt % 2, 0.3f), 1.2f);
}
static void Hedge(MeshBuilder& m, vec3 from, vec3 to, int salt) {
  m.Brush(kLeaf * 0.9f);
  m.Tube(from + UP * 0.5f, to + UP * 0.5f, 0.8f, 0.8f, 6);
  // salt picks an entry of kBright here, so it must not be negative.
  m.Brush(kBright[salt % 5]);
  for (const float part : {0.2f, 0.5f, 0.8f}) Ball(m, glm::mix(from, to, part) + UP * 1.2f, 0.42f);
}

vec3 Shipwright::Kerb(float t, float side) const { return hull.Edge(t, side, 2.2f); }

// Each costume builds straight into m at places taken from the hull, so it follows her shape. stem
// is shared by the figurehead of Gala and the foremost spire of IceCastle.
void Shipwright::DressUp() {
  const vec3 stem(0, hull.Deck(0.97f), hull.Z(0.955f));
  switch (s.costume) {
    case Costume::None: return;
    case Costume::Gala:
      for (int i = 0; i < 6; ++i) Balloons(m, Kerb(0.08f + 0.168f * i, i % 2 ? 1 : -1), i);
      m.Brush(kGold, Surface::Steel);
      return Ball(m, stem + UP * 1.6f, 1.6f);   // her figurehead
    case Costume::Toys:
      for (const float side : SIDES) Key(m, {side * b * 0.46f, s.freeboard * 1.35f, hull.Z(0.42f)}, side, b * 0.3f);
      Blocks(m, {0, hull.Deck(0.88f), hull.Z(0.88f)}, b * 0.16f);
      m.Brush(kRed);
      return Ball(m, {0, hull.Deck(0.03f) + 1.8f, hull.Z(0.045f)}, 1.8f);
    case Costume::IceCastle:
      for (const float side : SIDES) {
        // The foremost pair, at 0.63, rises to 0.8 of the tower's height and the others to 0.62.
        for (const float t : {0.33f, 0.48f, 0.63f})
          Spire(m, Kerb(t, side), b * 0.2f, s.tower * (t > 0.6f ? 0.8f : 0.62f));
        for (int i = 0; i < 40; ++i) Icicles(m, hull.Edge(0.03f + 0.0235f * i, side), i * 7);
      }
      return Spire(m, stem, 2.4f, 9);
    case Costume::Garden:
      for (const float side : SIDES)
        for (int i = 0; i < 16; ++i) {
          const float t = 0.05f + 0.056f * i;
          // A hedge covers 0.045 of each step of 0.056. The gap left over is where a tree stands
          // at every fifth step, at t + 0.05.
          Hedge(m, Kerb(t, side), Kerb(t + 0.045f, side), i);
          if (i % 5 == 0) Tree(m, Kerb(t + 0.05f, side), i + int(side));
        }
  }
}

}
