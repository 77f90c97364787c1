/*
 * Builds models of islands, a lighthouse, cranes and a quay out of simple shapes in a MeshBuilder,
 * which Finish turns into one Model. Brush sets the look of the shapes added after it, so the
 * order of calls matters. AddQuay and AddCrane are shared: BuildHarbour puts both into one mesh,
 * while BuildQuay and BuildCrane give them apart.
 */
#include "engine/view/land.h"

#include <algorithm>
#include <cmath>

namespace view {

using glm::mix;

// Noise between -1 and 1 becomes 0 to 1; another salt reads another row, so that colour and place
// don't go together.
static float Dice(int i, float salt) { return 0.5f + 0.5f * Noise(vec2(i * 7.13f + 0.37f, salt * 3.7f + 0.61f)); }

// What lies deeper is never seen.
static void RemoveBelow(MeshBuilder& mesh, float height) {
  // Three vertices in a row are one triangle, so their count must be a multiple of three. A
  // triangle with a single corner above the height stays whole.
  std::vector<Vertex> kept;
  for (auto corner = mesh.vertices.begin(); corner != mesh.vertices.end(); corner += 3)
    if (std::any_of(corner, corner + 3, [&](const Vertex& vertex) { return vertex.position.y > height; }))
      kept.insert(kept.end(), corner, corner + 3);
  mesh.vertices = std::move(kept);
}

Model BuildIsland(const land::Island& island) {
  MeshBuilder m;
  m.Brush(vec3(0.5f), Surface::Ground);
  m.Sheet(96, 68, [&](float u, float v) {
    // v runs against z: u 0, v 0 lies half the size towards -x and +z.
    const vec2 place = (vec2(u, 1 - v) - 0.5f) * island.size;
    return vec3(place.x, island.HeightAt(place), place.y);
  });
  RemoveBelow(m, -4);
  return Finish(m);
}

namespace {

void AddCrane(MeshBuilder& m, vec3 foot, float height) {
  constexpr float reach = 27;
  m.Brush({0.80f, 0.42f, 0.12f});
  const vec3 top = foot + vec3(0, height, 0);
  for (const float x : {-7.f, 7.f})
    for (const float z : {-6.f, 6.f}) {
      m.Tube(foot + vec3(x, 0, z), top + vec3(x * 0.45f, 0, z * 0.5f), 0.55f, 0.45f, 6);
      // At half height a leg has come in to about 0.72 of x and 0.75 of z, midway to its 0.45 and
      // 0.5 at the top. The braces meet the legs there and change sides in z, so each pair
      // crosses.
      m.Tube(foot + vec3(x, 1, z), foot + vec3(x * 0.72f, height * 0.5f, -z * 0.75f), 0.18f, 0.18f, 4);
      m.Tube(foot + vec3(x * 0.72f, height * 0.5f, z * 0.75f), top + vec3(x * 0.45f, 0, -z * 0.5f), 0.18f, 0.18f, 4);
    }
  m.Box(top - vec3(0, 0.5f, 0), {9, 1.2f, 8});
  m.Prism(Block(6, 6, 1), top + vec3(-1, 0.6f, 0), 5, 0.92f);
  m.Brush({0.05f, 0.07f, 0.09f}, Surface::Glass);
  m.Prism(Block(6.1f, 6.1f, 1), top + vec3(-0.8f, 2.8f, 0), 1.5f);
  m.Brush({0.80f, 0.42f, 0.12f});
  const vec3 tip = top + vec3(reach, reach * 0.42f, 0), root = top + vec3(2, 4, 0);
  for (const float z : {-1.2f, 1.2f}) {
    m.Tube(root + vec3(0, 0, z), tip, 0.32f, 0.2f, 5);
    m.Tube(root + vec3(0, 2.6f, z), tip, 0.24f, 0.2f, 5);
  }
  for (int i = 0; i < 9; ++i) {
    const float t = i / 9.f;
    // At the last i, t is 8 / 9, so the far end at t + 0.1 still lies short of the tip.
    m.Tube(mix(root + vec3(0, 0, -1.2f), tip, t), mix(root + vec3(0, 2.6f, 1.2f), tip, t + 0.1f), 0.1f, 0.1f, 4);
  }
  m.Tube(top + vec3(-3, 5, 0), top + vec3(-3, 13, 0), 0.4f, 0.3f, 5);
  m.Tube(top + vec3(-3, 13, 0), mix(root, tip, 0.8f), 0.1f, 0.1f, 4);
  m.Brush({0.1f, 0.1f, 0.11f});
  // The tip is reach * 0.42 above the top, so the rope ends at 0.65 of the height: about 22 above
  // the foot for 34.
  m.Tube(tip, tip - vec3(0, reach * 0.42f + height * 0.35f, 0), 0.12f, 0.12f, 4);
  m.Box(tip - vec3(0, reach * 0.42f + height * 0.35f + 1.4f, 0), {1, 1.4f, 1});
}

void Shed(MeshBuilder& m, vec3 base, vec3 size, vec3 colour) {
  m.Brush(colour);
  m.Box(base, size);
  m.Brush({0.05f, 0.07f, 0.09f}, Surface::Glass);
  // Stands out of the side walls by 0.06 where the shed is 30 wide, or glass and wall would lie in
  // one plane; at the ends it stays inside.
  m.Box(base + vec3(0, size.y * 0.62f, 0), size * vec3(1.004f, 0.13f, 0.985f));
  m.Brush(colour * 0.6f);
  const float x = size.x / 2 + 0.8f, z = size.z / 2 + 0.8f, y = base.y + size.y, ridge = y + size.x * 0.2f;
  m.Quad({base.x + x, y, base.z - z}, {base.x, ridge, base.z - z}, {base.x, ridge, base.z + z},
         {base.x + x, y, base.z + z});
  m.Quad({base.x - x, y, base.z + z}, {base.x, ridge, base.z + z}, {base.x, ridge, base.z - z},
         {base.x - x, y, base.z - z});
  m.Brush(colour);
  for (const float end : {-1.f, 1.f})
    m.Triangle({base.x - x, y, base.z + end * z}, {base.x + x, y, base.z + end * z}, {base.x, ridge, base.z + end * z},
               vec3(0, 0, end), vec3(0, 0, end), vec3(0, 0, end));
}

}

Model BuildLighthouse() {
  constexpr vec3 kWhite{0.78f, 0.77f, 0.74f}, kRed{0.62f, 0.16f, 0.12f}, kSlate{0.25f, 0.29f, 0.34f};
  MeshBuilder m;
  for (int band = 0; band < 5; ++band) {
    m.Brush(band % 2 ? kRed : kWhite);
    // Each band starts as wide as the last one ended: band 0 goes from 5 to 4.55, band 1 on to
    // 4.1.
    m.Tube({0, band * 7.f, 0}, {0, band * 7 + 7.f, 0}, 5 - band * 0.45f, 4.55f - band * 0.45f, 18);
  }
  m.Brush(kSlate);
  m.Prism(Ellipse(8.4f, 8.4f, 18), {0, 35, 0}, 1);
  m.Brush({1, 0.86f, 0.52f}, Surface::Lamp);
  m.Prism(Ellipse(4.4f, 4.4f, 12), {0, 36, 0}, 4.4f);
  m.Brush(kRed);
  m.Prism(Ellipse(6.6f, 6.6f, 18), {0, 40.4f, 0}, 4.6f, 0.05f);
  m.Brush(kWhite);
  m.Box({10, 0, 3}, {11, 5, 8});
  m.Brush(kRed);
  m.Prism(Block(12.4f, 9.4f), {10, 5, 3}, 3.4f, 0.1f);
  return Finish(m);
}

// Depends on z alone, so a crane is as high by itself as in the harbour; at z 60 it is about 32.8.
static float HeightOf(vec3 crane) { return 34 + 4 * sinf(crane.z); }
Model BuildCrane(vec3 foot) {
  MeshBuilder m;
  // The foot only sets the height; the model stands at the origin.
  AddCrane(m, vec3(0), HeightOf(foot));
  return Finish(m);
}

static void AddQuay(MeshBuilder& m, float quayEdge) {
  // The feet in kCranes have this same height, so change both together.
  constexpr float TOP = 3.4f;
  m.Brush({0.56f, 0.55f, 0.53f}, Surface::Concrete);
  m.Box({quayEdge - 150, -8, -60}, {300, 8 + TOP, 900});
  m.Brush({0.07f, 0.07f, 0.075f});
  for (int i = 0; i < 60; ++i) {
    const float z = -480 + i * 14.f;
    m.Tube({quayEdge + 0.5f, TOP - 0.6f, z}, {quayEdge + 0.5f, 0.2f, z}, 0.6f, 0.6f, 7);            // fenders
    m.Tube({quayEdge - 1.4f, TOP, z + 5}, {quayEdge - 1.4f, TOP + 0.9f, z + 5}, 0.32f, 0.45f, 7);   // bollards
  }
  // These two strips lie 8 to either side of -13, the line on which the cranes stand.
  m.Box({quayEdge - 5, TOP, -60}, {0.3f, 0.12f, 880});
  m.Box({quayEdge - 21, TOP, -60}, {0.3f, 0.12f, 880});
  const vec3 walls[] = {{0.50f, 0.27f, 0.21f}, {0.47f, 0.46f, 0.42f}, {0.36f, 0.42f, 0.46f}};
  for (int i = 0; i < 9; ++i)
    Shed(m, {quayEdge - 52 - 14 * (i % 2), TOP, -420 + i * 62.f}, {30, 11 + 5.f * (i % 3), 46}, walls[i % 3]);
  for (int i = 0; i < 70; ++i) {   // crates and containers
    const vec3 colours[] = {{0.40f, 0.24f, 0.20f}, {0.22f, 0.33f, 0.40f}, {0.45f, 0.39f, 0.26f}, {0.29f, 0.35f, 0.28f}};
    // Each colour has two ranges of the dice: 0.1 gives 0, and 0.6 gives 4, which wraps to 0.
    m.Brush(colours[int(Dice(i, 11) * 7.99f) % 4]);
    m.Box({quayEdge - 27 - 5 * Dice(i, 12), TOP + (i % 4 == 3 ? 2.6f : 0), -400 + i * 8.3f}, {2.6f, 2.6f, 6.2f});
  }
  for (int i = 0; i < 22; ++i) {                            // lamp posts
    const vec3 foot(quayEdge - 23, TOP, -440 + i * 30.f);   // behind whoever looks at a ship's deck from the quay
    m.Brush({0.15f, 0.16f, 0.17f});
    m.Tube(foot, foot + vec3(0, 11, 0), 0.16f, 0.1f, 5);
    m.Tube(foot + vec3(0, 11, 0), foot + vec3(2.6f, 11.4f, 0), 0.1f, 0.08f, 5);
    m.Brush({1, 0.78f, 0.48f}, Surface::Lamp);
    m.Prism(Ellipse(1.3f, 0.8f, 8), foot + vec3(2.8f, 11, 0), 0.35f);
  }
}
Model BuildQuay(float quayEdge) {
  MeshBuilder m;
  AddQuay(m, quayEdge);
  return Finish(m);
}
Model BuildHarbour(float quayEdge) {
  MeshBuilder m;
  AddQuay(m, quayEdge);
  for (const vec3 foot : kCranes) AddCrane(m, foot + vec3(quayEdge, 0, 0), HeightOf(foot));
  return Finish(m);
}
}
