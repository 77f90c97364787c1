// How charges fall.
#include "battle/projectiles/DepthBombBullet.h"

#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"
#include "core/device/path_manager.h"
#include "core/sound/sound_player.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
using namespace PROTO_ARENA_SKILL;

// Throws a charge along a parabola that meets its target after mFlyTime, and gathers what a whole
// salvo strikes. Fire works out the starting velocity, UpdateBullet places the charge by the time
// gone by, and Report enters its strike in the DepthSalvo that the charges share. The last charge
// to report sends the message for all.
constexpr glm::vec3 kGravity{0, -100, 0};   // units a second, each second

void DepthBombBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  BulletBase::Fire(owner, speed, pos, target);
  // Keeps the division below finite.
  mFlyTime = std::max(mFlyTime, 0.1f);
  // Over 1.5 seconds to a target at the same height, the upward part is 100 * 0.75 = 75 units a
  // second.
  mVelocity = (target - pos) / mFlyTime - kGravity * (mFlyTime / 2);
  mLastPos = pos;
  mTime = 0;
  mFrame = 0;
  if (bEnableAudio && IsInPlayerView(pos))
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(BulletInfo()->fire_sound), pos, 1, 50,
                                 SoundType::BattleSound);
}
void DepthBombBullet::UpdateBullet() {
  mTime += gClock.delta;
  const glm::vec3 before = GetGameObject()->position;
  // Worked out from the start each time, so errors of single frames don't add up.
  MoveTo(mPos + mVelocity * mTime + kGravity * (mTime * mTime / 2));
  const bool isTested = mFrame++ % 2;   // over the way of two frames
  // Frame 0 notes where it began, frame 1 tests from there to its own end, and so on in pairs.
  if (!isTested) mLastPos = before;
  if (isTested && Strikes(mLastPos, GetGameObject()->position)) DestroyBullet();
}
void DepthBombBullet::RemoteAttackOK(glm::vec3 place) {
  mHitEnity = {HitType_None, nullptr, place};
  DestroyBullet();
}
bool DepthBombBullet::FliesThrough(const ActorController& actor, glm::vec3) const {
  return actor.IsGhostState() || actor.IsSuperDeepDivingState();
}

void DepthBombBullet::Report(const List<Weak<ActorController>>&) {
  // Taken out at once, so that a reused charge can't count for an old salvo.
  const Ref<DepthSalvo> salvo = std::exchange(mSalvo, nullptr);
  if (bRemote || !salvo) return;
  const auto actor = mHitEnity.mController;
  if (mHitEnity.mHitType == HitType_Bunker || actor)
    salvo->strikes.push_back(TDepthChargeAttack{.index = std::uint32_t(GetBulletGUID()),
                                                .effect = actor && !actor->IsTeam(),
                                                .dest_index = actor ? std::uint32_t(actor->RemoteIndex) : 0});
  // Of three charges the first two leave 2 and 1 and send nothing; the third sends, even if none
  // struck.
  if (--salvo->left > 0) return;
  Send(CM_SKILL_DEPTHCHARGE_ATTACK,
       {.CltTime = float(gClock.seconds), .type = 1, .BulltPos = salvo->strikes, .skill_stdid = salvo->skill});
}

const BulletKind kCharge{BT_DepthBombBullet, &NewBullet<DepthBombBullet>};
