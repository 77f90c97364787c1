/*
 * Builds the meshes of a harbour town round a bay: ground, trees, buildings, ornaments and the
 * hills behind. The parts append to one MeshBuilder, whose place and brush carry over from call to
 * call, so a part sets its own colours and must leave place as it found it. Shore turns a position
 * along the quay and a distance behind it into ground coordinates, and SiteOf uses it for the
 * plots. Dice replaces random numbers, so a rebuild gives the same town. The Build functions at
 * the end set place where needed, run the parts and hand the mesh to Finish.
 */
#include "art/town.h"

#include <algorithm>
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
  // The right arm: x is fixed and z runs from -190 to 0. mix does not clamp, so callers may pass
  // values beyond 0 and 1 to go on in a straight line: -0.25 gives z = -348.
  if (along < 0.3f) return {HALF_WIDTH + out, mix(-190.f, 0.f, along / 0.3f)};
  if (along > 0.7f) return {-HALF_WIDTH - out, mix(0.f, -190.f, (along - 0.7f) / 0.3f)};
  // The middle 0.4 is a half ellipse that meets both arms at z = 0; 0.5 gives the innermost point,
  // (0, DEPTH + out). The shares keep equal steps of `along` nearly equal on the ground: some 633
  // metres per unit on the arms and 614 on the bend.
  const float angle = (along - 0.3f) / 0.4f * glm::pi<float>();
  return vec2(cosf(angle) * (HALF_WIDTH + out), sinf(angle) * (DEPTH + out));
}

// The same i and salt give the same number, from 0 to 1 for noise of -1 to 1. Each property of a
// thing needs its own salt, or size and place would rise and fall together.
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
  // Kept to be put back at the end: callers draw on in the plot's own axes after a house.
  const mat4 before = m.place;
  m.place = glm::translate(m.place, base);
  // The quarter turn alone would swap the footprint, so width and depth are swapped as well: 44 by
  // 20 is built as 20 by 44 and, turned, covers 44 along x again.
  if (across) {
    m.place = glm::rotate(m.place, glm::half_pi<float>(), vec3(0, 1, 0));
    std::swap(size.x, size.z);
  }
  m.Brush(walls);
  m.Box(vec3(0), size);
  m.Brush(PANE, Surface::Glass);
  // A storey takes 4.4, and its window needs 2 plus 0.4 of wall above: walls of 11 get rows at 2
  // and 6.4, walls of 6 only the one at 2.
  for (float y = 2; y + 2.4f < size.y; y += 4.4f) {
    // The glass runs right through the house and sticks out 0.15 on each side, so it shows in
    // front of the wall; 1.5 at each corner stays wall.
    m.Box({0, y, 0}, {size.x + 0.3f, 2, size.z - 3});
    m.Box({0, y, 0}, {size.x - 3, 2, size.z + 0.3f});
  }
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
  // Drawn twice with the corners in opposite order, so that the cloth has a face on both sides.
  m.Quad(a, b, c, d);
  m.Quad(d, c, b, a);
}

// Buildings have four looks, 1 to 4: each has more of what makes them.

void Hall(MeshBuilder& m, int look) {
  const bool hasWings = look > 2;
  m.Brush(WHITE);
  m.Box({0, 0, 0}, {hasWings ? 50 : 34, 1.5f, 32});
  House(m, {0, 1.5f, -2}, {hasWings ? 44 : 27, look > 1 ? 11 : 8, 20}, 5, CREAM, BLUE, true);
  if (look == 1) return Flag(m, {9, 0, 13}, 15);
  House(m, {0, 1.5f, 4}, {20, 13, 18}, 5, CREAM, BLUE);
  m.Brush(WHITE);
  for (int i = 0; i < 6; ++i) m.Tube({-8.5f + i * 3.4f, 1.5f, 14.2f}, {-8.5f + i * 3.4f, 14, 14.2f}, 0.75f, 0.65f, 10);
  m.Box({0, 13.6f, 13.5f}, {21, 1.2f, 4});
  if (!hasWings) return Flag(m, {0, 18, -2}, 9);
  m.Prism(Ellipse(15, 15, 24), {0, 14, -2}, 8, 1, {}, true);
  m.Brush(look > 3 ? GOLD : BLUE);
  Ball(m, {0, 22, -2}, look > 3 ? vec3(7.8f, 8, 7.8f) : vec3(7.8f, 4, 7.8f), 12, 0);
  Flag(m, {0, look > 3 ? 29.5f : 25.5f, -2}, 9);
}

void Arsenal(MeshBuilder& m, int look) {
  const int bays = look > 2 ? 5 : 3;
  const float width = bays * 9.2f;
  if (look == 1) {
    House(m, {0, 0, 0}, {27, 9, 20}, 5, BRICK, SLATE, true);
  } else {
    m.Brush(BRICK);
    m.Box({0, 0, 0}, {width, 11, 30});
    m.Brush(PANE, Surface::Glass);
    m.Box({0, 4, 0}, {width - 4, 4, 30.4f});
    for (int i = 0; i < bays; ++i) {   // saw-tooth roof, glazed on one side
      const float x = (i + 0.5f) * 9.2f - width / 2, l = x - 4.6f, r = x + 4.6f;
      m.Brush(SLATE);
      m.Quad({r, 11, -15}, {l, 16.5f, -15}, {l, 16.5f, 15}, {r, 11, 15});
      m.Brush(PANE, Surface::Glass);
      m.Quad({l, 11, 15}, {l, 16.5f, 15}, {l, 16.5f, -15}, {l, 11, -15});
      m.Brush(BRICK);
      for (const float z : {-15.f, 15.f})
        m.Triangle({l, 11, z}, {r, 11, z}, {l, 16.5f, z}, vec3(0, 0, z), vec3(0, 0, z), vec3(0, 0, z));
    }
  }
  Chimney(m, {-6, 0, -17}, 32, BRICK);
  if (look > 2) Chimney(m, {-14, 0, -17}, 36, BRICK);
  if (look > 3) {   // the engineers' tower
    m.Brush(BRICK);
    m.Box({17, 0, -14}, {10, 25, 10});
    m.Brush(PANE, Surface::Glass);
    m.Box({17, 18, -14}, {10.3f, 4, 8});
    m.Brush(TILES);
    m.Prism(Block(12, 12), {17, 25, -14}, 7, 0.05f);
  }
  m.Brush(STEEL * 0.7f);   // a finished gun on its stand
  m.Box({12, 0, 21}, {7, 2, 6});
  m.Box({12, 2, 21}, {5, 3, 5});
  for (const float x : {11.f, 13.f})
    if (look > 1 || x < 12) m.Tube({x, 3.6f, 22}, {x, 6, 32}, 0.6f, 0.4f, 8);
}

void Shipyard(MeshBuilder& m, int look) {
  m.Brush({0.40f, 0.41f, 0.42f});
  m.Box({0, 0, 6}, {24, 0.6f, 58});
  const Outline hull{{5, -22},    {6.2f, -8}, {6.2f, 6},   {4.4f, 16}, {0, 26},
                     {-4.4f, 16}, {-6.2f, 6}, {-6.2f, -8}, {-5, -22}};
  if (look == 1) {   // a boat in her frames
    m.Brush({0.45f, 0.32f, 0.20f});
    m.Box({0, 0.6f, 4}, {1, 1, 34});
    for (int i = 0; i < 9; ++i)
      for (const float side : {-1.f, 1.f})
        m.Tube({0, 1.4f, -11 + i * 3.8f}, {side * (5.6f - 0.10f * (i - 3) * (i - 3)), 7, -11 + i * 3.8f}, 0.45f, 0.35f,
               5);
  } else {
    m.Brush({0.50f, 0.20f, 0.15f});   // a hull on the slip, still in red primer
    m.Prism(hull, {0, 1.5f, 6}, 7, 1.12f, {0, 1});
  }
  m.Brush(STEEL);
  if (look > 2) m.Box({0, 8.4f, 2}, {7, 4, 16});
  if (look > 3) {
    m.Box({0, 12.4f, 5}, {5, 4, 6});
    m.Tube({0, 12, -2}, {0, 19, -2}, 1.6f, 1.4f, 10);
  }
  m.Brush(YELLOW);
  for (const float z : {-12.f, 20.f}) {   // gantries
    // The gantry at -12 comes with look 2, the one at 20 with look 3.
    if (look < (z < 0 ? 2 : 3)) continue;
    for (const float x : {-13.f, 13.f})
      for (const float side : {-2.5f, 2.5f}) m.Tube({x, 0, z + side}, {x * 0.96f, 25, z}, 0.7f, 0.6f, 6);
    m.Box({0, 25, z}, {34, 2.4f, 3});
    m.Box({5, 22.5f, z}, {4, 2.5f, 4});
  }
  House(m, {-22, 0, -4}, {12, 6, look > 1 ? 30 : 18}, 3, {0.55f, 0.60f, 0.62f}, TEAL);
}

void Commerce(MeshBuilder& m, int look) {
  if (look == 1) House(m, {0, 0, -4}, {24, 9, 20}, 6, CREAM, TILES, true);
  if (look > 1) House(m, {-13, 0, -4}, {18, 12, 24}, 6, CREAM, TILES);
  if (look > 2) House(m, {13, 0, -4}, {18, 12, 24}, 6, CREAM, TILES);
  if (look > 1) {
    const float height = look > 3 ? 24 : 17;
    m.Brush(CREAM);
    m.Box({0, 0, -4}, {9, height, 9});
    m.Brush(WHITE);
    // Two tubes through the tower make four faces: they are 9.4 long in a tower 9 wide, so each
    // end stands out 0.2.
    for (const float turn : {0.f, 1.f})
      m.Tube({turn ? -4.7f : 0, height - 4.5f, turn ? -4 : -8.7f}, {turn ? 4.7f : 0, height - 4.5f, turn ? -4 : 0.7f},
             2.9f, 2.9f, 20);   // clock faces
    m.Brush(TILES);
    m.Prism(Block(11, 11), {0, height, -4}, 9, 0.02f);
  }
  // 3, 5, 5 or 7 stalls by look, balanced about i = 3, where x is 0.
  for (int i = look > 3 ? 0 : look > 1 ? 1 : 2; i < (look > 3 ? 7 : look > 1 ? 6 : 5); ++i) {   // awnings of the market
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

void Depot(MeshBuilder& m, int look) {
  for (const float x : {-13.f, 6.f}) {   // barrel roofs
    if (x > 0 && look < 3) continue;
    m.Brush({0.62f, 0.63f, 0.58f});
    m.Box({x, 0, -6}, {18, 7, 26});
    m.Brush({0.25f, 0.37f, 0.30f});
    m.Sheet(12, 2, [&](float u, float v) {
      const float a = u * glm::pi<float>();
      return vec3(x - cosf(a) * 9.4f, 7 + sinf(a) * 6, mix(7.5f, -19.5f, v));
    });
    m.Brush(PANE);
    m.Box({x, 0, -6}, {9, 6, 26.4f});
  }
  const vec3 colours[] = {RED, BLUE, YELLOW, {0.25f, 0.42f, 0.31f}};
  constexpr int crates[] = {6, 12, 18, 22};
  // look - 1 is an index here, so look must be 1 to 4. Crates stand eight to a layer: 22 make
  // layers of 8, 8 and 6.
  for (int i = 0; i < crates[look - 1]; ++i) {
    m.Brush(colours[i * 7 % 4]);
    m.Box({-19 + (i % 8) * 5.4f, (i / 8) * 2.9f, 15 + (i % 3 == 2 ? 0.5f : 0)}, {5, 2.8f, 9});
  }
  if (look == 1) return;
  m.Brush(YELLOW);
  m.Box({21, 0, -4}, {3, 24, 3});
  m.Box({14, 24, -4}, {30, 1.8f, 2});
  m.Tube({4, 24, -4}, {4, 16, -4}, 0.15f, 0.15f, 4);
}

void Academy(MeshBuilder& m, int look) {
  House(m, {0, 0, -10}, {look > 1 ? 46 : 28, look > 1 ? 11 : 8, 11}, 5, WHITE, SLATE, true);
  for (const float x : {-18.f, 18.f})
    if (look > (x < 0 ? 1 : 2)) House(m, {x, 0, 3}, {10, 11, 24}, 5, WHITE, SLATE);
  if (look > 2) {
    m.Brush(WHITE);
    m.Box({0, 0, -8}, {10, 19, 12});
    m.Brush(SLATE);
    m.Prism(Block(12, 14), {0, 19, -8}, look > 3 ? 10 : 5, 0.05f);
  }
  m.Brush({0.62f, 0.55f, 0.42f});   // parade ground
  m.Box({0, 0, 6}, {24, 0.4f, 19});
  m.Brush({0.20f, 0.30f, 0.50f});
  for (int i = 0; i < look * 5 - 5; ++i) m.Box({-6 + (i % 5) * 3.f, 0.4f, 4 + (i / 5) * 3.f}, {0.9f, 2, 0.9f});
  Flag(m, {0, 0.4f, 15}, 15);
}

void Maritime(MeshBuilder& m, int look) {
  m.Brush(WHITE);
  m.Prism(Ellipse(34, 24, 28), {0, 0, -2}, 9, 1, {}, true);
  m.Brush(PANE, Surface::Glass);
  m.Prism(Ellipse(34.4f, 24.4f, 28), {0, 4, -2}, 3, 1, {}, true);
  m.Brush(TEAL);
  m.Prism(Ellipse(36, 26, 28), {0, 9, -2}, 1, 1, {}, true);
  // Looks 1 to 4 give 1, 3, 4 and 5 storeys; the height of the lamp and its roof follows from this
  // number: top is 9 + 5 * 5 = 34 at most.
  const int storeys = look == 1 ? 1 : look + 1;   // of the lighthouse, in red and white
  for (int i = 0; i < storeys; ++i) {
    m.Brush(i % 2 ? RED : WHITE);
    m.Tube({9, 9 + i * 5.f, -3}, {9, 14 + i * 5.f, -3}, 4.2f - i * 0.3f, 3.9f - i * 0.3f, 16);
  }
  const float top = 9 + storeys * 5.f;
  m.Brush(SLATE);
  m.Prism(Ellipse(8, 8, 16), {9, top, -3}, 0.8f);
  m.Brush({1, 0.85f, 0.5f}, Surface::Lamp);
  m.Prism(Ellipse(4, 4, 12), {9, top + 0.8f, -3}, 3.4f);
  m.Brush(RED);
  m.Prism(Ellipse(6.4f, 6.4f, 16), {9, top + 4.2f, -3}, 3.4f, 0.05f);
  if (look < 3) return Flag(m, {-9, 10, -2}, 12);
  m.Brush(STEEL);
  m.Tube({-9, 10, -2}, {-9, 15, -2}, 1, 0.8f, 8);
  const vec3 back(-9, 16.5f, -2.5f), aim = glm::normalize(vec3(1, 2.5f, 4));
  for (const auto& [from, to, radius, colour] : {std::tuple(0.f, 4.f, 6.8f, WHITE),
                                                 {3.9f, 4.1f, 5.4f, STEEL},
                                                 {4.f, 4.3f, 2.8f, SLATE},
                                                 {4.f, 8.f, 0.7f, RED}}) {
    m.Brush(colour);   // a dish with its receiver
    // Only the entry that starts at 0 widens, from 1 to 6.8, and makes the bowl; the others are
    // straight tubes.
    m.Tube(back + aim * from, back + aim * to, from ? radius : 1, radius, 20);
  }
}

void Chemicals(MeshBuilder& m, int look) {
  for (int i = 0; i < std::min(look, 3); ++i) {
    const vec3 c(-15 + i * 13.f, 9.5f, 7);
    m.Brush(i == 1 ? GOLD : WHITE);
    Ball(m, c, vec3(5.6f), 10);
    m.Brush(STEEL);
    for (int leg = 0; leg < 6; ++leg) {
      const vec3 d(cosf(leg * 1.047f) * 5, 0, sinf(leg * 1.047f) * 5);
      m.Tube({c.x + d.x, 0, c.z + d.z}, c + d, 0.35f, 0.35f, 5);
    }
  }
  for (int i = 0; i < look; ++i) {   // columns with galleries
    const vec3 foot(-16 + i * 7.f, 0, -9);
    // Heights of 18, 33, 28 and 23, so neighbours differ.
    const float height = 18 + 5 * (i * 3 % 4);
    m.Brush(i % 2 ? TEAL : STEEL);
    m.Tube(foot, foot + vec3(0, height, 0), 2.1f, 2.1f, 14);
    m.Brush(GOLD);
    for (float y = 6; y < height; y += 6) m.Prism(Ellipse(5.6f, 5.6f, 14), foot + vec3(0, y, 0), 0.4f);
  }
  m.Brush(STEEL);
  for (const float y : {8.f, 12.f}) m.Tube({-18, y, -6}, {16, y, -6}, 0.55f, 0.55f, 6);
  House(m, {17, 0, -6}, {14, 9, 20}, 3, {0.66f, 0.66f, 0.52f}, SLATE);
  Chimney(m, {22, 0, -12}, 30, WHITE);
}

using Builder = void (*)(MeshBuilder&, int look);
// Both tables, and the sites in SiteOf, are indexed by PortBuilding without a check: their order
// must be the order of the enum, and a new building needs an entry in all three.
constexpr Builder BUILDERS[] = {Hall, Arsenal, Shipyard, Commerce, Depot, Academy, Maritime, Chemicals};
constexpr const char* NAMES[] = {"hall",     "arsenal", "shipyard", "commerce",
                                 "supplies", "academy", "maritime", "chemistry"};

void House(MeshBuilder& m, PortBuilding building, int look) {   // on its plot
  // Expects m.place to be on the plot already, with the front towards +z.
  m.Brush({0.58f, 0.55f, 0.50f}, Surface::Concrete);
  m.Prism(Block(58, 46, 6), vec3(0, 0, 2), 0.3f);
  BUILDERS[int(building)](m, look);
}

// What only adorns the port

void Bed(MeshBuilder& m, vec3 petals) {
  m.Brush(WHITE);
  m.Box({0, 0, 0}, {12, 0.9f, 6});
  m.Brush({0.16f, 0.27f, 0.12f});
  m.Box({0, 0.9f, 0}, {10.8f, 0.5f, 4.8f});
  m.Brush(petals);
  for (int i = 0; i < 21; ++i) Ball(m, {-4.6f + i % 7 * 1.55f, 1.7f, -1.5f + i / 7 * 1.5f}, vec3(0.6f), 3);
}
void Fountain(MeshBuilder& m) {
  for (const auto& [base, radius] : {std::pair(0.f, 8.f), {2.6f, 4.2f}, {5.2f, 2.f}}) {
    m.Brush(WHITE);
    if (base > 0) m.Tube({0, base - 1.6f, 0}, {0, base, 0}, 0.9f, 0.9f, 10);
    m.Tube({0, base, 0}, {0, base + 1.2f, 0}, radius * 0.9f, radius, 24);
    m.Brush({0.35f, 0.55f, 0.65f}, Surface::Glass);
    m.Tube({0, base + 1.15f, 0}, {0, base + 1.25f, 0}, radius * 0.9f, radius * 0.9f, 24);
  }
}
void Beacon(MeshBuilder& m) {
  for (int i = 0; i < 6; ++i) {
    m.Brush(i % 2 ? RED : WHITE);
    m.Tube({0, i * 5.f, 0}, {0, i * 5.f + 5, 0}, 5 - i * 0.4f, 4.6f - i * 0.4f, 16);
  }
  m.Brush({1, 0.85f, 0.5f}, Surface::Lamp);
  m.Tube({0, 30, 0}, {0, 33.5f, 0}, 2.2f, 2.2f, 12);
  m.Brush(RED);
  m.Prism(Ellipse(7, 7, 16), {0, 33.5f, 0}, 3.4f, 0.05f);
}
void Reef(MeshBuilder& m) {   // stands in the water
  for (int i = 0; i < 14; ++i) {
    m.Brush(vec3(0.42f, 0.40f, 0.36f) * (0.8f + 0.4f * Dice(i, 21)));
    const float size = 2 + 4 * Dice(i, 22);
    // Measured from a plot, which lies at QUAY + 0.1: the middle of each stone comes to -0.4.
    Ball(m, {20 * Dice(i, 23) - 10, -QUAY - 0.5f, 14 * Dice(i, 24) - 7}, {size, size * 0.8f, size * 1.2f}, 4);
  }
}
void Railing(MeshBuilder& m) {
  m.Brush(STEEL * 0.6f);
  for (int i = 0; i < 9; ++i) m.Tube({i * 4.f - 16, 0, 0}, {i * 4.f - 16, 2.6f, 0}, 0.35f, 0.45f, 6);
  for (const float y : {1.2f, 2.2f}) m.Tube({-16, y, 0}, {16, y, 0}, 0.2f, 0.2f, 5);
}
void Scaffold(MeshBuilder& m) {   // round a building that grows
  constexpr float x = 27, z = 19;
  m.Brush({0.62f, 0.47f, 0.28f});
  for (float y = 6; y < 22; y += 7) {
    for (const float side : {-1.f, 1.f}) {
      m.Box({0, y, side * z}, {2 * x, 0.5f, 2.2f});
      m.Box({side * x, y, 0}, {2.2f, 0.5f, 2 * z});
    }
  }
  m.Brush(YELLOW);
  for (const float side : {-1.f, 1.f}) {
    for (int i = 0; i < 7; ++i) m.Tube({-x + i * x / 3, 0, side * z}, {-x + i * x / 3, 23, side * z}, 0.35f, 0.35f, 5);
    // Only the three inner posts; the long sides already put one at each corner.
    for (int i = 1; i < 4; ++i) m.Tube({side * x, 0, -z + i * z / 2}, {side * x, 23, -z + i * z / 2}, 0.35f, 0.35f, 5);
  }
  m.Box({-x - 3, 0, -z}, {2.4f, 40, 2.4f});   // a crane over the roof
  m.Box({-x + 12, 40, -z}, {42, 1.6f, 1.8f});
  m.Tube({-x + 22, 40, -z}, {-x + 22, 29, -z}, 0.15f, 0.15f, 4);
  m.Box({-x + 22, 26, -z}, {5, 3, 3});
}

// Names may go on after the part tested here, except for the scaffold. An unknown name adds
// nothing, and BuildTownModel counts on that.
void Ornament(MeshBuilder& m, const std::string& name) {
  if (name.starts_with("fountain")) Fountain(m);
  if (name.starts_with("lighthouse")) Beacon(m);
  if (name.starts_with("flower_bed_left")) Bed(m, {0.80f, 0.22f, 0.25f});
  if (name.starts_with("flower_bed_right")) Bed(m, {0.85f, 0.62f, 0.16f});
  if (name.starts_with("flower_bed_middle")) {
    Bed(m, {0.66f, 0.36f, 0.72f});
    Flag(m, {0, 0.9f, 0}, 13);
  }
  if (name.starts_with("reef_beach")) Reef(m);
  if (name.starts_with("railing")) Railing(m);
  if (name.starts_with("warehouse")) House(m, {0, 0, 0}, {24, 7, 14}, 5, BRICK, TEAL, true);
  if (name == "scaffold") Scaffold(m);
}

// Festive clothes

void Paint(Vertex& vertex, vec3 colour, float part) {
  // Tones are 0 to 1 and vertex colours 0 to 255: an old 100 under snow's 0.92 with part 0.9
  // becomes 10 + 211 = 221. Tone and part must stay within 0 to 1, or the byte may not hold the
  // result.
  const auto mixed = [part](std::uint8_t old, float tone) { return std::uint8_t(mix(float(old), tone * 255, part)); };
  vertex.red = mixed(vertex.red, colour.r);
  vertex.green = mixed(vertex.green, colour.g);
  vertex.blue = mixed(vertex.blue, colour.b);
}
void Dress(MeshBuilder& m, const std::string& style) {
  // Runs before lanterns and flags are added, so they keep their own colours.
  for (Vertex& vertex : m.vertices) {
    // Heights count from zero, not from the plot, so place must have lifted the model onto the
    // quay; the plot itself, at 4.4, is then left out. Snow has no such limit and covers it too.
    const bool isRoof = vertex.normal.y > 0.35f && vertex.position.y > QUAY + 1;
    if (style == "snow" && vertex.normal.y > 0.35f) Paint(vertex, {0.92f, 0.94f, 0.97f}, 0.9f);
    if (style == "golden" && isRoof) Paint(vertex, {0.86f, 0.62f, 0.20f}, 0.85f);
  }
  for (int i = 0; i < 16; ++i) {   // round the plot
    const float angle = i * glm::two_pi<float>() / 16;
    const vec3 foot(cosf(angle) * 27, 0, sinf(angle) * 22);
    if (style == "triumph" && i % 2) Flag(m, foot, 12);
    if (style != "lantern") continue;
    m.Brush(SLATE);
    m.Tube(foot, foot + vec3(0, 7, 0), 0.2f, 0.2f, 5);
    m.Brush(i % 2 ? vec3(1, 0.45f, 0.2f) : vec3(1, 0.8f, 0.35f), Surface::Lamp);
    Ball(m, foot + vec3(0, 7.5f, 0), vec3(1.3f, 1.5f, 1.3f), 5);
  }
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
  // The road lies 0.2 above the grass it crosses; at the same height the two would fight for the
  // same pixels.
  ring(62, 69, QUAY + 0.3f);
  m.Brush({0.12f, 0.12f, 0.13f});
  for (int i = 0; i < 46; ++i) {   // bollards
    const vec2 p = Shore((i + 0.5f) / 46, 1.5f);
    m.Tube({p.x, QUAY, p.y}, {p.x, QUAY + 1.2f, p.y}, 0.5f, 0.7f, 6);
  }
  for (int i = 0; i < 34; ++i) {   // lamps
    const vec2 p = Shore((i + 0.5f) / 34, 8);
    m.Brush(SLATE);
    m.Tube({p.x, QUAY, p.y}, {p.x, QUAY + 6, p.y}, 0.22f, 0.18f, 5);
    m.Brush({1, 0.85f, 0.5f}, Surface::Lamp);
    Ball(m, {p.x, QUAY + 6.4f, p.y}, vec3(0.75f), 4);
  }
}

float HillHeight(vec2 p, float out) {
  // Up to 90 the slope stays at 3, hidden below the ground's 4.1; from 90 to 94 it climbs a bank
  // of 10; then it rises to its full height at 420. Noise of 0.15 there gives 3 + 10 + 60 + 60 =
  // 133, and max keeps hollows from going below 73.
  const float rise = glm::smoothstep(95.f, 420.f, out);
  return QUAY - 1 + 10 * glm::smoothstep(90.f, 94.f, out) +
         rise * (60 + 120 * std::max(0.f, Layered(p * 0.004f + 3.f, 4) + 0.35f));
}

void Tree(MeshBuilder& m, vec3 foot, float size, int kind) {
  m.Brush({0.30f, 0.22f, 0.14f});
  m.Tube(foot, foot + vec3(0, size, 0), 0.4f, 0.3f, 5);
  m.Brush(vec3(0.17f, 0.27f, 0.12f) * (0.85f + 0.13f * (kind % 5)));
  // One kind in four is a cone. The round crown reaches from 0.6 to 2.4 times size and so covers
  // the trunk's end at 1.
  if (kind % 4)
    Ball(m, foot + vec3(0, size * 1.5f, 0), vec3(size, size * 0.9f, size), 4);
  else
    m.Prism(Ellipse(size * 1.7f, size * 1.7f, 8), foot + vec3(0, size * 0.6f, 0), size * 3, 0.03f, {}, true);
}

void Gardens(MeshBuilder& m) {
  for (int i = 0; i < 420; ++i) {
    // A third of the trees stand 11 to 59 behind the edge, the rest 70 to 94: this leaves out the
    // pavement up to 9 and the road from 62 to 69.
    const vec2 p = Shore(Dice(i, 1) * 1.5f - 0.25f, i % 3 ? 70 + 24 * Dice(i, 2) : 11 + 48 * Dice(i, 2));
    bool free = true;
    for (int b = 0; b < kPortBuildings; ++b) free = free && glm::distance(p, SiteOf(PortBuilding(b)).place) > 34;
    for (const vec3 clearing : {vec3(0, 97, 22), vec3(97, -128, 10), vec3(-161, -46, 16)})   // for what adorns the port
      free = free && glm::distance(p, vec2(clearing)) > clearing.z;
    // A refused tree isn't tried elsewhere, so 420 is the most there can be, and a new clearing
    // leaves the others where they were.
    if (free) Tree(m, {p.x, QUAY, p.y}, 2.6f + 2.2f * Dice(i, 3), i);
  }
}

}

Site SiteOf(PortBuilding building) {
  static constexpr struct {
    float along, out, height;
  } sites[] = {{0.444f, 36, 40}, {0.275f, 36, 36}, {0.178f, 30, 28}, {0.556f, 34, 33},
               {0.822f, 34, 26}, {0.360f, 36, 29}, {0.640f, 34, 42}, {0.725f, 34, 34}};
  const auto& site = sites[int(building)];
  const vec2 place = Shore(site.along, site.out), front = Shore(site.along, 0) - place;
  // Turns +z, where the buildings have their fronts, towards the water: for the arsenal on the
  // right arm front is (-36, 0) and the angle -90 degrees.
  return {place, atan2f(front.x, front.y), site.height};
}

Model BuildTownGround() {
  MeshBuilder m;
  Ground(m);
  Gardens(m);
  return Finish(m);
}

Model BuildTown() {
  MeshBuilder m;
  Ground(m);
  Gardens(m);
  for (int i = 0; i < kPortBuildings; ++i) {
    const Site site = SiteOf(PortBuilding(i));
    // Read from the right: the building turns about its own middle, then moves to its plot.
    m.place = glm::rotate(glm::translate(mat4(1), vec3(site.place.x, QUAY + 0.1f, site.place.y)), site.heading,
                          vec3(0, 1, 0));
    House(m, PortBuilding(i), 4);
  }
  return Finish(m);
}

Model BuildTownModel(const std::string& name) {
  MeshBuilder m;
  // Only the height is set; where the model stands and faces is left to whoever places it.
  m.place = glm::translate(mat4(1), vec3(0, QUAY + 0.1f, 0));
  // "hall_2" gives look 2; "hall_snow" gives look 4 with snow. For plain "hall" the whole name is
  // the style, which matches none, and the look is 4.
  const std::string style = name.substr(name.rfind('_') + 1);
  const int look = style.size() == 1 ? style[0] - '0' : 4;
  for (int i = 0; i < kPortBuildings; ++i)
    if (name.starts_with(NAMES[i])) House(m, PortBuilding(i), std::clamp(look, 1, 4));
  Ornament(m, name);
  // Without this test an unknown name ending in _lantern would come back as lanterns round nothing
  // instead of null.
  if (!m.vertices.empty()) Dress(m, style);
  return m.vertices.empty() ? nullptr : Finish(m);
}

Model BuildTownHills() {
  MeshBuilder m;
  m.Brush(vec3(0.5f), Surface::Ground);
  m.Sheet(120, 60, [](float u, float v) {
    // Squaring v crowds the rows near the town: the first step is 0.4 metres, the last about 50,
    // so the bank between 90 and 94 keeps its shape.
    const float out = 90 + 1500 * v * v;
    const vec2 p = Shore(u, out);
    return vec3(p.x, HillHeight(p, out), p.y);
  });
  for (int i = 0; i < 2600; ++i) {   // woods in groups
    const float out = 98 + 260 * Dice(i, 5);
    const vec2 p = Shore(Dice(i, 6) * 1.6f - 0.3f, out);
    // Ground where the noise is low stays bare, in patches. Trunks start 0.5 below the slope, so
    // that the downhill side doesn't hang in the air. Every third i becomes kind 4, a cone; with
    // one in four of the others, about half the trees are cones.
    if (Noise(p * 0.021f) > -0.15f)
      Tree(m, {p.x, HillHeight(p, out) - 0.5f, p.y}, 2.4f + 2.2f * Dice(i, 7), i % 3 ? i : 4);
  }
  return Finish(m);
}

}
