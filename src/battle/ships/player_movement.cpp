// How the player's ship takes orders and steps, and what the server hears of it.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/BattleCameraController.h"
#include "battle/control/BattleNavMeshPath.h"
#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/control/joystick.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "battle/weapons/traverse.h"
#include "core/sound/sound_player.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdWarshipAction.h"
using namespace PROTO_ARENA_LOGIC;

// Turns orders, stick input and offsets into movement, with mMovStrategy holding the order in
// force and the methods here deciding whether she may take the step. Orders and stops report with
// a gap of 0, which isn't held back, while steps and turns pass kUsualReportGap and are thinned
// out. An order that ends without the player's doing goes through LoseOrder, and mHasLostOrder
// then stays set until a new order or a push clears it.
constexpr float kUsualReportGap = 0.1f;   // seconds
static const glm::vec3 kLineHeight{0, 0.4f, 0};
constexpr glm::vec4 kQuarry{1, 0.45f, 0.3f, 1};
constexpr float kLead = 14;   // units from the aircraft to the first light

// Orders. The server hears of each at once.

void PlayerShipController::Order(EAutoMoveType order) {
  // Keeps where the stick stood when the order came, or zero if nobody held it. TryBreakSlowdown
  // compares with this, so a thumb still resting on the stick doesn't cancel the order at once.
  mPushBefore = Joystick::IsHeld() ? Joystick::GetPosition : glm::vec2(0);
  mHasLostOrder = false;
  mMovStrategy.SetAutoMovePosition(order, glm::vec3(0));
  RemoteSendMove(0);
}
void PlayerShipController::OrderIfFree(EAutoMoveType order) {
  if (CanMove()) Order(order);
}
void PlayerShipController::SetAutoMoveStopNow() {
  Order(AutoMove_MoveStop);
  mMovStrategy.ShutdownNow();
}
void PlayerShipController::SetManualMoveStopNow() {
  mMovStrategy.ShutdownNow();
  RemoteSendMove(0);
}
// Until a path is found the order she already has stays in force, and mHasLostOrder is cleared
// only once the new way is taken up.
void PlayerShipController::SetAutoMoveToTargetPosition(glm::vec3 target) {
  if (!CanMove() || !CanMoveR(glm::vec3(0)) || NetFlagEnable(kRandomMove)) return;
  const auto path = BattleNavMeshPath::CalcPath(GetPosition(), target);
  if (!path) return;
  mMovStrategy.FollowPath(*path);
  mHasLostOrder = false;
}

// Of lights: to where she is on her way, or to the nearest enemy while the player steers her aircraft. It begins ahead
// of them, as a pointer.
void PlayerShipController::UpdateLine() {
  if (!mDistance3DLine) mDistance3DLine = &GetTransform()->NewChild("_3D_Line_").Add<LightLine>();
  // Relies on a quarry being there only while mFollowedGroup is, since the group's position is
  // read below.
  const auto quarry = Quarry();
  const bool isOnWay = !IsCameraAirforceView() && AutoMoveType() == AutoMove_MoveToTarget;
  mDistance3DLine->Object().SetActive(isOnWay || quarry);
  const glm::vec3 from = quarry ? mFollowedGroup->GetPosition() - kLineHeight : Flat(GetCenterPos()) + kLineHeight,
                  to = Flat(quarry ? quarry->GetCenterPos() : mMovStrategy.GetAutoMovePosition()) + kLineHeight;
  // A share of the way, not a distance: over 140 units it is 0.1, so the first light stands 14
  // units ahead. The floor of 1 avoids dividing by zero, and the cap leaves at least half the line
  // when it is shorter than 28 units.
  const float lead = quarry ? std::min(kLead / std::max(glm::distance(from, to), 1.f), 0.5f) : 0;
  mDistance3DLine->from = glm::mix(from, to, lead);
  mDistance3DLine->to = to;
  mDistance3DLine->pace = quarry ? 30 : 8;
  mDistance3DLine->width = quarry ? 0.3f : 0.15f;
  mDistance3DLine->gap = 6;
  mDistance3DLine->colour = quarry ? kQuarry : glm::vec4(1);
}

// Not by the player: he may not notice.
void PlayerShipController::LoseOrder() {
  mHasLostOrder |= AutoMoveType() != AutoMove_None && AutoMoveType() != AutoMove_MoveStop;
}
// She may not move any more: a way to a point stops her, other orders end.
void PlayerShipController::UpdateFightFlags() {
  if (CanMove() || mMovStrategy.AutoMoveType() == AutoMove_None) return;
  // Has to come before the order is replaced, as LoseOrder looks at the one still in force.
  LoseOrder();
  const bool hadTarget = mMovStrategy.AutoMoveType() == AutoMove_MoveToTarget;
  mMovStrategy.SetAutoMovePosition(hadTarget ? AutoMove_MoveStop : AutoMove_None, glm::vec3(0));
}

// The stick

void PlayerShipController::Moving(glm::vec3 stick) { mMovStrategy.UpdateBodyMove(stick, true, true, true); }
// True means that something other than the ship took the rudder, and UpdateAutoMoveRotate then
// leaves her heading alone. The free camera goes before the torpedo, and the torpedo before the
// aircraft.
bool PlayerShipController::SteerCraft(glm::vec2 rudder) {
  if (mFreeCamera) {
    mFreeCamera->OnMove(rudder);
    return true;
  }
  if (IsCameraOpenSkyTorpedoView()) {
    SteeredTorpedo::Of(*this).Steer(rudder.x);
    return true;
  }
  if (!IsCameraAirforceView() || !mFollowedGroup) return false;
  mFollowedGroup->UpdateAirforces(rudder);
  return true;
}
void PlayerShipController::UpdateAutoMoveRotate(glm::vec2 rudder, bool rotateAcc) {
  if (SteerCraft(rudder)) return;
  // Almost at rest she turns on the spot, and only if an obstacle holds her. Otherwise the rudder
  // does nothing until she has way on.
  if (GetShipMoveSpeed() <= 0.1f) {
    if (HeldBy() != Obstacle::None) mMovStrategy.TurnAtRest(rudder.x, rotateAcc);
    return;
  }
  // Going astern reverses the rudder: 0.5 becomes -0.5.
  const float turn = mMovStrategy.GetMoveDir() < 0 ? -rudder.x : rudder.x;
  mMovStrategy.UpdateBodyMove({turn, rudder.y, 0}, false, rotateAcc, true);
}
// The last word counts: a push that is older than an order doesn't end it.
void PlayerShipController::TryBreakSlowdown(glm::vec3 stick, bool headCam) {
  // The same position as at the order, and not zero, is still the old push. Once it changes
  // mPushBefore is cleared, so every push counts until the next order.
  const bool isOld = mPushBefore != glm::vec2(0) && mPushBefore == Joystick::GetPosition;
  if (isOld) return;
  mPushBefore = {};
  if (headCam || stick.z != 0) mHasLostOrder = false;   // keys may only turn her
  // Any fresh push ends a way to a point. Other orders give way only to a push along z, so she can
  // be turned without losing them.
  if (AutoMoveType() == AutoMove_MoveToTarget)
    mMovStrategy.SetAutoMovePosition(AutoMove_None, glm::vec3(0));
  else if (AutoMoveType() != AutoMove_None && stick.z != 0 && !WaterFortressStopShip())
    mMovStrategy.TakeOver();
  mMovStrategy.TryBreakSlowdown(stick, headCam);
}

// Steps

bool PlayerShipController::MovePosition(glm::vec3 offset) {
  if (!IsReady()) return false;
  if (glm::length(offset) < 0.01f) {
    RemoteSendMove(kUsualReportGap);
    return false;
  }
  const bool hadTarget = mMovStrategy.AutoMoveType() == AutoMove_MoveToTarget;
  const bool isFree = CanMove(offset), isOutside = MapSetter::CheckIsMapEdge(GetPosition() + offset);
  if (isFree && isOutside) mObstacle = Obstacle::Edge;
  // If hauling off works, the offset is dropped, yet the caller hears that she moved and no stop
  // follows.
  if (!isFree && !isOutside && HaulOffLand()) {
    mObstacle = Obstacle::None;
    RemoteSendMove(kUsualReportGap);
    return true;
  }
  if (!isFree || isOutside) {
    // The notice is held back only when CanMove refuses a step on the way to a point. A free step
    // over the map's edge gets it, and so does a refused one under another order.
    Stopped(isFree || !hadTarget);
    return false;
  }
  // Resetting both here lets the next stop be reported and felt at once.
  mHitSoundUpdateTime = 0;
  mMoveFrameCount = 0;
  SetPosition(GetPosition() + offset);
  RemoteSendMove(kUsualReportGap);
  const bool isStopping = mMovStrategy.IsSlowdown() || mMovStrategy.AutoMoveType() == AutoMove_MoveStop;
  SoundPlayer::PlayMoveSound(!isStopping, true, 1);
  if (Player().AniAction) DirectPlayShipAction(Player().AniAction->Move);
  return true;
}

void PlayerShipController::Stopped(bool withNotice) {
  LoseOrder();
  mMovStrategy.ShutdownNow();
  mMovStrategy.SetAutoMovePosition(AutoMove_None, glm::vec3(0));
  if (Player().AniAction) DirectPlayShipAction(Player().AniAction->Standby);
  // Only the first blocked frame after a free step is reported from here, however long she is
  // pushed against the obstacle.
  if (mMoveFrameCount++ < 1) RemoteSendMove(0);
  // From 0 this drops below zero on the first blocked frame, then restarts at 1, so shake and
  // notice come about once a second at most.
  mHitSoundUpdateTime -= gClock.delta;
  if (mHitSoundUpdateTime >= 0) return;
  mHitSoundUpdateTime = 1;
  if (!withNotice) return;
  mCameraFollower->EnableShakeEffect(0.02f);
  AddLocEffectNotify(kCrunchNotice);
}

// Turning can shift her too. Place and angles change together or not at all, but the report is due
// either way.
void PlayerShipController::MoveRotate(glm::vec3 angles) {
  if (const auto place = CanRotate() ? PlaceAfterTurn(angles.y) : std::nullopt) {
    SetPosition(MapSetter::CheckMapEdge(*place));
    GetActorBody()->SetAngles(angles);
  }
  RemoteSendMove(kUsualReportGap);
}
void PlayerShipController::ShutdownMove() {
  RemoteSendMove(0);
  // Has to follow the report, which stamps this time itself.
  mRemoteMoveSendTime = 0;   // the next report isn't held back
  SoundPlayer::PlayMoveSound(false, true, 1);
}

void PlayerShipController::Dive(bool down, bool remoteCall) {
  SetDivingDown(down);
  if (!IsQianTing()) return;
  if (!remoteCall) Send(CM_DIVE, {.CltTime = float(gClock.seconds), .Dive = down});
  AddLocEffectNotify(down ? kDiveNotice : kSurfaceNotice);
}

// Reports

void PlayerShipController::RemoteSendMove(float gap) {
  // After a report at 5.0 s one at 5.05 is dropped and one at 5.15 goes out. A dropped report
  // leaves the time as it was, so it doesn't lengthen the wait.
  const bool isEarly = gap > 0 && gClock.seconds - mRemoteMoveSendTime <= gap;
  if (!IsReady() || !bCanSendRemoteMovePack || isEarly) return;
  mRemoteMoveSendTime = gClock.seconds;
  mMovStrategy.Report();
}
