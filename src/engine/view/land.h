// Islands and the quay.
#pragma once
#include "engine/view/mesh.h"

namespace view {

Model BuildIsland(float seed, vec2 size, float height);
// Of its ground over x and z of that model; below 0: the sea bed.
float IslandHeight(float seed, vec2 size, float height, vec2 place);
Model BuildLighthouse();              // 46 metres high, from its foot
Model BuildHarbour(float quayEdge);   // the quay's edge runs along z at x = quayEdge, land towards -x

}
