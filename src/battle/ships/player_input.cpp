// Reads the stick and the aiming finger.
#include <cmath>

#include "battle/control/joystick.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/game_quality.h"
#include "engine/widgets/interface.h"

// Passes the player's stick, keys and finger on to the ship once they are put into her terms.
// UpdateMove offers the stick to a followed craft first, then parts keys from touch: keys go
// through Sail, touch through OnMove. Where no step is allowed, touch stops her, while keys let
// her coast with the rudder still working.
void PlayerShipInputController::UpdateMove() {
  if (!Joystick::IsHeld()) return mController.OnStopMove();
  const glm::vec2 stick = Joystick::GetPosition;
  const glm::vec3 way{mController.IsReverse() ? stick.x : -stick.x, 0, stick.y};
  if (mController.SteerCraft({way.x, way.z})) return mController.OnStopMove();
  if (Joystick::IsByKeys()) return Sail(way);
  mController.TryBreakSlowdown(way, true);
  if (mController.CanMove() && !mController.MovementStrategy().IsSlowdown())
    mController.OnMove(way);
  else
    mController.OnStopMove();
}

// Keys: ahead and astern along her hull, and the rudder. She loses her way before she takes the other one.
void PlayerShipInputController::Sail(glm::vec3 way) {
  FreeMovementStrategy& hull = mController.MovementStrategy();
  const bool isHeld = mController.HeldBy() != Obstacle::None;
  // Rudder alone doesn't break off an automatic course; it bends it.
  if (way.z == 0 && (hull.AutoMoveType() != AutoMove_None || isHeld))
    return mController.UpdateAutoMoveRotate(way, true);
  mController.TryBreakSlowdown(way, false);
  // Going ahead at 1 with the key astern at -1 gives -1, so she coasts first.
  const bool isContrary = way.z * hull.GetMoveDir() < 0;
  if (!mController.CanMove() || way.z == 0 || isContrary) return hull.Coast(way.x);
  hull.UpdateBodyMove(way, true, way.x != 0, false);
}

void PlayerShipInputController::UpdateFireRotate() {
  if (!mController.ResponseInput) return;
  glm::vec2 delta = mFinger.Delta();
  mController.RotateFire = mFinger.IsDown();
  const float travelled = std::abs(mFinger.Travelled()) / (InterfaceSize().width / 4);
  const float speed = GameQuality::BattleCamSpeed();
  // Sideways turning is scaled by 0.25 to 4: a short drag at the lowest setting gives 0.5 * 0.5, a
  // long one at the highest 2 * 2.
  delta.x *= glm::clamp(travelled, 0.5f, 2.f) * (glm::clamp(speed, 0.f, 1.f) * 1.5f + 0.5f);
  if (glm::length(delta) > 0.1f)
    mController.OnFireRotate(delta);
  else
    mController.OnStopFireRotate();
}
