// A mine on the sea. The server owns each of them: it says where one lies, who sees it, and when it goes off. Clients
// show them, and tell the server when their player's decoy comes too near.
#pragma once
#include "battle/projectiles/BulletBase.h"
#include "engine/world/light_ring.h"

class SeaMine : public BulletBase {
 public:
  static Weak<SeaMine> Of(int unit);   // by the server's number, which is its mSlotID
  float mCircle = 10;                  // units: who comes so near sets it off. Set before it is laid

  void Init(Row<StdBullet> bullet, SceneObject& gameObj) override;
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;   // lays it, unseen
  void UpdateBullet() override;
  virtual void AppearBullet(glm::vec3 pos);
  virtual void DisapperaBullet();
  void DestroyBullet() override;   // it goes off
  bool IsShown() const;
  bool IsFriendly() const;

 protected:
  virtual const char* BodyName() const { return "Bullet"; }
  virtual bool Warns() const;                            // the player, when an enemy's comes into sight
  bool IsNear() const;                                   // within three times its circle
  virtual bool IsHeard() const;                          // where it lies, when it is laid or goes off
  virtual bool MayBurst() const;                         // with its effect
  virtual void TellOfDecoy(std::uint32_t skill) const;   // it has met the player's, which that skill let go
  void Colour(float alpha = 0.75f);
  void Bob();   // in the swell
  void WatchDecoy();
  void ShowBodyIfNear();                     // of friendly ones, only what the player can make out
  Weak<SceneObject> mBombObj, mBulletTran;   // all that is seen of it; its body

 private:
  Weak<LightRing> mBombCircle;
  float mWave = 0;   // how high it floats
  int mWaveDir = 1;
  bool bCanTrigger = false;   // no decoy has met it yet
};

// Mines that sail. The client that laid one moves it and reports its course; the others follow the reports.
class SailingMine : public SeaMine {
 public:
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void AppearBullet(glm::vec3) override { SeaMine::AppearBullet(GetGameObject()->position); }   // where it is by now
  void RemoteUpdatePosition(glm::vec3 now, glm::vec3 soon, float speed, bool stopped);

 protected:
  bool Warns() const override { return IsNear(); }
  bool IsHeard() const override { return IsInPlayerView(GetGameObject()->position); }
  void FollowReports();
  bool SailTowards(glm::vec3 aim,
                   float lookAhead);           // for a frame; false: something is in the way, `lookAhead` frames on
  void ReportWay(glm::vec3 way, bool moves);   // a few times a second, and at once when it stops

 private:
  glm::vec3 mCourse{0}, mReportedWay{0};   // at first; by the last report
  double mReported = 0;                    // when, by the clock
};

// Lies still until the server names a ship; then it makes for her.
class AdsorbWaterBombBullet : public SailingMine {
 public:
  void SetTargetController(Weak<ShipController> Ship, bool Stop) {
    mTarget = Ship;
    mIsChasing = !Stop;
  }
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void UpdateBullet() override;

 protected:
  void TellOfDecoy(std::uint32_t skill) const override;

 private:
  Weak<ShipController> mTarget;
  bool mIsChasing = false;
};

// Sails to where it was aimed, and stays there.
class MoveWaterBombBullet : public SailingMine {
 public:
  void SetMoveStop(bool Stop) { mbMoveStop = Stop; }
  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void UpdateBullet() override;

 private:
  bool mbMoveStop = true;
};
