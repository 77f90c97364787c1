// Carrier aircraft, all of one shape. Metres; the nose points along +z, the wheels stand on y = 0.
#pragma once
#include "engine/view/mesh.h"

namespace view {

void AddPlane(MeshBuilder& mesh, vec3 place, float yaw);
Model BuildPlane();   // always the same one

}
