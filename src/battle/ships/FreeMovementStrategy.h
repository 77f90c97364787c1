// Moves the hull of a ship that this client sails: speed that builds up, turns that take their time, a long way to
// stop. The ship decides whether a step is possible (ShipController::MovePosition, CanMoveR).
#pragma once
#include <glm/glm.hpp>

#include "engine/lang.h"

class SceneObject;
class ShipController;

enum EAutoMoveType {   // orders that hold until the next one
  AutoMove_None,       // the stick steers
  AutoMove_MoveToTarget,
  AutoMove_MoveFrontFull,
  AutoMove_MoveFrontHalf,
  AutoMove_MoveStop,
  AutoMove_MoveBack,
};

class FreeMovementStrategy {
 public:
  explicit FreeMovementStrategy(ShipController& ship) : mShip(ship) {}

  void UpdateStrategy();   // in each frame: carries out the order, then keeps the heads over the hull
  // One step by the stick. Its x turns (port above 0), z is ahead. !moves: only turns. headCam: ahead is where the
  // player looks, not where the bow points.
  void UpdateBodyMove(glm::vec3 stick, bool moves, bool rotateAcc, bool headCam);
  void StopMove();            // the stick was let go
  void Coast(float rudder);   // the same with the rudder over, above 0 to port: she turns while she has way
  void TurnAtRest(float rudder, bool rotateAcc);
  void TakeOver();                                        // the stick ends an order; she keeps her way
  void TryBreakSlowdown(glm::vec3 stick, bool headCam);   // asks to go on while she still slows down
  void ShutdownNow();                                     // at once
  void ResetAutoRotate();

  void SetAutoMovePosition(EAutoMoveType order, glm::vec3 target);
  void FollowPath(const List<glm::vec3>& corners);   // the first one is where she is
  void ClearPath() { mAutoMovePoses.clear(); }
  bool IsOnLastStretch() const { return mAutoMovePoses.size() == 1; }
  EAutoMoveType AutoMoveType() const { return mAutoMoveType; }
  glm::vec3 GetAutoMovePosition() const { return mAutoTargetPosition; }

  float GetMoveDir() const { return mMoveDir; }                 // -1 astern to 1 ahead
  float GetRotateAccSpeed() const { return mRotateAccSpeed; }   // 0 to 1: how far her turn has built up
  bool IsSlowdown() const { return bIsSlowdown; }
  float GetRealMoveSpeed() const;                    // units a second
  glm::vec3 GetFurtureOffset(float seconds) const;   // where that will have brought her
  void Report() const;                               // to the server

 private:
  float TopSpeed() const;
  float AheadFor(bool headCam) const;
  void BuildUpSpeed();
  float HeadingFor(glm::vec3 stick, float view, float bow);
  bool IsAsternNearer(glm::vec3 stick, float view, float bow) const;
  float TurnSign(float error, float x, bool moves) const;
  void Turn(float error, float sign, bool rotateAcc);
  void Slow();
  void Cruise(int direction);   // one step of an order
  bool IsTargetInTurningCircle() const;
  void SteerToTarget();
  bool IsAtCorner() const;
  void TakeNextCorner();
  void KeepHeadsOverHull();

  ShipController& mShip;
  EAutoMoveType mAutoMoveType = AutoMove_None;
  glm::vec3 mAutoTargetPosition{0};
  List<glm::vec3> mAutoMovePoses;   // corners that are still ahead

  enum { Undecided, GoesAhead, GoesAstern } mMoveType = Undecided;   // kept until she stops
  float mMoveDir = 0;
  float mMoveAccSpeed = 0, mRotateAccSpeed = 0;   // 0 to 1: how far speed and turn have built up
  float mMoveSpeed = 0, mLastMoveSpeed = 0;       // wanted, and smoothed
  float mCachedMoveSpeed = 0;                     // from which she slows down
  float mAutoMoveSpeedFactor = 1, mCurMoveSpeedFactor = 1;
  float mCachedRotateDir = 0, mLastRotateX = 0, mCachedMF = 0;
  bool bIsSlowdown = false;
};
