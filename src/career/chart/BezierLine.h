// The way from one stage to the next: a dotted curve that begins at the widget's place. Its dots are as large as the
// widget is wide.
#pragma once
#include "engine/widgets/widget.h"

class BezierLine : public Widget {
 public:
  glm::vec2 mToPoint{-30, 70}, mControlPoint{40, 180};                     // from its place; y upwards
  void LeadTo(glm::vec2 end, std::optional<glm::vec2> bend, bool isLow);   // without a bend it hangs low, or rises
  glm::vec2 PointAt(float t) const;                                        // 0 to 1
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  void AddLook(Fingerprint& look) const override;

 private:
  List<glm::vec2> Dots() const;
};
