// Secondary guns fire at the ship that the server names.
#include "battle/control/angles.h"
#include "battle/projectiles/shells.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/gun_skills.h"
#include "battle/weapons/ShipBattery.h"
#include "battle/weapons/traverse.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
using namespace PROTO_ARENA_LOGIC;

// Turns the battery towards its target and fires one salvo per order. UpdateBatteryRotation drops
// a dead target, trains the first mount and, unless the battery is remote, calls Fire once bOnfire
// is set and CanFire agrees. Fire clears bOnfire, so the next salvo needs a new order, then
// launches a shell from each muzzle and reports them together in a single CM_ATTACK.
constexpr int kUsualShell = 1005;      // StdBullet
constexpr float kShellHeight = 0.5f;   // over the water

PlayerShipViceBattery::PlayerShipViceBattery(int side, ShipController& owner, List<Weak<SceneObject>> mounts,
                                             bool remote, Row<StdBullet> skin)
    : ShipBattery(owner, std::move(mounts), remote), mBullet(skin ? skin : GetMetaData<StdBullet>(kUsualShell)) {
  mBatterySide = side;
  UpdateBatteryPitchAngle(0.3f);
}

bool PlayerShipViceBattery::CanFire() const {
  if (!mFireTarget || mMounts.empty() || IsBroken()) return false;
  // Range is measured from the first mount alone, and a target exactly at the limit is already out
  // of reach. The checks above keep mMounts[0] and mFireTarget from being read when there are
  // none.
  const float distance = glm::distance(mMounts[0]->WorldPosition(), mFireTarget->GetPosition());
  return distance < mController->Player().mMaxViceFiringRange;
}

void PlayerShipViceBattery::UpdateBatteryRotation() {
  if (IsBroken() || mMounts.empty() || !mFireTarget) return;
  if (mFireTarget->IsDie()) {
    mFireTarget = nullptr;
    // The order goes with the target, so that it isn't carried out against the next ship.
    bOnfire = false;
    return;
  }
  const float view = HeadingOf(*mController->MeshComponent()->GetCachedShipHead());
  Traverse(*mMounts[0], *mController->GetActorBody(), view, mFireTarget->GetPosition(), mBatterySide,
           mController->Player().mBatteryRotateSpeed, gClock.delta);
  if (!bRemote && bOnfire && CanFire()) Fire();
}

void PlayerShipViceBattery::Fire() {
  bOnfire = false;
  TCM_ATTACK attack{.CltTime = float(gClock.seconds), .EquipSlot = std::uint32_t(RemoteIndex), .TargetIndex = -1};
  // Both ends of the flight get the same height, so the shells fly level: a muzzle at y = 7 starts
  // its shell at 0.5.
  const glm::vec3 target = mFireTarget->GetPosition(), aim{target.x, kShellHeight, target.z};
  for (auto& muzzle : mFirePosTrans) {
    const glm::vec3 place = muzzle->WorldPosition(), from{place.x, kShellHeight, place.z};
    // True for the first muzzle only, as each pass adds its shell to the list below.
    const bool isFirst = attack.Shells.empty();
    const std::uint32_t id = FireShell({mBullet, mController, RemoteIndex, from, aim, BulletSpeed(), bRemote, isFirst});
    attack.Shells.push_back(ShellInfo{
        .UID = id, .StartPosition = GameUtil::ToServerVec3(from), .AttackPosition = GameUtil::ToServerVec3(aim)});
  }
  Send(CM_ATTACK, attack);
  if (const auto byHand = mController->GetWeaponBySlot(RemoteIndex))   // the same guns, fired by the player
    if (const auto skill = dynamic_cast<MissileViceSkill*>(byHand->ASkillManager().GetSkillByIndex(0).Get()))
      skill->OnAITriggerCD();
}
