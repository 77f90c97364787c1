// A bomb of a carrier's aircraft. It falls straight to where it was aimed; whoever is near may be struck, the nearer
// the surer.
#pragma once
#include "battle/projectiles/BulletBase.h"

class FlyBombBullet : public BulletBase {
 public:
  // Half axes, along and across
  void SetRadiusParamXZ(float x, float z) {
    mRadiusParamX = x;
    mRadiusParamZ = z;
  }
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void UpdateBullet() override;
  void RemoteAttackOK(glm::vec3 blombPos) override;

 protected:
  void DestroyBullet() override;

 private:
  void ShowBurst() const;
  bool IsWithin(const ShipController& ship, float reach, bool isOval) const;
  List<Weak<ActorController>> Struck() const;
  float mRadiusParamX = 0, mRadiusParamZ = 0;    // while the group flies in its other formation
  float mBulletLifeTime = 0, mCurLifeTime = 0;   // seconds that it falls; so far
};
