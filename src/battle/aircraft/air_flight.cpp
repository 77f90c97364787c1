// How a group flies: steered, on its way home, or after what another client reports.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/ships/ShipController.h"
#include "battle/weapons/traverse.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

// Moves a group's anchor once a frame and lets planes, aim and mark follow. Steer flies this
// client's own group, by input or back to the ship, and reports its way; FollowReport moves the
// others along the curve that RemoteUpdateAirforcePosition feeds with reports. Both leave the turn
// in mCachedOffset, which planes and aim use after the anchor has moved.
constexpr float kFlightHeight = 12.5f, kTouchDown = 2.5f;   // units
constexpr float kInputLives = 0.2f;
constexpr float kLookAhead = 2.5f;   // seconds

void ShipAirforceManager::UpdateAirforceManager() {
  if (!IsInShip()) bRemote ? FollowReport(gClock.smoothDelta) : Steer(gClock.smoothDelta);
  LookForLand();
  for (auto& plane : mAirforces) {
    plane->UpdateFlyOffset(mCachedOffset);
    plane->Update();
    plane->LateUpdate();
  }
  // Asked anew, because Steer may have landed them in this very frame.
  if (IsInShip()) return mIndicator.Hide();
  UpdateVisible();
  TurnAim(gClock.smoothDelta);
  ShowMark();
  DipCamera(gClock.smoothDelta);
}

// An island ahead is the end of them all: the server takes them one by one.
void ShipAirforceManager::LookForLand() {
  constexpr float kAhead = 2.5f;   // units
  if (bRemote || bSendToServerHitBunker || IsInShip() || bBackToShip) return;
  if (!LineCast(GetPosition(), GetPosition() + AheadOf(*mAirforceTarget) * kAhead, kLandMask)) return;
  bSendToServerHitBunker = true;
  SendToServerAirforceDast();
}

// 1 to port. Near its course it no longer turns.
float ShipAirforceManager::TurnTo(float heading) const {
  const float off = Near(heading, HeadingOf(*mAirforceTarget)) - HeadingOf(*mAirforceTarget);
  // A course 47.5 degrees to starboard leaves 45 after the dead zone, so the turn is -0.5; from
  // 92.5 degrees on it is full.
  return std::min(std::max(std::abs(off) - 2.5f, 0.f) / 90, 1.f) * (off > 0 ? -1.f : 1.f);
}

void ShipAirforceManager::Steer(float seconds) {
  mControlTime += seconds;
  // UpdateAirforces sets the time to 0, which passes here once; the subtraction below makes the
  // next frame drop the input unless it is given again.
  if (mRotateTriggerTime < 0 || !CanControl()) mCachedOffset = {};
  mRotateTriggerTime -= kInputLives;
  // Comes after the input to override it. The anchor itself is eased homeward below; this turn is
  // for the planes, the aim and the report.
  if (bBackToShip) mCachedOffset = {TurnTo(HeadingOf(Flat(mController->GetPosition() - GetPosition()))), 0};
  const float turn = mCachedOffset.x;
  // Turning builds up over a second: from rest, half a second of full turn gives 17.5 of the 35
  // degrees a second.
  mRotateAccSpeed = glm::clamp(mRotateAccSpeed + (std::abs(turn) > 0.01f ? seconds : -seconds), 0.f, 1.f);

  const glm::vec3 before = GetPosition(), home = Flat(mController->GetPosition() - before);
  float heading = HeadingOf(*mAirforceTarget);
  if (bBackToShip)
    heading = EaseAngle(heading, HeadingOf(home), 7.5f * seconds);
  else
    heading -= turn * mAirforceRotateSpeed * mRotateAccSpeed * seconds;
  mAirforceTarget->SetAngles({0, heading, 0});

  glm::vec3 place = before + Ahead(heading) * Speed() * seconds;
  place.y = NextHeight(before.y, home, seconds);
  mIsAtEdge = MapSetter::CheckIsMapEdge(place);
  mAirforceTarget->position = MapSetter::CheckMapEdge(place);
  RemoteSendToServerAirforceMove();
  // A long frame could step over the ship: at 30 units a second, more than a twelfth of a second
  // outruns kTouchDown, so the step's length counts instead.
  if (bBackToShip && glm::length(home) < std::max(kTouchDown, Speed() * seconds)) DoAttachBackToShip();
}
float ShipAirforceManager::NextHeight(float height, glm::vec3 home, float seconds) {
  const float size = std::max(mController->GetBodySize(), 1.f);
  // Homeward they sink only within two body sizes: with a size of 10 from 20 units on, and at 10
  // units the goal is 6.25.
  return Ease(height, bBackToShip ? std::min(glm::length(home) / (2 * size), 1.f) * kFlightHeight : kFlightHeight,
              seconds);
}

void ShipAirforceManager::RemoteSendToServerAirforceMove() {
  const float gap = std::abs(mCachedOffset.x) > 0.25f ? 0.1f : 0.2f;
  if (gClock.seconds - mRemoteMoveSendTime <= gap) return;
  mRemoteMoveSendTime = gClock.seconds;
  // At a speed of 20, soon lies 50 units ahead. The turn travels with 10 added, so that a 0 stays
  // free; FollowReport takes the 10 off again.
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

// Others' groups

void ShipAirforceManager::RemoteUpdateAirforcePosition(const ShipMoveRemoteData& report) {
  if (IsInShip()) mController->AirforceStartFly(mAirforceType);   // who looks on goes along
  if (IsInShip()) return;                                         // nobody is left to fly
  mCurve.Join(report, GetPosition(), AheadOf(*mAirforceTarget));
  mAirforceMoveSpeed = std::max(report.MoveSpeed, 1.f);
  mHasReport = true;
}
void ShipAirforceManager::FollowReport(float seconds) {
  if (!mHasReport) return;
  const glm::vec3 before = GetPosition();
  glm::vec3 place = before;
  mCurve.GoOn(place, mCurAirforceSpeed, seconds);
  // Too short a step has no direction, so the heading stays.
  if (const glm::vec3 way = Flat(place - before); glm::length(way) > 1e-5f)
    mAirforceTarget->SetAngles({0, EaseAngle(HeadingOf(*mAirforceTarget), HeadingOf(way), 5 * seconds), 0});
  mAirforceTarget->position = MapSetter::CheckMapEdge(place);
  const float turn = mCurve.Report().BodyRotation().w;   // 0: the report says nothing of it
  mCachedOffset.x = turn > 0 ? glm::clamp(turn - 10, -1.f, 1.f) : 0;
}
