// Carrier aircraft, all of one shape. Metres; the nose points along +z, the wheels stand on y = 0.
#pragma once
#include "engine/view/mesh.h"

namespace view {

struct PlanePaint {
  vec3 body{0.19f, 0.26f, 0.36f}, mark{0.86f, 0.84f, 0.78f}, nose{0.80f, 0.62f, 0.20f};
  bool operator==(const PlanePaint&) const = default;
};
void AddPlane(MeshBuilder& mesh, vec3 place, float yaw, const PlanePaint& paint = {});
// Kept: the same paint gives the same mesh.
Model BuildPlane(const PlanePaint& paint = {});   // without its propeller, which turns about kPropeller
Model BuildFarPlane(const PlanePaint& paint = {});
Model BuildPropeller();
constexpr vec3 kPropeller{0, 2, 4.7f};

}
