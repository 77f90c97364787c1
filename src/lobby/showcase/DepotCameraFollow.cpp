// Turns the camera round the ship on show, always a little behind the finger.
#include "lobby/showcase/DepotCameraFollow.h"

#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "lobby/showcase/DepotShipController.h"

template <class T>
static T Ease(T from, T to, float part) { return from + (to - from) * glm::clamp(part, 0.f, 1.f); }
static glm::vec3 Ahead(const SceneObject& object) { return object.rotation * glm::vec3(0, 0, 1); }
static float AngleBetween(glm::vec3 a, glm::vec3 b) {
  const float lengths = glm::length(a) * glm::length(b);
  return lengths > 0 ? glm::degrees(std::acos(glm::clamp(glm::dot(a, b) / lengths, -1.f, 1.f))) : 0;
}

DepotCameraFollow::DepotCameraFollow(DepotShipController& controller)
    : mController(controller), mCameraTram(ActorController::GetCachedCamera().Object()) {
  ResetCameraFollow();
  TakeStartPose();
  SceneObject& target = DepotShipController::GetCamTarget();
  mTargetPos = &target;
  const glm::vec3 half = Ahead(*controller.GetTransform()) * controller.GetBodySize() / 2.f;
  mOffsetS = target.WorldPosition() + half, mOffsetE = target.WorldPosition() - half;
}

void DepotCameraFollow::ResetCameraFollow() {
  mDefualtDistance = mController.CamParameter().Distance * 0.8f;
  if (mDefualtDistance > 9.5f) mDistance = 9.5f;
  else if (mDefualtDistance < 9.5f) mDistance = mDefualtDistance * 0.8f;
}

void DepotCameraFollow::TakeStartPose() {
  mCameraTram.position = {0.84f, 2.54f, 17.79f};
  mCameraTram.SetAngles({6.92f, -164.6f, 0});
}
void DepotCameraFollow::RetCameraPosition() { ResetCameraFollow(), TakeStartPose(); }

void DepotCameraFollow::UpdateCamera() {
  const float seconds = gClock.smoothDelta;
  mDetlaTimeFactor = std::min(mDetlaTimeFactor + seconds * 4, 30.f);
  Orbit(seconds);
}

void DepotCameraFollow::Orbit(float seconds) {
  const CameraFollowParameter& ship = mController.CamParameter();
  mDefualtDistance = Ease(mDefualtDistance, ship.Distance, seconds);
  mCachedMoveDetal = Ease(mCachedMoveDetal, glm::vec2(0), seconds * 2);
  const float turn = seconds * (ship.TestAotoMove ? ship.TestAotoSpeed : mCachedMoveDetal.x * 125);
  const glm::quat round = glm::angleAxis(glm::radians(turn), glm::vec3(0, 1, 0));
  const glm::vec3 pivot = mTargetPos->WorldPosition();
  mCameraTram.position = pivot + round * (mCameraTram.position - pivot);
  mCameraTram.rotation = round * mCameraTram.rotation;
  SlidePivot();
  KeepDistance(seconds);
  Pitch(seconds);
  mCameraTram.position = Ease(mCameraTram.position, mTargetPos->WorldPosition() - Ahead(mCameraTram) * mDistance,
                              seconds * mDetlaTimeFactor * 5);
}

// Seen from ahead the bow is in the middle, seen from astern the stern.
void DepotCameraFollow::SlidePivot() {
  const float part = (180 - AngleBetween(Ahead(mCameraTram), Ahead(*mTargetPos))) / 180;
  mTargetPos->SetWorldPosition(Ease(mOffsetS, mOffsetE, part) +
                               glm::vec3(0, mController.CamParameter().CamOffset * 1.5f, 0));
}

void DepotCameraFollow::KeepDistance(float seconds) {
  const float nearest = mDefualtDistance * 0.4f, farthest = mDefualtDistance * 1.5f;
  if (mDistance < nearest) mDistance = Ease(mDistance, nearest, seconds * 5);
  if (mDistance > farthest) mDistance = Ease(mDistance, farthest, seconds * 5);
}

void DepotCameraFollow::Pitch(float seconds) {
  const glm::vec3 angles = mCameraTram.Angles();
  float down = (angles.x > 180 ? angles.x - 360 : angles.x) - mCachedMoveDetal.y * 3;
  if (down > 60) down = Ease(down, 60.f, seconds * 5);
  if (down < 2.5f) down = Ease(std::max(down, 0.f), 2.5f, seconds * 5);
  mCameraTram.SetAngles({down, angles.y, 0});
}
