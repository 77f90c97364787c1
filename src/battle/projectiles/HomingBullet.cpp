// How they fly, and what they report: a miss, too.
#include "battle/projectiles/HomingBullet.h"

#include "battle/control/angles.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"
#include "core/scenes/geometry.h"
#include "core/stages/battle_clock.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_SKILL;

// Flies the weapons of skills after one ship and tells the server how they ended. UpdateBullet
// asks the kind's own Step for the next place, moves there and tests the way for a strike; the
// kinds differ in Step and in the message that Report sends, which HitOf fills for all but one.
// The target must be set before the first update, which otherwise ends the flight. Objects are
// reused, so each kind that climbs and then dives has to clear that state for a new shot.
void HomingBullet::SetTargetController(Weak<ShipController> ship) {
  mTargetController = ship;
  mTargetIndex = ship ? ship->RemoteIndex : -1;
}
void HomingBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  constexpr float kLongest = 60;   // seconds
  BulletBase::Fire(owner, speed, pos, target);
  // Compared with the plain clock, so ExecuteTimeScale doesn't shift it.
  mEnd = gClock.seconds + kLongest;
  // Reads mRemoteTime, which must be set before the shot is fired.
  ExecuteTimeScale =
      bRemote ? ArenaSynTime::ComputeSynTimeExecuteScale(speed, glm::distance(pos, target), mRemoteTime) : 1;
  if (bEnableAudio) PlayFireSounds();
}
void HomingBullet::UpdateBullet() {
  const glm::vec3 before = GetGameObject()->position;
  if (!mTargetController || gClock.seconds > mEnd) return DestroyBullet();   // her ship has gone
  MoveTo(Step(before, mTargetController->GetPosition(), gClock.delta * ExecuteTimeScale));
  // Tested over the whole step, as a fast one could pass a ship between two frames.
  if (Strikes(before, GetGameObject()->position)) DestroyBullet();
}

// A message used here needs these fields, in this order, and a list of Targets. That list stays
// empty on a miss.
template <class Message>
Message HomingBullet::HitOf(const List<Weak<ActorController>>& struck) const {
  Message hit{.CltTime = float(gClock.seconds),
              .UID = std::uint32_t(GetBulletGUID()),
              .AttackPos = GameUtil::ToServerSkillVec3(GetGameObject()->position),
              .Index = std::uint32_t(mOwner->RemoteIndex),
              .skill_stdid = std::uint32_t(mSkillId)};
  for (auto& actor : struck)
    hit.Targets.push_back(TargetInfo{.Index = std::uint32_t(actor->RemoteIndex),
                                     .HitPoint = std::uint32_t(actor->GetHitPart(mHitEnity.mHitPos))});
  return hit;
}

// Strikes

glm::vec3 MissileAttackBullet::Step(glm::vec3 place, glm::vec3 target, float seconds) {
  constexpr float kHomesBelow = 300;   // units
  const bool comesDown = place.y > kHomesBelow;
  // Only the timer of the current phase runs; the other waits for its turn.
  float& left = comesDown ? mHeightTime : mFllowTime;
  // The lower bound keeps the speed finite once the time is up.
  left = std::max(left - seconds, 0.1f);
  // The way down counts in full, not just what is left of it, so the speed grows as time runs out.
  // Fired from 1000 units up, it does 700 a second with 1 second left and 1400 with half a second.
  mBulletSpeed = (comesDown ? mPos.y - kHomesBelow : glm::distance(place, target)) / left;
  mDir = Normalized(target - place);
  return place + mDir * (mBulletSpeed * seconds);
}
bool MissileAttackBullet::FliesThrough(const ActorController& actor, glm::vec3) const {
  return actor.IsGhostState() || actor.IsSuperDeepDivingState();
}
void MissileAttackBullet::Report(const List<Weak<ActorController>>& struck) {
  if (!bRemote) Send(CM_SKILL_MISSILE_ATTACK_OK, HitOf<TCM_SKILL_MISSILE_ATTACK_OK>(struck));
}

// Charges that are thrown up high, and come down on her

namespace {
class JammingBombBullte : public HomingBullet {
 protected:
  glm::vec3 Step(glm::vec3 place, glm::vec3 target, float seconds) override {
    constexpr float kTop = 400, kRise = kTop / 11, kDive = kTop / 1.5f, kGathersWay = 30;   // units, and a second
    // Stays set once the top is reached, though the dive takes it below again.
    mIsDown |= place.y >= kTop;
    // Still where it was fired, so this is the first step: a reused one would otherwise start out
    // diving.
    if (place == mPos) {
      mIsDown = false;
      mBulletSpeed = kRise;
    }
    if (place.y >= kGathersWay) mBulletSpeed = Ease(mBulletSpeed, kDive, seconds);
    // Until then mDir stays as it was, so it follows her only on the way down.
    if (mIsDown) {
      mBulletSpeed = kDive;
      mDir = Normalized(target - place);
    }
    return place + mDir * (mBulletSpeed * seconds);
  }
  void Report(const List<Weak<ActorController>>& struck) override {
    if (!bRemote) Send(CM_SKILL_STEAL_BUFF_OK, HitOf<TCM_SKILL_STEAL_BUFF_OK>(struck));
  }

 private:
  bool mIsDown = false;   // on its way down
};

class TouchAndBurnBullet : public HomingBullet {
 protected:
  glm::vec3 Step(glm::vec3 place, glm::vec3 target, float seconds) override {
    constexpr float kTop = 200, kRise = 40, kFast = 350, kDive = 600, kGathersWay = 30;
    if (place == mPos) {
      mIsDown = false;
      mBulletSpeed = kRise;
      // Taken once, at the first step; she may have moved on by the time it dives.
      mAbove = {target.x, kTop, target.z};
    }
    if (mIsDown || place.y >= kGathersWay) mBulletSpeed = Ease(mBulletSpeed, mIsDown ? kDive : kFast, seconds * 20);
    const glm::vec3 next = place + (mIsDown ? Normalized(target - place) : glm::vec3(0, 1, 0)) * mBulletSpeed * seconds;
    if (mIsDown || next.y < kTop) return next;
    mIsDown = true;
    // At 195 units and 350 a second, a frame of 0.02 seconds would end at 202, past the top of
    // 200. It is put here instead, and dives at her present place from the next step on.
    return mAbove;   // out of sight, over where she was
  }
  void Report(const List<Weak<ActorController>>& struck) override {
    if (!bRemote) Send(CM_SKILL_DOT_IMMEDIATE_OK, HitOf<TCM_SKILL_DOT_IMMEDIATE_OK>(struck));
  }

 private:
  bool mIsDown = false;
  glm::vec3 mAbove{0};
};
}   // namespace

// Those that drop on her

constexpr float kDropHeight = 100;   // units

void DropOnShipBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  HomingBullet::Fire(owner, speed, pos, target);
  mIsDown = false;
  // The climb goes by mClimb, not by the speed passed in: 2 seconds make 50 units a second.
  // SetSpeed therefore has to come before Fire.
  mBulletSpeed = kDropHeight / mClimb;
}
glm::vec3 DropOnShipBullet::Step(glm::vec3 place, glm::vec3 target, float seconds) {
  constexpr float kGathersWay = 30;
  const float fall = 4 * kDropHeight / mFall;
  // Takes her x and z anew at each step, so it stays straight above her however she turns.
  if (mIsDown) return {target.x, place.y - fall * seconds, target.z};
  if (place.y >= kGathersWay) mBulletSpeed = Ease(mBulletSpeed, fall, seconds);
  // Judged by where the step began, so this one still climbs and the next one drops.
  mIsDown = place.y >= kDropHeight;
  return place + mDir * (mBulletSpeed * seconds);
}

namespace {
class DeathChainBullet : public DropOnShipBullet {
 protected:
  // Names the ship it was meant for, whatever it struck; mTargetIndex still holds when she has
  // gone.
  void Report(const List<Weak<ActorController>>&) override {
    constexpr std::uint32_t kLanded = 1;
    if (!bRemote)
      Send(CM_SKILL_DEATH_CHAIN_TARGET,
           {float(gClock.seconds), std::uint32_t(mSkillId), std::uint32_t(mTargetIndex), kLanded});
  }
};
class KestrovaneBullet : public DropOnShipBullet {
 protected:
  void Report(const List<Weak<ActorController>>& struck) override {
    if (!bRemote) Send(CM_SKILL_FRIENDLYASSIST_ATK_OK, HitOf<TCM_SKILL_FRIENDLYASSIST_ATK_OK>(struck));
  }
};
}   // namespace

// Both classes can be seen in this file alone, so other code gets them by their type, through the
// manager.
const BulletKind kChain{BT_DeathChainBullet, &NewBullet<DeathChainBullet>},
    kAssist{BT_KestrovaneBullet, &NewBullet<KestrovaneBullet>};
const BulletKind kStrike{BT_MissileAttackBullet, &NewBullet<MissileAttackBullet>},
    kJammer{BT_JammingBombBullet, &NewBullet<JammingBombBullte>},
    kBurner{BT_TouchAndBurnBullet, &NewBullet<TouchAndBurnBullet>};
