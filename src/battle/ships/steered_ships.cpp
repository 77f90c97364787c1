// Ships that the server has given to this client: it finds their way, sails them, and reports where they are.
#include "battle/control/BattleNavMeshPath.h"
#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/ships/FreeMovementStrategy.h"
#include "battle/ships/RemoteShipController.h"
#include "battle/weapons/traverse.h"
#include "core/scenes/layers.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

// Sails a ship to a goal set from outside. UpdateAutoMoveToTargetPosition makes the strategy on
// first use and hands it a path; Steer then drives it once she is ready. MovePosition refuses
// steps into ships, land or the map's edge, and refusals lead to going astern, a way round or a
// new path. Moves are reported no faster than the two gaps allow, and mCackTargetEndPos keeps the
// goal throughout.
constexpr float kStepGap = 0.2f, kTurnGap = 0.1f;   // seconds
constexpr float kPatience = 15, kSight = 60;        // before a new way; units

RemoteShipController::~RemoteShipController() = default;

// The sign tells the direction: astern at 4 gives -4. While this client steers her, speed and
// direction come from the strategy, otherwise from mCurMoveSpeed and the reported curve.
float RemoteShipController::GetShipMoveSpeed() const {
  const bool isSteered = Controll && mSteering;
  const float speed = isSteered ? mSteering->GetRealMoveSpeed() : mCurMoveSpeed;
  const bool isAstern = isSteered ? mSteering->GetMoveDir() < 0 : mCurve.Report().Direction() < 0;
  return isAstern ? -speed : speed;
}

void RemoteShipController::UpdateAutoMoveToTargetPosition(glm::vec3 target) {
  if (!mSteering) mSteering = std::make_unique<FreeMovementStrategy>(*this);
  mCackTargetEndPos = target;
  mLastCollisionTime = mStuckSince = -1;
  auto path = BattleNavMeshPath::CalcPath(GetPosition(), target);
  // When no path leads to the goal, the origin replaces it in mCackTargetEndPos too, so later
  // plans also head there. If that fails as well, the strategy gets no new path.
  if (!path) path = BattleNavMeshPath::CalcPath(GetPosition(), mCackTargetEndPos = glm::vec3(0));
  if (path) mSteering->FollowPath(*path);
}
void RemoteShipController::StopMoving() {
  if (mSteering) mSteering->StopMove();
}
void RemoteShipController::ClearNavMeshPath() {
  if (mSteering) {
    mSteering->ClearPath();
    mSteering->ShutdownNow();
  }
}

void RemoteShipController::Steer() {
  if (!mSteering || !IsReady()) return;
  LookForLand();
  mSteering->UpdateStrategy();
}

// She is there: her course stands until the server names another goal.
void RemoteShipController::StopAutoMove() {
  if (!mSteering) return;
  mSteering->ClearPath();
  mSteering->SetAutoMovePosition(AutoMove_MoveFrontFull, glm::vec3(0));
  // The report below goes out at once, past RemoteSendMove; noting the time here keeps the next
  // regular one at its distance.
  mRemoteMoveSendTime = gClock.seconds;
  mSteering->Report();
}

static bool HasLand(glm::vec3 from, glm::vec3 to) { return bool(LineCast(Flat(from), Flat(to), kDivedHullMask)); }

// Those that players sail; the computer's let each other pass, and who has dived is below.
Weak<ShipController> RemoteShipController::ShipAhead(glm::vec3 offset) const {
  constexpr float kAhead = 2;   // units from the bow on
  // Astern, the leading end is her stern, so the direction flips. With a body size of 20 the ray
  // starts 11 units from her position, just beyond half her length.
  const glm::vec3 way = AheadOf(*GetActorBody()) * (mSteering->GetMoveDir() < 0 ? -1.f : 1.f),
                  bow = GetPosition() + way * (GetBodySize() * 0.55f);
  if (IsShipDivingDown()) return nullptr;
  const RayHit hit = LineCast(Flat(bow), Flat(bow + offset + way * kAhead), kHullMask | MaskOf(LAYER_PLAYER));
  const auto other = dynamic_cast<ShipController*>(ActorOf(hit.object).Get());
  return other && other != this && !other->IsShipDivingDown() && !other->IsAIControl() ? other : nullptr;
}
// Round her, on the side where the goal is.
void RemoteShipController::SailRound(const ShipController& other) {
  constexpr double kBacksOff = 3;   // seconds
  if (gClock.seconds - mLastShipTime < kPatience) return;
  mLastShipTime = gClock.seconds;
  mBacksUntil = gClock.seconds + kBacksOff;
  // She and her goal lie on one line along `way`, so both are on the same side of the other ship.
  // For way (0, 0, 1), aside is (1, 0, 0); if she is at a greater x than the other, side is 1 and
  // the corner lies there, both body sizes away.
  const glm::vec3 way = Normalized(Flat(mCackTargetEndPos - GetPosition())), aside{way.z, 0, -way.x};
  const float side = glm::dot(GetPosition() - other.GetPosition(), aside) >= 0 ? 1.f : -1.f;
  const glm::vec3 beside = Flat(other.GetPosition()) + aside * (side * (other.GetBodySize() + GetBodySize()));
  List<glm::vec3> corners{GetPosition(), beside};
  if (const auto rest = BattleNavMeshPath::CalcPath(beside, mCackTargetEndPos); rest && rest->size() > 1)
    corners.insert(corners.end(), rest->begin() + 1, rest->end());
  mSteering->FollowPath(corners);
}
bool RemoteShipController::HasObstacleAhead() {   // once she is held up she goes astern, and turns
  constexpr float kLooks = 50;                    // units
  const glm::vec3 middle = GetCenterPos();
  return gClock.seconds < mBacksUntil ||
         (mLastCollisionTime >= 0 && HasLand(middle, middle + AheadOf(*GetActorBody()) * kLooks));
}

// The server may let her dash when land lies ahead of the last stretch.
void RemoteShipController::LookForLand() {
  if (mSteering->AutoMoveType() != AutoMove_MoveToTarget || !mSteering->IsOnLastStretch() ||
      gClock.seconds - mLastCheckTime < kPatience)
    return;
  const glm::vec3 ahead = AheadOf(*GetActorBody());
  if (!HasLand(GetCenterPos(), GetCenterPos() + ahead * (kSight + 0.55f * GetBodySize()))) return;
  mLastCheckTime = gClock.seconds;
  Send(CM_AI_DASH, {.CltTime = float(gClock.seconds), .UnitIndex = std::uint32_t(RemoteIndex), .DashType = 0});
}

bool RemoteShipController::MovePosition(glm::vec3 offset) {
  if (!Controll || !mSteering || !IsReady()) return false;
  const glm::vec3 place = GetPosition(),
                  bow = AheadOf(*GetActorBody()) * GetBodySize() * 0.55f * (mSteering->GetMoveDir() < 0 ? -1.f : 1.f);
  if (const auto other = ShipAhead(offset)) {
    SailRound(*other);
    return false;
  }
  if (!HasLand(place, place + offset + bow) && !MapSetter::CheckIsMapEdge(place + offset)) {
    mLastCollisionTime = -1;
    SetPosition(MapSetter::CheckMapEdge(place + offset));
    RemoteSendMove(kStepGap);
    return true;
  }
  if (mLastCollisionTime < 0) mLastCollisionTime = gClock.seconds;
  // This clock outlasts single free steps, which clear only mLastCollisionTime. Refused first at
  // 100 s, free at 103 s and refused again at 115 s, she gets a new path, and that resets both
  // clocks.
  if (mStuckSince < 0) mStuckSince = gClock.seconds;   // going astern meanwhile doesn't free her
  if (gClock.seconds - mStuckSince >= kPatience) UpdateAutoMoveToTargetPosition(mCackTargetEndPos);
  return false;
}

void RemoteShipController::MoveRotate(glm::vec3 angles) {
  if (CanRotate()) GetActorBody()->SetAngles(angles);
  RemoteSendMove(kTurnGap);
}
bool RemoteShipController::CanMoveR(glm::vec3) {
  // Turning is refused only if the line from stern to bow meets land and the reverse line doesn't.
  const glm::vec3 half = AheadOf(*GetActorBody()) * GetBodySize() / 2.f, middle = GetCenterPos();
  return !HasLand(middle - half, middle + half) || HasLand(middle + half, middle - half);
}

void RemoteShipController::RemoteSendMove(float gap) {
  // Steps and turns share one time: 0.15 s after a report a turn may send the next, a step may
  // not. mSteering must exist here.
  if (gClock.seconds - mRemoteMoveSendTime <= gap) return;
  mRemoteMoveSendTime = gClock.seconds;
  mSteering->Report();
}
