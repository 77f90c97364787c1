// Fires projectiles.
#include "battle/projectiles/shells.h"

#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/ParticleManager.h"
#include "battle/ships/ShipController.h"
#include "core/lookups/ship_names.h"
#include "core/stages/where.h"
#include "tables/StdBullet.h"

// Heavy guns have the brighter tracers.
static float SizeOfTracer(const ShipController& ship) {
  const int type = ship.GetShipType();
  // Destroyers get 0.7 of the usual size, battleships 1.5, all others 1.
  return type == Ship_Type_QuZhuJian ? 0.7f : type == Ship_Type_ZhanLieJian ? 1.5f : 1;
}

std::uint32_t FireShell(const Shot& shot) {
  const Weak<BulletBase> shell = BulletManager::Spawn(shot.bullet, shot.guid);
  // Without a shell the answer is 0, which callers must not take for a shell's number.
  if (!shell) return 0;
  // These are set before Fire, because projectiles read them there: some play their launch sound
  // in Fire if bEnableAudio says so.
  shell->mSlotID = shot.slot;
  shell->bRemote = shot.isRemote;
  shell->mRemoteTime = shot.time;
  shell->bEnableAudio = shot.hasSound;
  shell->GetGameObject()->scale *= SizeOfTracer(*shot.owner);
  shell->Fire(shot.owner, shot.speed, shot.from, shot.aim);
  shot.owner->BindFiredBullet(shell->GetGameObject());
  return std::uint32_t(shell->GetBulletGUID());
}

void ShowMuzzleFlash(Row<StdBullet> bullet, ShipController& ship, SceneObject& muzzle) {
  // The row is tested first, as the lines below read it. A ship that the player can't see gets no
  // flash, which would give her away.
  if (!bullet || !ship.IsVisible() || !IsInPlayerView(ship.GetPosition())) return;
  const std::string& flash =
      BySize(ship, bullet->res_flame_particle, bullet->res_flame_particle1, bullet->res_flame_particle2);
  ParticleManager::SpawnOn(flash, muzzle, Play_NotLoop);
}

void PrepareShells(Row<StdBullet> bullet) {
  // Loads nothing outside a battle at sea, or for a weapon without a row.
  if (!bullet || !IsAtSea()) return;
  BulletManager::Prespawn(bullet);
  // The burst and flash effects in all their sizes, since the ship that will fire isn't known
  // here.
  for (const std::string* effect :
       {&bullet->res_explode_ground_particle, &bullet->res_explode_ground_particle1,
        &bullet->res_explode_ground_particle2, &bullet->res_explode_particle, &bullet->res_flame_particle,
        &bullet->res_flame_particle1, &bullet->res_flame_particle2})
    ParticleManager::Prespawn(*effect);
}
