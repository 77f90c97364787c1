/*
 * Draws a die by following one ray per pixel to a cube with round edges. Turned gives the die's
 * position for a face and a moment of the roll; its transpose carries the rays into the cube's own
 * space, where Distance finds the surface and Skin and Pip paint it. The canvas version cuts the
 * roll into frames and asks for a named picture of each.
 */
#include <cmath>
#include <glm/gtc/matrix_transform.hpp>

#include "art/die.h"
#include "engine/view/icons.h"

namespace view {

namespace {

constexpr float kRound = 0.3f;   // of an edge that is 2 long

// Measures to a cube smaller by kRound, then takes kRound off: for (2, 0, 0) that is 1.3 - 0.3 =
// 1. Inside, the result is negative.
float Distance(vec3 p) {   // to a cube with round edges
  const vec3 q = glm::abs(p) - (1 - kRound);
  return glm::length(glm::max(q, 0.f)) + std::min(std::max({q.x, q.y, q.z}), 0.f) - kRound;
}

// How far the point of a face lies within one of its pips, from 0 to 1; one and four are red.
float Pip(vec2 p, int face, float blur) {
  float best = 0;
  const auto pip = [&](vec2 centre, float radius) {
    best = std::max(best, std::clamp((radius - glm::distance(p, centre)) / blur + 0.5f, 0.f, 1.f));
  };
  const float far = 0.46f, radius = face == 1 ? 0.3f : 0.18f;
  // The pips add up: five is the middle one and both diagonals, six has no middle but two at the
  // sides.
  if (face % 2) pip(vec2(0), radius);
  if (face > 1) {
    pip({-far, -far}, radius);
    pip({far, far}, radius);
  }
  if (face > 3) {
    pip({far, -far}, radius);
    pip({-far, far}, radius);
  }
  if (face == 6) {
    pip({-far, 0}, radius);
    pip({far, 0}, radius);
  }
  return best;
}

vec3 Skin(vec3 p, float blur) {
  const vec3 a = glm::abs(p);
  const int axis = a.x > a.y && a.x > a.z ? 0 : a.y > a.z ? 1 : 2;
  // Rows are x, y and z, positive side first. This must agree with `up` in Turned, or the wrong
  // face ends on top.
  static constexpr int faces[3][2] = {{3, 4}, {1, 6}, {2, 5}};   // opposite ones make seven
  const int face = faces[axis][p[axis] < 0];
  const float pip = Pip({p[(axis + 1) % 3], p[(axis + 2) % 3]}, face, blur);
  const vec3 ink = face == 1 || face == 4 ? vec3(0.9f, 0.22f, 0.2f) : vec3(0.13f, 0.24f, 0.42f);
  return glm::mix(vec3(1, 0.965f, 0.88f), ink, pip);
}

// Turns the wanted face up; on the way there it tumbles about a slanting axis, slower and slower.
glm::mat3 Turned(int face, float roll) {
  static const vec3 up[] = {{0, 1, 0}, {0, 0, 1}, {1, 0, 0}, {-1, 0, 0}, {0, 0, -1}, {0, -1, 0}};
  const vec3 from = up[std::clamp(face, 1, 6) - 1];
  // For faces 1 and 6 the cross product would be zero and no axis, so these turn about x, by
  // nothing or by half a turn.
  const vec3 axis = from.y ? vec3(1, 0, 0) : glm::cross(from, vec3(0, 1, 0));
  // Halfway through the roll a quarter of the tumbling is left, at the end none.
  const float rest = (1 - roll) * (1 - roll);
  glm::mat4 turn = glm::rotate(mat4(1), 0.5f, vec3(1, 0, 0));   // the view from above
  turn = glm::rotate(turn, 0.62f + rest * 7, vec3(0, 1, 0));
  turn = glm::rotate(turn, rest * 16, glm::normalize(vec3(1, 0.3f, -0.6f)));
  // The turn written last acts first: the face goes up, then come tumbling, spin and tilt.
  return glm::mat3(glm::rotate(turn, std::acos(from.y), axis));
}

}

bool HasDie(std::string_view name) {
  return name == "dice" || (name.size() == 5 && name.starts_with("dice") && name[4] >= '1' && name[4] <= '6');
}

// The name must have passed HasDie, as the digit isn't checked here. Plain "dice" shows a four.
Image DrawDie(std::string_view name, int edge) { return DrawDie(edge, name.size() == 5 ? name[4] - '0' : 4); }

Image DrawDie(int edge, int face, float roll) {
  const glm::mat3 turn = Turned(face, roll), back = glm::transpose(turn);
  const vec3 light = glm::normalize(vec3(-0.5f, 0.9f, 0.65f));
  // The picture spans 3.7 units; a cube's corner is at most 1.73 from the middle, so it fits in
  // any position.
  const float pixel = 3.7f / edge;
  Image image{ivec2(edge), {}};
  for (int i = 0; i < edge * edge; ++i) {
    const vec3 start = back * vec3((i % edge + 0.5f) * pixel - 1.85f, 1.85f - (i / edge + 0.5f) * pixel, 3);
    const vec3 way = back * vec3(0, 0, -1);
    float gone = 0, nearest = 9, there = 0, distance = 9;
    // Each step goes as far as the surface is surely away. The nearest approach is kept for rays
    // that just miss: they give the dark outline and the smooth edge.
    for (int step = 0; step < 40 && gone + distance < 14 && distance > 1e-4f; ++step) {
      distance = Distance(start + way * gone);
      if (distance < nearest) {
        nearest = distance;
        there = gone;
      }
      gone += distance;
    }
    vec4 colour(0.035f, 0.075f, 0.13f, 0.85f * std::clamp(1.6f - nearest / pixel / edge * 90, 0.f, 1.f));
    if (nearest < pixel) {
      const vec3 p = start + way * there;
      // Taken back into the view's space, because the light is fixed there and doesn't roll along.
      const vec3 normal = turn * glm::normalize(glm::sign(p) * glm::max(glm::abs(p) - (1 - kRound), 1e-4f));
      const float lit = glm::dot(normal, light), gloss = std::pow(std::max(lit, 0.f), 24.f) * 0.35f;
      const vec3 paint = Skin(p, pixel * 1.5f) * glm::mix(vec3(0.5f, 0.5f, 0.68f), vec3(1.04f), lit * 0.6f + 0.42f);
      colour = glm::mix(colour, vec4(paint + gloss, 1), std::clamp(1.f - nearest / pixel, 0.f, 1.f));
    }
    const glm::uvec4 c = glm::clamp(colour, 0.f, 1.f) * 255.f;
    image.pixels.push_back(c.r | c.g << 8 | c.b << 16 | c.a << 24);
  }
  return image;
}

void DrawDie(Canvas& canvas, const Rect& rect, int face, float roll) {
  constexpr int frames = 40;
  // A roll of 0.5 is frame 20; with both ends there are 41 pictures for a face.
  const int edge = std::max(16, int(rect.w * canvas.PixelsPerUnit())), frame = int(std::clamp(roll, 0.f, 1.f) * frames);
  const std::string name = "die " + std::to_string(face) + ' ' + std::to_string(frame);
  canvas.Picture(rect, DrawnPicture(name, ivec2(edge), [=] { return DrawDie(edge, face, float(frame) / frames); }));
}

static const IconKind kDice{HasDie, DrawDie};

}
