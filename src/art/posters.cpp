/*
 * Makes the picture of a poster from its recipe and draws it with a title and a ribbon of text.
 * PosterPicture describes the work: a flat poster is painted onto an empty image, others get a 3D
 * scene that is painted over afterwards. Paint then runs the layers in a fixed order around the
 * thing on show. DrawPoster lays out the lettering in the same room that Paint has darkened, so
 * both have to take it from PosterRoom.
 */
#include "art/posters.h"

#include <cmath>

#include "art/kept_posters.h"
#include "art/poster_kit.h"
#include "art/poster_painter.h"
#include "art/poster_scene.h"
#include "engine/lang/format.h"
#include "engine/view/brushes/lettering.h"
#include "engine/view/theme.h"

namespace view {

bool HasPoster(std::string_view name) { return kPosters.contains(name); }

Rect PosterRoom(vec2 size) {
  if (IsTitleAbove(size)) return {size.x * 0.07f, size.y * 0.07f, size.x * 0.86f, size.y * 0.23f};
  return {size.x * 0.045f, size.y * 0.12f, size.x * 0.40f, size.y * 0.76f};
}

// Where the sea ends, in pixels from above.
static float Horizon(const WorldCamera& camera, ivec2 size) {
  const vec3 ahead = glm::normalize(camera.target - camera.eye);
  const float up = std::tan(glm::radians(camera.fieldOfView) / 2);
  // The height of the view direction over its level part is the tangent of the camera's tilt. A
  // level camera has the horizon in the middle; a tangent of 0.1 upwards with `up` at 0.2 lowers
  // it to 0.75 of the height.
  return size.y * (0.5f + 0.5f * ahead.y / std::sqrt(1 - ahead.y * ahead.y) / up);
}

static void Paint(Image& image, const PosterPlan& plan, float horizon) {
  const vec2 size(image.size);
  PosterPainter painter(image, PosterFocus(size) * size, PosterRoom(size), horizon);
  const auto add = [&](bool behind) {
    // A layer goes behind if that is its first line; all others wait for the second pass.
    for (const std::string& layer : plan.layers)
      if ((std::string_view(kPosterLayers.at(layer)[0]) == "behind") == behind)
        for (const char* line : kPosterLayers.at(layer)) painter.Add(line);
  };
  // Comes before any layer, so that just the scene is out of focus.
  if (!plan.thing.empty() && !plan.IsFlat()) painter.Blur(0.7f);
  add(true);
  painter.Mirror();
  // Darkened before the thing and the front layers, which keep their full colours.
  painter.Calm(plan.IsFlat() ? 0.35f : 0.55f);
  if (!plan.thing.empty()) {
    const float edge = std::min({0.56f * std::sqrt(size.x * size.y), 0.74f * size.y, 0.8f * size.x});
    painter.Add("before");
    // Turns pixels back into hundredths of the painter's unit: at 1600 x 900 the edge is 666,
    // which gives 55.5.
    painter.Add(Format("hero {0}", edge * 100 / std::sqrt(size.x * size.y)));
    if (plan.Shows("podium"))
      for (const char* line : {"in 50 88 112", "thing podium", "in 50 44 88"}) painter.Add(line);
    if (plan.Shows("bust")) {
      const float below = size.y * (1 - PosterFocus(size).y) / edge;
      // The picture ends at 50 + 100 * below in the box. A bust of 122 centred here reaches 100 *
      // below + 53, so its cut edge lies 3 hundredths outside.
      painter.Add(Format("in 50 {0} 122", 100 * below - 8));
    }
    painter.Add("thing " + plan.thing);
  }
  add(false);
  image = painter.Finish();
}

PictureId PosterPicture(const std::string& name, ivec2 size, const ShipSpec* hero) {
  // The key has to hold all that changes the picture, or two different posters would share one
  // name.
  std::string key = Format("poster {0} {1}x{2}", name, size.x, size.y);
  if (hero) key += Format(" {0} {1} {2}", int(hero->kind), hero->id, int(hero->livery.pattern));
  return PictureNamed(key, [&] {
    const PosterPlan plan = PlanOf(name);
    if (plan.IsFlat())
      return PictureSource{.size = size, .draw = [=] {
                             Image image{size, std::vector<std::uint32_t>(std::size_t(size.x) * size.y)};
                             // The horizon at the foot leaves Mirror no rows to work on.
                             Paint(image, plan, float(size.y));
                             return image;
                           }};
    // Without a ship in the recipe, this one still gives the camera its measure.
    const ShipSpec ship = hero ? *hero : ShipNumbered(plan.ships.empty() ? 13013 : plan.ships[0]);
    // Needs the same plan, ship and size as PosterWorld, or reflections would start off the
    // waterline.
    const float horizon = Horizon(PosterCamera(plan, ship, size), size);
    PictureSource poster{.size = size,
                         .world = [=] { return PosterWorld(plan, size, ship); },
                         .paint = [=](Image& image) { Paint(image, plan, horizon); }};
    return hero ? poster : Kept(key, std::move(poster));
  });
}

static void DrawRibbon(Canvas& canvas, vec2 corner, float width, float height, const std::string& text,
                       const TextStyle& style) {
  const Rect band{corner.x, corner.y, width, height};
  // Drawn first, so that the band covers their inner halves. They stick out by 0.7 of the height.
  for (const float side : {-1.f, 1.f})   // folded ends
    canvas.Draw({.rect = Rect::Around(band.Centre() + vec2(side * (width / 2 + height * 0.1f), height * 0.2f),
                                      height * 1.2f, height * 0.9f),
                 .radius = 2,
                 .skew = side * 0.3f,
                 .fill = {0x17406bff, 0x0c2440ff}});
  canvas.Draw({.rect = band, .radius = 3, .border = 1, .fill = {0x2f74b4ff, 0x1b4a7eff}, .edge = 0xbfe0ff90});
  canvas.Text(band, text, style);
}

void DrawPoster(Canvas& canvas, const Rect& rect, const std::string& name, const std::string& title,
                const std::string& line, float radius, const ShipSpec* hero) {
  const vec2 size(rect.w, rect.h);
  const ivec2 pixels = glm::round(size * canvas.PixelsPerUnit());
  canvas.Picture(rect, PosterPicture(name, pixels, hero), radius);
  if (title.empty()) return;
  const bool above = IsTitleAbove(size);
  Rect room = PosterRoom(size).Moved(rect.x, rect.y);
  // Without a line there is no ribbon, and the title gets the whole room.
  const float high = line.empty() ? 0 : std::clamp(room.h * 0.18f, 20.f, 34.f);
  const Lettering letters = FitLettering(title, {room.w, room.h - high * 1.2f});
  if (!above) room.Top((room.h - letters.Height() - high * 1.2f) / 2);
  DrawLettering(canvas, room, letters, Metal(PlanOf(name).metal), above ? Align::Centre : Align::Left);
  if (line.empty()) return;
  room.Top(letters.Height() + high * 0.1f);
  const TextStyle style = TextStyle{high * 0.56f, 0xf3f9ffff, true}.At(Align::Centre);
  const float width = std::min(TextWidth(line, style) + high * 1.2f, room.w);
  // Beside the hero the band starts 0.7 of its height further in, so that its folded end begins at
  // the edge of the room.
  DrawRibbon(canvas, {room.x + (above ? (room.w - width) / 2 : high * 0.7f), room.y}, width, high, line, style);
}

}
