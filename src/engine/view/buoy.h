// A buoy that marks a zone: it floats at y = 0 and carries a large flag. Metres.
#pragma once
#include "engine/view/mesh.h"

namespace view {
Model Buoy(vec3 flagColour);
}
