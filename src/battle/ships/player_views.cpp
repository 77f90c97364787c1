// What the camera of the player's ship looks at. Every switch away from the hull leaves the zoom first.
#include "battle/control/BattleCameraController.h"
#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/hud/watching/GameWatchPower.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "core/game_manager.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/timers.h"
#include "tables/StdWarship.h"

// Points one camera, mCameraFollower, at a hull through WatchHull or at guns, craft and shells
// through Watch. A shell is noted by BindFiredBullet and followed from BindFiredBulletCamera on;
// UnbindFiredBulletCamera then holds a pause where it fell, and ComeBackFromShell returns to the
// hull. bIsBindFiredBulletCamera is set only while a shell is followed, not in the pause.
// mGameWatchTargetController is the other ship being watched, or none.
constexpr CameraView kGunView{.follow = AntiAircraftGun_Type, .distance = 2.5f, .height = 0};
constexpr CameraView kShellView{.offset = 2, .distance = 1.5f, .height = 2, .damping = 12.5f};
constexpr CameraView kShellPause{.follow = FiredBullet_Type, .offset = 1, .distance = 1, .height = 0.75f};
constexpr float kShellPauseSeconds = 0.75f;

void PlayerShipController::LeaveView() {   // zoomed, from above, or along with a shell
  // Cleared first, because TriggerCameraKickoffMode does nothing while it is set and the zoom
  // would stay on.
  bIsBindFiredBulletCamera = false;
  if (mCameraFollower->CameraTopViewMode() && !mCameraFollower->IsWatchedFromAbove()) TriggerCameraTopViewMode();
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(true);
}
void PlayerShipController::Watch(Weak<ShipController> ship, Weak<SceneObject> target, const CameraView& view) {
  // Has to run while the camera is still on the old target: the zoom can be switched only while it
  // looks at a ship.
  LeaveView();
  CameraView full = view;
  full.zoomedFov = ShipData()->cam_fov;
  mCameraFollower->Init(ship, target, full);
  mCameraFollower->SetCameraFollowType(view.follow);
}

void PlayerShipController::SwitchShipCamera() { WatchHull(*this); }

void PlayerShipController::SwitchAntiAircraftGunCamera() {
  // This ends a ride along with a shell, and the next call cuts short a pause that is already
  // running. In other views neither does anything.
  if (bIsBindFiredBulletCamera) UnbindFiredBulletCamera(true);
  ComeBackFromShell();
  Watch(this, GetCacheAntiAircraftGun(), kGunView);
  mHeadFollow.ShowCollimationLine(false);
  TurnAntiAircraftGun(0, GetViewRotation().y);
  SetVisible(false, true);   // her own superstructure would be in the way
}

void PlayerShipController::SwitchCraftCamera(Weak<SceneObject> craft, const CameraView& view) {
  if (!craft) return;
  Watch(nullptr, craft, view);
  mCameraFollower->ResetCamera(true);
}
void PlayerShipController::ControlTheCamera() {
  if (mFreeCamera) return AirforceViewReset();
  mFreeCamera = std::make_unique<BattleCameraController>(*this);
  SwitchCraftCamera(mFreeCamera->GetTransform(), BattleCameraController::kView);
  mHeadFollow.ShowCollimationLine(false);
}
void PlayerShipController::AirforceViewReset() {
  WatchHull(mGameWatchTargetController ? *mGameWatchTargetController : *this);
  mCameraFollower->ResetCamera(true);
}

// The aiming line belongs to her own hull, so it goes out for any other ship, once she is sunk,
// and for submarines.
void PlayerShipController::WatchHull(ShipController& ship) {
  LeaveView();
  mCameraFollower->FollowHull(ship);
  mHeadFollow.ShowCollimationLine(&ship == this && !IsDie() && !IsQianTing());   // torpedoes have lines of their own
}

// Once she is sunk her player may look at others.
void PlayerShipController::SwitchGameWatchShipController(Weak<ShipController> ship) {
  if (!ship || mCameraFollower->CameraKickoffMode()) return;
  ship->SetVisible(true, false);
  ListenTo(ship);
  ship->ResetGameWatch();
  WatchHull(*ship);
  CameraEffectManager::DisableCameraGray();
}
void PlayerShipController::ListenTo(Weak<ShipController> watched) {   // none: herself
  // The old ship is told before the field is overwritten, while she can still be reached through
  // it.
  if (mGameWatchTargetController) mGameWatchTargetController->ABufferManager().SetDataChangeNotify(false);
  mGameWatchTargetController = watched;
  GetActivePlayerController()->ABufferManager().SetDataChangeNotify(true);
}
void PlayerShipController::OnShipRemoved(ShipController& ship) {
  if (mGameWatchTargetController.Get() != &ship) return;
  // Without this the switch below would be refused, as SwitchGameWatchShipController does nothing
  // while zoomed.
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(true);
  if (const auto next = NextToWatch(&ship))
    SwitchGameWatchShipController(next);
  else
    SwitchToMainCamera();
}
void PlayerShipController::SwitchToMainCamera() {
  ListenTo(nullptr);
  SwitchShipCamera();
  mCameraFollower->ResetCamera(true);
}

void PlayerShipController::ResetCamera() {
  if (mCameraFollower->IsCameraLookAtShip()) mCameraFollower->ResetCamera(false);
}
bool PlayerShipController::IsCameraLookAtShip() const {
  return mCameraFollower && mCameraFollower->IsCameraLookAtShip();
}
// Follows the craft or torpedo across the sea but keeps the ship's height: a craft at {10, 30, 5}
// above a ship at height 0 gives {10, 0, 5}. With no target it falls back to the ship.
glm::vec3 PlayerShipController::GetDectectionPostion() const {
  const bool isAway = IsCameraAirforceView() || IsCameraOpenSkyTorpedoView();
  const glm::vec3 eyes =
      isAway && mCameraFollower->GetTarget() ? mCameraFollower->GetTarget()->WorldPosition() : GetPosition();
  return {eyes.x, GetPosition().y, eyes.z};
}

// As a zombie she looks larger: for a moment the camera stands back, and nothing is aimed.
void PlayerShipController::OnChangeZombie() {
  // The base class makes its change at 0.9 s, while the camera stands back between 0.3 s and 1.8
  // s. With a height of 10 and a distance of 60 it goes to 15 and 100, then returns.
  GameManager::TimeManager().RegisteTime(0.9f, {this, [this] { ShipController::OnChangeZombie(); }});
  const float height = ShipData()->view_height, distance = ShipData()->view_distance;
  const auto after = [this](float seconds, bool isBack, float height, float distance) {
    GameManager::TimeManager().RegisteTime(seconds, {this, [=, this] {
                                                       // Set whatever the camera looks at, so the second
                                                       // timer clears it even if the player has switched
                                                       // views in between.
                                                       mStandsBack = isBack;
                                                       if (IsCameraLookAtShip())
                                                         mCameraFollower->UpdateCameraDamping(height, distance);
                                                     }});
  };
  after(0.3f, true, height * 1.5f, distance + 40);
  after(1.8f, false, height, distance);
}

// From above and zoomed: one ends the other.

void PlayerShipController::TriggerCameraTopViewMode() {
  // The two toggles call each other, which comes to an end only because both modes are never on
  // together. Keep each switching the other off before it turns itself on.
  if (mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(false);
  mCameraFollower->ShowTopView();
  mHeadFollow.Update3DLineWidth(mCameraFollower->CameraTopViewMode());
}
void PlayerShipController::TriggerCameraKickoffMode(bool rightNow) {
  if (bIsBindFiredBulletCamera || !mCameraFollower->IsCameraLookAtShip()) return;
  if (mCameraFollower->CameraTopViewMode()) TriggerCameraTopViewMode();
  // Only on the way into the zoom, and only when another ship is being watched.
  if (!mCameraFollower->CameraKickoffMode() && mGameWatchTargetController) mGameWatchTargetController->ResetGameWatch();
  mCameraFollower->TriggerCameraKickoff(rightNow);
}

// The mouse wheel goes through the gears of the zoom, and out of it.
void PlayerShipController::TriggerCameraKickoffModeGear(int steps) {
  if (IsCameraAntiAircraftGun() || mCameraFollower->IsWatchedFromAbove()) return;
  const int gear = mCameraFollower->KickoffGear(steps);
  // Toggles only when gear and mode disagree, with gear 0 meaning no zoom. The toggle may be
  // refused, so the mode is asked again before the gear is set.
  if ((gear > 0) != mCameraFollower->CameraKickoffMode()) TriggerCameraKickoffMode(false);
  if (gear > 0 && mCameraFollower->CameraKickoffMode()) mCameraFollower->SetKickoffGear(gear);
}

// Along with a shell, then a moment where it fell, then back

void PlayerShipController::BindFiredBullet(Weak<SceneObject> shell) {
  // A newer shell replaces the one noted, except while the camera rides along with it.
  if (!bIsBindFiredBulletCamera) mBindFiredBullet = shell;
}
void PlayerShipController::UnbindFiredBullet(Weak<SceneObject> shell) {
  if (shell != mBindFiredBullet) return;
  // Comes before the pointer is cleared, since the shell's last position is where the camera will
  // look.
  UnbindFiredBulletCamera(false);
  mBindFiredBullet = nullptr;
}
void PlayerShipController::BindFiredBulletCamera() {
  if (bIsBindFiredBulletCamera || !mBindFiredBullet) return;
  Watch(this, mBindFiredBullet, kShellView);
  mCameraFollower->ResetCamera(true);   // at once: on the way there her own funnels would be in the picture
  // Set after Watch, which clears it by way of LeaveView.
  bIsBindFiredBulletCamera = true;
}
void PlayerShipController::UnbindFiredBulletCamera(bool rightNow) {
  // Only the first call after a ride gets through, so a second can't start another pause.
  if (!std::exchange(bIsBindFiredBulletCamera, false)) return;
  if (mBindFiredBullet) mCameraFollower->SetAimedTargetPos(mBindFiredBullet->WorldPosition());
  Watch(nullptr, nullptr, kShellPause);
  if (rightNow)
    ComeBackFromShell();
  else
    GameManager::TimeManager().RegisteTime(kShellPauseSeconds, {this, &PlayerShipController::ComeBackFromShell});
}
void PlayerShipController::ComeBackFromShell() {
  // The timer may ring after the player has chosen another view. The follow type has changed by
  // then, and that view is left alone.
  if (Battle().IsGameEnd() || !Follows(FiredBullet_Type)) return;
  SwitchShipCamera();
  mCameraFollower->ResetCamera(true);
  if (mCameraFollower->CameraTopViewMode()) TriggerCameraTopViewMode();
}
