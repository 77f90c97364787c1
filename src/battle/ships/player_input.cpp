// Reads the stick and the aiming finger.
#include <cmath>

#include "battle/control/joystick.h"
#include "battle/ships/PlayerShipController.h"
#include "core/frame_rate.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "settings/game_quality.h"

void PlayerShipInputController::UpdateMove() {
  if (!Joystick::IsHeld()) return mController.OnStopMove();
  const glm::vec2 stick = Joystick::GetPosition;
  const glm::vec3 way{mController.IsReverse() ? stick.x : -stick.x, 0, stick.y};
  mController.TryBreakSlowdown(way);
  if (mController.CanMove() && !mController.MovementStrategy().IsSlowdown())
    mController.OnMove(way);
  else
    mController.OnStopMove();
}

// A finger that comes down beside the interface takes the aim over.
glm::vec2 PlayerShipInputController::AimDelta() {
  glm::vec2 delta{0};
  List<int> down;
  for (const TouchPoint& finger : FingersDown()) {
    if (finger.id == Joystick::GetTouchID) continue;
    if (!mFingers.Contains(finger.id) && !ObjectAt(finger.point))
      mAiming = finger.id, mTouchPos = mLastTouchPosition = finger.point;
    if (finger.id == mAiming) delta = finger.point - std::exchange(mLastTouchPosition, finger.point);
    down.push_back(finger.id);
  }
  mFingers = down;
  if (!mFingers.Contains(mAiming)) mAiming = -1;
  return delta;
}

void PlayerShipInputController::UpdateFireRotate() {
  if (!mController.ResponseInput) return;
  glm::vec2 delta = AimDelta();
  mController.RotateFire = mAiming != -1;
  (std::abs(delta.x) < std::abs(delta.y) ? delta.x : delta.y) = 0;   // along one axis at a time
  const float travelled = std::abs(mLastTouchPosition.x - mTouchPos.x) / (InterfaceSize().width / 4);
  const float speed = GameQuality::BattleCamSpeed();
  delta.x *= glm::clamp(travelled, 0.5f, 2.f) * (glm::clamp(speed, 0.f, 1.f) * 1.5f + 0.5f);
  if (FrameRate::gTarget > 30 && gClock.smoothDelta > 0) delta.x *= 1 / 30.f / gClock.smoothDelta;
  if (glm::length(delta) > 0.1f)
    mController.OnFireRotate(delta);
  else
    mController.OnStopFireRotate();
}
