// How missiles fly, whom they warn, and what the server hears of them.
#include "battle/projectiles/TrackingMissileBullet.h"

#include <set>

#include "battle/control/angles.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/PlayerShipController.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_tree.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

// Flies homing missiles on each client and keeps the player's lock warning in step with them. Fire
// sets the length of the way and the clock, then UpdateBullet picks a cruise or a dive each frame,
// moves the missile, reports its way and tests for a strike. Every change of target goes through
// SetTargetController, which works out the warning again from the missiles in the scene and from
// those that are known just by number. Copies marked remote fly the same way but send no messages
// of their own from here.
constexpr float kHeight = 12.5f, kLastDive = 20;   // units; from its aim, at the latest
// The dive starts within a fifth of the whole way or within 20 units, whichever is more. A way of
// 50 gives 10, so 20 counts; a way of 300 gives 60.
constexpr float kDivePart = 0.2f;                  // of the way, from its end
constexpr float kKeel = 0.45f, kBelow = -0.5f;     // where it strikes a ship, and the sea

static void ForEachMissile(const auto& step) {
  BulletManager::ForEach([&](BulletBase& bullet) {
    if (const auto missile = dynamic_cast<TrackingMissileBullet*>(&bullet)) step(*missile);
  });
}
// Searches all live bullets, and gives an empty handle when no missile bears this number.
Weak<TrackingMissileBullet> TrackingMissileBullet::Of(int unit) {
  TrackingMissileBullet* found = nullptr;
  ForEachMissile([&](TrackingMissileBullet& missile) {
    if (missile.mUnitIndex == unit) found = &missile;
  });
  return found;
}

// The player is warned as long as any missile is after their ship.
namespace {
// Missiles that have no bullet here, by their number. Being a component of a scene object, the set
// goes with the scene, and the weak handle in Here() then notices that a new one is needed.
struct FromAfar : Component {
  std::set<int> units;
  static std::set<int>& Here() {   // made anew in each battle's scene
    static Weak<FromAfar> missiles;
    if (!missiles) missiles = &Scene().NewObject("_MissilesFromAfar_").Add<FromAfar>();
    return missiles->units;
  }
};
}
// The warning is one yes or no for all missiles, so it is worked out from three sources: the
// caller's flag, the set from afar and the targets of the missiles here. When one of two missiles
// lets go of the player, the message still says true.
static void TellWhetherLocked(const PlayerShipController& own, bool isLocked) {
  isLocked |= !FromAfar::Here().empty();
  ForEachMissile([&](const TrackingMissileBullet& missile) { isLocked |= missile.Target().Get() == &own; });
  GameManager::HandleMessage(MsgType_Arena, MsgCmd_Player_LockedByMissile, isLocked);
}
void TrackingMissileBullet::SetTargetController(Weak<ShipController> ship) {
  const auto own = PlayerShipController::GetMainPlayerController();
  // Both the new and the old target matter, as a missile that turns away from the player may end
  // the warning. Without the test of own, two empty handles would count as a match.
  const bool concernsPlayer = own && (ship.Get() == own.Get() || mTargetController.Get() == own.Get());
  // Has to come before the telling, which reads the targets of all missiles, this one's too.
  mTargetController = ship;
  if (concernsPlayer) TellWhetherLocked(*own, ship.Get() == own.Get());
}
void TrackingMissileBullet::SetFromAfar(int unit, bool isComing) {
  const auto own = PlayerShipController::GetMainPlayerController();
  // Insert and erase say whether the set has changed, so news that comes twice sends no second
  // message. The set is kept up to date even while the player has no ship.
  const bool isNews = isComing ? FromAfar::Here().insert(unit).second : FromAfar::Here().erase(unit) > 0;
  if (own && isNews) TellWhetherLocked(*own, isComing);
}
void TrackingMissileBullet::ForgetFromAfar() {
  // Walks over a copy, because SetFromAfar erases from the set itself, which would break the loop.
  for (const int unit : std::set<int>(FromAfar::Here())) SetFromAfar(unit, false);
}

void TrackingMissileBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  BulletBase::Fire(owner, speed, pos, target);
  // Measured from where the missile was launched, not from where it appears here, so that dive and
  // time limit fit the whole way. At least 1, for a target at the muzzle.
  mDistance = std::max(glm::distance(mOrigin.value_or(pos), target), 1.f);
  mTime = 0;
  if (bEnableAudio) PlayFireSounds();
}

// Speed ahead grows with time up to the limit: 40 a second each second reaches 150 after 3.75 s.
// Height comes from the time flown and not from the last frame, so the y of `way` is dropped. From
// sea level it is 1 + 5 = 6 units after 1 s, and the cap of 12.5 is met after about 1.5 s.
glm::vec3 TrackingMissileBullet::Cruise(glm::vec3 place, glm::vec3 way) const {
  const float speed = std::min(mMissileFlightSpeed, mAccFactorH * mTime);
  const glm::vec3 next = place + way * (speed * gClock.delta);
  return {next.x, std::min(kHeight, std::max(mPos.y, 0.f) + mTime + mAccFactorV * mTime * mTime / 2), next.z};
}
void TrackingMissileBullet::UpdateBullet() {
  const float gainsSpeed = mMissileFlightSpeed / std::max(mAccFactorH, 1.f);   // seconds
  // Three times the cruising time, plus the time to gain speed. For a way of 300 at the usual
  // values that is 3.75 + 6 = 9.75 s, after which it ends even without a strike.
  const float longest = gainsSpeed + 3 * mDistance / std::max(mMissileFlightSpeed, 1.f);
  const glm::vec3 before = GetGameObject()->position;
  const bool isAtShip = mTargetController && !mTargetController->IsDie();
  // Follows the ship for as long as the handle holds, even when she is dead; her place is then
  // aimed at below the surface, so that the missile ends in the sea.
  glm::vec3 aim = mTargetController ? mTargetController->GetPosition() : mFireTarget;
  aim.y = kBelow;
  // Decided anew each frame, so a target that gets out of this range puts the missile back into
  // its cruise.
  const bool isDiving = glm::distance(before, aim) <= std::max(kDivePart * mDistance, kLastDive);
  if (isDiving) {
    if (isAtShip) aim.y = kKeel;
    const float most = mMissileFlightSpeed * 1.5f * gClock.delta, left = glm::distance(before, aim);
    // Dives at one and a half times the cruising speed. The last step lands on the aim itself,
    // which prevents overshooting and also a division by zero when nothing is left of the way.
    MoveTo(left <= most ? aim : before + (aim - before) / left * most);
  } else {
    MoveTo(Cruise(before, Normalized(aim - before)));
  }
  mTime += gClock.delta;
  ReportWay(Normalized(GetGameObject()->position - before), isDiving ? Diving : Cruising);
  if (mTime > longest || Strikes(before, GetGameObject()->position)) DestroyBullet();
}

void TrackingMissileBullet::ReportWay(glm::vec3 way, State state) {
  constexpr double kGap = 0.2;
  constexpr float kAhead = 1.5f;   // seconds
  // At most five reports a second, and none from a copy that another client answers for.
  if (bRemote || gClock.seconds - mReported <= kGap) return;
  mReported = gClock.seconds;
  // The place ahead is reckoned at full cruising speed, also during the climb and the dive: 150 *
  // 1.5 = 225 units further on.
  const glm::vec3 now = GetGameObject()->position, soon = now + way * mMissileFlightSpeed * kAhead;
  Send(CM_MISSILE_MOVE, {.CltTime = float(gClock.seconds),
                         .RoleIndex = std::uint32_t(mOwner ? mOwner->RemoteIndex : 0),
                         .UnitIndex = std::uint32_t(mUnitIndex),
                         .position_x = soon.x,
                         .position_y = soon.y,
                         .position_z = soon.z,
                         .Orientation = ShipMoveRemoteData::CompressRotate(glm::vec4(way, 0)),
                         .Speed = mMissileFlightSpeed,
                         .current_x = now.x,
                         .current_y = now.y,
                         .current_z = now.z,
                         .state = std::uint32_t(state)});
}

// Adds a message of its own to the common report for two kinds of end, a bunker and the sea. Other
// hits get nothing more here.
void TrackingMissileBullet::Report(const List<Weak<ActorController>>& struck) {
  BulletBase::Report(struck);
  if (bRemote) return;
  const auto role = std::uint32_t(mOwner->RemoteIndex), unit = std::uint32_t(mUnitIndex);
  const float now = float(gClock.seconds);
  if (mHitEnity.mHitType == HitType_Bunker) Send(CM_MISSILE_DASH, {now, role, unit});
  if (mHitEnity.mHitType == HitType_Ground)
    Send(CM_MISSILE_HITWATER, {now, role, unit, GameUtil::ToServerVec3(Flat(GetGameObject()->position))});
}
void TrackingMissileBullet::DestroyBullet() {
  BulletBase::DestroyBullet();
  // Lets go of the target once the end has been dealt with, so that the player's warning stops if
  // this was the last missile after them.
  SetTargetController(nullptr);
}
// Goes round DestroyBullet, but must let go of the target just the same, or the warning would not
// be worked out again.
void TrackingMissileBullet::Remove() {
  Destroy();
  SetTargetController(nullptr);
}

const BulletKind kMissile{BT_TrackingMissileBullet, &NewBullet<TrackingMissileBullet>};
