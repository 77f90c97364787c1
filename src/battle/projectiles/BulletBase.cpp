// What all projectiles share: the line that they strike along, and what a hit shows and reports.
#include "battle/projectiles/BulletBase.h"

#include "battle/control/angles.h"
#include "battle/control/masks.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/path_manager.h"
#include "core/lookups/ship_names.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "core/scenes/scene_objects.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "settings/sound_player.h"
#include "tables/StdBullet.h"
using namespace PROTO_ARENA_LOGIC;

bool IsInPlayerView(glm::vec3 place) {
  const auto ship = PlayerShipController::GetActivePlayerController();
  if (!ship) return false;
  return glm::distance(ship->GetDectectionPostion(), glm::vec3(place.x, 0, place.z)) < ship->Player().mDetectionRange;
}

void BulletBase::Init(Row<StdBullet> bullet, SceneObject& object) {
  mBInfo = bullet, mGameObj = &object;
  object.scale = glm::vec3(bullet->Zoom_Factor > 0 ? bullet->Zoom_Factor : 1);
  GameUtil::SetLayer(&object, LAYER_BULLET);
}

void BulletBase::Spawn(int guid) {
  mBulletGuid = guid < 0 ? RandomRange(0, std::numeric_limits<int>::max()) : guid;
  mGameObj->SetActive(false);
}

void BulletBase::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  mOwner = owner, mBulletSpeed = speed, mPos = pos, mFireTarget = target;
  mHitType = HitType::None, mHitActor = nullptr;
  bAlive = true;
  mGameObj->position = pos;
  mGameObj->SetActive(true);
}

void BulletBase::MoveTo(glm::vec3 place) {
  const glm::vec3 step = place - mGameObj->position;
  if (glm::length(step) > 0) mGameObj->SetAngles({0, HeadingOf(step), 0});
  mGameObj->position = place;
}

bool BulletBase::Strikes(glm::vec3 from, glm::vec3 to, FliesThrough fliesThrough) {
  constexpr float kSurface = 0.1f;   // hits are shown above the water
  const RayHit hit = LineCast(from, to, mOwner ? std::uint32_t(mOwner->GetFireLayer()) : kShellMask);
  if (!hit) {
    if (to.y >= 0) return false;
    mHitType = HitType::Ground, mHitPos = to;
    return true;
  }
  mHitPos = {hit.point.x, std::max(hit.point.y, kSurface), hit.point.z};
  if (hit.object->layer == LAYER_BUNKER || hit.object->layer == LAYER_BUNKER_NO_REFLECTION) {
    mHitType = HitType::Bunker;
    return true;
  }
  const Weak<ActorController> actor = ActorOf(hit.object);
  if (actor && (actor == Weak<ActorController>(mOwner.Get()) || fliesThrough(*actor))) return false;
  const bool isStruck = actor && actor->CanBeHited();
  mHitType = isStruck ? HitType::Actor : HitType::Ground;
  if (isStruck)
    mHitActor = actor;
  else
    mHitPos = to;
  return true;
}

void BulletBase::ShowHit(const std::string& particle, const std::string& sound, glm::vec3 place) const {
  if (!IsInPlayerView(place)) return;
  ParticleManager::Spawn(particle, place);
  if (bEnableAudio && !sound.empty())
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(sound), place, 1, 50, SoundType::BattleSound);
}

static const std::string& SplashOf(const StdBullet& bullet, const ShipController& ship) {   // the larger the gun …
  const std::string* splash = &bullet.res_explode_ground_particle;
  if (ship.GetShipType() == Ship_Type_QuZhuJian) splash = &bullet.res_explode_ground_particle1;
  if (ship.GetShipType() == Ship_Type_ZhanLieJian) splash = &bullet.res_explode_ground_particle2;
  return splash->empty() ? bullet.res_explode_ground_particle : *splash;
}

void BulletBase::DestroyBullet() {
  const glm::vec3 place = mGameObj->position;
  switch (mHitType) {
    case HitType::None: break;
    case HitType::Ground:
      if (mOwner) ShowHit(SplashOf(*mBInfo, *mOwner), mBInfo->hit_ground_sound, {place.x, 0, place.z});
      break;
    case HitType::Bunker: ShowHit(mBInfo->res_explode_particle, mBInfo->hit_sound, mHitPos); break;
    case HitType::Actor:
      ShowHit(mBInfo->res_explode_particle, mBInfo->hit_sound, mHitPos);
      if (mHitActor && mOwner) Report();
  }
  Destroy();
}

void BulletBase::Report() {
  mHitActor->OnBeHited(Weak<ActorController>(mOwner.Get()));
  mOwner->HitTarget(mHitActor);
  if (bRemote && !mHitActor->IsMainActor()) return;
  Send(CM_ATTACK_OK, {.CltTime = float(gClock.seconds),
                      .EquipSlot = std::uint32_t(mSlotID),
                      .UID = std::uint32_t(mBulletGuid),
                      .AttackPos = GameUtil::ToServerVec3(mGameObj->position),
                      .Targets = {TargetInfo{.Index = std::uint32_t(mHitActor->RemoteIndex),
                                             .HitPoint = std::uint32_t(mHitActor->GetHitPart(mHitPos))}},
                      .Index = std::uint32_t(mOwner->RemoteIndex)});
}

void BulletBase::Destroy() {
  bAlive = false;
  mGameObj->SetActive(false);
}
