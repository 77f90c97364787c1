// Lays mines.
#include "battle/weapons/ShipWaterBomb.h"

#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/SeaMine.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/SkillBase.h"
#include "battle/skills/skill_ids.h"
#include "data/tables/property_ids.h"

// Spawns mines for a rack and gives them their radius, speed and place. CreateWaterBombBullet adds
// the reach from the net properties to the radius it is given, then fires the mine.
ShipWaterBomb::ShipWaterBomb(ShipController& owner, Weak<SceneObject> mount, bool remote)
    : ShipBattery(owner, List<Weak<SceneObject>>{mount}, remote) {
  CreateSkill(SkillId::MineRack);
}
void ShipWaterBomb::UpdateNetPropertys(const FightProps& props) {
  ShipBattery::UpdateNetPropertys(props);
  if (const auto farther = ReadProp(props, AtSea::DepthChargeRange)) mWaterBombDistance = *farther;
}
Weak<SceneObject> ShipWaterBomb::GetCachedFirePos(int) const {
  return mController->MeshComponent()->GetCachedWaterBombPos();
}

Weak<SeaMine> ShipWaterBomb::CreateWaterBombBullet(float radius, glm::vec3 pos, MineType type) {
  const int kind = type == Drawn ? BT_AdsorbWaterBombBullet : 0;   // 0: its row's
  const auto mine = dynamic_cast<SeaMine*>(BulletManager::Spawn(GetSkillBase()->BulletInfo(), -1, kind).Get());
  // Also null when what was spawned is no SeaMine, so callers must test the result.
  if (!mine) return nullptr;
  mine->bRemote = bRemote;
  // The rack keeps the same sum for BombRadois: a radius of 8 with 2 from her properties makes 10.
  mine->mCircle = mBombRadius = radius + mWaterBombDistance;
  mine->Fire(mController, type == Drawn ? WaterBombSpeed : 0, pos, pos);
  return mine;
}
