// Turns the camera round the ship on show, always a little behind the finger.
#include "lobby/showcase/DepotCameraFollow.h"

#include <cmath>

#include <glm/gtc/random.hpp>

#include "battle/control/angles.h"
#include "core/lookups/ship_names.h"
#include "data/global/matches/team.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"
#include "engine/world/camera.h"
#include "lobby/showcase/CastingShip.h"
#include "lobby/showcase/DepotShipController.h"
#include "lobby/showcase/harbour.h"
#include "tables/StdWarship.h"

// Moves the cached camera, in one mode at a time: UpdateCamera() tries the shake, the close look
// at a part, the bullet and the guild boss, and else orbits, where the launch is handled too. The
// setters choose targets and distances, and the modes mostly ease towards them by the time of the
// frame. mTargetPos is the shared pivot, which SlidePivot() and LookClosely() themselves move.
// mDefualtDistance is the base from which the limits are worked out, mDistance what the orbit uses
// now.
constexpr float kCastingFactor = 3;   // that the camera stays farther from a ship that is being cast
constexpr glm::vec3 kStart{0.84f, 2.54f, 17.79f}, kStartAngles{6.92f, -164.6f, 0};

// Called again each frame from the value reached, it slows down as it nears: from 10 to 20 with a
// part of 0.25 gives 12.5, then 14.375. The clamp lets a long frame land on the target, not beyond
// it.
template <class T>
static T Ease(T from, T to, float part) {
  return from + (to - from) * glm::clamp(part, 0.f, 1.f);
}
static glm::vec3 Ahead(const SceneObject& object) { return object.rotation * glm::vec3(0, 0, 1); }
// Normalizing a vector of no length would divide by zero, so callers get a zero vector to test
// for.
static glm::vec3 Direction(glm::vec3 way) { return glm::length(way) > 0.00001f ? glm::normalize(way) : glm::vec3(0); }

DepotCameraFollow::DepotCameraFollow(DepotShipController& controller)
    : mController(controller), mCameraTram(&ActorController::GetCachedCamera().Object()) {
  ResetCameraFollow();
  TakeStartPose();
  mTargetPos = &DepotShipController::GetCamTarget();
  // Noted before SlidePivot() starts to move the target: GoRound() needs the unmoved place to find
  // the ship's ends again.
  mDefaultPos = mTargetPos->WorldPosition();
  SetEnds(controller, mDefaultPos);
  ClearViewOf(nullptr, glm::vec3(0));
  OnScrolledPast += {this, &DepotCameraFollow::OnWheel};
}

void DepotCameraFollow::SetEnds(const ShipController& ship, glm::vec3 middle) {
  const glm::vec3 half = Ahead(*ship.GetTransform()) * ship.GetBodySize() / 2.f;
  mOffsetS = middle + half;
  mOffsetE = middle - half;
}

void DepotCameraFollow::ResetCameraFollow() {
  // A ship with Distance 10 gets a base of 8 and starts at 6.4; one with 15 gets 12 and starts at
  // 9.5. Orbit() then eases the base up to the full Distance.
  mDefualtDistance = mController.CamParameter().Distance * 0.8f;
  if (mDefualtDistance > 9.5f)
    mDistance = 9.5f;
  else if (mDefualtDistance < 9.5f)
    mDistance = mDefualtDistance * 0.8f;
}

void DepotCameraFollow::TakeStartPose() {
  mCameraTram->position = kStart;
  mCameraTram->SetAngles(kStartAngles);
}
void DepotCameraFollow::RetCameraPosition() {
  ResetCameraFollow();
  TakeStartPose();
}

void DepotCameraFollow::SetDistance(float distance, glm::vec3 place, glm::vec3 angles) {
  mDefualtDistance = mDistance = distance;
  mCameraTram->position = place;
  mCameraTram->SetAngles(angles);
}

void DepotCameraFollow::SetPaintTarget(glm::vec3 place, Weak<SceneObject> target) {
  mPaintTargetPos = target;
  mTargetPos = target ? target : Weak<SceneObject>(&DepotShipController::GetCamTarget());
  // 0.4 of the base is also the nearest that KeepDistance() lets stand, so it does not push the
  // camera out again.
  mDistance = target ? mDefualtDistance * 0.4f : mDefualtDistance;
  if (target) target->SetWorldPosition(place);
}
void DepotCameraFollow::SetPaintTargetDecal(bool seesSide) {
  if (!seesSide) return GoBack();
  KeepPlace();
  mCameraTram->SetAngles({mCameraTram->Angles().x, 50, 0});
}
void DepotCameraFollow::SetOutlineZoomObj(Weak<SceneObject> object) {
  mLookTarget = object;
  object ? KeepPlace() : GoBack();
  ClearViewOf(nullptr, glm::vec3(0));
}

void DepotCameraFollow::KeepPlace() {
  // Only the first call counts: a second one during a close view would store that view, and
  // GoBack() would return to it.
  if (!mBefore) mBefore = {mCameraTram->position, mCameraTram->Angles()};
}
void DepotCameraFollow::GoBack() {   // at once: on its way over the sheds it would rise
  if (!mBefore) return;
  mCameraTram->position = mBefore->first;
  mCameraTram->SetAngles(mBefore->second);
  mBefore.reset();
}

void DepotCameraFollow::SetGuildBossTarget(glm::vec3 place, glm::vec3 angles, Weak<SceneObject> target) {
  mGuildBoss = target;
  mGuildBossPos = place;
  mGuildBossAngles = angles;
}
void DepotCameraFollow::SetBulletTracker(Weak<SceneObject> bullet, float distance, glm::vec3 way, float distanceRate,
                                         float lookRate) {
  mBullet = bullet;
  mDistance = distance;
  mBulletWay = way;
  mBulletDistanceRate = distanceRate;
  mBulletLookRate = lookRate;
  // The chase starts at the pivot, not where the orbit left the camera. A null bullet ends the
  // mode without moving it.
  if (bullet && mTargetPos) mCameraTram->position = mTargetPos->WorldPosition();
}

// Round the ship that is being cast, or her launch. She is much larger, and far away.
void DepotCameraFollow::SetSuperCastingTarget(Weak<SceneObject> target) {
  mSuperCastingTarget = target;
  GoRound(target);
}
void DepotCameraFollow::SetSuperEffectTarget(Weak<SceneObject> target) {
  mSuperEffectTarget = target;
  // Starts the wait in SeeLaunch() anew, so that she slides again at this launch.
  mSuperTargeAngleTime = 0;
  GoRound(target);
}
void DepotCameraFollow::GoRound(Weak<SceneObject> casting) {
  // Without a CastingShip there are no ends to measure, so pivot and distance stay as they were.
  if (casting && !CastingShip::sCurrent) return;
  if (casting)
    SetEnds(CastingShip::sCurrent->Ship(), casting->WorldPosition());
  else {
    SetEnds(mController, mDefaultPos);
    mPaintTargetPos = nullptr;
  }
  mTargetPos = casting ? casting : Weak<SceneObject>(&DepotShipController::GetCamTarget());
  // A base of 9 gives 27. KeepDistance() applies the same factor while mSuperCastingTarget is set,
  // or it would draw the camera back in.
  mDistance = mDefualtDistance * (casting ? kCastingFactor : 1);
  mDetlaTimeFactor = 0;
}
void DepotCameraFollow::SeeLaunch(float seconds) {
  constexpr float kWait = 2;   // seconds until she slides
  // Taken before the time is added, so the slide is set off only in the frame that crosses the
  // limit: from 1.99 to 2.01 it is, from 2.01 to 2.03 no more.
  const bool waits = mSuperTargeAngleTime <= kWait;
  mSuperTargeAngleTime += gClock.delta;
  if (waits && mSuperTargeAngleTime > kWait && CastingShip::sCurrent) CastingShip::sCurrent->SetCastingShipDeep(true);
  mCameraTram->position = Ease(mCameraTram->position, mSuperEffectTarget->WorldPosition(), seconds * 2);
  LookAt(mCameraTram->position + Ease(Ahead(*mCameraTram), Ahead(*mSuperEffectTarget), seconds * 2));
}

void DepotCameraFollow::UpdateCameraRotation(float speed) {
  // Multiplied from the right, this turns about the camera's own upward axis; Turn() uses the
  // world's.
  mCameraTram->rotation *= glm::angleAxis(glm::radians(speed * gClock.delta), glm::vec3(0, 1, 0));
}

void DepotCameraFollow::EnableShootEffect() {
  // Shots less than a quarter of a second after the last kick give none; a negative mLastKick lets
  // the first through.
  if (mLastKick >= 0 && gClock.seconds - mLastKick < 0.25) return;
  mLastKick = gClock.seconds;
  mKicks = true;
}
void DepotCameraFollow::UpdateCameraShoot() {
  // Drops the camera once by 0.15 along its own upward axis, and the easing in Orbit() brings it
  // back. As only Orbit() calls this, a kick from another mode waits for it.
  if (std::exchange(mKicks, false)) mCameraTram->position -= mCameraTram->rotation * glm::vec3(0, 0.15f, 0);
}
void DepotCameraFollow::EnableShakeEffect(float amplitude) { mShakeValue = amplitude; }

void DepotCameraFollow::UpdateCamera() {
  const float seconds = gClock.smoothDelta;
  if (UpdateCameraShake()) return;
  if (mLookTarget) return LookClosely(seconds);
  // Grows by 4 a second up to 30, so after a reset to 0 the orbit takes hold gently and is at full
  // strength after 7.5 seconds.
  mDetlaTimeFactor = std::min(mDetlaTimeFactor + seconds * 4, 30.f);
  if (mBullet) return FollowBullet(seconds);
  if (!mGuildBoss) return Orbit(seconds);
  mCameraTram->position = mGuildBossPos;
  mCameraTram->SetAngles(mGuildBossAngles);
  // Replaces the angles just set, which remain only if the boss is at the camera's own place.
  LookAt(mGuildBoss->WorldPosition());
}

void DepotCameraFollow::LookAt(glm::vec3 point) {
  const glm::vec3 way = Direction(point - mCameraTram->position);
  // A point at the camera itself gives no direction, and the rotation is kept. The left-handed
  // form matches Ahead(), which takes +z as forward.
  if (way != glm::vec3(0)) mCameraTram->rotation = glm::quatLookAtLH(way, {0, 1, 0});
}

// It rises to its place two units above the way faster than it comes closer.
void DepotCameraFollow::FollowBullet(float seconds) {
  mBulletDistance = Ease(mBulletDistance, mDistance, seconds * mBulletDistanceRate);
  const glm::vec3 bullet = mBullet->WorldPosition();
  const glm::vec3 place = bullet - mBulletWay * mBulletDistance + glm::vec3(0, 2, 0);
  glm::vec3& camera = mCameraTram->position;
  // Worked out before `camera`, a reference to the position, is overwritten. In a frame of 0.02
  // seconds the height covers 0.35 of its way, the rest 0.1.
  const float height = Ease(camera.y, place.y, seconds * 17.5f);
  camera = Ease(camera, place, seconds * 5);
  camera.y = height;
  mBulletLook = Ease(mBulletLook, bullet, seconds * mBulletLookRate * 0.5f);
  LookAt(mBulletLook);
}

bool DepotCameraFollow::UpdateCameraShake() {
  if (mShakeValue <= 0) return false;
  mCameraTram->position += glm::ballRand(mShakeValue);
  for (int i = 0; i < 4; ++i) mCameraTram->rotation[i] += glm::linearRand(-mShakeValue, mShakeValue) * 0.2f;
  // The random shifts of the four components leave a quaternion that is no longer of unit length,
  // and so no pure rotation.
  mCameraTram->rotation = glm::normalize(mCameraTram->rotation);
  // Falls by 0.1 a second: an amplitude of 0.2 shakes for two seconds, during which no other mode
  // moves the camera.
  mShakeValue -= gClock.delta * 0.1f;
  return true;
}

// From outside the ship's side that the part is on.
void DepotCameraFollow::LookClosely(float seconds) {
  const bool isSubmarine = mController.ShipData()->type == Ship_Type_QianTing;
  const SceneObject& ship = *mController.GetTransform();
  const glm::vec3 part = mLookTarget->WorldPosition(), ahead = Ahead(ship), right = ship.rotation * glm::vec3(1, 0, 0);
  const glm::vec3 inwards =
      Direction(mController.MeshComponent()->GetRayCaster(2)->WorldPosition() - glm::vec3(part.x, 2, part.z));
  const float side = isSubmarine ? 0 : glm::dot(inwards, right);
  const bool isOnMiddleLine = side != 0 && std::abs(side) < 0.0001f;
  // A negative side means that the way inwards leads to the ship's left, so the part is on her
  // right. The two yaws are 180 degrees apart, which puts the camera on opposite sides; a
  // submarine has side 0 and gets 25.
  const float yaw = side < 0 && !isOnMiddleLine ? -155 : 25;
  // For a part on the middle line with the ray caster's place ahead of it, the camera looks one
  // unit further astern.
  const float back = isOnMiddleLine && glm::dot(ahead, inwards) >= 0 ? 1 : 0;

  mLookTargetPos = Ease(mLookTargetPos, part - ahead * back, seconds * 5);
  mTargetPos->SetWorldPosition(mLookTargetPos);
  mDefualtDistance = Ease(mDefualtDistance, 3.f, seconds * 5);
  const glm::vec3 way = glm::angleAxis(glm::radians(yaw), glm::vec3(0, 1, 0)) * glm::vec3(0, 0, 1);
  glm::vec3 place = part - way * mDefualtDistance;
  place.y = isSubmarine ? 1.5f : place.y + 0.75f;
  mCameraTram->position = Ease(mCameraTram->position, place, seconds * 1.5f);
  // Held at 0 during the close look, so that the orbit afterwards starts gently.
  mDetlaTimeFactor = 0;
  LookAt(mLookTargetPos);
  ClearViewOf(mLookTarget, mCameraTram->position);
}

void DepotCameraFollow::Orbit(float seconds) {
  const CameraFollowParameter& ship = mController.CamParameter();
  mDefualtDistance = Ease(mDefualtDistance, ship.Distance, seconds);
  FollowDrag(seconds);
  if (mSuperEffectTarget) return SeeLaunch(seconds);
  if (!mTargetPos) return;
  mLookTargetPos = mTargetPos->WorldPosition();
  Turn(seconds * (ship.TestAotoMove ? ship.TestAotoSpeed : mCachedMoveDetal.x));
  // A painted spot or a ship being cast has a pivot of its own, which must not slide along this
  // ship.
  if (!mPaintTargetPos && !mSuperCastingTarget) SlidePivot();
  mDistance -= seconds * GetZoomFactor();
  KeepDistance(seconds);
  Pitch(seconds);
  // Comes after Turn() and Pitch(), since the place behind the pivot depends on the final
  // direction of view.
  mCameraTram->position = Ease(mCameraTram->position, mTargetPos->WorldPosition() - Ahead(*mCameraTram) * mDistance,
                               seconds * mDetlaTimeFactor * 5);
  UpdateCameraShoot();
}

void DepotCameraFollow::FollowDrag(float seconds) {
  constexpr glm::vec2 kPush{0.14f, 0.1f};   // degrees a second, for each pixel
  const glm::vec2 drag = GetTouchMoveFactor();
  const bool rests = drag == glm::vec2(0);
  // This is a speed, not a way: a drag of 100 pixels sideways adds 14 degrees a second, and the
  // view swings on after the finger rests, slowing twice as fast as during a drag.
  mCachedMoveDetal = Ease(mCachedMoveDetal, glm::vec2(0), seconds * (rests ? 2 : 1)) + drag * kPush;
}

void DepotCameraFollow::Turn(float degrees) {
  const glm::quat round = glm::angleAxis(glm::radians(degrees), glm::vec3(0, 1, 0));
  // Place and rotation turn by the same angle, so the pivot keeps its position in the picture.
  mCameraTram->position = mLookTargetPos + round * (mCameraTram->position - mLookTargetPos);
  mCameraTram->rotation = round * mCameraTram->rotation;
}

// Seen from ahead the bow is in the middle, seen from astern the stern.
void DepotCameraFollow::SlidePivot() {
  // Looking the same way as the target gives 1, the stern; against it 0, the bow; from abeam, at
  // 90 degrees, 0.5 and the middle.
  const float part = (180 - AngleBetween(Ahead(*mCameraTram), Ahead(*mTargetPos))) / 180;
  const float height = mController.CamParameter().CamOffset * 1.5f;
  mTargetPos->SetWorldPosition(Ease(mOffsetS, mOffsetE, part) + glm::vec3(0, height, 0));
}

void DepotCameraFollow::KeepDistance(float seconds) {
  const float base = mDefualtDistance * (mSuperCastingTarget ? kCastingFactor : 1);
  // With a base of 10 the camera may be 4 to 15 away, and 12 to 45 from a ship being cast. Beyond
  // that it is eased back, not stopped, so a zoom gives a little and returns.
  const float nearest = base * 0.4f, farthest = base * 1.5f;
  if (mDistance < nearest) mDistance = Ease(mDistance, nearest, seconds * 5);
  if (mDistance > farthest) mDistance = Ease(mDistance, farthest, seconds * 5);
}

void DepotCameraFollow::Pitch(float seconds) {
  const glm::vec3 angles = mCameraTram->Angles();
  // Angles above 180 are made negative for the limits below: 350 becomes -10, which is raised to 0
  // and then eased towards 2.5.
  float down = (angles.x > 180 ? angles.x - 360 : angles.x) - mCachedMoveDetal.y * seconds;
  if (down > 60) down = Ease(down, 60.f, seconds * 5);
  if (down < 2.5f) down = Ease(std::max(down, 0.f), 2.5f, seconds * 5);
  // The least angle over the sheds is applied last, so it overrides the limits above.
  mCameraTram->SetAngles({std::max(down, LookOverSheds(mCameraTram->position)), angles.y, 0});
}

glm::vec2 DepotCameraFollow::GetTouchMoveFactor() {
  mZoomTimeDelta -= gClock.delta;
  const List<TouchPoint> fingers = FingersDown();
  const bool isMatchNear = bool(Datas<MatchSearch>().MatchEnterData);   // its screens leave the ship to the finger
  if (fingers.size() != 1 || (!isMatchNear && ObjectAt(fingers[0].point))) {
    // Forgotten, so that the next drag starts from its own first point and not with a jump from
    // the old one.
    mLastTouchPosition.reset();
    return glm::vec2(0);
  }
  const glm::vec2 point = fingers[0].point, last = mLastTouchPosition.value_or(point);
  mLastTouchPosition = point;
  // For 0.3 seconds after a pinch a single finger does not turn the view, as one of the two often
  // lifts later. Its place is still followed, so no jump comes when the time is over.
  return mZoomTimeDelta < 0 ? point - last : glm::vec2(0);
}

float DepotCameraFollow::GetZoomFactor() {
  const List<TouchPoint> fingers = FingersDown();
  if (fingers.size() < 2) {
    mLastSpread.reset();
    return 0;
  }
  const float spread = glm::distance(fingers[0].point, fingers[1].point), last = mLastSpread.value_or(spread);
  mLastSpread = spread;
  mZoomTimeDelta = 0.3f;
  // Only the sign of the change counts: fingers moving apart bring the camera nearer by 5 units a
  // second, however fast they move.
  return spread > last ? 5 : spread < last ? -5 : 0;
}

// One step is a twentieth of the base, 0.5 at a base of 10. The limits are applied at the next
// Orbit().
void DepotCameraFollow::OnWheel(float steps) { mDistance -= steps * mDefualtDistance * 0.05f; }
