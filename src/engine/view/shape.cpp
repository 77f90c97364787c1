/*
 * Does the sums for layouts and for the boxes round shapes; the four cutters shrink the rectangle
 * they are called on by strip and gap.
 */
#include "engine/view/shape.h"

#include <cmath>

namespace view {

Rect Rect::Common(const Rect& other) const {
  const float left = glm::max(x, other.x), top = glm::max(y, other.y);
  return {left, top, glm::max(0.f, glm::min(x + w, other.x + other.w) - left),
          glm::max(0.f, glm::min(y + h, other.y + other.h) - top)};
}
Rect Rect::Left(float size, float gap) {
  const Rect strip{x, y, size, h};
  x += size + gap;
  w -= size + gap;
  return strip;
}
Rect Rect::Right(float size, float gap) {
  // The width shrinks first: from x 0 and width 100, size 20 and gap 5 leave 75, and the strip
  // starts at 80.
  w -= size + gap;
  return {x + w + gap, y, size, h};
}
Rect Rect::Top(float size, float gap) {
  const Rect strip{x, y, w, size};
  y += size + gap;
  h -= size + gap;
  return strip;
}
Rect Rect::Bottom(float size, float gap) {
  h -= size + gap;
  return {x, y + h + gap, w, size};
}

Rect TurnedBox(vec2 centre, vec2 size, float turn) {
  if (turn == 0) return Rect::Around(centre, size.x, size.y);
  const float c = std::abs(std::cos(turn * 6.2831853f)), s = std::abs(std::sin(turn * 6.2831853f));
  return Rect::Around(centre, size.x * c + size.y * s, size.x * s + size.y * c);
}

Rect BoundsOf(const Shape& shape) {
  const vec2 size(shape.rect.w + std::abs(shape.skew) * shape.rect.h, shape.rect.h);
  // The box grows by the blurred rim and one pixel more before the clip cuts it.
  return TurnedBox(shape.rect.Centre(), size, shape.turn).Inset(-shape.soft - 1).Common(shape.clip);
}

}
