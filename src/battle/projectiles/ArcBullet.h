// Shells: an arc that is higher the farther they go, and fast at first.
#pragma once
#include "battle/projectiles/BulletBase.h"
#include "engine/world/particle_effect.h"
#include "engine/world/trail.h"

bool IsShotShown(const ShipController& owner);   // in some modes only the player's own are worth the drawing

bool ShellsReach(glm::vec3 from, glm::vec3 to);   // over the land between

class ArcBullet : public BulletBase {
 public:
  void Init(Row<StdBullet> bullet, SceneObject& gameObj) override;
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void UpdateBullet() override;

 protected:
  virtual bool ExcuteParticle() const { return true; }   // glows and leaves a trail
  virtual glm::vec3 PlaceAt(float part) const;           // past 1 it goes on
  virtual float Boost() const;                           // how much faster at first
  virtual bool Whistles() const { return true; }

 private:
  Weak<Trail> mTrails;
  List<Weak<ParticleEffect>> mCackParticleObjs;
  float mDistance = 0, mBulletLifeTime = 1;                // its way, and the seconds that it takes without the boost
  float mBulletTime = 0, mMaxLifeTime = 0, mAccTime = 0;   // seconds passed on the arc, and left: to fly, of the boost
  float mACCFactor = 1;                                    // 0 to 1: how far for her guns
  float ExecuteTimeScale = 1;                              // what others fired catches up with their clock
  int BulletFrame = 0;
  glm::vec3 mLastPos{0};   // two frames ago
};

// Of guns
class MissileBullet : public ArcBullet {
 public:
  static inline Notification<> onDeleteGuideStep;   // a guide waits for the first hit

 protected:
  bool FliesThrough(const ActorController& actor, glm::vec3 place) const override;
  bool NeedsSpeed() const override { return true; }
  bool ExcuteParticle() const override { return IsShotShown(*mOwner); }
  void DestroyBullet() override;
};
