// What skills throw at one ship: it follows her until it strikes something. The server hears where it came down.
#pragma once
#include "battle/projectiles/BulletBase.h"

class HomingBullet : public BulletBase {
 public:
  void SetTargetController(Weak<ShipController> ship);
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void UpdateBullet() override;

 protected:
  virtual glm::vec3 Step(glm::vec3 place, glm::vec3 target, float seconds) = 0;   // where it is then
  template <class Message>
  Message HitOf(const List<Weak<ActorController>>& struck) const;
  int mTargetIndex = -1;   // her number, also when she has gone

 private:
  Weak<ShipController> mTargetController;
  float ExecuteTimeScale = 1;
  double mEnd = 0;   // by the clock: nothing flies for ever
};

// Falls from high above, then homes in.
class MissileAttackBullet : public HomingBullet {
 public:
  // Milliseconds: down, home
  void SetSpeed(float S1, float S2) {
    mHeightTime = S1 / 1000;
    mFllowTime = S2 / 1000;
  }

 protected:
  glm::vec3 Step(glm::vec3 place, glm::vec3 target, float seconds) override;
  bool FliesThrough(const ActorController& actor, glm::vec3 place) const override;
  void Report(const List<Weak<ActorController>>& struck) override;

 private:
  float mHeightTime = 1, mFllowTime = 1;   // seconds left
};

// Climbs from the deck, then drops on her from straight above.
class DropOnShipBullet : public HomingBullet {
 public:
  // Seconds
  void SetSpeed(float Climb, float Fall) {
    mClimb = std::max(Climb, 0.1f);
    mFall = std::max(Fall, 0.1f);
  }
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;

 protected:
  glm::vec3 Step(glm::vec3 place, glm::vec3 target, float seconds) override;

 private:
  float mClimb = 2, mFall = 2;
  bool mIsDown = false;   // on its way down
};
