// Their flight, and what their owner's client tells of the end.
#include "battle/projectiles/straight_bullets.h"

#include "battle/control/masks.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"
#include "core/scenes/geometry.h"
#include "core/scenes/layers.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"

// Flies aircraft projectiles along a fixed direction and lets each kind decide what it strikes and
// what is told of its end. Fire gives the projectile its full lifetime; UpdateBullet then moves
// it, takes the frame off that time and ends it on a strike or when the time is over. The kinds
// differ in lifetime, in the layers they hit and in their reports, and share this flight.
void StraightBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  BulletBase::Fire(owner, speed, pos, target);
  mMaxLifeTime = mLasts;
}
void StraightBullet::UpdateBullet() {
  const glm::vec3 before = GetGameObject()->position;
  MoveTo(before + mDir * (mBulletSpeed * gClock.delta));
  mMaxLifeTime -= gClock.delta;
  // Tests the whole stretch of this frame, not just its end, so that a fast projectile doesn't
  // jump over a thin target.
  if (mMaxLifeTime < 0 || Strikes(before, GetGameObject()->position)) DestroyBullet();
}
bool StraightBullet::FliesThrough(const ActorController& actor, glm::vec3) const {
  return actor.IsGhostState() || actor.IsSuperDeepDivingState();
}

void FighterBullet::Report(const List<Weak<ActorController>>& struck) {
  // Copies of another client's shots stay silent, or a hit would be reported more than once.
  if (!bRemote) StraightBullet::Report(struck);
}

std::uint32_t HangMuFireArrowBullet::FireLayer() const {
  // Land and bunkers, but no layer of ships, which is why rockets pass through them.
  return MaskOf(LAYER_GROUND, LAYER_BUNKER, LAYER_BUNKER_NO_REFLECTION);
}
void HangMuFireArrowBullet::Report(const List<Weak<ActorController>>&) {
  // Sends the place of the burst in place of the common report, and just from the client that
  // fired. A rocket that ends without bursting sends nothing.
  if (!bRemote && Bursts())
    Send(PROTO_ARENA_SKILL::CM_SKILL_CLUSTER_ROCKETS_ATTACK_OK,
         {.CltTime = float(gClock.seconds),
          .Skill_Stdid = std::uint32_t(mSkillId),
          .UID = std::uint32_t(GetBulletGUID()),
          .AttackPos = GameUtil::ToServerSkillVec3(mHitEnity.mHitPos)});
}

// An empty name stands for no effect.
std::string ThrowBullet::ImpactEffect() const { return Bursts() ? BulletInfo()->res_explode_particle : ""; }

const BulletKind kFighterGun{BT_FighterBullet, &NewBullet<FighterBullet>},
    kRocket{BT_HangMuFireArrowBullet, &NewBullet<HangMuFireArrowBullet>},
    kFirebomb{BT_ThrowBullet, &NewBullet<ThrowBullet>};
