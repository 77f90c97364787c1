// Islands and the quay.
#pragma once
#include "engine/land/island.h"
#include "engine/view/mesh.h"

namespace view {

Model BuildIsland(const land::Island& island);
Model BuildLighthouse();              // 46 metres high, from its foot
Model BuildHarbour(float quayEdge);   // the quay's edge runs along z at x = quayEdge, land towards -x
Model BuildQuay(float quayEdge);      // the same without its cranes
constexpr vec3 kCranes[]{{-13, 3.4f, -250}, {-13, 3.4f, -95}, {-13, 3.4f, 60}};   // their feet, from the quay's edge
Model BuildCrane(vec3 foot);                                                      // one of them, as high as its foot is
}
