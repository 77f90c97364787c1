// Fuselage, wings, tail and canopy.
#include "art/planes.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

namespace view {

// Goes into the transform, so the numbers below are in units of 1.25 m.
constexpr float kSize = 1.25f;

static void AddPropeller(MeshBuilder& m, vec3 hub) {
  m.Brush({0.10f, 0.10f, 0.11f});
  // The blades are 2.1 apart, about a third of a turn.
  for (const float angle : {0.4f, 2.5f, 4.6f})
    m.Wire(hub, hub + vec3(1.6f * std::cos(angle), 1.6f * std::sin(angle), 0), 0.1f);
}

static void AddBody(MeshBuilder& m, const PlanePaint& paint) {
  m.Brush(paint.body);
  m.Tube({0, 1.62f, 1.4f}, {0, 1.6f, 3.5f}, 0.74f, 0.62f, 9);   // engine, body
  m.Tube({0, 1.62f, 1.4f}, {0, 1.75f, -4.3f}, 0.74f, 0.16f, 9);
  for (const float side : {1.f, -1.f}) {
    const mat4 body = m.place;
    // The sign of the angle changes with the side, so both wings slope upwards to their tips.
    m.place = body * glm::rotate(glm::translate(mat4(1), vec3(side * 0.5f, 1.25f, 0.9f)), side * 0.09f, vec3(0, 0, 1));
    m.Slab({{side * 5.1f, -0.3f}, {side * 4.8f, 0.42f}, {0, 1.15f}, {0, -1.15f}, {side * 4.6f, -0.66f}}, vec3(0),
           0.16f);
    m.Brush(paint.mark);
    // The two discs lie at 0.19 and 0.21, above the wing and above each other; at equal height
    // they would flicker.
    m.Disc({side * 3.4f, 0.19f, 0}, {0, 1, 0}, 0.62f, 10);
    m.Brush({0.72f, 0.16f, 0.12f});
    m.Disc({side * 3.4f, 0.21f, 0}, {0, 1, 0}, 0.3f, 8);
    // The brush stays as it was last set: without this the tail would come out in the red of the
    // discs.
    m.Brush(paint.body);
    m.place = body;
  }
  m.Slab({{1.9f, -0.5f}, {1.7f, 0.2f}, {0, 0.62f}, {-1.7f, 0.2f}, {-1.9f, -0.5f}}, {0, 1.75f, -3.9f}, 0.12f);
  m.Prism(Block(0.14f, 1.4f), {0, 1.7f, -3.9f}, 1.45f, 0.55f, {0, -0.3f});
  m.Brush({0.05f, 0.07f, 0.09f}, Surface::Glass);
  m.Prism(Block(0.74f, 2.3f, 0.3f), {0, 2.15f, 0.2f}, 0.62f, 0.55f);
  m.Brush(paint.nose);
  m.Tube({0, 1.6f, 3.5f}, {0, 1.6f, 4.1f}, 0.3f, 0.05f, 6);
  m.Brush({0.10f, 0.10f, 0.11f});
  for (const float side : {1.f, -1.f}) {
    // Centre height and radius are both 0.36, which puts the wheels on y = 0.
    m.Tube({side * 1.3f, 0.36f, 1.3f}, {side * 1.5f, 0.36f, 1.3f}, 0.36f, 0.36f, 7);
    m.Wire({side * 1.4f, 0.4f, 1.3f}, {side * 1.2f, 1.3f, 1}, 0.09f);
  }
}

void AddPlane(MeshBuilder& m, vec3 at, float yaw, const PlanePaint& paint) {
  const mat4 before = m.place;
  // Multiplied onto the caller's transform, which is put back at the end, so planes can stand on
  // something that is itself placed.
  m.place = before * glm::scale(glm::rotate(glm::translate(mat4(1), at), yaw, vec3(0, 1, 0)), vec3(kSize));
  AddBody(m, paint);
  // Times kSize this hub is {0, 2, 4.69}, which is where kPropeller in the header puts the
  // separate one. Move them together.
  AddPropeller(m, {0, 1.6f, 3.75f});
  m.place = before;
}

using Planes = std::vector<std::pair<PlanePaint, Model>>;
// Compares paints one by one and builds a mesh for a new one. Nothing is dropped, so paints should
// be few, and the list has no lock: call it from one thread.
static Model Kept(Planes& planes, const PlanePaint& paint, void (*add)(MeshBuilder&, const PlanePaint&)) {
  for (const auto& [known, plane] : planes)
    if (known == paint) return plane;
  MeshBuilder mesh;
  mesh.place = glm::scale(mat4(1), vec3(kSize));
  add(mesh, paint);
  return planes.emplace_back(paint, Finish(mesh)).second;
}
Model BuildPlane(const PlanePaint& paint) {
  // A list of its own: shared with the far planes, the same paint would return whichever shape was
  // built first.
  static Planes planes;
  return Kept(planes, paint, AddBody);
}
Model BuildFarPlane(const PlanePaint& paint) {   // its outline is all that one sees
  static Planes planes;
  // Captures nothing, as it has to turn into a plain function pointer. Both wings are one slab,
  // and marks, canopy and wheels are left out.
  return Kept(planes, paint, [](MeshBuilder& m, const PlanePaint& paint) {
    m.Brush(paint.body);
    m.Tube({0, 1.7f, -4.3f}, {0, 1.62f, 3.8f}, 0.3f, 0.7f, 4);
    m.Slab({{5.3f, 0}, {5.1f, 0.8f}, {0, 1.2f}, {-5.1f, 0.8f}, {-5.3f, 0}, {0, -1.1f}}, {0, 1.4f, 0.9f}, 0.16f);
    m.Slab({{1.9f, -0.5f}, {0, 0.62f}, {-1.9f, -0.5f}}, {0, 1.75f, -3.9f}, 0.12f);
    m.Slab({{0.1f, -0.7f}, {0.1f, 0.7f}, {-0.1f, 0.7f}, {-0.1f, -0.7f}}, {0, 2.4f, -3.9f}, 1.3f);
  });
}
Model BuildPropeller() {
  static const Model propeller = [] {
    MeshBuilder mesh;
    mesh.place = glm::scale(mat4(1), vec3(kSize));
    // The hub lies at the origin so that the model can turn about it; the caller moves it to
    // kPropeller.
    AddPropeller(mesh, vec3(0));
    return Finish(mesh);
  }();
  return propeller;
}

}
