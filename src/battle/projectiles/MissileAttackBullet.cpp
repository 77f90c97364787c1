// How strikes come down, and what the server hears of them.
#include "battle/projectiles/MissileAttackBullet.h"

#include "battle/control/angles.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"
#include "core/scenes/geometry.h"
#include "core/stages/battle_clock.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"

// Brings a missile down to 300 units and then homes it in on a ship, with a time set for each
// phase. Fire notes the starting height and the deadline; UpdateBullet picks the phase by height,
// gets the speed from the time left, moves and tests the way. Report sends the outcome, unless the
// missile is remote. SetSpeed and SetTargetController have to be called before the first update.
constexpr float kHomesBelow = 300, kLongest = 60;   // units; seconds

void MissileAttackBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  BulletBase::Fire(owner, speed, pos, target);
  mBulletMaxHeight = pos.y, mEnd = gClock.seconds + kLongest;
  // Our own run at the pace of the clock; remote ones are scaled by their distance, speed and
  // mRemoteTime.
  ExecuteTimeScale =
      bRemote ? ArenaSynTime::ComputeSynTimeExecuteScale(speed, glm::distance(pos, target), mRemoteTime) : 1;
  if (bEnableAudio) PlayFireSounds();
}

void MissileAttackBullet::UpdateBullet() {
  const glm::vec3 before = GetGameObject()->position;
  if (!mTargetController || gClock.seconds > mEnd) return DestroyBullet();   // her ship has gone
  const float seconds = gClock.delta * ExecuteTimeScale;
  const glm::vec3 target = mTargetController->GetPosition();
  // Goes by the height before the move, so the step that crosses the line still has the speed of
  // the fall.
  const bool comesDown = before.y > kHomesBelow;
  float& left = comesDown ? mHeightTime : mFllowTime;
  // By reference, so the time is taken off the member itself. It stops at 0.1, which keeps the
  // division below finite.
  left = std::max(left - seconds, 0.1f);
  // Homing with 100 units to go and half a second left makes 200 units a second.
  mBulletSpeed = (comesDown ? mBulletMaxHeight - kHomesBelow : glm::distance(before, target)) / left;
  // Aims at her in both phases, so the fall already slants towards where she is.
  mDir = Normalized(target - before);
  MoveTo(before + mDir * (mBulletSpeed * seconds));
  if (Strikes(before, GetGameObject()->position)) DestroyBullet();
}

bool MissileAttackBullet::FliesThrough(const ActorController& actor, glm::vec3) const {
  return actor.IsGhostState() || actor.IsSuperDeepDivingState();
}

void MissileAttackBullet::Report(const List<Weak<ActorController>>& struck) {   // also of a miss
  using namespace PROTO_ARENA_SKILL;
  if (bRemote) return;
  TCM_SKILL_MISSILE_ATTACK_OK hit{.CltTime = float(gClock.seconds),
                                  .UID = std::uint32_t(GetBulletGUID()),
                                  .AttackPos = GameUtil::ToServerSkillVec3(GetGameObject()->position),
                                  .Index = std::uint32_t(mOwner->RemoteIndex),
                                  .skill_stdid = std::uint32_t(mSkillId)};
  // All of them get their hit part from the one place where the missile struck.
  for (auto& actor : struck)
    hit.Targets.push_back(TargetInfo{.Index = std::uint32_t(actor->RemoteIndex),
                                     .HitPoint = std::uint32_t(actor->GetHitPart(mHitEnity.mHitPos))});
  Send(CM_SKILL_MISSILE_ATTACK_OK, hit);
}

const BulletKind kStrike{BT_MissileAttackBullet, &NewBullet<MissileAttackBullet>};
