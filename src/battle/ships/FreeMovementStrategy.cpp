// How a hull gathers way, turns and stops, in the same time at any frame rate.
#include "battle/ships/FreeMovementStrategy.h"

#include "battle/control/angles.h"
#include "battle/ships/ShipController.h"
#include "battle/weapons/traverse.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"

constexpr float kSharpTurn = 15;      // degrees off her course: she heels and loses way
// A rotate speed of 40 reaches the full rate, as 40 * 0.025 is 1.
constexpr float kTurnPart = 0.025f;   // of her turn that a degree a second of rudder gives
constexpr float kAlmostStopped = 0.05f;
constexpr float kNoWay = 0.1f;   // units a second: the rudder does nothing
constexpr float kCornerReached = 2.5f;

static float Seconds() { return gClock.smoothDelta; }

float FreeMovementStrategy::TopSpeed() const { return mShip.WaterFortressStopShip() ? 1 : mShip.Player().MoveSpeed(); }
float FreeMovementStrategy::GetRealMoveSpeed() const {
  return mMoveSpeed * mMoveAccSpeed * mCurMoveSpeedFactor * std::abs(mMoveDir);
}
// Where she will be if she holds her bow and speed. The distance is at least 0.1 before the
// direction is applied, so at rest, with mMoveDir 0, the offset is still zero.
glm::vec3 FreeMovementStrategy::GetFurtureOffset(float seconds) const {
  const float way = mMoveAccSpeed * mCurMoveSpeedFactor * mMoveSpeed * seconds;
  return AheadOf(*mShip.GetActorBody()) * std::max(way, 0.1f) * mMoveDir;
}

// The order comes first, because the heads copy the hull angles that it has just changed. Under
// AutoMove_None the hull isn't moved here: the stick's own calls do that. Full and half ahead
// share one case and differ in the factor that SetAutoMovePosition has chosen.
void FreeMovementStrategy::UpdateStrategy() {
  switch (mAutoMoveType) {
    case AutoMove_None: break;
    case AutoMove_MoveToTarget: SteerToTarget(); break;
    case AutoMove_MoveStop: Cruise(0); break;
    case AutoMove_MoveBack: Cruise(-1); break;
    default: Cruise(1);
  }
  KeepHeadsOverHull();
}

// The stick

void FreeMovementStrategy::BuildUpSpeed() {
  mCurMoveSpeedFactor = Ease(mCurMoveSpeedFactor, mAutoMoveSpeedFactor, Seconds());
  mMoveAccSpeed = std::min(mMoveAccSpeed + Seconds() * mShip.Player().mMoveAccFactor, 1.f);
  // The build-up counts here and once more in the step of UpdateBodyMove: at 0.5 she wants half
  // her top speed, and the step takes half of what that has been smoothed to.
  mMoveSpeed = TopSpeed() * mMoveAccSpeed;
}

float FreeMovementStrategy::AheadFor(bool headCam) const {
  return headCam ? mShip.MeshComponent()->GetCachedShipHead()->Angles().y : mShip.GetActorBody()->Angles().y;
}
static float OffAhead(glm::vec3 stick) {   // degrees, to starboard above 0
  // The stick's x is above 0 to port while headings grow to starboard, hence the change of sign: a
  // stick at x -1 and z 0 gives 90, at x 1 it gives -90.
  const float off = AngleBetween(stick, {0, 0, 1});
  return stick.x < 0 ? off : -off;
}
bool FreeMovementStrategy::IsAsternNearer(glm::vec3 stick, float view, float bow) const {
  const float ahead = view + OffAhead(stick);
  // Whole degrees are compared, so a tiny difference doesn't choose the way. With bow and view at
  // 0 and the stick pulled straight back, ahead needs 180 degrees and astern 0: she goes astern.
  const auto turn = [&](float heading) { return std::lround(std::abs(Near(heading, bow) - bow)); };
  return turn(ahead + 180) < turn(ahead);   // as far either way: ahead
}

// She goes ahead or astern as was nearer at first, until she has stopped.
float FreeMovementStrategy::HeadingFor(glm::vec3 stick, float view, float bow) {
  // Choosing anew in each frame would make her swap ends whenever the stick crossed her beam.
  // ShutdownNow and ResetAutoRotate open the choice again.
  if (mMoveType == Undecided) {
    mMoveType = IsAsternNearer(stick, view, bow) ? GoesAstern : GoesAhead;
    mMoveDir = mMoveType == GoesAhead ? 1 : -1;
  }
  // To go astern towards a heading the bow must point the other way, hence the 180.
  return Near(view + OffAhead(stick) + (mMoveType == GoesAhead ? 0 : 180), bow);
}

// Without moving, the rudder alone gives the side. On the move the error gives it: at full size
// for the stick, and under an order at the size of the smoothed rudder, so that turns begin and
// change sides softly.
float FreeMovementStrategy::TurnSign(float error, float x, bool moves) const {
  if (!moves) return -x;
  const float size = mAutoMoveType == AutoMove_None ? 1 : std::abs(x);
  return error > 0 ? size : -size;
}

void FreeMovementStrategy::UpdateBodyMove(glm::vec3 stick, bool moves, bool rotateAcc, bool headCam) {
  const bool hasOrder = mAutoMoveType != AutoMove_None;
  // Under an order the way is set here, so HeadingFor doesn't decide it and leaves mMoveDir alone,
  // which Cruise shifts gradually. BuildUpSpeed is left out because Cruise has built up the speed
  // already.
  if (hasOrder) {
    mMoveType = mAutoMoveType == AutoMove_MoveBack ? GoesAstern : GoesAhead;
    stick.y = 0;
  } else
    BuildUpSpeed();
  stick.x = mLastRotateX = Ease(mLastRotateX, stick.x, Seconds() * mShip.Player().mShipRotateSpeed * 0.5f);

  const SceneObject& body = *mShip.GetActorBody();
  const float bow = body.Angles().y, error = HeadingFor(stick, AheadFor(headCam), bow) - bow;   // what is still to turn
  // The hull turns before it moves, so the step below follows the new bow.
  Turn(error, TurnSign(error, stick.x, moves), rotateAcc);

  if (hasOrder && mAutoMoveType != AutoMove_MoveToTarget) return;   // the order moves her
  // Astern she makes half the speed. Slow brakes from the value kept in mCachedMoveSpeed.
  mMoveSpeed = mCachedMoveSpeed = mLastMoveSpeed * (mMoveDir < 0 ? 0.5f : 1);
  if (moves) mShip.MovePosition(AheadOf(body) * mMoveSpeed * Seconds() * mMoveDir * mMoveAccSpeed);
}

// In a sharp turn she heels and loses way.
void FreeMovementStrategy::Turn(float error, float sign, bool rotateAcc) {
  const ShipPlayer& player = mShip.Player();
  // When the rudder goes over to the other side, the turn has to build up from nothing.
  if (mCachedRotateDir * sign < 0) mRotateAccSpeed = 0;
  mCachedRotateDir = sign;
  const float step = Seconds() * player.mShipRotateSpeed * sign;
  // By the stick, an error smaller than one step is left as it is; otherwise she would swing to
  // and fro across her heading. Orders skip this test.
  const bool turns = mAutoMoveType != AutoMove_None || std::abs(error) > std::abs(step),
             isSharp = turns && std::abs(error) > kSharpTurn, losesWay = isSharp && !mShip.GetRotateNotSlowDown();
  // Way is lost four times as fast as the speed otherwise settles.
  mLastMoveSpeed = Ease(mLastMoveSpeed, losesWay ? mMoveSpeed * player.mRotateDccMoveFactor : mMoveSpeed,
                        Seconds() * (losesWay ? 1 : 0.25f));
  mRotateAccSpeed = glm::clamp(mRotateAccSpeed + (rotateAcc ? 1 : -1) * Seconds() * player.mRotateAccFactor, 0.f, 1.f);
  glm::vec3 angles = mShip.GetActorBody()->Angles();
  // A roll read as 358 becomes -2, so easing upright doesn't go the long way round.
  angles.z = Near(angles.z, 0);
  if (turns) {
    // With a rotate speed of 20 and the turn fully built up, the factor is 0.5: she turns 10
    // degrees a second, not 20.
    angles.y += step * std::min(player.mShipRotateSpeed * mRotateAccSpeed * kTurnPart, 1.f);
    angles.z = Ease(angles.z, isSharp ? -player.mShipBodyGrade * mLastRotateX : 0, Seconds() * 0.5f);
  }
  // If the ship refuses, the new heading and heel are dropped, but the build-up and the loss of
  // way stay.
  if (mShip.CanMoveR(glm::vec3(0))) mShip.MoveRotate(angles);
}

// Slowing down

void FreeMovementStrategy::ShutdownNow() {
  bIsSlowdown = false;
  mMoveType = Undecided;
  mMoveDir = mMoveAccSpeed = mMoveSpeed = mCachedMoveSpeed = 0;
}
void FreeMovementStrategy::ResetAutoRotate() {
  mRotateAccSpeed = mCachedRotateDir = mLastRotateX = 0;
  mMoveType = Undecided;
}
void FreeMovementStrategy::StopMove() {
  // Under an order, Cruise owns the speed, and letting the stick go must not brake her.
  if (mAutoMoveType == AutoMove_None) Slow();
}
void FreeMovementStrategy::Coast(float rudder) {
  if (mAutoMoveType != AutoMove_None) return;
  // Slow clears the turn's build-up, so it is saved first and put back; else the turn would begin
  // afresh in each frame. Astern the rudder works the other way round.
  const float builtUp = mRotateAccSpeed, turn = mMoveDir < 0 ? rudder : -rudder;
  Slow();
  if (rudder == 0 || GetRealMoveSpeed() < kNoWay) return;
  mRotateAccSpeed = builtUp;
  mLastRotateX = rudder;
  // The error is made up from the rudder: 0.1 gives 9 degrees, a gentle turn, and 0.2 gives 18,
  // which is sharp and makes her heel and lose way.
  Turn(turn * 90, turn, true);
}
void FreeMovementStrategy::TurnAtRest(float rudder, bool rotateAcc) {
  mLastRotateX = rudder;
  if (rudder != 0) Turn(-rudder * 90, -rudder, rotateAcc);
}
void FreeMovementStrategy::TakeOver() {
  SetAutoMovePosition(AutoMove_None, glm::vec3(0));
  if (std::abs(mMoveDir) < kAlmostStopped) return ShutdownNow();
  // An order may leave mMoveDir between -1 and 1, but the stick works with whole directions. The
  // fraction moves into the build-up, so the speed doesn't jump: 0.8 built up at -0.5 becomes 0.4
  // at -1.
  mMoveAccSpeed *= std::abs(mMoveDir);
  mMoveDir = mMoveDir > 0 ? 1 : -1;
  mMoveType = mMoveDir > 0 ? GoesAhead : GoesAstern;
  bIsSlowdown = true;   // until the stick asks for that way
}
void FreeMovementStrategy::TryBreakSlowdown(glm::vec3 stick, bool headCam) {
  if (!bIsSlowdown) return;
  const float bow = mShip.GetActorBody()->Angles().y, view = AheadFor(headCam);
  const float wanted = IsAsternNearer(stick, view, bow) ? -1 : 1;
  // Asking for the other way leaves the flag set.
  if (wanted * mMoveDir > 0) bIsSlowdown = false;
}

void FreeMovementStrategy::Slow() {
  if (mMoveAccSpeed < kAlmostStopped) {
    ShutdownNow();
    mShip.MovePosition(glm::vec3(0));
    return;
  }
  bIsSlowdown = true;
  mRotateAccSpeed = 0;
  // At 0.2, a full build-up falls below kAlmostStopped after about 4.75 seconds.
  const float brake = !mShip.IsMainActor() && mShip.Controll ? 0.2f : mShip.Player().mStopAccFactor;
  mMoveAccSpeed = std::max(mMoveAccSpeed - Seconds() * brake, 0.f);
  // Works from the speed at which braking began. Multiplying mMoveSpeed by itself frame after
  // frame would make the stop depend on the frame rate.
  mMoveSpeed = mLastMoveSpeed = mCachedMoveSpeed * mMoveAccSpeed;
  SceneObject& body = *mShip.GetActorBody();
  const glm::vec3 angles = body.Angles();
  body.SetAngles({angles.x, angles.y, EaseAngle(angles.z, 0, Seconds())});
  const float way = Seconds() * mMoveSpeed * mMoveDir * mMoveAccSpeed * mCurMoveSpeedFactor;
  // A step that the ship refuses ends the slowing at once, as does a build-up that is used up.
  if (mShip.MovePosition(AheadOf(body) * way) && mMoveAccSpeed >= kAlmostStopped) return;
  ShutdownNow();
  mShip.ShutdownMove();
}

// Orders

void FreeMovementStrategy::SetAutoMovePosition(EAutoMoveType order, glm::vec3 target) {
  mAutoMoveType = order;
  mAutoTargetPosition = target;
  // A stop keeps the speed factor and the turn's build-up that she has.
  if (order == AutoMove_MoveStop) return;
  const bool isHalf = order == AutoMove_MoveFrontHalf || order == AutoMove_MoveBack;
  mAutoMoveSpeedFactor = isHalf ? 0.5f : 1;
  // Relies on the order of the enum: the orders after AutoMove_MoveToTarget hold a straight
  // course, so the turn is dropped.
  if (order > AutoMove_MoveToTarget) mRotateAccSpeed = 0;
}

void FreeMovementStrategy::Cruise(int direction) {
  const ShipPlayer& player = mShip.Player();
  const float rate = mAutoMoveType == AutoMove_MoveStop ? player.mStopAccFactor : player.mMoveAccFactor;
  mCachedMF = Ease(mCachedMF, rate, 5 * Seconds());
  mMoveAccSpeed = std::min(mMoveAccSpeed + 5 * Seconds() * mCachedMF, 1.f);
  const float change = rate * Seconds();
  // At a rate of 0.25 she takes 4 seconds from full ahead to rest and 4 more to full astern.
  mMoveDir += glm::clamp(direction - mMoveDir, -change, change);   // from ahead through rest to astern
  // The new factor waits until she moves the ordered way; while she still carries way against it,
  // the old one holds.
  if (direction * mMoveDir > 0) mCurMoveSpeedFactor = Ease(mCurMoveSpeedFactor, mAutoMoveSpeedFactor, Seconds());
  mLastMoveSpeed = Ease(mLastMoveSpeed, TopSpeed() * mMoveAccSpeed, Seconds() * 0.25f);
  mMoveSpeed = mCachedMoveSpeed = mLastMoveSpeed;
  SceneObject& body = *mShip.GetActorBody();
  const glm::vec3 angles = body.Angles();
  body.SetAngles({angles.x, angles.y, EaseAngle(angles.z, 0, Seconds())});
  mShip.MovePosition(AheadOf(body) * Seconds() * mLastMoveSpeed * mMoveDir * mMoveAccSpeed * mCurMoveSpeedFactor);
}

// At full speed she would go round it for ever.
bool FreeMovementStrategy::IsTargetInTurningCircle() const {
  // A target lies on her circle when its distance is twice the radius times the sine of its angle
  // off the bow, and inside when nearer. At 10 units a second and 10 degrees a second the radius
  // is about 57, so a target abeam is inside below about 115. With more corners to come this
  // doesn't matter, since IsAtCorner lets her pass them.
  const glm::vec3 way = Flat(mAutoTargetPosition - mShip.GetPosition());
  const float rudder = mShip.Player().mShipRotateSpeed, turn = rudder * std::min(rudder * kTurnPart, 1.f);
  const float radius = TopSpeed() / glm::radians(std::max(turn, 0.1f)),
              off = glm::radians(AngleBetween(way, AheadOf(*mShip.GetActorBody())));
  return mAutoMovePoses.size() < 2 && glm::length(way) < 2 * radius * std::sin(off);
}

void FreeMovementStrategy::SteerToTarget() {
  constexpr float kSlow = 0.3f;
  const bool isBlocked = mShip.HasObstacleAhead();
  // Set anew in each frame, so she speeds up again once the target is outside the circle.
  mAutoMoveSpeedFactor = IsTargetInTurningCircle() ? kSlow : 1;
  Cruise(isBlocked ? -1 : 1);
  const glm::vec3 way = Normalized(Flat(mAutoTargetPosition - mShip.GetPosition()));
  const glm::vec3 bow = AheadOf(*mShip.GetActorBody());
  const bool isOnCourse = AngleBetween(way, bow) < 1 && GetRealMoveSpeed() > 1;
  // The cross product gives the side: bow along z and target along x is above 0, so the rudder
  // goes to starboard with -1. A stick without z makes the error 90 degrees however little is left
  // to turn, so isOnCourse has to end the turn.
  if ((isBlocked || GetRealMoveSpeed() > 0.1f) && !isOnCourse)
    UpdateBodyMove({way.x * bow.z - way.z * bow.x > 0 ? -1 : 1, 0, 0}, false, true, false);
  TakeNextCorner();
}

// One that she has passed counts as reached: she would go round it for ever.
bool FreeMovementStrategy::IsAtCorner() const {
  const glm::vec3 corner = mAutoMovePoses[0], off = Flat(mShip.GetPosition() - corner);
  // Past means beyond the corner in the direction of the next leg, however far aside. The last
  // corner has no next leg and must really be reached.
  const bool isPast = mAutoMovePoses.size() > 1 && glm::dot(off, Flat(mAutoMovePoses[1] - corner)) > 0;
  return isPast || glm::length(off) < kCornerReached;
}

void FreeMovementStrategy::TakeNextCorner() {
  const auto distance = [&](glm::vec3 to) { return glm::length(Flat(to - mShip.GetPosition())); };
  if (!mAutoMovePoses.empty() && IsAtCorner()) {
    mAutoMovePoses.erase(mAutoMovePoses.begin());
    if (!mAutoMovePoses.empty()) {
      mShip.ProcessRemoteCollision(false);
      SetAutoMovePosition(AutoMove_MoveToTarget, mAutoMovePoses[0]);
    }
  }
  // A target without a path ends the order at 20 or 4 units. With a path, the list must be empty
  // first, so she comes within kCornerReached of the last corner.
  if (mAutoMovePoses.empty() && distance(mAutoTargetPosition) < (mShip.IsMainActor() ? 20 : 4)) mShip.StopAutoMove();
}

void FreeMovementStrategy::FollowPath(const List<glm::vec3>& corners) {
  mAutoMovePoses.clear();
  // An empty path drops the old corners but leaves the present order in force.
  if (corners.empty()) return;
  mAutoMovePoses.assign(corners.begin() + 1, corners.end());
  // With a single corner the list stays empty, and that corner is the target itself.
  SetAutoMovePosition(AutoMove_MoveToTarget, corners[corners.size() > 1 ? 1 : 0]);
}

// They take the hull's pitch and roll, and keep their own headings.
void FreeMovementStrategy::KeepHeadsOverHull() {
  const ShipMeshVisualComponent& mesh = *mShip.MeshComponent();
  const glm::vec3 hull = mShip.GetActorBody()->Angles(), middle = mesh.GetCachedShipCenter()->WorldPosition();
  for (auto& head : {mesh.GetCachedShipHead(), mesh.GetCachedAimedShipHead()}) {
    // The place is eased while the angles are taken over at once, so the heads trail the hull a
    // little.
    head->SetWorldPosition(Ease(head->WorldPosition(), middle, 10 * Seconds()));
    head->SetAngles({hull.x, head->Angles().y, hull.z});
  }
}

void FreeMovementStrategy::Report() const {
  constexpr float kLookAhead = 0.3f;   // seconds: others draw her where she will be then
  constexpr float kAhead = 1, kAstern = 90;
  // Both places are sent: at 10 units a second ahead, soon lies 3 units beyond the present one.
  const glm::vec3 place = mShip.GetPosition(), soon = place + GetFurtureOffset(kLookAhead),
                  hull = mShip.GetBodyRotation();
  // Tells which way she goes and is no angle, though it is packed with the angles.
  const float way = mMoveDir < 0   ? kAstern
                    : mMoveDir > 0 ? kAhead
                                   : 0,
              guns = mShip.MeshComponent()->GetCachedAimedShipHead()->Angles().y;
  Send(PROTO_ARENA_LOGIC::CM_MOVE, {.position_x = soon.x,
                                    .position_z = soon.z,
                                    .Orientation = ShipMoveRemoteData::CompressRotate({way, hull.y, hull.z, guns}),
                                    .CltTime = float(gClock.seconds),
                                    .Speed = GetRealMoveSpeed(),
                                    .current_x = place.x,
                                    .current_z = place.z,
                                    .Index = std::uint32_t(mShip.RemoteIndex)});
}
