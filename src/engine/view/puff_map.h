#pragma once
#include "engine/view/gl.h"

namespace view {

// Pictures of smoke, water shot up and drops, a row each, from which particle.glsl draws all effects.
// rg: where the surface faces, b: how far it bulges, a: how dense it is.
GlTexture MakePuffMap();

}
