// What the 2D side draws: rectangles, colours, and the one record that every panel, picture and letter becomes.
#pragma once
#include <cstdint>
#include <glm/glm.hpp>

namespace view {

using glm::ivec2, glm::mat4, glm::vec2, glm::vec3, glm::vec4;

struct Rect {
  float x = 0, y = 0, w = 0, h = 0;

  vec2 Centre() const { return {x + w / 2, y + h / 2}; }
  Rect Inset(float dx, float dy) const { return {x + dx, y + dy, w - 2 * dx, h - 2 * dy}; }
  Rect Inset(float d) const { return Inset(d, d); }
  Rect Moved(float dx, float dy) const { return {x + dx, y + dy, w, h}; }
  bool Holds(vec2 p) const { return p.x >= x && p.y >= y && p.x < x + w && p.y < y + h; }
  Rect Common(const Rect& other) const;   // empty when they don't touch
  // Cut a strip off one side and return it: the basis of all layouts.
  Rect Left(float size, float gap = 0);
  Rect Right(float size, float gap = 0);
  Rect Top(float size, float gap = 0);
  Rect Bottom(float size, float gap = 0);
  static Rect Around(vec2 centre, float w, float h) { return {centre.x - w / 2, centre.y - h / 2, w, h}; }
  static Rect Around(vec2 centre, float edge) { return Around(centre, edge, edge); }
  bool operator==(const Rect&) const = default;
};

using Colour = std::uint32_t;   // 0xRRGGBBAA

constexpr Colour Fade(Colour c, float alpha) { return (c & ~0xffu) | Colour((c & 0xff) * alpha); }

struct Paint {   // one colour, or a gradient downwards or to the right
  Colour from, to;
  bool across = false;
  constexpr Paint(Colour c) : from(c), to(c) {}
  constexpr Paint(Colour a, Colour b, bool toTheRight = false) : from(a), to(b), across(toTheRight) {}
  bool operator==(const Paint&) const = default;
};

using PictureId = std::uint32_t;   // see pictures.h; 0: none

// Sizes are pixels, angles are turns (1 = full circle, clockwise).
struct Shape {
  Rect rect;
  float radius = 0, border = 0, soft = 0, skew = 0;   // soft: width of the blurred rim, for shadows
  float turn = 0, from = 0, sweep = 1, ring = 0;      // from, sweep: part of a disc; ring: its thickness
  vec2 hub{0};                                        // of that part, from the shape's centre
  PictureId picture = 0;
  Rect part{0, 0, 1, 1};     // of the picture; a negative width or height flips it
  Paint fill = 0xffffffff;   // a picture's pixels are multiplied by it
  Colour edge = 0;
  float alpha = 1;
  bool grey = false;    // without colour: locked, disabled
  float clipSoft = 0;   // pixels over which the clip's edge fades
  Rect clip{-1e5f, -1e5f, 2e5f, 2e5f};
  bool operator==(const Shape&) const = default;
};

Rect TurnedBox(vec2 centre, vec2 size, float turn);   // the upright box round a turned one
Rect BoundsOf(const Shape& shape);                    // all pixels that it may touch

}
