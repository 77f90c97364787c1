// What the camera of the player's ship looks at. Every switch away from the hull leaves the zoom first.
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "core/timers.h"
#include "tables/StdWarship.h"

constexpr CameraView kGunView{.follow = AntiAircraftGun_Type, .distance = 2.5f, .height = 0};
constexpr CameraView kShellView{.offset = 2, .distance = 1.5f, .height = 2, .damping = 12.5f};
constexpr CameraView kShellPause{.follow = FiredBullet_Type, .offset = 1, .distance = 1, .height = 0.75f};
constexpr float kShellPauseSeconds = 0.75f;

CameraView PlayerShipController::HullView() const {
  const StdWarship& ship = *ShipData();
  return {.offset = ship.view_cam_height_offset, .distance = ship.view_distance, .height = ship.view_height};
}

void PlayerShipController::Watch(Weak<ShipController> ship, Weak<SceneObject> target, const CameraView& view) {
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(true);
  CameraView full = view;
  full.zoomedFov = ShipData()->cam_fov;
  mCameraFollower->Init(ship, target, full);
  mCameraFollower->SetCameraFollowType(view.follow);
}

void PlayerShipController::SwitchShipCamera() { Watch(this, MeshComponent()->GetCachedLookAt(), HullView()); }

void PlayerShipController::SwitchAntiAircraftGunCamera() {
  if (bIsBindFiredBulletCamera) UnbindFiredBulletCamera(true);
  Watch(this, GetCacheAntiAircraftGun(), kGunView);
  SetVisible(false, true);   // her own superstructure would be in the way
}

void PlayerShipController::SwitchGameWatchShipController(Weak<ShipController> ship) {
  if (ship == mGameWatchTargetController) return;
  mGameWatchTargetController = ship;
  if (ship)
    Watch(ship, ship->MeshComponent()->GetCachedLookAt(), HullView());
  else
    SwitchShipCamera();
  mCameraFollower->ResetCamera(true);
}

void PlayerShipController::ResetCamera() {
  if (mCameraFollower->IsCameraLookAtShip()) mCameraFollower->ResetCamera(false);
}
bool PlayerShipController::IsCameraLookAtShip() const {
  return mCameraFollower && mCameraFollower->IsCameraLookAtShip();
}

// From above and zoomed: one ends the other.

void PlayerShipController::TriggerCameraTopViewMode() {
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(false);
  mCameraFollower->ShowTopView();
}
void PlayerShipController::TriggerCameraKickoffMode(bool rightNow) {
  if (bIsBindFiredBulletCamera || !mCameraFollower->IsCameraLookAtShip()) return;
  if (mCameraFollower->CameraTopViewMode()) TriggerCameraTopViewMode();
  mCameraFollower->TriggerCameraKickoff(rightNow);
  AddLocEffectNotify(kSpyglassNotice);
}

// Along with a shell, then a moment where it fell, then back

void PlayerShipController::BindFiredBullet(Weak<SceneObject> shell) {
  if (!bIsBindFiredBulletCamera) mBindFiredBullet = shell;
}
void PlayerShipController::UnbindFiredBullet(Weak<SceneObject> shell) {
  if (shell != mBindFiredBullet) return;
  UnbindFiredBulletCamera(false);
  mBindFiredBullet = nullptr;
}
void PlayerShipController::BindFiredBulletCamera() {
  if (bIsBindFiredBulletCamera || !mBindFiredBullet) return;
  Watch(this, mBindFiredBullet, kShellView);
  bIsBindFiredBulletCamera = true;
}
void PlayerShipController::UnbindFiredBulletCamera(bool rightNow) {
  if (!std::exchange(bIsBindFiredBulletCamera, false)) return;
  if (mBindFiredBullet) mCameraFollower->SetAimedTargetPos(mBindFiredBullet->WorldPosition());
  Watch(nullptr, nullptr, kShellPause);
  const auto comeBack = [this] {
    if (Battle().IsGameEnd() || !Follows(FiredBullet_Type)) return;
    SwitchShipCamera();
    mCameraFollower->ResetCamera(true);
    if (mCameraFollower->CameraTopViewMode()) mCameraFollower->ShowTopView();
  };
  if (rightNow)
    comeBack();
  else
    GameManager::TimeManager().RegisteTime(kShellPauseSeconds, {this, comeBack});
}
