// Draws stars that are the same in every run, a band of them that is denser, and the glow above the horizon.
#include "ships/stars/StarSky.h"

#include <cmath>
#include <random>

#include "engine/assets/templates.h"
#include "engine/view/canvas.h"

// Turns directions around a viewer into points on the screen and paints a fixed set of stars with
// them. SkyView::ToScreen does the projection, and the star map screen uses it too, so its
// constellations move with these stars. The stars are unit directions made once; Draw projects
// them anew for the current view.
const ComponentWord kWord{"StarSky", [](SceneObject& object, const TemplateSettings& settings) {
                            auto& sky = object.Add<StarSky>();
                            sky.view = {settings.Number("yaw", 0), settings.Number("pitch", -45)};
                          }};

// Turns the place by yaw, then by pitch, and divides by the depth. At pitch -45 the place (0, 1,
// 1) has depth 1.41 and up 0, so it stands in the middle.
std::optional<glm::vec3> SkyView::ToScreen(glm::vec3 place) const {
  constexpr float kHalfHeight = 360, kHalfView = 30;   // units, degrees
  const float y = glm::radians(yaw), x = glm::radians(pitch);
  const float ahead = place.x * std::sin(y) + place.z * std::cos(y);
  const float right = place.x * std::cos(y) - place.z * std::sin(y);
  const float depth = ahead * std::cos(x) - place.y * std::sin(x);
  const float up = ahead * std::sin(x) + place.y * std::cos(x);
  // Leaves out what lies more than about 87 degrees off the line of sight, where dividing by the
  // small depth would throw points far away.
  if (depth < 0.05f * glm::length(place)) return std::nullopt;
  // About 623.5 / depth, so a place 30 degrees above the line of sight lands 360 units up.
  const float scale = kHalfHeight / std::tan(glm::radians(kHalfView)) / depth;
  return glm::vec3(right * scale, up * scale, depth);
}

namespace {
struct Star {
  glm::vec3 place;
  float radius, soft;
  view::Colour colour;
};

// A unit vector in the axes of ToScreen: yaw 0 is +z, yaw 90 is +x, height 90 is straight up.
glm::vec3 Towards(float yaw, float height) {   // degrees above the horizon
  const float y = glm::radians(yaw), h = glm::radians(height);
  return {std::sin(y) * std::cos(h), std::sin(h), std::cos(y) * std::cos(h)};
}

List<Star> MakeStars() {
  // The seed is fixed, so one more or one fewer draw anywhere changes all stars after it.
  std::mt19937 chance(7);
  const auto between = [&](float low, float high) { return std::uniform_real_distribution(low, high)(chance); };
  constexpr view::Colour kColours[]{0xffffffff, 0xcfe4ffff, 0xffe9c8ff, 0xa8d0ffff};
  List<Star> stars;
  // Runs between 24 and 68 degrees, with two crests round the horizon, at yaw 25 and 205.
  const auto bandAt = [](float yaw) { return 46 + 22 * std::sin(glm::radians(yaw * 2 + 40)); };
  for (int i = 0; i < 40; ++i) {   // the Milky Way's haze
    const float yaw = float(i) * 9;
    stars.push_back({Towards(yaw, bandAt(yaw) + between(-4, 4)), between(50, 90), 90, 0x7fa4e812});
  }
  for (int i = 0; i < 900; ++i) {
    // Two of five, so 360 stars crowd into the band and 540 spread over the rest.
    const bool isInBand = i % 5 < 2;
    const float yaw = between(0, 360);
    // The arcsine of an even draw spreads stars evenly over the dome; an even draw of the angle
    // would crowd them overhead.
    const float height = isInBand ? bandAt(yaw) + between(-12, 12) : glm::degrees(std::asin(between(0.05f, 1)));
    // The sixth power keeps most stars small: a draw of 0.5 gives 0.016, and it takes about 0.89
    // to pass 0.5.
    const float size = std::pow(between(0, 1), 6.f);
    stars.push_back({Towards(yaw, height), 0.6f + 1.7f * size, size > 0.5f ? 2.f : 0.8f,
                     view::Fade(kColours[i % 4], isInBand ? 0.55f : 0.35f + 0.6f * size)});
  }
  return stars;
}
}

void StarSky::Draw(view::Canvas& canvas, const view::Rect& whole) {
  static const List<Star> stars = MakeStars();
  const view::Rect place = whole.Common(canvas.Whole());
  canvas.Draw({.rect = place, .fill = {0x060d20ff, 0x152c50ff}});
  // At pitch -45 this is about -581, so the glow sinks below the middle; at -5 it is about -33.
  const float horizon = view.ToScreen(Towards(view.yaw, 2))->y;   // units above the middle
  const view::vec2 middle = place.Centre();
  canvas.Draw({.rect = view::Rect::Around(middle + view::vec2(0, 60 - horizon), place.w * 1.4f, 260),
               .soft = 240,
               .fill = 0x3f78a838});
  for (const Star& star : stars) {
    const auto seen = view.ToScreen(star.place);
    // The margin equals the largest haze radius, so a patch whose centre is outside still reaches
    // in.
    if (!seen || std::abs(seen->x) > place.w / 2 + 90 || std::abs(seen->y) > place.h / 2 + 90) continue;
    canvas.Draw({.rect = view::Rect::Around(middle + view::vec2(seen->x, -seen->y), 2 * star.radius),
                 .radius = star.radius,
                 .soft = star.soft,
                 .fill = star.colour});
  }
}
// The stars are the same for all skies, so yaw and pitch tell one look from another.
void StarSky::AddLook(Fingerprint& look) const {
  Widget::AddLook(look);
  look.Add(view.yaw, view.pitch);
}
