// Draws the curve as short straight lines.
#include "career/chart/BezierLine.h"

#include "engine/assets/templates.h"
#include "engine/view/canvas.h"

void BezierLine::LeadTo(glm::vec2 end, std::optional<glm::vec2> bend, bool isLow) {
  constexpr float kBend = 45;
  mToPoint = end;
  mControlPoint = bend.value_or(end / 2.f + glm::vec2(0, isLow ? -kBend : kBend));
}

glm::vec2 BezierLine::PointAt(float t) const { return 2 * (1 - t) * t * mControlPoint + t * t * mToPoint; }

void BezierLine::Draw(view::Canvas& canvas, const view::Rect& place) {
  constexpr int kSteps = 20;
  const float scale = width > 0 ? place.w / width : 1;
  const auto at = [&](int step) {
    const glm::vec2 point = PointAt(float(step) / kSteps);
    return place.Centre() + glm::vec2(point.x, -point.y) * scale;
  };
  for (int i = 0; i < kSteps; ++i) canvas.Line(at(i), at(i + 1), place.w, Packed({color.r, color.g, color.b, 1}));
}

void BezierLine::AddLook(Fingerprint& look) const {
  Widget::AddLook(look);
  look.Add(mToPoint.x, mToPoint.y, mControlPoint.x, mControlPoint.y);
}

static const ComponentWord kWord{"BezierLine", AddPlain<BezierLine>};
