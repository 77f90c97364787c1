// Whom the player aims at. While a finger turns the view, whoever lies under the sight is only marked. Once the view
// rests she is locked: range and, if the player wants that help, the view stay on the place where the sight met her, so
// that an aim ahead of her bow keeps its lead. In the view of the guns against aircraft the first goes for those.
#pragma once
#include "battle/control/ActorController.h"

class PlayerShipController;
struct RayHit;

class PlayerAim {
 public:
  explicit PlayerAim(PlayerShipController& ship) : mShip(ship) {}
  void UpdateAimedTarget();   // in each frame

  Weak<ShipController> GetTarget() const { return mCachedAimTarget; }   // locked
  Weak<ActorController> GetAnticraftTarget() const { return mCachedAimAirTarget; }
  Weak<ActorController> TmpRotateTargetController() const { return mMarked; }   // a ship or an aircraft
  Weak<ShipController> GetLastTarget();                             // also after the lock has ended, while she is seen
  bool SetTarget(Weak<ActorController> target, glm::vec3 hitPos);   // none: lets go
  void ForgetTargets();                                             // marks and locks, and whom she aimed at last
  glm::vec3 AimDumpTarget() const;                                  // where the sight met the target, and goes with it

 private:
  struct Sight {   // from the guns over the place that they aim at to the furthest
    glm::vec3 from, aim, far;
  };
  void UpdateShipAimTarget();
  void UpdateAircraftGunAimTarget();
  RayHit Find(const Sight& sight) const;
  Weak<ActorController> TargetOf(const RayHit& hit) const;
  bool MayAimAt(const ActorController& actor) const;
  bool IsKept(const ShipController& target) const;
  bool IsKept(const ActorController& aircraft) const;
  void FollowShip();
  void FollowAircraft();
  void LetGo() {
    SetTarget(nullptr, glm::vec3(0));
    mMarked = nullptr;
  }

  PlayerShipController& mShip;
  Weak<ShipController> mCachedAimTarget, mCachedLastAimTarget;
  Weak<ActorController> mCachedAimAirTarget, mMarked;
  glm::vec3 mLockPoint{0};   // from the target's body
};
