// The finger that turns the view: one that comes down beside the interface and isn't on the stick; or a gamepad.
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

// A view turns by the finger's way, however long its frames take: for each pixel as far as it does in that time.
constexpr float kSecondsAPixel = 1 / 30.f;

class AimingFinger {
 public:
  glm::vec2 Delta();   // once in each frame: pixels since the last one, along one axis
  bool IsDown() const;
  float Travelled() const { return mLastTouchPosition.x - mTouchPos.x; }   // pixels since it touched down

 private:
  List<int> mFingers;                              // that were down in the last frame
  int mAiming = -1;                                // one of them
  glm::vec2 mLastTouchPosition{0}, mTouchPos{0};   // now, and where it touched down
};
