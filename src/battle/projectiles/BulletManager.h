// All projectiles of the battle: steps those in flight, and keeps the others for the next shot.
#pragma once
#include "battle/projectiles/BulletBase.h"

class BulletManager : public Component {
 public:
  // Ready to be fired; none: the rules or the assets lack it. `guid` below 0: a new number.
  static Weak<BulletBase> Spawn(Row<StdBullet> BInfo, int guid);
  static Weak<BulletBase> GetBulletByGuid(int guid);   // of those in flight
  void Update() override;

 private:
  static BulletManager& Instance();   // made anew in each battle's scene
  Ref<BulletBase> Take(Row<StdBullet> info);
  List<Ref<BulletBase>> mFlying;              // in the order in which they were fired
  Dict<int, List<Ref<BulletBase>>> mCached;   // by their row
};

// A kind of projectile names itself beside its class: `const BulletKind kShell{0, &NewBullet<MissileBullet>};`, by
// StdBullet.type.
struct BulletKind {
  using Make = Ref<BulletBase> (*)();
  BulletKind(int type, Make make);
};
template <class T>
Ref<BulletBase> NewBullet() {
  return New<T>();
}
