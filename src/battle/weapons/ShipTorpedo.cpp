// Where tubes turn to, and from where they may launch.
#include "battle/weapons/ShipTorpedo.h"

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/SkillBase.h"
#include "battle/skills/skill_ids.h"
#include "battle/weapons/traverse.h"
#include "data/tables/property_ids.h"

// Keeps a mount of torpedo tubes within its arc and decides whether it may launch. The checks take
// the heading of the player's aim and that of the tubes or the bow, and Near puts both on the same
// turn, so that their difference can be compared in plain degrees. For mounts at bow and stern
// CanFire asks how far the view lies from the tubes, for those at the sides how far it lies from
// the bow.
ShipTorpedo::ShipTorpedo(int side, ShipController& owner, Weak<SceneObject> mount, bool remote)
    : ShipBattery(owner, List<Weak<SceneObject>>{mount}, remote) {
  mBatterySide = side;
  SetBulletSpeed(15);
  if (owner.IsQianTing()) mount->position.x = 0;
  Sort(mFirePosTrans, [](auto& a, auto& b) { return a->position.x < b->position.x; });
  // Needs the order by x from the line above. The shift is 0.3, 0 and -0.3 for three tubes, so
  // places at -1, 0 and 1 become -0.7, 0 and 0.7, closer together.
  for (std::size_t i = 0; i < mFirePosTrans.size(); ++i) mFirePosTrans[i]->position.x += 0.3f * (1 - float(i));
  CreateSkill(SkillId::TorpedoTube);
}

void ShipTorpedo::UpdateNetPropertys(const FightProps& props) {
  ShipBattery::UpdateNetPropertys(props);
  if (const auto angle = ReadProp(props, AtSea::TorpedoAngle)) mTorpedoAngle = *angle;
  const auto range = ReadProp(props, AtSea::TorpedoRange);
  if (!range) return;
  mTorpedoMaxRadius = mController->Player().mTorpedoRange + *range;
  if (mController->IsQianTing()) mController->Player().mMaxFiringRange = mTorpedoMaxRadius;
}

static bool IsBow(int side) { return side == ShipWeaponSide_Front || side == ShipTorpedoSide_Front; }
static bool IsStern(int side) { return side == ShipWeaponSide_Back || side == ShipTorpedoSide_Back; }
bool ShipTorpedo::IsAtBow() const { return IsBow(mBatterySide); }
bool ShipTorpedo::IsAtStern() const { return IsStern(mBatterySide); }
glm::vec3 ShipTorpedo::GetTorpedoDirection() const { return AheadOf(*GetTransform()); }

bool ShipTorpedo::CanFire() const {
  // For a remote ship the answer is true, broken or not; for the player's own, broken tubes give
  // false.
  if (bRemote || IsBroken()) return bRemote;
  const float view = HeadingOf(*mController->MeshComponent()->GetCachedAimedShipHead());
  if (IsAtEnd()) return std::abs(Near(view, HeadingOf(*GetTransform())) - HeadingOf(*GetTransform())) < 80;
  const float bow = HeadingOf(*mController->GetActorBody()), off = Near(view, bow) - bow;   // above 0: to starboard
  // With the bow at 350 and the view at 40, Near gives 400 and off is 50: starboard tubes may
  // launch, port ones may not.
  if ((mBatterySide == ShipWeaponSide_Right && off < 0) || (mBatterySide == ShipWeaponSide_Left && off > 0))
    return false;
  return std::abs(off) > 30 && std::abs(off) < 150;
}
bool ShipTorpedo::RunsAside() const {
  constexpr float kSeen = 15;   // degrees
  const float view = HeadingOf(*mController->MeshComponent()->GetCachedAimedShipHead());
  const float tubes = HeadingOf(*GetTransform());
  const auto isInTheirWay = [&](const Weak<ShipController>& ship) {
    // A ship that is gone gets a zero offset only so that this line follows no null pointer; the
    // test for ship below then rules it out.
    const glm::vec3 off = ship ? Flat(ship->GetCenterPos() - GetPosition()) : glm::vec3(0);
    return ship && !ship->IsDie() && glm::length(off) < mTorpedoMaxRadius &&
           std::abs(Near(HeadingOf(off), tubes) - tubes) < kSeen;
  };
  return IsAtEnd() && std::abs(Near(view, tubes) - tubes) > kSeen &&
         std::ranges::none_of(Battle().GetEnemyControllers(), isInTheirWay);
}
bool ShipTorpedo::IsSkillReady() const {
  if (bRemote) return true;
  const float view = HeadingOf(*mController->MeshComponent()->GetCachedAimedShipHead());
  const float tubes = HeadingOf(*GetTransform());
  return (!IsAtEnd() || std::abs(Near(view, tubes) - tubes) < 90) && GetSkillBase()->CanTrigger();
}

float ShipTorpedo::WithinArc(float angle) const {
  const int side = mBatterySide;
  if (IsBow(side)) return glm::clamp(Near(angle, 0), -10.f, 10.f);
  // Measured near 180, an angle of -175 reads as 185 and lies inside the arc. Measured near 0 it
  // would be clamped to 170, the wrong edge.
  if (IsStern(side)) return glm::clamp(Near(angle, 180), 170.f, 190.f);
  if (side == ShipWeaponSide_Left) return glm::clamp(Near(angle, 0), -150.f, -30.f);
  if (side == ShipWeaponSide_Right) return glm::clamp(Near(angle, 0), 30.f, 150.f);
  return angle;
}
void ShipTorpedo::UpdateBatteryRotation() { TurnToAim(mController->Player().mBatteryRotateSpeed); }
