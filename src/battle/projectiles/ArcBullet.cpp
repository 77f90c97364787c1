// How shells fly, and the kinds that do. They differ in what they fly through and what they report.
#include "battle/projectiles/ArcBullet.h"

#include "battle/control/battle_events.h"
#include "battle/control/masks.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "core/device/game_quality.h"
#include "core/lookups/match_modes.h"
#include "core/scenes/geometry.h"
#include "core/stages/battle_clock.h"
#include "core/stages/where.h"
#include "data/global/matches/arena.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"

// Moves shells along a curve that depends on the share of their flight time that has passed. Fire
// sets the clocks; UpdateBullet advances them, places the shell and tests its way for hits, and
// DestroyBullet then shows and reports the end. The kinds below change single steps of this
// through virtual methods, above all Report, which decides what the server hears. ShellsReach
// checks land along the same curve that shells fly.
constexpr float kBoost = 0.3f;   // seconds

void ArcBullet::Init(Row<StdBullet> bullet, SceneObject& object) {
  BulletBase::Init(bullet, object);
  mCackParticleObjs = object.GetBelow<ParticleEffect>(true);
  const auto trails = object.GetBelow<Trail>(true);
  // mTrails stays null then, which is why Fire tests it.
  if (trails.empty()) return;
  mTrails = trails[0];
  // Relies on Init running once for each object; a second run would shorten the trail again, to
  // 0.5625.
  if (GameQuality::Quality() == Quality_Low) mTrails->time *= 0.75f;
}

void ArcBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  // Set ahead of the base call, because ExcuteParticle may look at the owner, as it does for gun
  // shells.
  mOwner = owner;
  const bool isShown = ExcuteParticle();
  if (mTrails) mTrails->SetEnabled(isShown);
  for (auto& effect : mCackParticleObjs) effect->SetEnabled(isShown);
  // Shows the object, so trail and glow have to be switched before it.
  BulletBase::Fire(owner, speed, pos, target);
  mDistance = glm::distance(pos, target);
  // The lower limits keep the divisor in UpdateBullet above 0. 300 units at speed 100 take 3
  // seconds, and the shell may fly for 4.5 at most.
  mBulletLifeTime = std::max(mDistance / std::max(speed, 1.f), 0.1f);
  mMaxLifeTime = 1.5f * mBulletLifeTime;
  mBulletTime = 0;
  mAccTime = kBoost;
  // Feeds Boost: a shot over half of her range gives 0.5, and so a boost of 0.5 + 2.5 * 0.5 =
  // 1.75.
  mACCFactor = std::clamp(mDistance / std::max(owner->Player().MaxFiringRange(), 1.f), 0.f, 1.f);
  mLastPos = pos;
  BulletFrame = 0;
  ExecuteTimeScale = bRemote ? ArenaSynTime::ComputeSynTimeExecuteScale(speed, mDistance, mRemoteTime) : 1;
  if (bEnableAudio) PlayFireSounds(Whistles());
}
void ArcBullet::UpdateBullet() {
  const float seconds = gClock.delta * ExecuteTimeScale;
  mAccTime = std::max(mAccTime - seconds, 0.f);
  mMaxLifeTime -= gClock.delta;
  // The boost fades evenly to nothing within kBoost. At full range it is 3, so the shell starts at
  // nearly four times its speed and gains about 3 * 0.3 / 2 = 0.45 seconds on the arc.
  mBulletTime += seconds * (1 + mAccTime / kBoost * Boost());
  const glm::vec3 before = GetGameObject()->position;
  MoveTo(PlaceAt(mBulletTime / mBulletLifeTime));
  // Frame 0 notes where the shell stood before its move, and frame 1 tests from there to where it
  // is now; then it begins again. The tested lines join without gaps at half the number of casts.
  const bool isTested = BulletFrame++ % 2;   // over the way of two frames
  if (!isTested) mLastPos = before;
  // When time runs out first, the hit stays HitType_None, and the shell ends without a burst.
  if (mMaxLifeTime < 0 || (isTested && Strikes(mLastPos, GetGameObject()->position))) DestroyBullet();
}
float ArcBullet::Boost() const { return 0.5f + 2.5f * mACCFactor; }
static glm::vec3 PlaceOnArc(glm::vec3 from, glm::vec3 to, float part) {
  const float far = std::clamp(glm::distance(from, to) / 250, 0.f, 1.f);
  // The middle point's height is absolute, not added to that of the ends. At 125 units it is (7.5
  // + 15) * 0.5 = 11.25; from 250 units on it stays at 30.
  const glm::vec3 top{(from.x + to.x) / 2, (15 * far + 15) * far, (from.z + to.z) / 2};
  return GameUtil::Bezier(from, top, to, part);
}
glm::vec3 ArcBullet::PlaceAt(float part) const { return PlaceOnArc(mPos, mFireTarget, part); }

bool ShellsReach(glm::vec3 from, glm::vec3 to) {
  constexpr int kPieces = 8;
  // Eight straight pieces stand in for the curve; the first one that meets land settles the
  // answer.
  for (int i = 0; i < kPieces; ++i)
    if (LineCast(PlaceOnArc(from, to, float(i) / kPieces), PlaceOnArc(from, to, float(i + 1) / kPieces), kLandMask))
      return false;
  return true;
}

bool IsShotShown(const ShipController& owner) {
  static const List<std::uint32_t> allShown{emMatchMode_Normal,        emMatchMode_Athletics, emMatchMode_FleetBoss,
                                            emMatchMode_DiamondBattle, emMatchMode_MyCareer,  emMatchMode_WorldBoss,
                                            emMatchMode_ESports};
  const auto& battle = Datas<Arena>().ArenaLoadingInfo;
  // Outside a battle, or while its loading info isn't there, every shot is shown.
  return !IsInBattle() || !battle || allShown.Contains(battle->map_mode) || owner.IsMainActor();
}

bool MissileBullet::FliesThrough(const ActorController& actor, glm::vec3) const {
  return actor.IsGhostState() || actor.IsSuperDeepDivingState();
}
void MissileBullet::DestroyBullet() {
  const bool hasStruck = mHitEnity.mHitType == HitType_Actor;
  // Null for others' shells and for a slot without a weapon, so that OnOwnShellDown hears of the
  // player's own guns alone.
  const auto gun = !bRemote && mOwner && mOwner->IsMainActor() ? mOwner->GetWeaponBySlot(mSlotID) : nullptr;
  // Told of misses too: a shell whose time ran out passes HitType_None and a place of zero.
  if (gun && gun->WeaponType == Ship_Weapon_MainWeapon) OnOwnShellDown(mHitEnity.mHitPos, mHitEnity.mHitType);
  ArcBullet::DestroyBullet();
  // Sent after the base has applied and reported the hit, so listeners find it done.
  if (hasStruck) onDeleteGuideStep();
}

namespace {
// Shells of skills that attack an area. The server hears where they came down, whatever they struck.
class EMPBullet : public ArcBullet {
 protected:
  void Report(const List<Weak<ActorController>>& struck) override {
    using namespace PROTO_ARENA_SKILL;
    // A null skill ends the report, so only the client that fired sends it. The owner needs no
    // test, as DestroyBullet calls Report only while there is one.
    const auto skill = bRemote ? nullptr : mOwner->ASkillManager().GetSkillByID(mSkillId);
    if (!skill) return;
    const auto at = GameUtil::ToServerSkillVec3(GetGameObject()->position);
    const auto id = std::uint32_t(mSkillId), shell = std::uint32_t(GetBulletGUID());
    const int type = skill->SkillType();
    // These two types send the place without any targets.
    if (type == ST_FUELBarrelSkill || type == ST_ThrowingSkill)
      return Send(CM_SKILL_FUEL_BARREL_ATTACK_OK,
                  {.CltTime = float(gClock.seconds), .Skill_Stdid = id, .UID = shell, .AttackPos = at});
    if (type != ST_EMPActiveSkill && type != ST_EMPBossAttackSkill) return;
    TCM_SKILL_EMP_ATTACK_OK hit{.CltTime = float(gClock.seconds), .Skill_Stdid = id, .UID = shell, .AttackPos = at};
    // May add nothing: a shell that struck nobody is still sent, with its place and an empty list.
    for (auto& actor : struck)
      hit.Targets.push_back(PROTO_ARENA_SKILL::TargetInfo{
          .Index = std::uint32_t(actor->RemoteIndex), .HitPoint = std::uint32_t(actor->GetHitPart(mHitEnity.mHitPos))});
    Send(CM_SKILL_EMP_ATTACK_OK, hit);
  }
};

class DeathChainAOEBullet : public ArcBullet {
 protected:
  // Keeps the base from sending an attack; burst, sound and the local effects of a hit remain.
  void Report(const List<Weak<ActorController>>&) override {}
};

// A mine on its way through the air. What it comes down on makes no difference, but for land.
class DropMineBullet : public ArcBullet {
 protected:
  void DestroyBullet() override {
    // Dropping the actor before the base runs means that nobody is marked as hit, while the place
    // of the hit is kept.
    if (mHitEnity.mHitType == HitType_Actor) mHitEnity = {HitType_Ground, nullptr, mHitEnity.mHitPos};
    ArcBullet::DestroyBullet();
  }
  void Report(const List<Weak<ActorController>>&) override {
    using namespace PROTO_ARENA_SKILL;
    // Land counts as HitType_Bunker, so a mine that comes down there is not sent, nor is one whose
    // time ran out.
    if (bRemote || mHitEnity.mHitType != HitType_Ground) return;
    Send(CM_SKILL_DROPMINE_ATTACK_OK,
         {.CltTime = float(gClock.seconds),
          .Skill_Stdid = std::uint32_t(mSkillId),
          .Shells = ShellInfo{.StartPosition = GameUtil::ToServerSkillVec3(mOwner->GetPosition()),
                              .AttackPosition = GameUtil::ToServerSkillVec3(mHitEnity.mHitPos)}});
  }
};
}   // namespace

const BulletKind kThrownMine{BT_DropMine, &NewBullet<DropMineBullet>};
const BulletKind kShell{BT_GunBullet, &NewBullet<MissileBullet>}, kLobbed{BT_EMPBullet, &NewBullet<EMPBullet>},
    kChainShock{BT_DeathChainAOEBullet, &NewBullet<DeathChainAOEBullet>};
