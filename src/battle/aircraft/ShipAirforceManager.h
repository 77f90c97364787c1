// A ship's bombers, or her torpedo bombers.
#pragma once
#include "battle/aircraft/AirGroup.h"
#include "battle/aircraft/PlayerAirForceController.h"

class ShipAirforceManager : public AirGroup {
 public:
  using AirGroup::AirGroup;
  bool IsTorpedoAirforce() const { return GetAirforceType() == TorpedoAirforce; }
  bool IsBombAirforce() const { return GetAirforceType() == BomberAirforce; }
  Weak<PlayerAirForceController> CreateAirforce(Weak<SceneObject> PlaneObject, const std::string& ResPath);
  Weak<PlayerAirForceController> GetAirforce(int Index) const;
  Weak<PlayerAirForceController> GetAirforceBySlotID(int Slot) const;

  // A flight
  void RemoteSendToServerAirforceTakeOff() { TakeOffRequest(0); }   // once for each launch
  void TriggerAirforceAgain(glm::vec3 Place);                       // it is in the air already
  using AirGroup::AirforceGoBackToShip;
  void AirforceGoBackToShip();   // the server has sent it home
  void SetAiAirforceFlyData();   // of the computer's ships: all planes are fresh
  void SetAi_AirForceState(EAirforceState State) { mAirforceState = State; }

  // Attack. The call comes when bombs or torpedoes are to leave; of fires, at once when nobody can.
  void AirforceTriggerFire(Callback Fire);
  void AirforceTriggerDrop(Callback Drop);
  List<Weak<PlayerAirForceController>> AirforceCanFireTransform() const;   // who could now
  bool GetFired() const { return mFire; }                                  // it has attacked in this flight
  void SetFire(bool Fired) { mFire = Fired; }
  glm::vec3 GetBombFireTargetPos() const;   // on the water, where the mark is
  glm::vec3 GetDropTargetPos() const;       // ahead of them
  void AirForceStartBomb(glm::vec3 Place);   // planes have thrown themselves at a target
  bool AirforceSelfBomb = false;

  // Formation and marks
  AirforceQueueType GetAirforceQueueType() const { return mAirforceQueueType; }
  void ChangeAirforceQueue(bool Reset);
  void SetBombRadius();
  void SetBombRadiusReversal(float BombRange, float EllipseMin, float EllipseMax);   // of the ship's other group
  bool TorpedoAirRotate() const { return mTorpedoAirRotate; }                        // the mark trembles,
  float TorpedoAirRotateOffset() const { return mTorpedoAirRotateOffset; }           // so far to the side
  bool AirforceSkillChangeStatusUI() const;       // it has the weapons of the other kind
  bool AirforceSkillChangeAttackStatus() const;

  // Reload
  float GetSkillCD() const;   // 0 to 1: of the first plane that lives; -1: there is none
  void SetAirforceReload(bool Reload);
  bool GetServerReloadPlane() const { return bServerReloadPlane; }

  void SetBuffObject(const std::string& Key, Weak<SceneObject> Effect);
  Weak<SceneObject> GetBufObject(const std::string& Key) const;
  void ClearBuff();

 protected:
  void Started() override;
  void Deployed() override;
  void Landed() override;
  void Flown(float seconds) override;

 private:
  Weak<SceneObject> Mark() const;        // the ship keeps one for each kind
  Weak<SceneObject> OtherMark() const;
  void ShowMarks(bool show);
  void ShakeMark(Weak<SceneObject> mark);
  void FreeMarks();
  AirforceQueueType mAirforceQueueType = AirforceQueueType::QueueDefault;
  bool mFire = false, bBeginFly = false, bServerReloadPlane = false;
  float mFireTime = 10;   // since the last attack, for the camera
  bool mTorpedoAirRotate = false, mTorpedoAirRotateLoR = false;
  float mTorpedoAirRotateOffset = 0;
  Dict<std::string, Weak<SceneObject>> mBuffObjects;
};
