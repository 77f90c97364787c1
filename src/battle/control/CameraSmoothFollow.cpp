// Where the battle's camera goes in each frame.
#include "battle/control/CameraSmoothFollow.h"

#include <glm/gtc/random.hpp>

#include "battle/control/DeveloperWindows.h"
#include "battle/control/angles.h"
#include "battle/ships/GameWatchController.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/surroundings/WeatherControl.h"
#include "battle/weapons/traverse.h"
#include "core/lookups/feature_switches.h"
#include "core/scenes/CameraEffectManager.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "tables/StdMouseWheel.h"
#include "tables/StdWarship.h"

constexpr float kTopHeight = 200, kLowestTopHeight = 50, kZoomedHeight = 2.5f, kMostLookAt = 30;
constexpr int kMostGears = 15;   // that the rules have columns for
constexpr float kRaise = 10;     // of the zoomed view when she aims far

static float Seconds() { return gClock.smoothDelta; }

Weak<CameraSmoothFollow> CameraSmoothFollow::Running() {
  // The player's own ship comes first; a spectator's camera is asked for only without one. Before
  // either exists the result is null.
  if (const auto own = PlayerShipController::GetMainPlayerController()) return own->GetCamFollow();
  const auto spectator = GameWatchController::GetGameWatchController();
  return spectator ? spectator->GetCamFollow() : nullptr;
}

void CameraSmoothFollow::Awake() {
  Object().Add<DeveloperWindows>();
  OnScrolledPast += {this, &CameraSmoothFollow::OnWheel};
}

// What it follows

void CameraSmoothFollow::Init(Weak<ShipController> ship, Weak<SceneObject> target, const CameraView& view) {
  // The same target again changes nothing, not even the view's numbers. A null target does go
  // through, and Follow then lets the camera drift.
  if (target && target == mTarget) return;
  mCamera = &ActorController::GetCachedCamera().Object();
  mShip = ship;
  mTarget = target;
  mCamKickoffFov = view.zoomedFov;
  if (ship) {
    mWatchPos = ship->GetPosition();
    mAntiAircraftGunFov = ship->AntiAircraftCameraFOV;
  }
  // Zero only before the first target. Later the distance and height are eased from the old view
  // to the new one.
  if (!mCurDistance) {
    mCurDistance = view.distance;
    mCurHeight = view.height;
  }   // the first view is there at once
  (IsWatchedFromAbove() ? mCachedTopviewHeight : mHeight) = view.height;   // who looks on goes from ship to ship
  mDistance = view.distance;
  mCachedHeight = view.height;
  mCamOffset = mCachedCamOffset = view.offset;
  mDamping = view.damping;
  // Follow lets the damping grow from 0, so the camera leaves the old target softly instead of
  // jumping.
  mCurDamping = 0;
  mCurLookAtFactor = kMostLookAt;
  Follow(kMostLookAt);
}

// Takes the view from the ship's table row, so her data and mesh must be there before this is
// called.
void CameraSmoothFollow::FollowHull(ShipController& ship) {
  const StdWarship& row = *ship.ShipData();
  Init(&ship, ship.MeshComponent()->GetCachedLookAt(),
       {.offset = row.view_cam_height_offset,
        .distance = row.view_distance,
        .height = row.view_height,
        .zoomedFov = row.cam_fov});
  SetCameraFollowType(Ship_Type);
}

// Stays at the target's own height; callers add what they want on top.
glm::vec3 CameraSmoothFollow::Behind(float heading, float distance) const {
  return mTarget->WorldPosition() - Ahead(heading) * distance;
}

// CameraCollider keeps islands from covering these places. For a hull they are the target and two
// points near bow and stern: with 100 units of length, 45 to each side of the centre, a tenth of
// the body's height above it.
List<glm::vec3> CameraSmoothFollow::Shown() const {
  if (!mTarget) return {};
  List<glm::vec3> places{mTarget->WorldPosition()};
  if (!mShip || mCameraFollowType != Ship_Type) return places;
  const glm::vec3 half = Ahead(mShip->GetBodyRotation().y) * mShip->GetBodySize() * 0.45f,
                  deck = mShip->GetCenterPos() + glm::vec3(0, mShip->MeshComponent()->GetBodyHeight() * 0.1f, 0);
  places.push_back(deck + half);
  places.push_back(deck - half);
  return places;
}

void CameraSmoothFollow::SetCameraFollowType(CameraFollowType type) { mCameraFollowType = type; }
void CameraSmoothFollow::UpdateWeatherEffect() {
  const bool isAbove = bTopViewMode || mCameraFollowType == Torpedo_Type, isDived = mShip && mShip->IsShipDivingDown(),
             isSeen = !isAbove && !isDived;
  // Only a change reaches the weather, so this can be asked in each frame.
  if (std::exchange(mShowsWeather, isSeen) == isSeen) return;
  if (const auto weather = WeatherControl::Instance()) weather->ShowFalling(isSeen);
}

// Towers of both sides are seen from the middle of the map.
float CameraSmoothFollow::TargetHeading() const {
  const float heading = HeadingOf(*mTarget);
  // Towers at x of 0 or more get the heading mirrored: 30 degrees become 150.
  return mShip && mShip->IsMobaTower() && mTarget->WorldPosition().x >= 0 ? 180 - heading : heading;
}

void CameraSmoothFollow::ResetCamera(bool rightNow) {
  if (!mTarget || !mCamera) return;
  // Starts three distances behind, so that the camera then closes in on its target; the watcher's
  // reset below starts nearer than the usual distance.
  mCamera->SetWorldPosition(Behind(HeadingOf(*mTarget), 3 * mDistance) + glm::vec3(0, mHeight, 0));
  LookAt(mCachedLookAt = mTarget->WorldPosition() + glm::vec3(0, mCamOffset, 0));
  if (rightNow) {
    mCurLookAtFactor = kMostLookAt;
    mCurDamping = mDamping;
  }
  Follow(rightNow ? 30 : 50);   // harder where the damping may still be low, after a change of target
}
void CameraSmoothFollow::ResetWatcherCamera() {
  if (!mTarget || !mCamera) return;
  mCamera->SetWorldPosition(Behind(HeadingOf(*mTarget), 0.75f * mDistance) + glm::vec3(0, mHeight, 0));
  Follow(5);
}
// Jumps to the given heading without easing. The camera isn't turned here: the stored look-at
// point takes effect with the next view that eases from it.
void CameraSmoothFollow::UpdateCameraAngle(float heading) {
  if (!mTarget || !mCamera) return;
  mCamera->SetWorldPosition(Behind(heading, mDistance) + glm::vec3(0, mHeight, 0));
  mCachedLookAt = mTarget->WorldPosition() + glm::vec3(0, mCamOffset, 0);
}

void CameraSmoothFollow::LookAt(glm::vec3 place) {
  // Gives pitch and heading without roll. A place above the camera gives a negative pitch: with
  // way.y at 0.5 it is -30 degrees. If the camera stands on the place there is no direction, and
  // the angles stay.
  const glm::vec3 way = Normalized(place - mCamera->WorldPosition());
  if (way != glm::vec3(0)) mCamera->SetAngles({-glm::degrees(std::asin(way.y)), HeadingOf(way), 0});
}

// In each frame

void CameraSmoothFollow::UpdateCamera() {
  if (!mCamera) return;
  UpdateWeatherEffect();
  // The order matters. Follow or a script sets the camera's place and angles, and Shake is laid
  // over the result; done earlier, its turn would be overwritten by LookAt.
  Follow(1);
  RunScripts();
  if (!mTarget) return;
  Shake();
  UpdateFieldOfView();
}

// Follow stops while this holds, so that it doesn't pull against a script. The wait flag alone
// keeps the camera where the last script left it.
bool CameraSmoothFollow::HasScript() const {
  return mFly.isOn || mPush.isOn || mZoom.isOn || mOrbit.isOn || bTriggerPveCameraWait;
}

void CameraSmoothFollow::Follow(float factor) {
  if (!mCamera || HasScript()) return;
  if (!mTarget) return Drift();
  const bool isAnti = mCameraFollowType == AntiAircraftGun_Type;
  // True in the one frame after the gun's view was left. The eased values are set to their goals,
  // so the usual view is back without a slow start.
  if (std::exchange(mPreIsAnti, isAnti) && !isAnti) {
    mCurLookAtFactor = kMostLookAt;
    mCurDamping = mDamping;
    mCurDistance = mDistance;
  }
  // Drift counts this down once the target is gone, so it is filled up again as long as there is
  // one.
  mAimedDeltaTimeFactor = 1;
  // All easing below goes by the damping of the frame before; it is raised only afterwards.
  const float part = mCurDamping * Seconds();
  mCurDistance = Ease(mCurDistance, mDistance, Seconds() * 0.5f);
  mCurDamping = Ease(mCurDamping, mDamping, Seconds() * 0.5f);
  mCurLookAtFactor = Ease(mCurLookAtFactor, kMostLookAt, Seconds() * 0.25f);
  // Returns before the height is eased: the zoomed view uses mHeight directly, and mCurHeight
  // keeps the usual view's value for the way back.
  if (bEnableKickoff) return FollowZoomed(part);

  // Measured in damping times seconds, not in seconds: at a damping of 5 the 3 that ShowTopView
  // sets last 0.6 seconds. Meanwhile the height follows eight times as fast.
  mQuickDescent -= part;
  const bool isQuick = mQuickDescent > 0 || IsCameraLookAtShip();
  mCurHeight = isAnti ? mHeight : Ease(mCurHeight, mHeight, part * (isQuick ? 2 : 0.25f));
  if (IsWatchedFromAbove()) {
    ZoomFromAbove(part);
    // A watcher who has picked a place looks down on it. Otherwise the target is still followed,
    // from the height just set.
    if (bWatchHandleCamera) return FollowFromAbove(part);
  }
  isAnti ? LookAlong() : FollowBehind(part, factor);
}

void CameraSmoothFollow::Drift() {   // the pull ends within a second
  mAimedDeltaTimeFactor -= Seconds();
  const float part = Seconds() * 0.25f * mAimedDeltaTimeFactor;
  mCamera->SetWorldPosition(Ease(mCamera->WorldPosition(), mAimedTargetPos, part));
}
// Place and angles are set without easing, so that the view doesn't lag behind the gun's
// direction.
void CameraSmoothFollow::LookAlong() {
  mCachedLookAt = mTarget->WorldPosition() + glm::vec3(0, mCamOffset, 0);
  mCamera->SetWorldPosition(mCachedLookAt - AheadOf(*mTarget) * mCurDistance + glm::vec3(0, mCurHeight, 0));
  LookAt(mCachedLookAt);
}
void CameraSmoothFollow::FollowBehind(float part, float factor) {
  const glm::vec3 target = mTarget->WorldPosition(), now = mCamera->WorldPosition(),
                  wanted = target - Ahead(TargetHeading()) * mCurDistance + glm::vec3(0, mCamOffset + mCurHeight, 0);
  const glm::vec3 next = Ease(now, wanted, part * factor);
  // Height is eased 3.5 times as fast as the way over the water.
  mCamera->SetWorldPosition({next.x, Ease(now.y, wanted.y, factor * 3.5f * part), next.z});
  const glm::vec3 look = target + glm::vec3(0, mCamOffset, 0);
  // The look-at point has its own easing. After a zoom mCurLookAtFactor starts from 0, so the view
  // swings gently first and then catches up.
  mCachedLookAt = Ease(mCachedLookAt, look, factor * 0.5f * part * mCurLookAtFactor);
  LookAt(mCachedLookAt);
}

// Close behind the ship's head. Her own player looks at what he aims at, and from higher up if that is far.
void CameraSmoothFollow::FollowZoomed(float part) {
  const SceneObject& anchor = mShip ? *mShip->MeshComponent()->GetCachedLookAt() : *mTarget;
  const glm::vec3 ahead = AheadOf(anchor), place = anchor.WorldPosition();
  // For other ships the aim is a point at spyglass range ahead, and without a ship one 100 units
  // ahead.
  glm::vec3 aim = place + ahead * (mShip ? mShip->SpyglassRange() : 100);
  // Taken from the stored offset each time; otherwise the raise below would add up from frame to
  // frame.
  mCamOffset = mCachedCamOffset;
  if (const auto own = dynamic_cast<PlayerShipController*>(mShip.Get())) {
    aim = own->GetHeadFollow().CamVisualCollimationWorldPos();
    // A factor of 0.2 raises the view by 5 units; from 0.4 on it stays at the full 10.
    mCamOffset += kRaise * glm::clamp(own->GetHeadFollow().TargetVisualCollimationFactor() * 2.5f, 0.f, 1.f);
  }
  const glm::vec3 wanted = place - ahead * mCurDistance + glm::vec3(0, mHeight + mCamOffset, 0);
  mCamera->SetWorldPosition(Ease(mCamera->WorldPosition(), wanted, part));
  LookAt(mCachedLookAt = Ease(mCachedLookAt, aim, part * mCurLookAtFactor * 2));
}

// Spectators may come nearer, with two fingers or the wheel.
bool CameraSmoothFollow::IsWatchedFromAbove() const {
  const auto own = PlayerShipController::GetMainPlayerController();
  // A living player has the view from above too, but at a fixed height; only a spectator or a sunk
  // player may change it.
  return bTopViewMode && (Datas<Arena>().IsGameWatch || (own && own->IsDie()));
}
void CameraSmoothFollow::OnWheel(float steps) {
  constexpr float kStep = 15;   // units
  // One step from 200 leads to 185; the limits are 50 and 200.
  if (IsWatchedFromAbove()) mHeight = glm::clamp(mHeight - kStep * steps, kLowestTopHeight, kTopHeight);
}
void CameraSmoothFollow::ZoomFromAbove(float part) {
  const List<TouchPoint> fingers = FingersDown();
  const float apart = fingers.size() > 1 ? glm::distance(fingers[0].point, fingers[1].point) : 0;
  // Zero while fewer than two fingers are down, so the first frame of a pinch has nothing to
  // compare with and moves nothing.
  const float before = std::exchange(mFingersApart, apart);
  // The pinch below may go past the limits; this draws the height back within them over the next
  // frames.
  mHeight = Ease(mHeight, glm::clamp(mHeight, kLowestTopHeight, kTopHeight), part * 5);
  // Only the direction counts, not how far the fingers moved: apart comes nearer, together goes
  // up.
  if (before > 0 && apart > 0 && before != apart) mHeight += part * (apart > before ? -25 : 25);
}
void CameraSmoothFollow::FollowFromAbove(float part) {
  mCamera->SetWorldPosition({mWatchPos.x, mCamOffset + mCurHeight, mWatchPos.z});
  const glm::vec3 angles = mCamera->Angles();
  // Turns with the ship's view and leaves pitch and roll alone. Without a ship the goal is the
  // present angle, so nothing turns.
  const float view = mShip ? mShip->GetViewRotation().y : angles.y;
  mCamera->SetAngles({angles.x, EaseAngle(angles.y, view, part), angles.z});
}

// Other views

void CameraSmoothFollow::ShowTopView() {
  bTopViewMode = !bTopViewMode;
  if (bTopViewMode) {
    // The usual height is kept for the way back. While a watcher is above, Init writes the height
    // of each newly followed ship there instead, so he comes down to the right one.
    mCachedTopviewHeight = std::exchange(mHeight, kTopHeight);
    mDamping = 2.5f;
  } else {
    mHeight = mCachedTopviewHeight;
    mDamping = 5;
    // Makes Follow bring the camera down fast; at its usual pace the way from 200 would take long.
    mQuickDescent = 3;
    bWatchHandleCamera = false;
  }
}
void CameraSmoothFollow::SetWatchHandleCamera(bool isOn, glm::vec3 place) {
  bWatchHandleCamera = isOn;
  mWatchPos = place;
}

void CameraSmoothFollow::TriggerCameraKickoff(bool rightNow) {
  // Both factors start from 0 so that the field of view and the look-at point set off slowly, on
  // the way in as well as out.
  mCameraKickoffFactor = 0;
  mCurLookAtFactor = 0;
  bEnableKickoff = !bEnableKickoff;
  if (bEnableKickoff) {
    mCachedHeight = std::exchange(mHeight, kZoomedHeight);
    mCachedCamOffset = mCamOffset;
    mZoomedFov = mCamKickoffFov;
    // The mode is already on here, so the steps are added to the old gear; 15 more always ends at
    // the highest gear the rules allow.
    nEnableKickoff = KickoffGear(kMostGears);
  } else {
    mHeight = mCachedHeight;
    // FollowZoomed may have raised the offset for a far aim; this takes that back.
    mCamOffset = mCachedCamOffset;
  }
  // Leaves out the easing, on the way out only.
  if (!bEnableKickoff && rightNow) ActorController::GetCachedCamera().fieldOfView = ActorController::CameraFOV;
  CameraEffectManager::UpdateCameraBloom(bEnableKickoff ? 0 : CameraEffectManager::kUsualBloom);
  PlayerShipController::PlayerAddLocEffectNotify(kSpyglassNotice);
}

// The rules say how many gears there are, and how much of the way to the full zoom each of them goes.
static Row<StdMouseWheel> WheelRule() { return FindMetaData<StdMouseWheel>(1); }
// Works out a gear without setting it. Outside the zoom it counts from 0. With five gears, one
// step from gear 2 gives 3, and four steps back give 0. Without a rule the answer is 0.
int CameraSmoothFollow::KickoffGear(int steps) const {
  const auto rule = WheelRule();
  const int most = rule ? glm::clamp(rule->forwardMaxTimes, 0, kMostGears) : 0;
  return glm::clamp((bEnableKickoff ? nEnableKickoff : 0) + steps, 0, most);
}
// Gears count from 1 and the list from 0, so the gear must lie between 1 and the number of
// distances, and the rule must exist. KickoffGear can answer 0, which doesn't belong here.
void CameraSmoothFollow::SetKickoffGear(int gear) {
  const List<int> distances = GetPropertyList<int>(*WheelRule(), "distance");
  nEnableKickoff = gear;
  mCameraKickoffFactor = mCurLookAtFactor = 0;
  // The distances are ten-thousandths of the way: 5000 lies halfway, so between 45 and 15 degrees
  // it gives 30.
  mZoomedFov = glm::mix(ActorController::CameraFOV, mCamKickoffFov, distances[gear - 1] / 10000.f);
}

void CameraSmoothFollow::UpdateFieldOfView() {   // begins gently
  // A zoom script writes the field of view itself; easing it here as well would pull it back.
  if (mZoom.isOn) return;
  mCameraKickoffFactor += Seconds() * 3;
  const bool isAnti = mCameraFollowType == AntiAircraftGun_Type && mAntiKickoff;
  // The spyglass goes before the gun's view, and that before the usual one.
  const float wanted = bEnableKickoff ? mZoomedFov : isAnti ? mAntiAircraftGunFov : ActorController::CameraFOV;
  Camera& camera = ActorController::GetCachedCamera();
  camera.fieldOfView = Ease(camera.fieldOfView, wanted, Seconds() * mCameraKickoffFactor * 5);
}

// Shots and hits

void CameraSmoothFollow::EnableShootEffect(float seconds, float size) {
  // A shot that follows the last effect too soon is left out, so quick salvos don't keep the
  // camera jumping.
  if (gClock.seconds - mShootTime < seconds) return;
  mShootTime = gClock.seconds;
  mShootFactor = size;
  // Less in the zoomed view, where a narrow field makes the same movement look bigger.
  mShakeValue = bEnableKickoff ? 0.005f : 0.015f;
}
void CameraSmoothFollow::EnableShakeEffect(float size) { mShakeValue = bEnableKickoff ? 0.02f : size; }

void CameraSmoothFollow::Shake() {
  // The kick goes down along the camera's own axis. Taking the value also clears it, so it lasts a
  // single frame; it happens even where the shaking below is off.
  mCamera->position -= mCamera->rotation * glm::vec3(0, std::exchange(mShootFactor, 0.f), 0);
  if (mShakeValue <= 0 || AuditIsOpen()) return;   // stores are shown no marks of hits either
  mCamera->position += glm::ballRand(mShakeValue);
  const glm::vec4 off = glm::linearRand(glm::vec4(-0.2f * mShakeValue), glm::vec4(0.2f * mShakeValue));
  // Adding noise to a rotation changes its length, so it has to be normalized before use.
  mCamera->rotation = glm::normalize(mCamera->rotation + glm::quat(off.w, off.x, off.y, off.z));
  // A shot's 0.015 is gone after 0.15 seconds of real time, even if the battle's clock runs
  // slower.
  mShakeValue -= 0.1f * gClock.unscaledDelta;
}

// Scripts

void CameraSmoothFollow::TriggerPveCamera(glm::vec3 from, glm::vec3 to, float speed, Callback back) {
  // Each trigger is a switch: called while its script runs, it ends that script and ignores the
  // new arguments.
  if (mFly.isOn) return mFly.End();
  mFly = {true, speed, back};
  mLookPosition = from;
  mBeLookPosition = to;
}
void CameraSmoothFollow::TriggerPveCameraPuPl(float distance, float speed, Callback back) {
  if (mPush.isOn) {
    // The push has changed mDistance, so ending it must put the old one back, or Follow would stay
    // at the longer distance.
    mDistance = mCackDistance;
    return mPush.End();
  }
  mPush = {true, speed, back};
  mCackDistance = mDistance;
  mDistance += distance;
  mPushTo = mCamera->WorldPosition() - AheadOf(*mCamera) * mDistance;   // by the usual distance and the asked one
}
void CameraSmoothFollow::TriggerPveCameraZoom(float speed, float fov, Callback back) {
  if (mZoom.isOn) return mZoom.End();
  mZoom = {true, speed, back};
  mZoomTo = fov;
}
void CameraSmoothFollow::TriggerPVECameraRotate(float degreesASecond, float angle, Callback back) {
  if (mOrbit.isOn) return mOrbit.End();
  mOrbit = {true, degreesASecond, back};
  mOrbitLeft = angle;
}

void CameraSmoothFollow::StopScripts() {
  // Has to come before the scripts are cleared, while it is still known that a push had changed
  // the distance.
  if (mPush.isOn) mDistance = mCackDistance;
  for (Script* script : {&mFly, &mPush, &mZoom, &mOrbit}) *script = {};
  bTriggerPveCameraWait = false;
}

void CameraSmoothFollow::RunScripts() {
  // Moves one step and tells how far is left, so the callers can end when they are near enough;
  // easing alone closes in ever more slowly.
  const auto goTo = [&](glm::vec3 place, float speed) {
    mCamera->SetWorldPosition(Ease(mCamera->WorldPosition(), place, Seconds() * speed));
    return glm::distance(mCamera->WorldPosition(), place);
  };
  if (mFly.isOn) {
    const bool isThere = goTo(mLookPosition, mFly.speed) < 5;
    LookAt(mCachedLookAt = Ease(mCachedLookAt, mBeLookPosition, Seconds() * mFly.speed * 50));
    if (isThere) mFly.End();
  } else if (mPush.isOn && goTo(mPushTo, mPush.speed) < 3) {
    // The push is on, so this takes the ending branch, which restores the distance; the arguments
    // aren't used.
    TriggerPveCameraPuPl(0, 0, {});
  }
  if (mZoom.isOn) {
    float& fov = ActorController::GetCachedCamera().fieldOfView;
    fov = Ease(fov, mZoomTo, Seconds() * mZoom.speed);
    if (std::abs(fov - mZoomTo) < 1) mZoom.End();   // what was reached stays
  }
  if (mOrbit.isOn) {
    const float turn = Seconds() * mOrbit.speed;
    // Turns the camera round a vertical line through the look-at point, so its height and distance
    // stay. At 30 degrees a second an angle of 90 takes three seconds.
    const glm::quat spin = glm::angleAxis(glm::radians(turn), glm::vec3(0, 1, 0));
    mCamera->SetWorldPosition(mCachedLookAt + spin * (mCamera->WorldPosition() - mCachedLookAt));
    LookAt(mCachedLookAt);
    if ((mOrbitLeft -= turn) <= 0) mOrbit.End();
  }
}
