// A projectile in flight. Every client flies it and tests what it strikes. Whoever fired reports the hit, and so does a
// player whose own ship is struck; the server alone takes hit points.
#pragma once
#include "data/tables/meta_data.h"
#include "engine/scene/scene_object.h"

class ActorController;
class ShipController;
struct StdBullet;

enum class HitType { None, Ground, Bunker, Actor };   // Ground: the sea, or what can't be hit at the moment

class BulletBase : public Tracked {
 public:
  virtual void Init(Row<StdBullet> Bullet, SceneObject& GameObj);   // once
  void Spawn(int guid);                                             // ready to be fired; below 0: draws a new number
  virtual void Fire(Weak<ShipController> Owner, float Speed, glm::vec3 Pos, glm::vec3 FireTarget);
  virtual void UpdateBullet() = 0;   // in each frame
  void Destroy();                    // back into its pool

  Row<StdBullet> BulletInfo() const { return mBInfo; }
  int GetBulletGUID() const { return mBulletGuid; }   // the same on every client
  bool IsAlive() const { return bAlive; }
  Weak<SceneObject> GetGameObject() const { return mGameObj; }

  // Of each shot, set before it is fired
  int mSlotID = 0;            // of the weapon
  bool bRemote = false;       // another client fired it
  bool bEnableAudio = true;   // of a salvo, one
  float mRemoteTime = 0;      // when that client did, by this one's clock

 protected:
  // Which projectiles fly through whom, besides the ship that fired.
  using FliesThrough = bool (*)(const ActorController&);
  bool Strikes(glm::vec3 from, glm::vec3 to, FliesThrough fliesThrough);   // and notes what
  void MoveTo(glm::vec3 place);                                            // bow first
  void DestroyBullet();                                                    // shows, sounds and reports what it struck

  Weak<ShipController> mOwner;
  glm::vec3 mPos{0}, mFireTarget{0};   // where it began, where it was aimed
  float mBulletSpeed = 1;              // units a second

 private:
  void ShowHit(const std::string& particle, const std::string& sound, glm::vec3 place) const;
  void Report();
  Row<StdBullet> mBInfo;
  Weak<SceneObject> mGameObj;
  int mBulletGuid = 0;
  bool bAlive = false;
  HitType mHitType = HitType::None;
  Weak<ActorController> mHitActor;
  glm::vec3 mHitPos{0};
};

bool IsInPlayerView(glm::vec3 place);   // near enough to the ship that the player sees with
