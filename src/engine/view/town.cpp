/*
 * Builds a port town round its bay: BuildTown makes the quays, gardens and buildings,
 * BuildTownHills the land behind them. Shore() lays out ground, trees and sites by the way round
 * the bay and the distance behind the quay. Each building is modelled about its own origin, with
 * its front towards +z, and BuildTown moves it to its site through m.place. SiteOf serves both the
 * buildings and the garden trees, which have to keep clear of them.
 */
#include "engine/view/town.h"

#include <cmath>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace view {

using glm::mix;

namespace {

constexpr float QUAY = 4, HALF_WIDTH = 84, DEPTH = 72;   // height of the ground; half axes of the bay
constexpr vec3 CREAM{0.70f, 0.65f, 0.55f}, WHITE{0.72f, 0.73f, 0.72f}, BRICK{0.49f, 0.28f, 0.22f},
    SLATE{0.27f, 0.31f, 0.36f};
constexpr vec3 TILES{0.56f, 0.28f, 0.19f}, BLUE{0.19f, 0.33f, 0.48f}, GOLD{0.68f, 0.49f, 0.18f},
    TEAL{0.20f, 0.41f, 0.40f}, STEEL{0.48f, 0.51f, 0.54f}, PANE{0.10f, 0.16f, 0.22f};
constexpr vec3 YELLOW{0.70f, 0.45f, 0.13f}, RED{0.60f, 0.17f, 0.13f};

// A point `out` metres behind the quay's edge; `along` runs round the bay from 0 to 1.
vec2 Shore(float along, float out) {
  // Along the +x side from z = -190 to 0, round half an ellipse towards +z, and back along the -x
  // side. The parts meet: at 0.3 both give (84 + out, 0). The quay's edge at 0.5 is (0, 72).
  if (along < 0.3f) return {HALF_WIDTH + out, mix(-190.f, 0.f, along / 0.3f)};
  if (along > 0.7f) return {-HALF_WIDTH - out, mix(0.f, -190.f, (along - 0.7f) / 0.3f)};
  const float angle = (along - 0.3f) / 0.4f * glm::pi<float>();
  return vec2(cosf(angle) * (HALF_WIDTH + out), sinf(angle) * (DEPTH + out));
}

// Noise of -1 to 1 becomes 0 to 1. Each use has a salt of its own, so that a tree's place doesn't
// settle its size.
float Dice(int i, float salt) { return 0.5f + 0.5f * Noise(vec2(i * 5.31f + 0.43f, salt * 9.7f + 0.29f)); }

void Ball(MeshBuilder& m, vec3 centre, vec3 radius, int steps, float from = -1)   // from 0: only the upper half
{
  m.Sheet(steps * 2, steps, [&](float u, float v) {
    const float a = u * glm::two_pi<float>(), h = mix(from, 1.f, v) * glm::half_pi<float>();
    return centre + radius * vec3(sinf(a) * cosf(h), sinf(h), cosf(a) * cosf(h));
  });
}

// Walls with a band of windows and a pitched roof; its ridge runs along z, or along x if `across`.
void House(MeshBuilder& m, vec3 base, vec3 size, float ridge, vec3 walls, vec3 roof, bool across = false) {
  // Put back at the end, so that callers go on in their own coordinates.
  const mat4 before = m.place;
  m.place = glm::translate(m.place, base);
  if (across) {
    // The quarter turn lays local z along the caller's x. The swap keeps the footprint as asked
    // for: 44 by 20 stays 44 long in x, with the ridge along it.
    m.place = glm::rotate(m.place, glm::half_pi<float>(), vec3(0, 1, 0));
    std::swap(size.x, size.z);
  }
  m.Brush(walls);
  m.Box(vec3(0), size);
  m.Brush(PANE, Surface::Glass);
  // Each row is two crossed boxes that stick out 0.15 from the walls and stop 1.5 short of the
  // corners. A house 11 high gets rows at 2 and 6.4, one 6 high only the first.
  for (float y = 2; y + 2.4f < size.y; y += 4.4f)
    m.Box({0, y, 0}, {size.x + 0.3f, 2, size.z - 3}), m.Box({0, y, 0}, {size.x - 3, 2, size.z + 0.3f});
  const float x = size.x / 2 + 0.9f, z = size.z / 2 + 0.9f, y = size.y, top = y + ridge;
  m.Brush(roof);
  m.Quad({x, y, -z}, {0, top, -z}, {0, top, z}, {x, y, z});
  m.Quad({-x, y, z}, {0, top, z}, {0, top, -z}, {-x, y, -z});
  m.Brush(walls * 0.92f);
  for (const float end : {-1.f, 1.f})
    m.Triangle({-x, y, end * z}, {x, y, end * z}, {0, top, end * z}, vec3(0, 0, end), vec3(0, 0, end), vec3(0, 0, end));
  m.place = before;
}

void Chimney(MeshBuilder& m, vec3 foot, float height, vec3 colour) {
  m.Brush(colour);
  m.Tube(foot, foot + vec3(0, height, 0), 1.9f, 1.2f, 12);
  m.Brush(WHITE);
  m.Tube(foot + vec3(0, height * 0.80f, 0), foot + vec3(0, height * 0.88f, 0), 1.5f, 1.45f, 12);
}

void Flag(MeshBuilder& m, vec3 foot, float height) {
  m.Brush(WHITE);
  m.Tube(foot, foot + vec3(0, height, 0), 0.25f, 0.18f, 6);
  m.Brush({0.20f, 0.45f, 0.85f});
  const vec3 a = foot + vec3(0, height, 0), b = a + vec3(5, -0.8f, 1), c = b - vec3(0, 3, 0), d = a - vec3(0, 3, 0);
  m.Quad(a, b, c, d);
  // The same cloth the other way round, to give it a face on either side.
  m.Quad(d, c, b, a);
}

// Heights build on one another: the steps end at 1.5, the drum goes from 14 to 22, the half ball
// up to 30, and the flagpole starts just inside it at 29.5.
void Hall(MeshBuilder& m) {
  m.Brush(WHITE);
  m.Box({0, 0, 0}, {50, 1.5f, 32});
  House(m, {0, 1.5f, -2}, {44, 11, 20}, 5, CREAM, BLUE, true);
  House(m, {0, 1.5f, 4}, {20, 13, 18}, 5, CREAM, BLUE);
  m.Brush(WHITE);
  for (int i = 0; i < 6; ++i) m.Tube({-8.5f + i * 3.4f, 1.5f, 14.2f}, {-8.5f + i * 3.4f, 14, 14.2f}, 0.75f, 0.65f, 10);
  m.Box({0, 13.6f, 13.5f}, {21, 1.2f, 4});
  m.Prism(Ellipse(15, 15, 24), {0, 14, -2}, 8, 1, {}, true);
  m.Brush(GOLD);
  Ball(m, {0, 22, -2}, {7.8f, 8, 7.8f}, 12, 0);
  Flag(m, {0, 29.5f, -2}, 9);
}

void Arsenal(MeshBuilder& m) {
  m.Brush(BRICK);
  m.Box({0, 0, 0}, {46, 11, 30});
  m.Brush(PANE, Surface::Glass);
  m.Box({0, 4, 0}, {42, 4, 30.4f});
  for (int i = 0; i < 5; ++i) {   // saw-tooth roof, glazed on one side
    // Five bays of 9.2 fill the hall's 46; l is the upright glazed side, from which the roof falls
    // to r.
    const float x = -18.4f + i * 9.2f, l = x - 4.6f, r = x + 4.6f;
    m.Brush(SLATE);
    m.Quad({r, 11, -15}, {l, 16.5f, -15}, {l, 16.5f, 15}, {r, 11, 15});
    m.Brush(PANE, Surface::Glass);
    m.Quad({l, 11, 15}, {l, 16.5f, 15}, {l, 16.5f, -15}, {l, 11, -15});
    m.Brush(BRICK);
    for (const float z : {-15.f, 15.f})
      m.Triangle({l, 11, z}, {r, 11, z}, {l, 16.5f, z}, vec3(0, 0, z), vec3(0, 0, z), vec3(0, 0, z));
  }
  Chimney(m, {-14, 8, -17}, 28, BRICK);
  Chimney(m, {-6, 8, -17}, 24, BRICK);
  m.Brush(STEEL * 0.7f);   // a finished gun on its stand
  m.Box({12, 0, 21}, {7, 2, 6});
  m.Box({12, 2, 21}, {5, 3, 5});
  for (const float x : {11.f, 13.f}) m.Tube({x, 3.6f, 22}, {x, 6, 32}, 0.6f, 0.4f, 8);
}

void Shipyard(MeshBuilder& m) {
  m.Brush({0.40f, 0.41f, 0.42f});
  m.Box({0, 0, 6}, {24, 0.6f, 58});
  m.Brush({0.50f, 0.20f, 0.15f});   // a hull on the slip, still in red primer
  const Outline hull{{5, -22},    {6.2f, -8}, {6.2f, 6},   {4.4f, 16}, {0, 26},
                     {-4.4f, 16}, {-6.2f, 6}, {-6.2f, -8}, {-5, -22}};
  m.Prism(hull, {0, 1.5f, 6}, 7, 1.12f, {0, 1});
  m.Brush(STEEL);
  m.Box({0, 8.4f, 2}, {7, 4, 16});
  m.Box({0, 12.4f, 5}, {5, 4, 6});
  m.Brush(YELLOW);
  for (const float z : {-12.f, 20.f}) {   // gantries
    // Legs stand 5 apart at the foot and meet under the beam.
    for (const float x : {-13.f, 13.f})
      for (const float side : {-2.5f, 2.5f}) m.Tube({x, 0, z + side}, {x * 0.96f, 25, z}, 0.7f, 0.6f, 6);
    m.Box({0, 25, z}, {34, 2.4f, 3});
    m.Box({5, 22.5f, z}, {4, 2.5f, 4});
  }
  House(m, {-22, 0, -4}, {12, 6, 30}, 3, {0.55f, 0.60f, 0.62f}, TEAL);
}

void Commerce(MeshBuilder& m) {
  House(m, {-13, 0, -4}, {18, 12, 24}, 6, CREAM, TILES);
  House(m, {13, 0, -4}, {18, 12, 24}, 6, CREAM, TILES);
  m.Brush(CREAM);
  m.Box({0, 0, -4}, {9, 24, 9});
  m.Brush(WHITE);
  // Two drums right through the tower, one along z and one along x, show 0.2 at each end and so
  // make all four faces.
  for (const float turn : {0.f, 1.f})
    m.Tube({turn ? -4.7f : 0, 19.5f, turn ? -4 : -8.7f}, {turn ? 4.7f : 0, 19.5f, turn ? -4 : 0.7f}, 2.9f, 2.9f,
           20);   // clock faces
  m.Brush(TILES);
  m.Prism(Block(11, 11), {0, 24, -4}, 9, 0.02f);
  for (int i = 0; i < 7; ++i) {   // striped awnings of the market
    const float x = -19.5f + i * 6.5f;
    for (int stripe = 0; stripe < 4; ++stripe) {
      m.Brush(stripe % 2 ? WHITE : i % 2 ? TEAL : RED);
      const float l = x - 2.6f + stripe * 1.3f, r = l + 1.3f;
      m.Quad({l, 5.5f, 11}, {l, 4, 17}, {r, 4, 17}, {r, 5.5f, 11});
    }
    m.Brush({0.45f, 0.32f, 0.20f});
    m.Box({x, 0, 14}, {4.6f, 1.8f, 3});
  }
}

void Depot(MeshBuilder& m) {
  for (const float x : {-13.f, 6.f}) {   // barrel roofs
    m.Brush({0.62f, 0.63f, 0.58f});
    m.Box({x, 0, -6}, {18, 7, 26});
    m.Brush({0.25f, 0.37f, 0.30f});
    m.Sheet(12, 2, [&](float u, float v) {
      // Half a turn from wall to wall: the roof starts at 7, the top of the walls, and reaches 13
      // in the middle.
      const float a = u * glm::pi<float>();
      return vec3(x - cosf(a) * 9.4f, 7 + sinf(a) * 6, mix(7.5f, -19.5f, v));
    });
    m.Brush(PANE);
    m.Box({x, 0, -6}, {9, 6, 26.4f});
  }
  const vec3 colours[] = {RED, BLUE, YELLOW, {0.25f, 0.42f, 0.31f}};
  for (int i = 0; i < 22; ++i) {
    m.Brush(colours[i * 7 % 4]);
    // i / 8 drops the remainder: two full layers of eight, then one of six. Layers are 2.9 apart
    // for boxes 2.8 high.
    m.Box({-19 + (i % 8) * 5.4f, (i / 8) * 2.9f, 15 + (i % 3 == 2 ? 0.5f : 0)}, {5, 2.8f, 9});
  }
  m.Brush(YELLOW);
  m.Box({21, 0, -4}, {3, 24, 3});
  m.Box({14, 24, -4}, {30, 1.8f, 2});
  m.Tube({4, 24, -4}, {4, 16, -4}, 0.15f, 0.15f, 4);
}

void Academy(MeshBuilder& m) {
  House(m, {0, 0, -10}, {46, 11, 11}, 5, WHITE, SLATE, true);
  for (const float x : {-18.f, 18.f}) House(m, {x, 0, 3}, {10, 11, 24}, 5, WHITE, SLATE);
  m.Brush(WHITE);
  m.Box({0, 0, -8}, {10, 19, 12});
  m.Brush(SLATE);
  m.Prism(Block(12, 14), {0, 19, -8}, 10, 0.05f);
  m.Brush({0.62f, 0.55f, 0.42f});   // parade ground
  m.Box({0, 0, 6}, {24, 0.4f, 19});
  m.Brush({0.20f, 0.30f, 0.50f});
  // Three ranks of five, on top of the parade ground, which is 0.4 high.
  for (int i = 0; i < 15; ++i) m.Box({-6 + (i % 5) * 3.f, 0.4f, 4 + (i / 5) * 3.f}, {0.9f, 2, 0.9f});
  Flag(m, {0, 0.4f, 15}, 15);
}

void Maritime(MeshBuilder& m) {
  m.Brush(WHITE);
  m.Prism(Ellipse(34, 24, 28), {0, 0, -2}, 9, 1, {}, true);
  m.Brush(PANE, Surface::Glass);
  m.Prism(Ellipse(34.4f, 24.4f, 28), {0, 4, -2}, 3, 1, {}, true);
  m.Brush(TEAL);
  m.Prism(Ellipse(36, 26, 28), {0, 9, -2}, 1, 1, {}, true);
  for (int i = 0; i < 5; ++i) {   // lighthouse in red and white
    m.Brush(i % 2 ? RED : WHITE);
    // Each section starts with the radius at which the one below ended: 4.2 to 3.9, then 3.9 to
    // 3.6. The five reach from 9 to 34.
    m.Tube({9, 9 + i * 5.f, -3}, {9, 14 + i * 5.f, -3}, 4.2f - i * 0.3f, 3.9f - i * 0.3f, 16);
  }
  m.Brush(SLATE);
  m.Prism(Ellipse(8, 8, 16), {9, 34, -3}, 0.8f);
  m.Brush({1, 0.85f, 0.5f}, Surface::Lamp);
  m.Prism(Ellipse(4, 4, 12), {9, 34.8f, -3}, 3.4f);
  m.Brush(RED);
  m.Prism(Ellipse(6.4f, 6.4f, 16), {9, 38.2f, -3}, 3.4f, 0.05f);
  m.Brush(STEEL);
  m.Tube({-9, 10, -2}, {-9, 15, -2}, 1, 0.8f, 8);
  const vec3 back(-9, 16.5f, -2.5f), aim = glm::normalize(vec3(1, 2.5f, 4));
  // Distances along `aim`, which has length 1, then radius and colour. The first row alone starts
  // at 0 and so opens from radius 1 to 6.8. It also names the tuple type that the other rows take
  // on.
  for (const auto& [from, to, radius, colour] : {std::tuple(0.f, 4.f, 6.8f, WHITE),
                                                 {3.9f, 4.1f, 5.4f, STEEL},
                                                 {4.f, 4.3f, 2.8f, SLATE},
                                                 {4.f, 8.f, 0.7f, RED}}) {
    m.Brush(colour);   // a dish with its receiver
    m.Tube(back + aim * from, back + aim * to, from ? radius : 1, radius, 20);
  }
}

void Chemicals(MeshBuilder& m) {
  for (int i = 0; i < 3; ++i) {
    const vec3 c(-15 + i * 13.f, 9.5f, 7);
    m.Brush(i == 1 ? GOLD : WHITE);
    Ball(m, c, vec3(5.6f), 10);
    m.Brush(STEEL);
    for (int leg = 0; leg < 6; ++leg) {
      // 1.047 is a sixth of a turn. The legs end 5 from the centre, hidden inside the ball of 5.6.
      const vec3 d(cosf(leg * 1.047f) * 5, 0, sinf(leg * 1.047f) * 5);
      m.Tube({c.x + d.x, 0, c.z + d.z}, c + d, 0.35f, 0.35f, 5);
    }
  }
  for (int i = 0; i < 4; ++i) {   // columns with galleries
    const vec3 foot(-16 + i * 7.f, 0, -9);
    // i * 3 % 4 runs 0, 3, 2, 1, so the heights are 18, 33, 28 and 23.
    const float height = 18 + 5 * (i * 3 % 4);
    m.Brush(i % 2 ? TEAL : STEEL);
    m.Tube(foot, foot + vec3(0, height, 0), 2.1f, 2.1f, 14);
    m.Brush(GOLD);
    for (float y = 6; y < height; y += 6) m.Prism(Ellipse(5.6f, 5.6f, 14), foot + vec3(0, y, 0), 0.4f);
  }
  m.Brush(STEEL);
  for (const float y : {8.f, 12.f}) m.Tube({-18, y, -6}, {16, y, -6}, 0.55f, 0.55f, 6);
  House(m, {17, 0, -6}, {14, 9, 20}, 3, {0.66f, 0.66f, 0.52f}, SLATE);
  Chimney(m, {22, 8, -12}, 22, WHITE);
}

void Ground(MeshBuilder& m) {
  const auto ring = [&](float from, float to, float y) {
    m.Sheet(80, 2, [=](float u, float v) {
      const vec2 p = Shore(u, mix(from, to, v));
      return vec3(p.x, y, p.y);
    });
  };
  m.Brush({0.62f, 0.60f, 0.56f}, Surface::Concrete);
  m.Sheet(80, 2, [](float u, float v) {
    const vec2 p = Shore(u, 0);
    return vec3(p.x, mix(-6.f, QUAY, v), p.y);
  });
  ring(0, 9, QUAY);
  m.Brush({0.28f, 0.35f, 0.19f});
  ring(9, 95, QUAY + 0.1f);
  m.Brush({0.40f, 0.39f, 0.38f});
  // Higher than the green strip it lies on; in one plane the two would flicker.
  ring(62, 69, QUAY + 0.3f);
  m.Brush({0.12f, 0.12f, 0.13f});
  for (int i = 0; i < 46; ++i) {   // bollards
    const vec2 p = Shore((i + 0.5f) / 46, 1.5f);
    m.Tube({p.x, QUAY, p.y}, {p.x, QUAY + 1.2f, p.y}, 0.5f, 0.7f, 6);
  }
}

float HillHeight(vec2 p, float out) {
  const float rise = glm::smoothstep(95.f, 420.f, out);
  // Starts 1 below the quay, under the outer rim of the ground, and climbs 10 by 94, so that no
  // gap shows between the two models. From 95 to 420 the hills rise by another 60 or more.
  return QUAY - 1 + 10 * glm::smoothstep(90.f, 94.f, out) +
         rise * (60 + 120 * std::max(0.f, Layered(p * 0.004f + 3.f, 4) + 0.35f));
}

void Tree(MeshBuilder& m, vec3 foot, float size, int kind) {
  m.Brush({0.30f, 0.22f, 0.14f});
  m.Tube(foot, foot + vec3(0, size, 0), 0.4f, 0.3f, 5);
  m.Brush(vec3(0.17f, 0.27f, 0.12f) * (0.85f + 0.13f * (kind % 5)));
  // Multiples of 4 get a cone, the others a round crown; the shade goes by kind % 5, from 0.85 to
  // 1.37.
  if (kind % 4)
    Ball(m, foot + vec3(0, size * 1.5f, 0), vec3(size, size * 0.9f, size), 4);
  else
    m.Prism(Ellipse(size * 1.7f, size * 1.7f, 8), foot + vec3(0, size * 0.6f, 0), size * 3, 0.03f, {}, true);
}

void Gardens(MeshBuilder& m) {
  for (int i = 0; i < 420; ++i) {
    // Two in three go behind 70, the others between 11 and 59, which leaves the strip from 62 to
    // 69 free.
    const vec2 p = Shore(Dice(i, 1) * 1.5f - 0.25f, i % 3 ? 70 + 24 * Dice(i, 2) : 11 + 48 * Dice(i, 2));
    bool free = true;
    for (int b = 0; b < kPortBuildings; ++b) free = free && glm::distance(p, SiteOf(PortBuilding(b)).place) > 34;
    if (free) Tree(m, {p.x, QUAY, p.y}, 2.6f + 2.2f * Dice(i, 3), i);
  }
}

}

Site SiteOf(PortBuilding building) {
  // In the order of PortBuilding, as is `builders` in BuildTown: a new building needs an entry in
  // both.
  static constexpr struct {
    float along, out, height;
  } sites[] = {{0.444f, 36, 40}, {0.275f, 36, 36}, {0.178f, 30, 28}, {0.556f, 34, 33},
               {0.822f, 34, 26}, {0.360f, 36, 29}, {0.640f, 34, 42}, {0.725f, 34, 34}};
  const auto& site = sites[int(building)];
  // `front` points to the quay's edge, and atan2 of x and z is the turn about y that takes +z
  // there. At along = 0.275 front is (-36, 0) and the heading -90 degrees.
  const vec2 place = Shore(site.along, site.out), front = Shore(site.along, 0) - place;
  return {place, atan2f(front.x, front.y), site.height};
}

Model BuildTown() {
  MeshBuilder m;
  // Before the loop, which changes m.place: these two work in the town's coordinates.
  Ground(m);
  Gardens(m);
  void (*const builders[])(MeshBuilder&) = {Hall, Arsenal, Shipyard, Commerce, Depot, Academy, Maritime, Chemicals};
  for (int i = 0; i < kPortBuildings; ++i) {
    const Site site = SiteOf(PortBuilding(i));
    // The turn applies first, then the shift, so each building turns about its own origin.
    m.place = glm::rotate(glm::translate(mat4(1), vec3(site.place.x, QUAY + 0.1f, site.place.y)), site.heading,
                          vec3(0, 1, 0));
    m.Brush({0.58f, 0.55f, 0.50f}, Surface::Concrete);
    m.Prism(Block(58, 46, 6), vec3(0, 0, 2), 0.3f);
    builders[i](m);
  }
  return Finish(m);
}

Model BuildTownHills() {
  MeshBuilder m;
  m.Brush(vec3(0.5f), Surface::Ground);
  m.Sheet(120, 60, [](float u, float v) {
    // v squared crowds the rows near the town, where the bank climbs 10 within 4: the first is 0.4
    // deep, the last about 50.
    const float out = 90 + 1500 * v * v;
    const vec2 p = Shore(u, out);
    return vec3(p.x, HillHeight(p, out), p.y);
  });
  for (int i = 0; i < 2600; ++i) {   // woods in groups
    const float out = 98 + 260 * Dice(i, 5);
    const vec2 p = Shore(Dice(i, 6) * 1.6f - 0.3f, out);
    // Neighbours get similar noise, so whole patches drop out and leave clearings. The foot goes
    // 0.5 into the ground because of the slope.
    if (Noise(p * 0.021f) > -0.15f)
      Tree(m, {p.x, HillHeight(p, out) - 0.5f, p.y}, 2.4f + 2.2f * Dice(i, 7), i % 3 ? i : 4);
  }
  return Finish(m);
}

}
