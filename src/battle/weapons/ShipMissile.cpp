// Where launchers turn to, and when they may fire.
#include "battle/weapons/ShipMissile.h"

#include "battle/control/angles.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/SkillBase.h"
#include "battle/skills/skill_ids.h"
#include "battle/weapons/launcher_model.h"
#include "battle/weapons/traverse.h"
#include "data/tables/property_ids.h"
#include "engine/scene/clock.h"

// Aims a bank of launch cells, limits its fire to the beam and moves the lids. The constructor
// sorts muzzles and lids alike by x, so that one index means the same cell in both lists;
// mFireIndex, set from outside, then picks the muzzle that is next and the lids that stay open.
// The two limits match the edges that LaunchSectors draws, so they must change together.
constexpr float kLeastOffBow = 30, kMostOffBow = 150;   // degrees

ShipMissile::ShipMissile(ShipController& owner, Weak<SceneObject> mount, bool remote)
    : ShipBattery(owner, List<Weak<SceneObject>>{mount}, remote) {
  if (owner.IsQianTing()) mount->position.x = 0;
  mount->Walk([&](const SceneObject& part) {
    if (part.name == kLid) mLids.push_back(const_cast<SceneObject*>(&part));
    return true;
  });
  for (auto* parts : {&mFirePosTrans, &mLids})
    Sort(*parts, [](auto& a, auto& b) { return a->position.x < b->position.x; });
  CreateSkill(SkillId::MissileLauncher);
}

void ShipMissile::UpdateNetPropertys(const FightProps& props) {
  // The base handles the reload time through ReloadProp. It leaves the bullet speed alone, since
  // no SpeedProp is named here: missiles have their own speeds in the table below.
  ShipBattery::UpdateNetPropertys(props);
  constexpr PropRow<ShipMissile> kStats[] = {{AtSea::MissileSpeed, &ShipMissile::MissileFlightSpeed},
                                             {AtSea::MissileClimb, &ShipMissile::MissileUpAddSpeed},
                                             {AtSea::MissileAcceleration, &ShipMissile::MissileAddSpeed},
                                             {AtSea::MissileBlast, &ShipMissile::MissileAOERange}};
  ReadProps<ShipMissile>(props, kStats, *this);
}

Weak<SceneObject> ShipMissile::FirePosOf(int cell) const {
  const int cells = GetCachedFirePosCount();
  // Once all of 8 cells are spent the index is 8, which wraps to cell 0. Without cells the
  // remainder would divide by zero, hence null.
  return cells ? GetCachedFirePos(cell % cells) : nullptr;
}
Weak<SceneObject> ShipMissile::GetCurFirePos() const { return FirePosOf(mFireIndex); }
Weak<SceneObject> ShipMissile::LastFirePos() const { return FirePosOf(mLastCell); }
bool ShipMissile::CanFire() const {
  // One return for two cases: a remote launcher may always fire, and a broken one of our own may
  // not.
  if (bRemote || IsBroken()) return bRemote;
  const float bow = HeadingOf(*mController->GetActorBody());
  // The difference has to be taken the short way round: a bow at 350 and an aim at 80 are 90
  // degrees apart, not 270. Taking it without sign serves both sides, and exactly 30 or 150 is
  // already too far.
  const float offBow = std::abs(Near(HeadingOf(*mController->MeshComponent()->GetCachedAimedShipHead()), bow) - bow);
  return offBow > kLeastOffBow && offBow < kMostOffBow;
}

void ShipMissile::UpdateBatteryRotation() {
  TurnToAim(mController->Player().mMissileRotateSpeed);
  // Runs even when the launcher is broken, as TurnToAim then returns only from itself.
  MoveLids();
}
// Open are the cells that are spent, and all while the launcher is loaded.
void ShipMissile::MoveLids() {
  constexpr float kOpen = -110, kPace = 550;   // degrees, and of them in a second
  const bool isLoading = GetSkillBase()->Numberator() > 0;
  for (std::size_t i = 0; i < mLids.size(); ++i) {
    // With 3 cells spent, lids 0 to 2 stand open and the others shut, unless the skill is still
    // counting, which opens them all. At 550 degrees a second a lid takes 0.2 seconds for its 110.
    const float wanted = isLoading || int(i) < mFireIndex ? kOpen : 0;
    mLids[i]->SetAngles({TurnBy(mLids[i]->Angles().x, wanted, kPace * gClock.delta), 0, 0});
  }
}
