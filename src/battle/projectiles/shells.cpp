// Fires projectiles.
#include "battle/projectiles/shells.h"

#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "core/lookups/ship_names.h"
#include "tables/StdBullet.h"

std::uint32_t FireShell(const Shot& shot) {
  const Weak<BulletBase> shell = BulletManager::Spawn(shot.bullet, shot.guid);
  if (!shell) return 0;
  shell->mSlotID = shot.slot, shell->bRemote = shot.isRemote, shell->mRemoteTime = shot.time;
  shell->bEnableAudio = shot.hasSound;
  shell->Fire(shot.owner, shot.speed, shot.from, shot.aim);
  return std::uint32_t(shell->GetBulletGUID());
}

void ShowMuzzleFlash(Row<StdBullet> bullet, ShipController& ship, SceneObject& muzzle) {
  if (!bullet || !ship.IsVisible() || !IsInPlayerView(ship.GetPosition())) return;
  const std::string* flash = &bullet->res_flame_particle;
  if (ship.GetShipType() == Ship_Type_QuZhuJian) flash = &bullet->res_flame_particle1;
  if (ship.GetShipType() == Ship_Type_ZhanLieJian) flash = &bullet->res_flame_particle2;
  ParticleManager::SpawnOn(*flash, muzzle);
}
