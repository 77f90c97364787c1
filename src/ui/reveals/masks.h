// Shapes that lie over a screen: a ring or a hole round a place, a disc, moving water. Templates add them by their
// names:
//   Spotlight  fill color=000000c0 CoustomTexture(radius=80 cut)
#pragma once
#include "engine/widgets/widget.h"

// A ring round `mCenterPos`; cut out: everything but a hole of that radius.
class CoustomTexture : public Widget {
 public:
  glm::vec3 mCenterPos{0};   // from the middle of the widget, in its units
  bool mIsCoutCout = false;
  float mRadius = 0, mOutLine = 1;   // of the hole; how wide the ring round it is
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
};

// A disc as wide as the widget.
class CoustomTextureCircular : public Widget {
 public:
  void SetLocalPosition(float x, float y, float z);
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
};

// Bands of light that wander over a picture, as on water. All move together.
class UIWave : public Widget {
 public:
  void Update() override;
  void Draw(view::Canvas& canvas, const view::Rect& place) override;
  static float Time() { return sTime; }   // seconds * 0.1

 private:
  float mTime = 0;
  static inline float sTime = 0;
};
