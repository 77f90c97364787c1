// How mines sail, and what the server hears of it.
#include "battle/control/MapSetter.h"
#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/SeaMine.h"
#include "battle/ships/ShipController.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"

// Moves the mines that sail, both those drawn to a ship and those on a fixed course. The client
// that answers for a mine steps it with SailTowards and tells the server through ReportWay. On
// other clients RemoteUpdatePosition takes in such a report, and FollowReports carries the mine on
// along it until the next one. Fire has to come first, as it sets the course that the reports
// carry and clears the reported way.
void SailingMine::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  SeaMine::Fire(owner, speed, pos, target);
  mCourse = Normalized(Flat(target - pos));
  mReportedWay = glm::vec3(0);
}

// The two places give just the direction; the pace comes from `speed`. With a speed of 10 the mine
// moves 10 units a second however far apart they are. The mine is put at the reported place at
// once, so earlier drift doesn't add up.
void SailingMine::RemoteUpdatePosition(glm::vec3 now, glm::vec3 soon, float speed, bool isStopped) {
  mReportedWay = isStopped ? glm::vec3(0) : Normalized(Flat(soon - now)) * speed;
  GetGameObject()->position = Flat(now);
}
void SailingMine::FollowReports() {
  GetGameObject()->position = MapSetter::CheckMapEdge(GetGameObject()->position + mReportedWay * gClock.delta);
}

// Takes one frame's step, or none at all and returns false at the map's edge or when something is
// in the way. The ray reaches `lookAhead` steps ahead: at speed 10 and 0.02 s a step is 0.2 units,
// and with 3 the ray is 0.6 long.
bool SailingMine::SailTowards(glm::vec3 aim, float lookAhead) {
  const glm::vec3 from = GetGameObject()->position, step = Normalized(Flat(aim - from)) * mBulletSpeed * gClock.delta;
  if (MapSetter::CheckIsMapEdge(from) || LineCast(Flat(from), Flat(from + step * lookAhead), kShellMask)) return false;
  GetGameObject()->position = from + step;
  return true;
}

void SailingMine::ReportWay(glm::vec3 way, bool moves) {
  constexpr double kGap = 0.2;
  constexpr float kAhead = 2.5f;   // seconds
  // Moving mines report at most five times a second, but a stop is told at once, or other clients
  // would let the mine sail on.
  if (bRemote || (moves && gClock.seconds - mReported <= kGap)) return;
  mReported = gClock.seconds;
  const glm::vec3 now = GetGameObject()->position;
  // For a stop both places are the same. Otherwise it is the place 2.5 s ahead, held within the
  // map.
  const glm::vec3 soon = MapSetter::CheckMapEdge(moves ? now + way * mBulletSpeed * kAhead : now);
  Send(PROTO_ARENA_LOGIC::CM_MINE_MOVE, {.position_x = soon.x,
                                         .position_y = soon.y,
                                         .position_z = soon.z,
                                         .Orientation = ShipMoveRemoteData::CompressRotate(glm::vec4(mCourse, 0)),
                                         .CltTime = float(gClock.seconds),
                                         .Speed = mBulletSpeed,
                                         .current_x = now.x,
                                         .current_y = now.y,
                                         .current_z = now.z,
                                         .isstop = !moves,
                                         .Index = std::uint32_t(mSlotID)});
}

// Drawn to a ship

void AdsorbWaterBombBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  SailingMine::Fire(owner, speed, pos, target);
  SetTargetController(nullptr, true);
}
void AdsorbWaterBombBullet::UpdateBullet() {
  constexpr float kLookAhead = 3;   // frames
  Bob();
  WatchDecoy();
  ShowBodyIfNear();
  if (bRemote) return FollowReports();
  // After the chase has ended nothing more is sent, so the stop is reported once.
  if (!mIsChasing || !mTarget) return;
  const glm::vec3 place = GetGameObject()->position, aim = mTarget->GetPosition();
  // Stops at half of mCircle from the ship, measured flat, or when the way is barred. The distance
  // is tested first, so a mine that is near enough doesn't take another step.
  mIsChasing = glm::distance(Flat(aim), Flat(place)) >= mCircle / 2 && SailTowards(aim, kLookAhead);
  ReportWay(Normalized(Flat(aim - place)), mIsChasing);
}
void AdsorbWaterBombBullet::TellOfDecoy(std::uint32_t) const {
  Send(PROTO_ARENA_LOGIC::CM_MINE_DETONATE, {.MineUnitIndex = std::uint32_t(mSlotID)});
}

// On a course of its own

void MoveWaterBombBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  constexpr float kScale = 20;   // of speeds in the message
  // A speed of 200 in the message makes 10 units a second here.
  SailingMine::Fire(owner, speed / kScale, pos, target);
  // The mine may go as far as its target was from its start, and stops there.
  mMaxRadius = glm::distance(Flat(pos), Flat(target));
}
void MoveWaterBombBullet::UpdateBullet() {
  Bob();
  WatchDecoy();
  ShowBodyIfNear();
  if (bRemote) return FollowReports();
  if (mbMoveStop) return;
  // The step comes before the distance, so the range is tested at the new place. Once set, the
  // stop holds: the return above then skips both sailing and reporting.
  mbMoveStop = !SailTowards(mFireTarget, 1) || glm::distance(mPos, GetGameObject()->position) >= mMaxRadius;
  ReportWay(Normalized(Flat(mFireTarget - mPos)), !mbMoveStop);
}

const BulletKind kDrawn{BT_AdsorbWaterBombBullet, &NewBullet<AdsorbWaterBombBullet>},
    kSailing{BT_MoveWaterBombBullet, &NewBullet<MoveWaterBombBullet>};
