// A heavy missile that falls from high above, then homes in on its ship.
#pragma once
#include "battle/projectiles/BulletBase.h"

class MissileAttackBullet : public BulletBase {
 public:
  void SetSpeed(float S1, float S2) { mHeightTime = S1 / 1000, mFllowTime = S2 / 1000; }   // milliseconds: down, home
  void SetTargetController(Weak<ShipController> ship) { mTargetController = ship; }
  void Fire(Weak<ShipController> Owner, float Speed, glm::vec3 Pos, glm::vec3 FireTarget) override;
  void UpdateBullet() override;

 protected:
  bool FliesThrough(const ActorController& actor, glm::vec3 place) const override;
  void Report(const List<Weak<ActorController>>& struck) override;

 private:
  Weak<ShipController> mTargetController;
  float mHeightTime = 1, mFllowTime = 1;   // seconds left
  float mBulletMaxHeight = 0, ExecuteTimeScale = 1;
  double mEnd = 0;   // by the clock: nothing flies for ever
};
