// Pictures put together from others, pixel by pixel: for single icons, not for every frame. The result is shown by its
// path once it was given to view::ImagePicture(path, image).
#pragma once
#include <glm/glm.hpp>

#include "engine/view/image.h"

namespace GameUtil {
view::Image ScaleTexture(const view::Image& source, float targetWidth, float targetHeight);
// The second lies aslant over the middle of the first, at that scale; none: half its size. Empty when one is missing.
view::Image Texture2DFusion(const view::Image& tex1, const view::Image& tex2, glm::vec2 Scale = {0, 0});
view::Image GetMaskTex(view::Image mainTex, const view::Image& maskTex);    // what is white in the mask is cut away
view::Image GetMaskTex2(view::Image mainTex, const view::Image& maskTex);   // what is clear in the mask is cut away
}
