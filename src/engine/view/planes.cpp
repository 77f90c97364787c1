// Fuselage, wings, tail and canopy.
#include "engine/view/planes.h"

#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

namespace view {

// Adds a plane to the mesh, with its nose along +z before the turn. Each point is made 1.25 times
// as large, then turned by `yaw` about the vertical, then moved to `at`; all sizes below are
// before that. The builder's place is put back at the end, its brush is not.
void AddPlane(MeshBuilder& m, vec3 at, float yaw, const PlanePaint& paint) {
  const mat4 before = m.place;
  m.place = before * glm::scale(glm::rotate(glm::translate(mat4(1), at), yaw, vec3(0, 1, 0)), vec3(1.25f));
  m.Brush(paint.body);
  m.Tube({0, 1.62f, 1.4f}, {0, 1.6f, 3.5f}, 0.74f, 0.62f, 9);   // engine, body
  m.Tube({0, 1.62f, 1.4f}, {0, 1.75f, -4.3f}, 0.74f, 0.16f, 9);
  for (const float side : {1.f, -1.f}) {
    const mat4 body = m.place;
    // The tilt has the sign of the side, so both wings rise outwards: at 5.1 from the root by
    // about 0.46.
    m.place = body * glm::rotate(glm::translate(mat4(1), vec3(side * 0.5f, 1.25f, 0.9f)), side * 0.09f, vec3(0, 0, 1));
    m.Slab({{side * 5.1f, -0.3f}, {side * 4.8f, 0.42f}, {0, 1.15f}, {0, -1.15f}, {side * 4.6f, -0.66f}}, vec3(0),
           0.16f);
    m.Brush(paint.mark);
    m.Disc({side * 3.4f, 0.19f, 0}, {0, 1, 0}, 0.62f, 10);
    // This smaller disc lies 0.02 above the larger one; at the same height the two would fight
    // over depth.
    m.Brush({0.72f, 0.16f, 0.12f});
    m.Disc({side * 3.4f, 0.21f, 0}, {0, 1, 0}, 0.3f, 8);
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
  // Three blades, about a third of a turn apart. The lowest ends at 1.6 + 1.6 * sin(4.6) = 0.01,
  // just above the ground.
  for (const float angle : {0.4f, 2.5f, 4.6f})
    m.Wire({0, 1.6f, 3.75f}, {1.6f * std::cos(angle), 1.6f + 1.6f * std::sin(angle), 3.75f}, 0.1f);
  for (const float side : {1.f, -1.f})
    m.Tube({side * 1.3f, 0.36f, 1.3f}, {side * 1.5f, 0.36f, 1.3f}, 0.36f, 0.36f, 7),
        m.Wire({side * 1.4f, 0.4f, 1.3f}, {side * 1.2f, 1.3f, 1}, 0.09f);
  m.place = before;
}

// Builds one model for each different paint and keeps it for the run; an equal paint gets a copy
// of the kept Model.
Model BuildPlane(const PlanePaint& paint) {
  static std::vector<std::pair<PlanePaint, Model>> planes;
  for (const auto& [known, plane] : planes)
    if (known == paint) return plane;
  MeshBuilder mesh;
  AddPlane(mesh, vec3(0), 0, paint);
  return planes.emplace_back(paint, Finish(mesh)).second;
}

}
