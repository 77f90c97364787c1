// Draws the interface, and knows how large it is.
#include "engine/widgets/interface.h"

#include <algorithm>
#include <cmath>

#include "engine/view/canvas.h"
#include "engine/view/theme.h"
#include "engine/widgets/arrangement.h"
#include "engine/widgets/key_light.h"
#include "engine/widgets/label.h"
#include "engine/widgets/scaling.h"
#include "engine/world/camera.h"

using view::Canvas, view::Rect;

// Keeps the size of the screen in units and in pixels, and draws the arranged panels with the
// focus ring above them. DrawInterface arranges once and hands the same list to both steps; the
// panels go to DrawThing one by one, which skips what can't be seen. Objects count from the middle
// of the screen with y upwards, the canvas from its upper left corner with y downwards, and
// OnCanvas leads from one to the other. Clip and Push change the canvas, so each must be undone on
// the same path.
static DesignSize gSize;
static glm::ivec2 gPixels{1280, 720};
DesignSize InterfaceSize() { return gSize; }
glm::ivec2 ScreenPixels() { return gPixels; }

void SetScreenSize(int width, int height) {
  if (width <= 0 || height <= 0) return;   // a window that was made small
  gPixels = {width, height};
  // The height stays at 720 units and the width follows the shape: 1920 x 1080 pixels give 1280
  // units, 2400 x 1080 give 1600.
  const float units = 720.f * width / height;
  // A window of the same shape changes only the pixels, so nobody is told. Otherwise both sizes
  // are set before the notification, for listeners to read.
  if (gSize.width == units) return;
  gSize.width = units;
  gScreenSize = {gSize.width, gSize.height};
  OnScreenResized();
}

static CoveredSides gCover;
CoveredSides ScreenCover() { return gCover; }
void SetScreenCover(CoveredSides cover) {
  gCover = cover;
  OnScreenResized();
}

glm::vec2 PlaceOnScreen(const SceneObject& object) { return PlaceOf(object).move; }
glm::vec2 PointIn(const SceneObject& object, glm::vec2 point) { return PlaceOf(object).Inverse(point); }

static glm::vec4 SizeOf(const SceneObject& target) {   // its own, or that of what stands below it
  if (const auto collider = target.Get<BoxCollider>()) return collider->LocalBounds();
  if (const auto widget = target.Get<Widget>()) return widget->LocalBounds();
  const Bounds below = BoundsOf(target, target);
  // With nothing below to measure, a box of 40 by 40 units round the object stands in.
  return below.isEmpty ? glm::vec4(-20, -20, 20, 20) : glm::vec4(below.left, below.bottom, below.right, below.top);
}
Bounds BoundsOnScreen(const SceneObject& target) {
  const glm::vec4 box = SizeOf(target);
  // `unit` is how far one unit of the screen reaches inside the object. At double size it is 0.5,
  // so a corner at 30 lies 60 units from the object's place.
  const glm::vec2 place = PlaceOnScreen(target), unit = PointIn(target, place + 1.f) - PointIn(target, place);
  Bounds bounds;
  for (const glm::vec2 corner : {glm::vec2(box.x, box.y), glm::vec2(box.z, box.w)})
    bounds.Include(place + corner / unit);
  return bounds;
}

// Climbs to the object directly below a UICamera and takes the scale of that one. The lower bound
// keeps the result fit to divide by, as Label does.
float ScreenScale(const SceneObject& object) {
  const Weak<SceneObject> parent = object.Parent();
  if (!parent) return 1;
  return parent->Get<UICamera>() ? std::max(0.01f, std::abs(RestScale(object).x)) : ScreenScale(*parent);
}

namespace {

// Canvas places count from the upper left corner, downwards.
glm::vec2 OnCanvas(glm::vec2 point) { return {gSize.width / 2 + point.x, gSize.height / 2 - point.y}; }

// How a widget lies on the canvas: its rectangle at rest, and what its turning and its running tweens do to that.
view::Transform TransformOf(const PlacedThing& thing, glm::vec2 centre) {
  const glm::mat2& axes = thing.place.axes;
  glm::vec2 scale(axes[0][0], axes[1][1]);
  float turn = 0;
  if (axes[0][1] != 0 || axes[1][0] != 0) {
    // A determinant below zero leaves scale.y negative, so a mirrored widget stays mirrored while
    // it is turned. The turn is counted in full circles and changes its sign because y points down
    // on the canvas: a quarter turn to the left gives -0.25.
    scale.x = std::max(glm::length(axes[0]), 1e-6f);
    scale.y = glm::determinant(axes) / scale.x;
    turn = -std::atan2(axes[0][1], axes[0][0]) / 6.2831853f;
  }
  // The rectangle from DrawThing already contains thing.scale, so only what comes on top of it is
  // left. DrawThing has turned away scales near 0 before this division.
  scale /= glm::abs(thing.scale);
  const bool moving = glm::any(glm::greaterThan(glm::abs(glm::abs(scale) - 1.f), glm::vec2(0.001f)));
  // Rounding errors are snapped to exactly 1 or -1, because DrawThing compares with 1 to skip the
  // transform.
  if (!moving) scale = glm::sign(scale);
  return {.scale = scale, .pivot = centre, .turn = turn, .alpha = std::min(thing.alpha, 1.f), .moving = moving};
}

void DrawThing(Canvas& canvas, const PlacedThing& thing, const Rect& visible) {
  const glm::vec2 scale = glm::abs(thing.scale);
  if (!thing.widget || scale.x < 1e-4f || scale.y < 1e-4f) return;
  const glm::vec4 box = thing.widget->LocalBounds();
  const glm::vec2 centre = OnCanvas(thing.place({(box.x + box.z) / 2, (box.y + box.w) / 2}));
  const Rect place = Rect::Around(centre, thing.widget->width * scale.x, thing.widget->height * scale.y);
  // The diagonal covers the widget however it is turned: 30 by 40 units give 50, and 70 with the
  // margin.
  const float reach = glm::length(glm::vec2(place.w, place.h)) + 20;   // shadows and glows reach beyond the widget
  const Rect seen = Rect::Around(centre, reach).Common(visible);
  if (seen.w <= 0 || seen.h <= 0) return;

  const view::Transform transform = TransformOf(thing, centre);
  const bool isPlain = transform.alpha == 1 && transform.turn == 0 && transform.scale == glm::vec2(1);
  if (!isPlain) canvas.Push(transform);
  Guard("a widget", [&] { thing.widget->Draw(canvas, place); });
  if (!isPlain) canvas.Pop();
}

Rect OnCanvas(const PlacedPanel& panel) {   // where it shows its things
  const glm::vec2 corner = OnCanvas({panel.region.x, panel.region.w});
  return {corner.x, corner.y, panel.region.z - panel.region.x, panel.region.w - panel.region.y};
}

void DrawPanel(Canvas& canvas, const PlacedPanel& panel) {
  Rect visible{0, 0, gSize.width, gSize.height};
  if (panel.clipping) {
    const Rect region = OnCanvas(panel);
    // Leaves before Clip, so there is nothing to undo.
    if (region.w <= 0 || region.h <= 0) return;
    canvas.Clip(region, panel.softness);
    visible = visible.Common(region);
  }
  for (const PlacedThing& thing : panel.things) DrawThing(canvas, thing, visible);
  if (panel.clipping) canvas.Unclip();
}

}

void DrawPanels(Canvas& canvas, const List<PlacedPanel>& panels) {
  for (const PlacedPanel& panel : panels) DrawPanel(canvas, panel);
}

static const PlacedPanel* PanelOf(const SceneObject& object, const List<PlacedPanel>& panels) {
  for (const PlacedPanel& panel : panels)
    if (std::ranges::any_of(panel.things, [&](auto& thing) { return thing.object == &object; })) return &panel;
  return nullptr;
}
// The collider comes first, then the printed words, then the widget. An object without the first
// two must have a Widget, as the last line doesn't check.
static glm::vec4 BoxOf(const SceneObject& lit) {
  constexpr glm::vec2 kRoom{18, 5};   // round words, as on a pill
  if (const auto collider = lit.Get<BoxCollider>()) return WithoutRoomForFingers(*collider);
  if (const auto words = lit.Get<Label>()) return words->PrintedBounds() + glm::vec4(-kRoom, kRoom);
  return lit.Get<Widget>()->LocalBounds();
}
static void DrawFocus(Canvas& canvas, const List<PlacedPanel>& panels) {
  if (!gIsKeyLightOn || !gKeyFocus || !ReachPoint(*gKeyFocus, panels)) return;
  const FlatPlace place = PlaceOf(*gKeyFocus);
  const glm::vec4 box = BoxOf(*gKeyFocus);
  const glm::vec2 one = OnCanvas(place({box.x, box.w})), other = OnCanvas(place({box.z, box.y}));
  // Opposite corners are sorted again, since turning can swap them and would make the width or
  // height negative.
  const glm::vec2 upper = glm::min(one, other), lower = glm::max(one, other);   // an arrow may be turned round
  const Rect around = Rect{upper.x, upper.y, lower.x - upper.x, lower.y - upper.y}.Inset(-3);
  const PlacedPanel* panel = PanelOf(*gKeyFocus, panels);
  const bool isClipped = panel && panel->clipping;
  if (isClipped) canvas.Clip(OnCanvas(*panel).Inset(-5), 0);   // the ring lies outside of what fills its list
  const auto draw = [&](const Rect& rect, float border, view::Colour colour) {
    // Three more than the theme's corner, as the ring lies 3 units outside the box. Half the
    // height is the limit, which makes low boxes round at the ends.
    const float radius = gKeyFocus->Get<BoxCollider>() ? std::min(view::theme::RADIUS + 3, rect.h / 2) : rect.h / 2;
    canvas.Draw({.rect = rect, .radius = radius, .border = border, .fill = 0, .edge = colour});
  };
  // Drawn first, so that the bright ring lies on top.
  draw(around.Inset(-1.5f), 5.5f, view::theme::INK);   // seen round what is as bright as the ring, too
  draw(around, 2.5f, gIsKeyLightPale ? view::theme::TEXT_FAINT : view::theme::CYAN);
  if (isClipped) canvas.Unclip();
}

void DrawInterface(Canvas& canvas) {
  const List<PlacedPanel> panels = ArrangePicture();
  DrawPanels(canvas, panels);
  DrawFocus(canvas, panels);
}
