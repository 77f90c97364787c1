// All projectiles of the battle: steps those in flight, and keeps the others for the next shot.
#pragma once
#include <functional>

#include "battle/projectiles/BulletBase.h"

class BulletManager : public Component {
 public:
  // Ready to be fired; none: the rules or the assets lack it, or the number is in flight already. `guidId` below 0: a
  // new one. `type` of 1 and more: another kind than its row's.
  static Weak<BulletBase> Spawn(Row<StdBullet> bInfo, int guidId, int type = 0);
  static void Prespawn(Row<StdBullet> bInfo);                          // so that the first shot finds one
  static Weak<BulletBase> GetBulletByGuid(int guidID);                 // of those in flight
  static void ForEach(const std::function<void(BulletBase&)>& step);   // in flight
  void Update() override;

 private:
  using Pool = std::pair<int, int>;   // row, kind
  struct Flight {
    Ref<BulletBase> bullet;
    Pool pool;
  };
  static BulletManager& Instance();   // made anew in each battle's scene
  Ref<BulletBase> Take(Row<StdBullet> info, const Pool& pool);
  List<Flight> mFlying;   // in the order in which they were fired
  std::map<Pool, List<Ref<BulletBase>>> mCached;
};

enum EBulletType {
  BT_GunBullet,
  BT_TorpedoBullet,
  BT_BombBullet,
  BT_WaterBombBullet,
  BT_SpbWaterBombBullet,
  BT_MissileAttackBullet,
  BT_BombStrikeBullet,
  BT_HETorpedoBullet,
  BT_DepthBombBullet,
  BT_FloatBuoy,
  BT_ZSXIBullet,
  BT_CamouflageWaterBombBullet,
  BT_TouchAndBurnBullet,
  BT_JammingBombBullet,
  BT_EMPBullet = 15,
  BT_KestrovaneBullet,
  BT_DeathChainBullet,
  BT_DeathChainAOEBullet,
  BT_MoveWaterBombBullet,
  BT_VolcanoSkillBullet,
  BT_FighterBullet,
  BT_TransferEffectBullet,
  BT_ThrowBullet,
  BT_HangMuFireArrowBullet,
  BT_DropMine,
  BT_TrackingMissileBullet,
  BT_AdsorbWaterBombBullet,
  BT_AircraftGunBullet,
  BT_MAX,
};

// A kind of projectile names itself beside its class: `const BulletKind kShell{BT_GunBullet,
// &NewBullet<MissileBullet>};`.
struct BulletKind {
  using Make = Ref<BulletBase> (*)();
  BulletKind(EBulletType type, Make make);
};
template <class T>
Ref<BulletBase> NewBullet() {
  return New<T>();
}
