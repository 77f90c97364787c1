/*
 * Turns names into pictures: props become icons placed by their own hold point, and sceneries are
 * painted to pixel size and handed to the canvas under a key of name and size.
 */
#include "art/scenes.h"

#include "art/kits.h"
#include "engine/view/brushes/drawing.h"

namespace view {

void DrawProp(Canvas& canvas, vec2 at, float size, const std::string& name, float turn, float alpha) {
  const Drawing* drawing = FindDrawing(name);
  // `hold` counts from 0 to 100, so 50 is the centre; an unknown name is held there.
  const vec2 hold = drawing ? (drawing->hold - vec2(50)) * size * PEN_UNIT : vec2(0);
  const Pushed turned(canvas, {.pivot = at, .turn = turn, .alpha = alpha, .moving = true});
  canvas.Icon(Rect::Around(at - hold, size), name);
}

bool HasScenery(std::string_view name) { return !name.starts_with('_') && kScenery.contains(name); }

Image DrawScenery(std::string_view name, ivec2 size) {
  const Drawing& drawing = kScenery.at(name);
  Artist artist(size);
  artist.Draw(drawing, Placed({0, 0}, vec2(0.01f / PEN_UNIT)));   // up to the picture's edges
  return artist.Finish(drawing.edge);
}

void DrawScenery(Canvas& canvas, const Rect& rect, const std::string& name) {
  if (rect.h <= 0) return;
  // A 900 by 300 rect at 2 pixels per unit becomes 1800 by 600.
  const float lines = std::min(rect.h * canvas.PixelsPerUnit(), 720.f);   // more would only take longer
  const ivec2 size = glm::max(ivec2(vec2(rect.w / rect.h, 1) * lines + 0.5f), 1);
  canvas.Picture(rect, DrawnPicture("scenery " + name, size, [=] { return DrawScenery(name, size); }));
}

}
