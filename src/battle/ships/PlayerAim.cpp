// Searches along the sight for the strips that ships carry to be aimed at.
#include "battle/ships/PlayerAim.h"

#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/weapons/traverse.h"
#include "core/device/game_quality.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"

// Decides in each frame whom the player's guns follow. A cast along the sight gives a hit, and the
// rules turn it into a possible target, which is only marked while a finger turns the view and
// locked otherwise. A lock is a point in the target's own space; it is tested again in each frame,
// and draws range and view after it until a test fails. Ships and aircraft have their own
// searches, but setting one lock clears the other.
constexpr float kShortOfAim = 20;    // units: of several on the line, those nearer than that are passed over
constexpr float kTowerHeight = 50;   // towers are aimed at that much higher

// A turning finger drops the lock before the search, so the search runs afresh in each such frame.
// A sunk ship lets go as well, and then looks for nobody.
void PlayerAim::UpdateAimedTarget() {
  if (mShip.IsDie() || mShip.RotateFire) LetGo();
  if (mShip.IsDie()) return;
  mShip.IsCameraAntiAircraftGun() ? UpdateAircraftGunAimTarget() : UpdateShipAimTarget();
}

// Rules

bool PlayerAim::MayAimAt(const ActorController& actor) const {
  return !actor.IsTeam() || mShip.IsCanAimFriend() || actor.IsTeammatesCanAttack();
}
// Holds for ships alone; with the quality switch on, dived ones may be aimed at like the rest.
static bool IsHiddenBelow(const ActorController& actor) {
  const auto ship = dynamic_cast<const ShipController*>(&actor);
  return ship && ship->GetIsRealDivingDown() && !GameQuality::SwitchQTBeFollow();
}

Weak<ActorController> PlayerAim::TargetOf(const RayHit& hit) const {
  const Weak<ActorController> actor = hit ? ActorOf(hit.object) : nullptr;
  if (!actor || actor->IsMainActor() || actor->IsDie() || !MayAimAt(*actor) || IsHiddenBelow(*actor)) return nullptr;
  const bool wantsAircraft = mShip.IsCameraAntiAircraftGun();
  // The view decides the kind: with the guns against aircraft a ship is refused, and otherwise an
  // aircraft is.
  if (actor->IsAirforce() != wantsAircraft) return nullptr;
  const bool isThere = wantsAircraft
                           ? actor->IsFlying()
                           : actor->IsUnderDetection() && !actor->IsGhostState() && !actor->IsSuperDeepDivingState();
  return isThere ? actor : nullptr;
}

// Two ranges count, and there may be a gap between them: with guns to 100 and missiles from 150 to
// 300, a ship at 120 is let go and one at 200 is kept. The other tests are made again because she
// may have dived or slipped out of detection since she was locked.
bool PlayerAim::IsKept(const ShipController& target) const {
  const float distance = glm::distance(target.GetPosition(), mShip.GetPosition());
  const ShipPlayer& stats = mShip.Player();
  const bool isInReach =
      distance <= stats.MaxFiringRange() || (mShip.HaveMissileWeapon() && distance >= stats.mMissileFiringMinRange &&
                                             distance <= stats.mMissileFiringMaxRange);
  return isInReach && !IsHiddenBelow(target) && !target.IsDie() && target.IsVisible() && target.IsUnderDetection() &&
         MayAimAt(target);
}
// Measured from the base of the guns, not from the ship's position, and with a lower bound too:
// aircraft that come too near are let go.
bool PlayerAim::IsKept(const ActorController& aircraft) const {
  const glm::vec3 guns = mShip.GetHeadFollow().TargetAntiAirGunCollimationBaseWorldPos();
  const float distance = glm::distance(aircraft.GetPosition(), guns);
  return !aircraft.IsDie() && aircraft.IsVisible() && MayAimAt(aircraft) &&
         distance >= mShip.Player().mAntiAircraftGunMinRange && distance <= mShip.Player().mAntiAircraftGunMaxRange;
}

// The search. With several on the line, the range that the player has set chooses.

RayHit PlayerAim::Find(const Sight& sight) const {
  const List<RayHit> hits =
      RayCastAll(sight.from, sight.far - sight.from, 32, glm::distance(sight.from, sight.far), kAimMask);
  const auto counts = [](const RayHit& hit) {
    const auto actor = ActorOf(hit.object);
    return actor && (actor->IsAirforce() ? actor->IsFlying() : actor->IsUnderDetection());
  };
  // If exactly one of several hits counts, there is nothing to choose by range. Two or more, or
  // none, lead to the second cast.
  const bool isCrowded = hits.size() > 1 && std::count_if(hits.begin(), hits.end(), counts) != 1;
  // Aim minus far points back to the guns. With the guns at 0, the aim at 100 and the far end at
  // 300, the second cast runs from 80 to 300 and passes over a ship at 60. If it meets nothing,
  // the whole line is cast after all.
  const glm::vec3 nearAim = sight.aim + Normalized(sight.aim - sight.far) * kShortOfAim;
  if (isCrowded)
    if (const RayHit further = LineCast(nearAim, sight.far, kAimMask)) return further;
  return LineCast(sight.from, sight.far, kAimMask);
}

// A ship that points to the player is met at the near end of her strip: the middle of what the sight crosses counts.
static glm::vec3 MiddleOf(const RayHit& hit, glm::vec3 from) {
  // Looks back from 200 units behind the hit to find the far side of the same strip. Entered at
  // 100 and met from behind at 140, it gives 120. If it isn't met from behind, the near point
  // stands.
  const glm::vec3 beyond = hit.point + Normalized(hit.point - from) * 200.f;
  for (const RayHit& back : RayCastAll(beyond, hit.point - beyond, 32, 200, kAimMask))
    if (back.object == hit.object) return (hit.point + back.point) / 2.f;
  return hit.point;
}

void PlayerAim::UpdateShipAimTarget() {
  // Brings all points to one height, so the search runs level however high the guns are mounted.
  const auto low = [](glm::vec3 place) { return glm::vec3(place.x, 0.05f, place.z); };
  const auto& head = mShip.GetHeadFollow();
  const glm::vec3 guns = head.TargetVisualCollimationBaseWorldPos();
  // A lock skips the search, so another ship that crosses the sight can't take it over.
  if (!mCachedAimTarget) {
    Sight sight{low(guns), low(head.CamVisualCollimationWorldPos()), low(head.MaxCamVisualCollimationWorldPos())};
    if (mShip.IsCameraAirforceView()) {   // what her aircraft have before them
      const SceneObject& aircraft = *mShip.GetCamFollow()->GetTarget();
      sight.from = low(aircraft.WorldPosition());
      sight.aim = sight.far = low(sight.from + AheadOf(aircraft) * mShip.Player().AirforceDetectionRange());
    }
    const RayHit hit = Find(sight);
    const auto found = TargetOf(hit);
    if (mShip.RotateFire) return void(mMarked = found);
    if (!found) return;
    SetTarget(found, MiddleOf(hit, guns));
  }
  // A fresh lock has to pass this in the same frame, so a ship found beyond reach is dropped at
  // once.
  if (mCachedAimTarget && IsKept(*mCachedAimTarget))
    FollowShip();
  else
    LetGo();
}

void PlayerAim::UpdateAircraftGunAimTarget() {
  const auto& head = mShip.GetHeadFollow();
  if (!mCachedAimAirTarget) {
    const RayHit hit = Find({head.TargetAntiAirGunCollimationBaseWorldPos(), head.TargetAntiAirGunColimationWorldPos(),
                             head.MaxTargetAntiAirGunColimationWorldPos()});
    const auto found = TargetOf(hit);
    if (mShip.RotateFire)
      mMarked = found;
    else if (found)
      SetTarget(found, MiddleOf(hit, head.TargetAntiAirGunCollimationBaseWorldPos()));
  }
  if (mCachedAimAirTarget && IsKept(*mCachedAimAirTarget)) return FollowAircraft();
  // While a finger turns the view the lock is already gone, and LetGo would wipe the mark that was
  // just set.
  if (!mShip.RotateFire) LetGo();
  mShip.Player().mCurAntiAircraftGunRange = mShip.Player().mAntiAircraftGunMaxRange;
}

// What is locked

void PlayerAim::FollowShip() {
  mShip.RemoteSendFireRotate();
  // The tower's extra height enters the range too: a point level with the guns and 120 away is 130
  // away once raised by 50.
  const glm::vec3 guns = mShip.GetHeadFollow().TargetVisualCollimationBaseWorldPos(),
                  aim = AimDumpTarget() + glm::vec3(0, mCachedAimTarget->IsMobaTower() ? kTowerHeight : 0, 0);
  // A frame of 0.02 seconds gives 0.2, or 0.1 through the spyglass, where the view follows more
  // gently.
  const float eagerness = (mShip.GetCamFollow()->CameraKickoffMode() ? 5 : 10) * gClock.smoothDelta;
  ShipPlayer& stats = mShip.Player();
  stats.SetCurFiringRange(Ease(stats.CurFiringRange(), glm::distance(guns, aim), eagerness));
  // From here on the view is turned for the player; without that help only the range follows.
  if (!GameQuality::CollimationHelp() || mShip.IsQianTing()) return;
  SceneObject& view = *mShip.MeshComponent()->GetCachedShipHead();
  const glm::vec3 angles = view.Angles();
  const float part = eagerness * stats.mCameraRotateSpeed;
  view.SetAngles({angles.x, EaseAngle(angles.y, HeadingOf(aim - guns), part), angles.z});
}

void PlayerAim::FollowAircraft() {
  ShipPlayer& stats = mShip.Player();
  const glm::vec3 guns = mShip.GetHeadFollow().TargetAntiAirGunCollimationBaseWorldPos(), aim = AimDumpTarget();
  stats.mCurAntiAircraftGunRange =
      Ease(stats.mCurAntiAircraftGunRange, glm::distance(guns, aim), 10 * gClock.smoothDelta);
  const auto view = mShip.GetCacheAntiAircraftGun();
  if (!GameQuality::CollimationHelp() || !view) return;
  const float eagerness = 10 * stats.mAntiAircraftGunCameraRotateSpeed * gClock.smoothDelta;
  // The way has length 1, so its height is the sine of the climb: 0.5 becomes a pitch of -30
  // degrees, as upwards is negative.
  const glm::vec3 angles = view->Angles(), way = Normalized(aim - guns);
  mShip.TurnAntiAircraftGun(EaseAngle(angles.x, -glm::degrees(std::asin(way.y)), eagerness),
                            EaseAngle(angles.y, HeadingOf(way), eagerness));
}

// Zero without a lock, which can't be told from a real place at the origin: ask for the target
// first.
glm::vec3 PlayerAim::AimDumpTarget() const {
  const ActorController* target = mCachedAimTarget ? mCachedAimTarget.Get() : mCachedAimAirTarget.Get();
  return target ? glm::vec3(target->GetActorBody()->WorldMatrix() * glm::vec4(mLockPoint, 1)) : glm::vec3(0);
}

// A ship goes into one lock and any other actor into the second, so at most one is set. A null
// target clears both, but whom she aimed at last stays.
bool PlayerAim::SetTarget(Weak<ActorController> target, glm::vec3 place) {
  Weak<ShipController> ship = dynamic_cast<ShipController*>(target.Get());
  if (ship && IsHiddenBelow(*ship)) {
    ship = nullptr;
    target = nullptr;
  }
  // Has to be worked out before the locks are overwritten below.
  const bool isNew = target && target.Get() != mCachedAimTarget.Get() && target != mCachedAimAirTarget;
  // Kept in the body's space, so the point moves and turns with the target.
  if (target) mLockPoint = glm::inverse(target->GetActorBody()->WorldMatrix()) * glm::vec4(place, 1);
  mMarked = nullptr;
  mCachedAimTarget = ship;
  mCachedAimAirTarget = ship ? nullptr : target;
  if (ship) mCachedLastAimTarget = ship;
  return isNew;
}

// Once she is sunk or out of sight she is forgotten for good; coming into view again doesn't bring
// her back.
Weak<ShipController> PlayerAim::GetLastTarget() {
  if (mCachedLastAimTarget && (mCachedLastAimTarget->IsDie() || !mCachedLastAimTarget->IsVisible()))
    mCachedLastAimTarget = nullptr;
  return mCachedLastAimTarget;
}
void PlayerAim::ForgetTargets() {
  LetGo();
  mCachedLastAimTarget = nullptr;
}
