// Islands and the quay.
#pragma once
#include "engine/land/island.h"
#include "engine/view/mesh.h"

namespace view {

Model BuildIsland(const land::Island& island);
Model BuildLighthouse();              // 46 metres high, from its foot
Model BuildHarbour(float quayEdge);   // the quay's edge runs along z at x = quayEdge, land towards -x

}
