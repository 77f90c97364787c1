// How the steered point turns and flies.
#include "battle/control/BattleCameraController.h"

#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/hud/chart/ChartMarks.h"
#include "battle/ships/ShipController.h"
#include "battle/weapons/traverse.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"

constexpr float kMoveSpeed = 50, kRotateSpeed = 100, kHeight = 20;   // units and degrees a second
constexpr float kFirstSeconds = 2;                                   // the camera is still on its way

BattleCameraController::BattleCameraController(ShipController& ship) {
  mControlTarget = &Scene().NewObject("_ControlTarget_");
  // The point starts at her place and heading, but level: only the turn about the vertical axis is
  // taken over.
  mControlTarget->position = ship.GetPosition();
  mControlTarget->SetAngles({0, ship.GetViewRotation().y, 0});
  mIndicator.ShowAt("bomb_mark", ship.GetPosition());
  BattleMapController::MapInstance().FollowMark(ChartMark::Camera, *this, true);
}
BattleCameraController::~BattleCameraController() {
  // The map was given this object to follow, so it has to let go before the point that
  // GetTransform returns is destroyed.
  BattleMapController::MapInstance().FollowMark(ChartMark::Camera, *this, false);
  Destroy(mControlTarget);
}

void BattleCameraController::OnUpdate() {
  const float seconds = gClock.smoothDelta;
  // Taking the offset also clears it, so OnMove must be called anew in each frame that steers.
  // What is held during the first seconds is used up without effect.
  const glm::vec2 held = std::exchange(mCachedOffset, {}),
                  stick = (mControlTime += seconds) > kFirstSeconds ? held : glm::vec2(0);
  const bool isTurning = std::abs(stick.x) > 0.01f;
  // Turning gathers speed over a second: after half a second it goes at 50 degrees a second. The
  // factor runs down as slowly, so a quick second push starts faster.
  mRotateAccSpeed = glm::clamp(mRotateAccSpeed + (isTurning ? seconds : -seconds), 0.f, 1.f);
  const float heading = HeadingOf(*mControlTarget) - stick.x * kRotateSpeed * mRotateAccSpeed * seconds;
  mControlTarget->SetAngles({0, heading, 0});

  // How far the stick is pushed doesn't matter, only its direction.
  const float speed = std::abs(stick.y) > 0.01f ? std::copysign(kMoveSpeed, stick.y) : 0;
  glm::vec3 place = MapSetter::CheckMapEdge(mControlTarget->position + Ahead(heading) * speed * seconds);
  place.y = Ease(place.y, kHeight, seconds);
  mControlTarget->position = place;
  // The mark lies as far ahead as the point is high, 20 units once it has settled.
  if (mIndicator.Effect()) mIndicator.Effect()->position = Flat(place + Ahead(heading) * place.y);
}
