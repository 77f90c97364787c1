// Its fall, and whom its burst strikes.
#include "battle/projectiles/FlyBombBullet.h"

#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/control/controller_manager.h"
#include "battle/control/masks.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "core/device/path_manager.h"
#include "core/random.h"
#include "core/sound/sound_player.h"
#include "engine/scene/clock.h"
#include "engine/sim/ray_cast.h"
#include "engine/world/camera.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "tables/StdBullet.h"

// Drops a bomb in a straight line to its target, then picks the ships that its burst strikes by
// distance and by chance. UpdateBullet moves it by the share of its time that has passed, until it
// meets the surface, land or its target. DestroyBullet then shows the burst and, unless the bomb
// is remote, has Struck pick the ships and sends them. A remote bomb only shows its burst here.
void FlyBombBullet::Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 target) {
  BulletBase::Fire(owner, speed, pos, target);
  // 300 units at 150 a second take 2 seconds; the lower bound keeps a speed of 0 from dividing by
  // zero.
  mBulletLifeTime = glm::distance(pos, target) / std::max(speed, 0.1f);
  mCurLifeTime = 0;
  if (bEnableAudio) PlayFireSounds(false);
}
void FlyBombBullet::UpdateBullet() {
  constexpr float kSurface = 0.05f;
  mCurLifeTime += gClock.delta;
  // A bomb fired at its own place has no time to fall and counts as arrived.
  const float part = mBulletLifeTime > 0 ? std::min(mCurLifeTime / mBulletLifeTime, 1.f) : 1;
  const glm::vec3 before = GetGameObject()->position, place = mPos + (mFireTarget - mPos) * part;
  MoveTo(place);
  // Land is tested along the whole step, so that a fast bomb can't skip a ridge between two
  // frames.
  if (place.y < kSurface || part >= 1 || LineCast(before, place, kLandMask)) DestroyBullet();
}
// Bursts where the bomb is now; the place passed in is not used.
void FlyBombBullet::RemoteAttackOK(glm::vec3) { DestroyBullet(); }

void FlyBombBullet::ShowBurst() const {
  const glm::vec3 place = GetGameObject()->position;
  if (!IsInPlayerView(place)) return;
  const bool isOnLand = place.y > 1;
  constexpr float kRightBelow = 10;   // units: a column of water would rise before the player's eyes
  const auto eyes = Camera::Main();
  // Measured flat, so the height of the camera doesn't matter. Only the particles are left out;
  // the sound still plays.
  const bool isInTheWay = eyes && glm::distance(Flat(eyes->Object().WorldPosition()), Flat(place)) < kRightBelow;
  if (!isInTheWay)
    ParticleManager::Spawn(isOnLand ? "YRLA_fx_minghzong" : BulletInfo()->res_explode_particle,
                           {place.x, std::max(place.y, 0.f), place.z});
  SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(BulletInfo()->hit_sound), place, 1, 50,
                               SoundType::BattleSound);
}

// The oval lies as the group flies.
bool FlyBombBullet::IsWithin(const ShipController& ship, float reach, bool isOval) const {
  // Measured from where it was aimed, not from where it burst.
  const glm::vec3 off = Flat(ship.GetPosition() - mFireTarget);
  if (glm::length(off) >= reach) return false;
  if (!isOval) return true;
  // Needs the owner and the group: Struck passes isOval as true only when it has found both.
  const glm::vec3 along = Ahead(mOwner->GetAirforceManager(BomberAirforce)->GetBodyRotation().y);
  const glm::vec2 parts(glm::dot(off, along) / std::max(mRadiusParamX, 0.1f),
                        glm::dot(off, {along.z, 0, -along.x}) / std::max(mRadiusParamZ, 0.1f));
  // With half axes of 40 along and 60 across, a ship 30 off both ways gives 0.75 and 0.5, a length
  // of 0.9: inside.
  return glm::length(parts) < 1;
}
// All ships in the inner third; six times in ten those up to half the reach, else those beyond.
List<Weak<ActorController>> FlyBombBullet::Struck() const {
  List<Weak<ActorController>> struck;
  if (!mOwner || (mOwner->IsQianTing() && mOwner->IsShipDivingDown())) return struck;
  const auto group = mOwner->GetAirforceManager(BomberAirforce);
  const bool isOval = group && group->GetAirforceQueueType() == AirforceQueueType::QueueChange;
  const float reach = isOval ? mRadiusParamZ : mMaxRadius;
  // Rolled before the loop, so one burst takes either the middle ring or the outer one, not both.
  // With a reach of 90, ships within 30 are struck, those up to 45 on a 4 or more, those beyond on
  // a 3 or less.
  const int chance = RandomRange(0, 10);   // one for all
  for (auto& ship : Battle().GetEnemyControllers()) {
    if (!ship || ship->IsDie() || ship->IsShipDivingDown() || !IsWithin(*ship, reach, isOval)) continue;
    // A reach of 0 can't get here, as IsWithin has turned the ship down.
    const float part = glm::length(Flat(ship->GetPosition() - mFireTarget)) / reach;
    if (part <= 1 / 3.f || (part <= 0.5f ? chance >= 4 : chance <= 3)) struck.push_back(ship.Get());
  }
  return struck;
}

void FlyBombBullet::DestroyBullet() {
  ShowBurst();
  const auto struck = bRemote ? List<Weak<ActorController>>{} : Struck();
  List<Ref<PROTO_ARENA_LOGIC::TargetInfo>> targets;
  for (auto& ship : struck) targets.push_back(PROTO_ARENA_LOGIC::TargetInfo{.Index = std::uint32_t(ship->RemoteIndex)});
  // A burst that strikes nobody sends nothing.
  if (!targets.empty()) SendAttackOK(targets);
  const auto group = !bRemote && mOwner && mOwner->IsMainActor() ? mOwner->GetAirforceManager(BomberAirforce) : nullptr;
  // Told of misses too, but only for bombs of the main actor.
  if (group) OnOwnBombDown(mFireTarget, group->GetBodyRotation().y, !struck.empty());
  Destroy();
}

const BulletKind kBomb{BT_BombBullet, &NewBullet<FlyBombBullet>};
