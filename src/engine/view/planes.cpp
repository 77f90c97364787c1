// Fuselage, wings, tail and canopy.
#include "engine/view/planes.h"

#include <glm/gtc/matrix_transform.hpp>

namespace view {

void AddPlane(MeshBuilder& m, vec3 at, float yaw) {
  m.place = glm::scale(glm::rotate(glm::translate(mat4(1), at), yaw, vec3(0, 1, 0)), vec3(1.25f));
  m.Brush({0.13f, 0.20f, 0.32f});
  m.Tube({0, 1.6f, 3.2f}, {0, 1.3f, -4.2f}, 0.72f, 0.18f, 9);
  m.Prism({{5.4f, -0.5f}, {5.2f, 0.6f}, {0, 1.6f}, {-5.2f, 0.6f}, {-5.4f, -0.5f}, {0, -0.9f}}, {0, 1.2f, 0.9f}, 0.16f);
  m.Prism(Block(3.6f, 1.1f, 0.3f), {0, 1.4f, -3.9f}, 0.12f);
  m.Prism(Block(0.14f, 1.3f), {0, 1.4f, -3.9f}, 1.3f, 0.6f, {0, -0.3f});
  m.Brush({0.05f, 0.07f, 0.09f}, Surface::Glass);
  m.Prism(Block(0.8f, 2.2f, 0.3f), {0, 2.0f, 0.5f}, 0.7f, 0.55f);
  m.place = mat4(1);
}

Model BuildPlane() {
  static const Model plane = [] {
    MeshBuilder mesh;
    AddPlane(mesh, vec3(0), 0);
    return Finish(mesh);
  }();
  return plane;
}

}
