// Draws the curve as dots, as on a sea chart.
#include "career/chart/BezierLine.h"

#include "engine/assets/templates.h"
#include "engine/view/canvas.h"

// Draws a quadratic curve as a row of dots, from the widget's place to mToPoint. LeadTo sets the
// end and the control point, which without a bend lies 45 above or below the middle of the
// straight way. Dots spaces the points by length, Draw brings them to the canvas, and AddLook adds
// both points to the fingerprint, so that another curve is another look.
void BezierLine::LeadTo(glm::vec2 end, std::optional<glm::vec2> bend, bool isLow) {
  constexpr float kBend = 45;
  mToPoint = end;
  mControlPoint = bend.value_or(end / 2.f + glm::vec2(0, isLow ? -kBend : kBend));
}

// The term for the start is left out because the start is (0, 0).
glm::vec2 BezierLine::PointAt(float t) const { return 2 * (1 - t) * t * mControlPoint + t * t * mToPoint; }

// Evenly spaced, however the curve bends; they keep clear of the marks at both ends.
List<glm::vec2> BezierLine::Dots() const {
  constexpr int kSteps = 60;
  constexpr float kPause = 13;
  constexpr float kClear = 32;
  std::vector<float> ways{0};   // as far as each step
  for (int i = 1; i <= kSteps; ++i)
    ways.push_back(ways.back() + glm::distance(PointAt(float(i - 1) / kSteps), PointAt(float(i) / kSteps)));
  // Curves of 64 or shorter leave no room and get no dots.
  const float room = ways.back() - 2 * kClear;
  // A length of 100 leaves 36, which gives 2 pauses and dots at 32, 50 and 68. With room for less
  // than one pause, a single dot stands in the middle.
  const int pauses = std::max(int(room / kPause), 0);
  List<glm::vec2> dots;
  for (int i = 0, step = 0; i <= pauses && room > 0; ++i) {
    const float way = kClear + (pauses ? room * float(i) / float(pauses) : room / 2);
    while (step < kSteps && ways[std::size_t(step)] < way) ++step;
    // The dot sits on the first step that reaches its way, not between two steps.
    dots.push_back(PointAt(float(step) / kSteps));
  }
  return dots;
}

void BezierLine::Draw(view::Canvas& canvas, const view::Rect& place) {
  constexpr view::Colour kRim = 0x07111cb0;
  const float scale = width > 0 ? place.w / width : 1;
  for (const glm::vec2 dot : Dots()) {
    // The curve's y points upwards and the canvas's downwards, hence the minus.
    const glm::vec2 centre = place.Centre() + glm::vec2(dot.x, -dot.y) * scale;
    canvas.Draw({.rect = view::Rect::Around(centre, place.w + 3 * scale), .radius = place.w, .fill = kRim});
    canvas.Draw({.rect = view::Rect::Around(centre, place.w), .radius = place.w / 2, .fill = Packed(color)});
  }
}

void BezierLine::AddLook(Fingerprint& look) const {
  Widget::AddLook(look);
  look.Add(mToPoint.x, mToPoint.y, mControlPoint.x, mControlPoint.y);
}

static const ComponentWord kWord{"BezierLine", AddPlain<BezierLine>};
