// A depth charge: thrown high, and on its way for as long as its skill says. Whoever threw a salvo reports once what
// all of it struck.
#pragma once
#include "battle/projectiles/BulletBase.h"

namespace PROTO_ARENA_SKILL {
struct TDepthChargeAttack;
}

struct DepthSalvo {
  std::uint32_t skill = 0;
  int left = 0;   // charges that haven't come down yet
  List<Ref<PROTO_ARENA_SKILL::TDepthChargeAttack>> strikes;
};

class DepthBombBullet : public BulletBase {
 public:
  float mFlyTime = 1.5f;   // seconds; set before it is fired, like the next
  Ref<DepthSalvo> mSalvo;
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void UpdateBullet() override;
  void RemoteAttackOK(glm::vec3 blombPos) override;

 protected:
  bool FliesThrough(const ActorController& actor, glm::vec3 place) const override;
  bool StrikesAll() const override { return true; }
  void Report(const List<Weak<ActorController>>& struck) override;

 private:
  glm::vec3 mVelocity{0}, mLastPos{0};   // at first, units a second; two frames ago
  float mTime = 0;
  int mFrame = 0;
};
