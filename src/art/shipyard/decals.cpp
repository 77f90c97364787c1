// Pictures on a ship's bow. Each is made of patches, one over the other, within a circle of radius 1.
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "art/shipyard/shipwright.h"

namespace view {

namespace {
using Patch = std::vector<vec2>;   // corners, seen from its first one: against the clock
// isInk chooses between the decal's two colours, ink and ground. The order within a Picture is the
// order of depth: a later patch lies over those before it.
struct Tinted {
  Patch patch;
  bool isInk;
};
using Picture = std::vector<Tinted>;
}

// The ellipse is made with 18 corners about the origin, turned by an angle in radians, and only
// then moved to its middle, so turning never shifts it.
static Patch Round(vec2 middle, vec2 radius, float turned = 0) {
  constexpr int kCorners = 18;
  Patch patch;
  for (int i = 0; i < kCorners; ++i) {
    const float angle = glm::two_pi<float>() * float(i) / kCorners;
    const vec2 at = radius * vec2(std::cos(angle), std::sin(angle));
    patch.push_back(middle + vec2(at.x * std::cos(turned) - at.y * std::sin(turned),
                                  at.x * std::sin(turned) + at.y * std::cos(turned)));
  }
  return patch;
}
static Patch Round(vec2 middle, float radius) { return Round(middle, vec2(radius)); }
static Patch Bar(vec2 from, vec2 to, float width) {
  // The ends must differ, since a bar without length has no direction to normalize.
  const vec2 along = glm::normalize(to - from), aside = vec2(-along.y, along.x) * width / 2.f;
  return {from - aside, to - aside, to + aside, from + aside};
}

static Picture Badge(const Picture& figure) {   // on a round ground with a rim
  // A ground disc of 0.9 over an ink disc of 1 leaves a rim 0.1 wide. The figure follows, so that
  // it lies on top.
  Picture badge{{Round({0, 0}, 1), true}, {Round({0, 0}, 0.9f), false}};
  badge.insert(badge.end(), figure.begin(), figure.end());
  return badge;
}
static Picture Star(int points) {
  Picture rays;
  for (int i = 0; i < points; ++i) {
    const auto at = [&](float turn, float away) {
      const float angle = glm::two_pi<float>() * (float(i) + turn) / float(points) + glm::half_pi<float>();
      return vec2(std::cos(angle), std::sin(angle)) * away;
    };
    // Each ray is a kite from the centre. Neighbours share the corners at 0.32, half a step to
    // either side, and the first ray points straight up.
    rays.push_back({{{0, 0}, at(-0.5f, 0.32f), at(0, 0.8f), at(0.5f, 0.32f)}, true});
  }
  return Badge(rays);
}
static Picture Jaws() {
  Picture jaws{{Round({0, 0}, {1.5f, 0.62f}), false}};
  constexpr int kTeeth = 7;
  for (int i = 0; i < kTeeth; ++i) {
    // The lip follows the ellipse of the mouth: at x = 0 it is 0.6 high and at the outermost tooth
    // 0.43. Teeth are 0.34 long, so the upper and lower tips stay apart even there.
    const float x = -1.05f + 0.35f * float(i), lip = 0.6f * std::sqrt(1 - x * x / 2.25f);
    jaws.push_back({{{x, lip - 0.34f}, {x + 0.17f, lip}, {x - 0.17f, lip}}, true});
    // The lower teeth list their corners the other way round from the upper ones, to keep them
    // against the clock after mirroring.
    jaws.push_back({{{x, 0.34f - lip}, {x - 0.17f, -lip}, {x + 0.17f, -lip}}, true});
  }
  return jaws;
}
static Picture Tally() {   // four strokes and one across
  Picture strokes;
  for (int i = 0; i < 4; ++i)
    strokes.push_back({Bar({-0.75f + 0.5f * float(i), -0.8f}, {-0.75f + 0.5f * float(i), 0.8f}, 0.2f), true});
  strokes.push_back({Bar({-1.15f, -0.55f}, {1.15f, 0.55f}, 0.2f), true});
  return strokes;
}

static Picture PictureOf(const Decal& decal) {
  switch (decal.figure) {
    case Decal::Star: return Star(decal.points);
    case Decal::Clover:
      return Badge({{Bar({0, 0}, {0.22f, -0.78f}, 0.12f), true},
                    {Round({-0.28f, 0.28f}, 0.3f), true},
                    {Round({0.28f, 0.28f}, 0.3f), true},
                    {Round({-0.28f, -0.24f}, 0.3f), true},
                    {Round({0.28f, -0.24f}, 0.3f), true}});
    case Decal::Jaws: return Jaws();
    case Decal::Seven:
      return Badge(
          {{Bar({-0.42f, 0.48f}, {0.46f, 0.48f}, 0.24f), true}, {Bar({0.34f, 0.5f}, {-0.12f, -0.6f}, 0.26f), true}});
    case Decal::Cat:
      // Ears and head come first in ink, because the eyes and nose are ground colour and have to
      // lie over them.
      return Badge({{{{-0.5f, 0.1f}, {-0.1f, 0.3f}, {-0.44f, 0.68f}}, true},
                    {{{0.5f, 0.1f}, {0.44f, 0.68f}, {0.1f, 0.3f}}, true},
                    {Round({0, -0.08f}, {0.54f, 0.46f}), true},
                    {Round({-0.2f, 0.02f}, 0.1f), false},
                    {Round({0.2f, 0.02f}, 0.1f), false},
                    {Round({0, -0.2f}, {0.09f, 0.05f}), false}});
    case Decal::Tally: return Tally();
    case Decal::Eye:
      return Badge({{Round({0, 0}, 0.72f), true},
                    {Round({0.06f, 0}, 0.56f), false},
                    {Round({0, 0}, 0.4f), true},
                    {Round({0, 0}, {0.1f, 0.32f}), false}});
    case Decal::Whales:
      return Badge({{Round({-0.16f, 0.3f}, {0.5f, 0.2f}, 0.3f), true},
                    {{{0.2f, 0.4f}, {0.7f, 0.34f}, {0.5f, 0.62f}}, true},
                    {Round({0.16f, -0.3f}, {0.5f, 0.2f}, 0.3f), true},
                    {{{-0.2f, -0.4f}, {-0.7f, -0.34f}, {-0.5f, -0.62f}}, true}});
    case Decal::Chart:
      // The sheet itself is the ground here, so there is no Badge around it.
      return {{{{-0.9f, -0.75f}, {0.95f, -0.6f}, {0.85f, 0.8f}, {-1, 0.65f}}, false},
              {Bar({-0.7f, -0.4f}, {-0.1f, 0.1f}, 0.1f), true},
              {Bar({0, 0.15f}, {0.5f, 0.1f}, 0.1f), true},
              {Bar({0.42f, 0.3f}, {0.72f, -0.1f}, 0.13f), true},
              {Bar({0.42f, -0.1f}, {0.72f, 0.3f}, 0.13f), true}};
    // An empty picture makes the loops in Shipwright::Decal draw nothing.
    default: return {};
  }
}

void Shipwright::Decal() {
  // The smaller limit wins, so the picture fits both a low hull and a short one: with 8 m of
  // freeboard and 200 m of length, 3.36 is taken and not 4.
  const float size = std::min(s.freeboard * 0.42f, l * 0.02f);
  for (const float side : SIDES) {
    float off = 0.14f;
    for (const Tinted& one : PictureOf(s.decal)) {
      const auto at = [&](vec2 p) {   // read from outside, so port runs aft
        return hull.Point(0.795f - side * p.x * size / l, s.freeboard * 0.58f + p.y * size, side) +
               vec3(side * off, 0, 0);
      };
      m.Brush(one.isInk ? s.decal.ink : s.decal.ground);
      // A fan from the first corner, so a patch must be wholly visible from that corner; 18
      // corners give 16 triangles.
      for (std::size_t i = 2; i < one.patch.size(); ++i)
        m.Triangle(at(one.patch[0]), at(one.patch[i - 1]), at(one.patch[i]), vec3(side, 0, 0), vec3(side, 0, 0),
                   vec3(side, 0, 0));
      // Each patch stands 3.5 cm further out than the last, which keeps the layers from flickering
      // through one another.
      off += 0.035f;
    }
  }
}

}
