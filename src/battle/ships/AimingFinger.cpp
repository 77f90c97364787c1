// A new finger takes the view over from an older one, and any that is free once nobody turns it.
#include "battle/ships/AimingFinger.h"

#include <cmath>

#include "battle/control/joystick.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"

glm::vec2 AimingFinger::Delta() {
  glm::vec2 delta{0};
  List<int> down;
  for (const TouchPoint& finger : FingersDown()) {
    if (finger.id == Joystick::GetTouchID) continue;
    if ((mAiming == -1 || !mFingers.Contains(finger.id)) && !HasControlAt(finger.point)) {
      mAiming = finger.id;
      mTouchPos = mLastTouchPosition = finger.point;
    }
    if (finger.id == mAiming) delta = finger.point - std::exchange(mLastTouchPosition, finger.point);
    down.push_back(finger.id);
  }
  mFingers = down;
  if (!mFingers.Contains(mAiming)) mAiming = -1;
  (std::abs(delta.x) < std::abs(delta.y) ? delta.x : delta.y) = 0;
  constexpr float kPace = 900;   // pixels a second, as a quick finger
  return delta + Joystick::GetView * kPace * gClock.delta;
}
bool AimingFinger::IsDown() const { return mAiming != -1 || Joystick::GetView != glm::vec2(0); }
