// How much of each pixel a shape covers.
#pragma once
#include <vector>

#include "engine/view/shape.h"

namespace view {

struct Stain {   // the pixels that a shape touches
  ivec2 corner{0}, size{0};
  std::vector<float> cover;   // how much of each, row by row
  Rect outline{};             // of the whole shape, which may reach beyond the picture

  float At(ivec2 p) const {
    p -= corner;
    return p.x < 0 || p.y < 0 || p.x >= size.x || p.y >= size.y ? 0 : cover[std::size_t(p.y) * size.x + p.x];
  }
  float Near(ivec2 p) const {   // outside it is as at the edge
    p = glm::clamp(p - corner, ivec2(0), size - 1);
    return cover[std::size_t(p.y) * size.x + p.x];
  }
  vec2 PartAt(ivec2 p) const {   // where it lies in the whole shape, from 0 to 1
    return glm::clamp((vec2(p) - vec2(outline.x, outline.y)) / glm::max(vec2(outline.w, outline.h), 1.f), 0.f, 1.f);
  }
};

// `whole`: the size of the picture, at whose edges shapes seem to go on. `margin`: empty pixels on each side, beside
// those that the blur needs.
Stain Blurred(const Stain& stain, int reach, ivec2 whole, int margin = 0);

}
