// Guns against aircraft: those that the player aims, and the flak that the server orders.
#include "battle/control/angles.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/skill_ids.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/traverse.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "core/sound/sound_player.h"
#include "core/timers.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_LOGIC;

// Turns and fires a ship's guns against aircraft. The player's gun owns the flak weapon, hands it
// the targets that DoServerFire receives, and drives it from its own UpdateBatteryRotation. Flak
// fires one volley from all its mounts for each target it is given, with trails, sounds and bursts
// scattered about the aircraft, and the player's own client then reports the hits. The aimed guns
// follow the player's view instead, at a limited speed.
constexpr int kRedTrailFlag = 2056, kRedTrailBuff = 234;

// Flak

PlayerShipAirforceWeapon::PlayerShipAirforceWeapon(ShipController& owner, List<Weak<SceneObject>> mounts, bool remote,
                                                   int bullet)
    : ShipBattery(owner, std::move(mounts), remote), mBullet(GetMetaData<StdBullet>(bullet)) {}

void PlayerShipAirforceWeapon::UpdateBatteryRotation() {
  if (!mFireTarget || !mBullet) return;
  // One mount in two makes the sound, those at 0, 2, 4 and so on, so that a volley isn't a heap of
  // equal sounds.
  for (std::size_t i = 0; i < mMounts.size(); ++i) FireFrom(*mMounts[i], i % 2 == 0);
  // Cleared after the volley, or the same target would be fired at again in each frame.
  mFireTarget = nullptr;
}

static std::string TrailOf(const ShipController& ship) {
  const bool isRed =
      ship.NetFlagEnable(kRedTrailFlag) ||
      const_cast<ShipController&>(ship).ABufferManager().GetBufferById(kRedTrailBuff, BufferType::WarShip);
  return isRed ? "YRLA_fx_fangkongdandaoRed" : "YRLA_fx_fangkongdandao";
}
void PlayerShipAirforceWeapon::ShowTrail(SceneObject& mount, glm::vec3 aim) {
  const auto trail = ParticleManager::SpawnOn(TrailOf(*mController), mount, Play_NotLoop);
  if (!trail) return;
  // The trail hangs on the mount, so its angles must be in the mount's own space: the way there is
  // turned back by the inverse of the mount's matrix. That matrix may also scale, hence Normalized
  // below.
  const glm::vec3 way = glm::inverse(glm::mat3(mount.WorldMatrix())) * (aim - mount.WorldPosition());
  // Pitch is negative upwards: a way that rises by half its length gives -30 degrees.
  trail->SetAngles({-glm::degrees(std::asin(Normalized(way).y)), HeadingOf(way), 0});
}

void PlayerShipAirforceWeapon::FireFrom(SceneObject& mount, bool withSound) {
  // The scatter in height uses the same chance as x, at a quarter of its size: 4 units off in x
  // means 1 unit higher.
  const glm::vec2 chance = RandomInCircle();
  const glm::vec3 from = mount.WorldPosition(),
                  aim = mFireTarget->GetPosition() + glm::vec3(5 * chance.x, 1.25f * chance.x, 5 * chance.y);
  const auto sound = [](const std::string& name, glm::vec3 place, float volume) {
    SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(name), place, volume, 50, SoundType::BattleSound);
  };
  const bool isSeen = IsInPlayerView(from);
  if (withSound && isSeen) sound(mBullet->fire_sound, (from + aim) / 2.f, 0.75f);
  // At low quality the flashes of remote ships are left out; the player's own are still shown.
  if (isSeen && (!bRemote || GameQuality::Quality() > Quality_Low))
    ParticleManager::Spawn(mBullet->res_flame_particle, from);
  ShowTrail(mount, aim);
  // The burst comes up to a second later, when mFireTarget has long been cleared, so the timer
  // gets copies of the place and the bullet's row.
  if (IsInPlayerView(aim))
    GameManager::TimeManager().RegisteTime(RandomRange(0.f, 1.f), {this, [=, bullet = mBullet] {
                                                                     if (withSound) sound(bullet->hit_sound, aim, 0.5f);
                                                                     ParticleManager::Spawn(
                                                                         bullet->res_explode_particle, aim);
                                                                   }});
  // Only the ship's own client reports, or each hit would be told once by every client that shows
  // it. The report goes out at once, for each mount, and doesn't wait for the burst.
  if (bRemote || mFireTarget->IsDie()) return;
  Send(CM_ATTACK_OK, {.CltTime = float(gClock.seconds),
                      .EquipSlot = std::uint32_t(RemoteIndex),
                      .AttackPos = GameUtil::ToServerVec3(aim),
                      .Targets = {TargetInfo{.Index = std::uint32_t(mFireTarget->RemoteIndex)}},
                      .Index = std::uint32_t(mController->RemoteIndex)});
}

// Guns that the player aims

PlayerShipAntiAircraftGun::PlayerShipAntiAircraftGun(ShipController& owner, List<Weak<SceneObject>> mounts, bool remote,
                                                     List<Weak<SceneObject>> flakMounts)
    : ShipBattery(owner, std::move(mounts), remote) {
  mBatterySide = ShipWeaponSide_360;
  CreateSkill(SkillId::AntiAircraftGun);
  const auto skill = GetMetaData<StdSkill>(SkillId::AntiAircraftGun);
  // Without the skill's row mAirforceWeapon stays null, which is why the methods below test it.
  if (!skill) return;
  mAirforceWeapon = std::make_unique<PlayerShipAirforceWeapon>(owner, std::move(flakMounts), remote, skill->bullet_id);
  if (const auto bullet = GetMetaData<StdBullet>(skill->bullet_id)) SetBulletSpeed(bullet->speed);
}

bool PlayerShipAntiAircraftGun::CanFire() const { return !mController->IsBroken(); }
glm::vec3 PlayerShipAntiAircraftGun::GetFireTargetPos(bool random) const {
  return mController->GetAntiAircraftGunFireTargetPos(random);
}
void PlayerShipAntiAircraftGun::DoServerFire(Weak<ActorController> target) {
  if (!mAirforceWeapon) return;
  // Flak sends its RemoteIndex as the equipment slot, so it must carry this gun's number before it
  // fires. It is copied with each order, in case it has changed.
  mAirforceWeapon->RemoteIndex = RemoteIndex;
  mAirforceWeapon->DoServerFire(target);
}

void PlayerShipAntiAircraftGun::UpdateBatteryRotation() {
  // Stands before the tests below, so that flak still fires when these guns are broken or the
  // remote ship is out of sight.
  if (mAirforceWeapon) mAirforceWeapon->UpdateBatteryRotation();
  Update();
  const auto view = mController->GetCacheAntiAircraftGun();
  if (IsBroken() || !view || (bRemote && !mController->IsVisible())) return;
  for (auto& mount : mMounts) Aim(*mount, *view);
}

void PlayerShipAntiAircraftGun::Aim(SceneObject& mount, const SceneObject& view) {
  // The pitch is read before Traverse turns the mount, so that TurnBy starts from the old one. The
  // last line reads the yaw afresh, to keep what Traverse has done.
  const float speed = mController->Player().mAntiAircraftGunRotateSpeed, pitch = mount.Angles().x;
  const glm::vec3 aim = GetFireTargetPos(false), way = Normalized(aim - mount.WorldPosition());
  constexpr int kFreely = ShipWeaponSide_Left_Right;   // a side that turns the short way, all round
  Traverse(mount, *mController->GetActorBody(), HeadingOf(view), aim, kFreely, speed, TurnSeconds());
  // Rounding can leave way.y a little beyond 1, where asin has no answer, so it is clamped first.
  const float wanted = -glm::degrees(std::asin(glm::clamp(way.y, -1.f, 1.f)));
  mount.SetAngles({TurnBy(pitch, wanted, TurnSeconds() * speed), mount.Angles().y, 0});
}
