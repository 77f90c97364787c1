// The view of those who look on from a ship that somebody else steers.
#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/ships/AimingFinger.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/RemoteShipController.h"
#include "battle/weapons/traverse.h"
#include "engine/scene/clock.h"

// Shells are laid ahead of a ship that sails, and ranges are rough: what lies along the line of fire counts less.
static float Miss(glm::vec3 from, glm::vec3 aim, glm::vec3 place) {
  const glm::vec3 way = Normalized(Flat(aim - from)), off = Flat(place - aim);
  const float along = glm::dot(off, way);
  return glm::length(off - way * along) + std::abs(along) / 3;
}

void RemoteShipController::AimAt(glm::vec3 place) {
  float least = 30;   // units: further off she fires at nobody
  mAimedAt = nullptr;
  for (const auto& ship : Battle().GetAllShips()) {
    if (ship->GetCamp() == GetCamp() || ship->IsDie() || !ship->IsVisible()) continue;
    const float miss = Miss(GetCenterPos(), place, ship->GetCenterPos());
    if (miss < least) {
      least = miss;
      mAimedAt = ship.get();
    }
  }
}

void RemoteShipController::ResetGameWatch() {
  const bool isTold = mTargetEulerAngles && !IsHangMu();   // a carrier's player may be with her aircraft
  const glm::vec3 aim = mAimedAt ? mAimedAt->GetCenterPos() : GetFireTargetPos(false);
  const float heading = isTold && !mAimedAt ? mTargetEulerAngles->y : HeadingOf(aim - GetCenterPos());
  MeshComponent()->GetCamRotateShipHead()->SetAngles({0, heading, 0});
  mShowsTarget = true;
  mViewRange = ShipController::SpyglassRange();
}

void RemoteShipController::KeepTargetInView() {
  constexpr float kPace = 5;
  const auto camera = CameraSmoothFollow::Running();
  const bool isZoomed = camera && camera->CameraKickoffMode();
  if (!isZoomed || !mShowsTarget || !mAimedAt || PlayerShipController::GetActivePlayerController().Get() != this)
    return;
  const glm::vec3 way = Flat(mAimedAt->GetCenterPos() - GetCenterPos());
  SceneObject& view = *MeshComponent()->GetCamRotateShipHead();
  view.SetAngles({0, EaseAngle(view.Angles().y, HeadingOf(way), kPace * gClock.delta), 0});
  mViewRange = glm::length(way);
}

void RemoteShipController::FireRotate(glm::vec2 offset) {
  SceneObject& view = *MeshComponent()->GetCamRotateShipHead();
  const glm::vec3 angles = view.Angles();
  view.SetAngles({angles.x, angles.y + offset.x * Player().mCameraRotateSpeed * kSecondsAPixel, angles.z});
  mShowsTarget = false;
}
