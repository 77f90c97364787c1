// How a group flies: steered, on its way home, or after what another client reports.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/ships/ShipController.h"
#include "battle/weapons/traverse.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

constexpr float kLooksRound = 2.5f;   // seconds
constexpr float kHeight = 12.5f, kLanding = 2.5f;   // units
constexpr float kInputLives = 0.2f, kFirstSeconds = 2;   // until the pilots listen
constexpr float kLongestCurve = 1, kPrediction = 1.5f, kLookAhead = 2.5f;   // seconds

void ShipAirforceManager::UpdateAirforceManager() {
  if (!IsInShip()) bRemote ? FollowReport(gClock.smoothDelta) : Steer(gClock.smoothDelta);
  for (auto& plane : mAirforces) {
    plane->UpdateFlyOffset(mCachedOffset);
    plane->Update();
  }
  if (!bRemote && !IsInShip() && GetLiveAirforceCount() == 0) AirforceGoBackToShip(true);
  ShowMark();
  TurnCameraBack();
}

void ShipAirforceManager::UpdateAirforceCameraRotate(glm::vec2 offset) {
  mCameraRotateTime = gClock.seconds;
  const float heading = mAirforceCamTarget->Angles().y;
  mAirforceCamTarget->SetAngles({0, EaseAngle(heading, heading + offset.x, 5 * gClock.delta), 0});
}
void ShipAirforceManager::TurnCameraBack() {
  if (gClock.seconds - mCameraRotateTime > kLooksRound)
    mAirforceCamTarget->SetAngles({0, EaseAngle(mAirforceCamTarget->Angles().y, 0, gClock.delta), 0});
}

// 1 to port. Near its course it no longer turns.
float ShipAirforceManager::TurnHome() const {
  const float off = Near(HeadingOf(Flat(mController->GetPosition() - GetPosition())), HeadingOf(*mAirforceTarget)) -
                    HeadingOf(*mAirforceTarget);
  return std::min(std::max(std::abs(off) - 2.5f, 0.f) / 90, 1.f) * (off > 0 ? -1.f : 1.f);
}

void ShipAirforceManager::Steer(float seconds) {
  mControlTime += seconds;
  if (mRotateTriggerTime < 0 || mControlTime <= kFirstSeconds) mCachedOffset = {};
  mRotateTriggerTime -= kInputLives;
  if (bBackToShip) mCachedOffset = {TurnHome(), 0};
  const float turn = mCachedOffset.x;
  mRotateAccSpeed = glm::clamp(mRotateAccSpeed + (std::abs(turn) > 0.01f ? seconds : -seconds), 0.f, 1.f);

  const glm::vec3 before = GetPosition(), home = Flat(mController->GetPosition() - before);
  float heading = HeadingOf(*mAirforceTarget);
  if (bBackToShip)
    heading = EaseAngle(heading, HeadingOf(home), 3 * seconds);
  else
    heading -= turn * mAirforceRotateSpeed * mRotateAccSpeed * seconds;
  mAirforceTarget->SetAngles({0, heading, 0});

  const float far = glm::length(home), size = std::max(mController->GetBodySize(), 1.f);
  const float height = bBackToShip ? std::min(far / (2 * size), 1.f) * kHeight : kHeight;
  glm::vec3 place = before + Ahead(heading) * Speed() * seconds;
  place.y = Ease(before.y, height, seconds);
  mAirforceTarget->position = MapSetter::CheckMapEdge(place);
  RemoteSendToServerAirforceMove();
  if (bBackToShip && far < std::max(kLanding, Speed() * seconds)) DoAttachBackToShip();
}

void ShipAirforceManager::RemoteSendToServerAirforceMove() {
  const float gap = std::abs(mCachedOffset.x) > 0.25f ? 0.1f : 0.2f;
  if (gClock.seconds - mRemoteMoveSendTime <= gap) return;
  mRemoteMoveSendTime = gClock.seconds;
  const glm::vec3 place = GetPosition(), angles = mAirforceTarget->Angles(),
                  soon = MapSetter::CheckMapEdge(place + AheadOf(*mAirforceTarget) * Speed() * kLookAhead);
  Send(CM_WARPLANE_MOVE,
       {.position_x = soon.x,
        .position_y = soon.y,
        .position_z = soon.z,
        .Orientation = ShipMoveRemoteData::CompressRotate({angles.x, angles.y, angles.z, mCachedOffset.x + 10}),
        .CltTime = float(gClock.seconds),
        .Speed = Speed(),
        .current_x = place.x,
        .current_y = place.y,
        .current_z = place.z,
        .GroupIndex = std::uint32_t(mAirforceType)});
}

// Torpedoes run ahead of them; bombs fall there.
void ShipAirforceManager::ShowMark() {
  const bool isShown = IsMainActor() && mAirforceState == AirforceState_Fly && mControlTime > kFirstSeconds;
  if (!isShown) return mMark.Hide();
  if (!mMark.IsShown())
    mMark.ShowAt(mAirforceType == TorpedoAirforce ? "torpedo_course" : "bomb_mark", GetBombFireTargetPos());
  if (!mMark.Effect()) return;
  const glm::vec3 from = mAirforceType == TorpedoAirforce ? GetPosition() : GetBombFireTargetPos();
  mMark.Effect()->position = {from.x, 0.1f, from.z};
  mMark.Effect()->SetAngles({0, HeadingOf(*mAirforceTarget), 0});
}

// Others' groups

void ShipAirforceManager::RemoteUpdateAirforcePosition(const ShipMoveRemoteData& report) {
  if (IsInShip()) TriggerAirforce();
  if (IsInShip()) return;   // nobody is left to fly
  const glm::vec3 place = GetPosition();
  const float seconds =
      std::min(glm::distance(report.CurPosition, place) / std::max(report.MoveSpeed, 0.1f), kLongestCurve);
  const float way = seconds * report.MoveSpeed;
  const glm::vec3 course = Normalized(report.TargetPosition - report.CurPosition),
                  end = report.CurPosition + course * way * 1.2f;
  mCurve.Start(report, {place, place + AheadOf(*mAirforceTarget) * way * 0.1f, end - course * way * 0.1f, end}, seconds);
  mAirforceMoveSpeed = std::max(report.MoveSpeed, 1.f), mHasReport = true;
}
void ShipAirforceManager::FollowReport(float seconds) {
  if (!mHasReport) return;
  glm::vec3 place = GetPosition();
  if (mCurve.IsInterpMoving())
    mCurve.Step(place, mCurAirforceSpeed, seconds, 5);
  else if (mCurve.PredicTime() < kPrediction)
    mCurve.PredicMove(place, mCurAirforceSpeed, seconds);
  const glm::vec4 angles = mCurve.Report().BodyRotation();
  mAirforceTarget->SetAngles({0, EaseAngle(HeadingOf(*mAirforceTarget), angles.y, 5 * seconds), 0});
  mAirforceTarget->position = MapSetter::CheckMapEdge(place);
  mCachedOffset.x = glm::clamp(angles.w - 10, -1.f, 1.f);
}
