// A ship's aircraft of one kind. They fly as one: the player steers an anchor, and the planes keep their places round
// it. The client whose ship it is flies the group and reports; others follow the reports. air_flight.cpp: the way
#pragma once
#include "battle/aircraft/PlayerAirForceController.h"
#include "battle/ships/ShipMoveRemoteData.h"

class ShipAirforceManager : public ActorController {
 public:
  ShipAirforceManager(ShipController& ship, SceneObject& airforcePos, EAirforceType type, bool remote);
  void DestroyController() override;
  EAirforceType GetAirforceType() const { return mAirforceType; }
  Weak<ShipController> Ship() const { return mController; }
  bool IsAirforce() const override { return true; }
  bool IsMainActor() const override;
  bool IsTeam() const override;
  void UpdateNetPropertys(const FightProps& props) override;

  // The anchor, and what goes along with it
  Weak<SceneObject> GetTransform() const override { return mAirforceTarget; }
  Weak<SceneObject> GetAirforceCamTarget() const { return mAirforceCamTarget; }     // the camera looks at it
  Weak<SceneObject> GetCachedAirforceRoot() const { return mCachedAirforceRoot; }   // on deck
  glm::vec3 GetCenterPos() const override { return GetPosition(); }
  glm::vec3 GetBodyRotation() const override { return mAirforceTarget->Angles(); }
  float Speed() const { return bBackToShip ? mAirforceBackMoveSpeed : mAirforceMoveSpeed; }   // units a second
  glm::vec3 GetBombFireTargetPos() const;   // on the water, ahead of them

  // Its planes, nine at the most
  Ref<PlayerAirForceController> CreateAirforce(const std::string& resPath, int skill);   // none: the deck is full
  const List<Ref<PlayerAirForceController>>& Planes() const { return mAirforces; }
  void Paint(const view::PlanePaint& paint);
  int GetLiveAirforceCount() const;   // in the air
  glm::vec3 ParkingPlace(const PlayerAirForceController& plane) const;

  // A flight
  EAirforceState GetAirforceState() const { return mAirforceState; }
  bool IsInShip() const { return mAirforceState == AirforceState_InShip; }
  int Flight() const { return mFlight; }      // counts them, so that late steps know whether theirs is over
  void RemoteSendToServerAirforceTakeOff();   // asks for it, once
  void TriggerAirforce();
  void AirforceTriggerFire(Callback fire);   // from each plane, when it is low
  void AirforceGoBackToShip(bool attach);    // attach: at once
  void OnOwnerShipDie();
  void OnOwnerShipRelive();
  void RemoteUpdateAirforcePosition(const ShipMoveRemoteData& moveData);

  void UpdateAirforces(glm::vec2 Offset) {
    mCachedOffset = Offset, mRotateTriggerTime = 0;
  }                                                    // x: 1 to port, -1 to starboard
  void UpdateAirforceManager();                        // in each frame
  void UpdateAirforceCameraRotate(glm::vec2 offset);   // the player looks round; after a while he looks ahead again

 private:
  List<std::uint32_t> Slots(bool flying) const;
  void DoAttachBackToShip();
  void Steer(float seconds);
  float TurnHome() const;
  void FollowReport(float seconds);
  void RemoteSendToServerAirforceMove();
  void ShowMark();
  void TurnCameraBack();
  void WidenView(bool isWide);

  const Weak<ShipController> mController;
  const EAirforceType mAirforceType;
  const bool bRemote;
  Weak<SceneObject> mCachedAirforceRoot, mAirforceTarget, mAirforceCamTarget;
  List<Ref<PlayerAirForceController>> mAirforces;
  view::PlanePaint mPaint;
  EAirforceState mAirforceState = AirforceState_InShip;
  int mFlight = 0;
  bool bBackToShip = false, bSendToServerTakeOff = false;
  float mAirforceMoveSpeed = 20, mAirforceBackMoveSpeed = 30, mAirforceRotateSpeed = 35;   // units, degrees a second
  glm::vec2 mCachedOffset{0};
  float mRotateTriggerTime = 0, mControlTime = 0, mRotateAccSpeed = 0;
  double mRemoteMoveSendTime = -100, mCameraRotateTime = -100;
  MoveCurve mCurve;
  bool mHasReport = false;
  float mCurAirforceSpeed = 0;
  Attached mMark;   // where their weapons would go
};

Weak<ShipAirforceManager> FlyingGroup(int unit);   // by the server's number; none: it stands on deck, or there is none
