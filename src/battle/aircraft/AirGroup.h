// A ship's aircraft of one kind. They fly as one: the group steers an anchor, and its planes keep their places round it.
// The client of the player whose ship it is flies the group and reports; others follow the reports.
//   AirGroup.cpp     planes, hit points, losses     air_flight.cpp     steering, the way home, others' reports
//   air_launch.cpp   take-off and landing           air_requests.cpp   what is told to the server
#pragma once
#include <array>

#include "battle/aircraft/GroupPlane.h"
#include "battle/ships/ShipMoveRemoteData.h"
#include "core/callback.h"
#include "engine/world/audio_source.h"

struct CameraView;

class AirGroup : public ActorController {
 public:
  static constexpr int kMostPlanes = 9;
  using Places = std::array<glm::vec3, kMostPlanes>;
  static const Places AirforceShipOffset, AirforceFlyOffset, AirforceChangeFlyOffset;   // on deck; in both formations
  static constexpr float kFormationScale = 0.35f;   // of the two in flight

  AirGroup(ShipController& Ship, Weak<SceneObject> AirforcePos, EAirforceType Type, bool Remote);
  ~AirGroup() override;
  void DestroyController() override;

  // Who it is
  Weak<ShipController> Controller() const { return mController; }   // its ship
  EAirforceType GetAirforceType() const { return mAirforceType; }
  bool Remote() const { return bRemote; }
  bool IsAirforce() const override { return true; }
  bool IsMainActor() const override;
  bool IsTeam() const override;
  void UpdateNetPropertys(const FightProps& Props) override;

  // Where it is
  Weak<SceneObject> GetTransform() const override { return mAirforceTarget; }
  Weak<SceneObject> GetAirforceTarget() const { return mAirforceTarget; }          // the anchor
  Weak<SceneObject> GetAirforceAimTarget() const { return mAirforceAimTarget; }    // its twin, which carries the marks
  Weak<SceneObject> GetAirforceCamTarget() const { return mAirforceCamTarget; }    // round which the camera turns
  Weak<SceneObject> GetCachedAirforceRoot() const { return mCachedAirforceRoot; }   // on deck
  glm::vec3 GetAirforcePosition() const { return GetPosition(); }
  glm::vec3 GetCenterPos() const override { return GetPosition(); }
  glm::vec3 GetBodyRotation() const override;
  glm::vec3 GetViewRotation() const override { return GetBodyRotation(); }
  glm::vec3 GetFireRotation() const override { return GetBodyRotation(); }
  glm::vec3 GetFireDirection() const override;
  static CameraView GetCameraView(EAirforceType Type);

  // Its planes. None for a number or slot that nobody has.
  int GetAirforceCount() const { return int(mAirforces.size()); }
  Weak<GroupPlane> GetPlane(int Index) const;
  Weak<GroupPlane> GetPlaneBySlot(int Slot) const;
  int GetLiveAirforceCount() const;                            // in the air
  bool IsAllAirfoeceDie() const { return bAllAirforceDie; }    // none of this flight is left

  // What the server tells of them
  void UpdateHP(Weak<ActorController> Hitter, int Slot, float NewHp, bool ActiveAttack);
  void OnAirforceDie(int Slot);
  void OnAirforceRelive(int Slot, int ReLiveType);
  void OnAirforceReliveTimeChange(int Slot, float Seconds);
  void OnOwnerShipDie();
  void OnOwnerShipRelive();
  void AirforceDie();       // planes tell it
  void AirforceRevive();

  // A flight
  EAirforceState GetAirforceState() const { return mAirforceState; }
  bool IsInShip() const { return mAirforceState == AirforceState_InShip; }
  bool IsBackToShip() const { return bBackToShip; }                      // on its way home
  void SetServerTakeOff(bool Granted) { bGetServerTakeOff = Granted; }   // the server lets it take off
  bool GetServerTakeOff() const { return bGetServerTakeOff; }
  void SetSendToServerTakeOff(bool Sent) { bSendToServerTakeOff = Sent && !bRemote; }
  void TriggerAirforce();
  // Home; at once (Attach), or it flies there. The call comes when it stands on deck.
  virtual void AirforceGoBackToShip(Callback Landed, bool Attach);
  void SyncPosition();                                                    // after a pause
  void RemoteUpdateAirforcePosition(const ShipMoveRemoteData& MoveData);

  // Steering: x from -1 to 1. False while it stands on deck.
  bool UpdateAirforces(glm::vec2 Offset);
  bool UpdateAirforceCameraRotate(glm::vec2 Offset);
  bool CanControl() const { return mControlTime > 2; }   // seconds after the take-off

  void UpdateGroup();       // in each frame
  void LateUpdateGroup();

  // Seen or hidden
  void SetVisible(bool Visible, bool FadeOut) override;
  bool IsVisible() const override { return mVisible > 0; }
  void SetUnderDetection(bool UnderDetection) override;
  bool IsVisibleOnMap() const override { return !IsInShip() && ActorController::IsVisibleOnMap(); }
  void SetLocalHudPostion(glm::vec3 Place);   // where its bar floats, ahead of it
  glm::vec3 GetLocalHudPostion() const;

 protected:
  void AddPlane(const Ref<GroupPlane>& plane, Weak<SceneObject> model, const std::string& path, int skill);
  virtual void SetAirforceState(EAirforceState State) { mAirforceState = State; }
  virtual void Started() {}          // planes leave the deck
  virtual void Deployed() {}         // two seconds later, if any of them is left
  virtual void Landed() {}
  virtual void Climb(glm::vec3& place, float seconds, float height);
  virtual void Flown(float /*seconds*/) {}   // a step of its own group
  void TakeOffRequest(std::uint32_t FighterSkill);
  void StartAt(glm::vec3 place, glm::vec3 ahead);
  void SendToServerAirforceReturn();
  void SendToServerAirforceDast();
  void PutMark(Weak<SceneObject> mark, glm::vec3 place);   // an indicator, to the twin

  List<Ref<GroupPlane>> mAirforces;
  Weak<SceneObject> mCachedAirforceRoot, mAirforceTarget, mAirforceAimTarget, mAirforceCamTarget;
  EAirforceState mAirforceState = AirforceState_InShip;
  List<std::uint32_t> mFlyAirforceSlots;   // of those that took off
  float mAirforceMoveSpeed = 100, mAirforceBackMoveSpeed = 100, mAirforceRotateSpeed = 100, mAirforceRotateACCSpeed = 1;
  bool bBackToShip = false;
  int mFlight = 0;   // counts take-offs, so that late steps know whether theirs is over

 private:
  struct Sway {   // while a debuff shakes the pilots
    float amplitude = 0, angle = 0;
    int direction = 0;
    bool isOn = false;
  };
  void DoAttachBackToShip();
  void LeaveShip();
  void UpdateAirforceTarget();
  void Steer(float seconds);
  void GoHome(glm::vec3& place, float seconds);
  void UpdateSway(float seconds, bool isStraight);
  void RandomDrinkParam(bool change);
  void FollowReport(float seconds);
  glm::vec3 GetRemoteFurturePosition(glm::vec3 current);
  void UpdateHitBunker();
  void UpdateVisible();
  void ResetEmptyView();
  void RemoteSendToServerAirforceMove(float interval);
  void RemoteSendToServerAirforceLand();

  const Weak<ShipController> mController;
  const EAirforceType mAirforceType;
  const bool bRemote;
  Weak<AudioSource> mFlyAudio;
  Callback mGoBackAction;
  bool bAllAirforceDie = false, bSendToServerTakeOff = false, bGetServerTakeOff = false, bSendToServerHitBunker = false;
  glm::vec2 mCachedOffset{0};
  float mRotateTriggerTime = 0, mControlTime = 0, mRotateAccSpeed = 0;
  Sway mSway;
  double mBrokenTime = 0, mCameraRotateTime = 0, mRemoteMoveSendTime = -100;
  float mLocalHudShowParam = 1;
  int mVisible = 0;   // 1: seen, -1: hidden, 0: never said
  MoveCurve mCurve;
  bool mHasReport = false;
  float mCurAirforceSpeed = 0;
};
