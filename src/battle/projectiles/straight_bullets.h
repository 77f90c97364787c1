// Projectiles that fly straight on at one speed until they strike something: the guns, rockets and firebombs of
// aircraft.
#pragma once
#include "battle/projectiles/BulletBase.h"

class StraightBullet : public BulletBase {
 public:
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void UpdateBullet() override;

 protected:
  explicit StraightBullet(float lasts) : mLasts(lasts) {}
  bool FliesThrough(const ActorController& actor, glm::vec3 place) const override;

 private:
  const float mLasts;       // seconds, at the most
  float mMaxLifeTime = 0;   // that are left
};

// Of a fighter's guns
class FighterBullet : public StraightBullet {
 public:
  FighterBullet() : StraightBullet(10) {}

 protected:
  void Report(const List<Weak<ActorController>>& struck) override;
};

// Passes through ships. The server hears where it came down, and settles what that does.
class HangMuFireArrowBullet : public StraightBullet {
 public:
  HangMuFireArrowBullet() : StraightBullet(60) {}

 protected:
  std::uint32_t FireLayer() const override;
  void Report(const List<Weak<ActorController>>& struck) override;
};

// Only for show: the server knows already what it does.
class ThrowBullet : public StraightBullet {
 public:
  ThrowBullet() : StraightBullet(10) {}

 protected:
  std::string ImpactEffect() const override;   // bursts in the sea, too
  void Report(const List<Weak<ActorController>>&) override {}
};
