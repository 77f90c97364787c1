// A missile from a ship's launcher: climbs, cruises above the waves, and dives at the ship that it is locked on. The
// server knows it by a number of its own, which may send it elsewhere. Whoever fired it reports its way and its end.
#pragma once
#include "battle/projectiles/BulletBase.h"

class TrackingMissileBullet : public BulletBase {
 public:
  static Weak<TrackingMissileBullet> Of(int unit);
  static void SetFromAfar(int unit,
                          bool isComing);   // at the player, from a ship that isn't here: nothing is seen of it
  static void ForgetFromAfar();             // after a lost line nobody knows which of them still come

  // Of each launch, before it
  int mUnitIndex = -1;
  float mMissileFlightSpeed = 150, mAccFactorH = 40,
        mAccFactorV = 10;                                // units a second; and gained in each, ahead and up
  std::optional<glm::vec3> mOrigin;                      // of one that is under way already; none: where it starts
  void SetTargetController(Weak<ShipController> ship);   // none: it makes for where it was aimed
  Weak<ShipController> Target() const { return mTargetController; }
  void SetFireTargetPos(glm::vec3 Pos) { mFireTarget = Pos; }

  void Fire(Weak<ShipController> owner, float speed, glm::vec3 pos, glm::vec3 fireTarget) override;
  void UpdateBullet() override;
  void Remove();   // the server has taken it away: without a trace

 protected:
  void DestroyBullet() override;
  void Report(const List<Weak<ActorController>>& struck) override;

 private:
  enum State { Cruising = 2, Diving = 4 };   // as the server knows them
  glm::vec3 Cruise(glm::vec3 place, glm::vec3 way) const;
  void ReportWay(glm::vec3 way, State state);
  Weak<ShipController> mTargetController;
  float mDistance = 1, mTime = 0;   // of the whole way; seconds on it
  double mReported = 0;
};
