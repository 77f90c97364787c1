// The 3D noise that clouds, smoke, foam and weathering are made of.
#pragma once
#include "engine/view/gl.h"

namespace view {

GlTexture MakeNoiseMap();   // r: billows, g: cells; repeats without a seam

}
