// A ship's aircraft of one kind. They fly as one: the player steers an anchor, and the planes keep their places round
// it. The client whose ship it is flies the group and reports; others follow the reports.
//   air_flight.cpp    its way                 air_aim.cpp    where its weapons would go, and what disturbs the aim
#pragma once
#include "battle/aircraft/AirUnit.h"
#include "battle/aircraft/AirforceIndicator.h"
#include "battle/aircraft/PlayerAirForceController.h"
#include "battle/ships/ShipMoveRemoteData.h"
#include "engine/world/audio_source.h"

enum class AirforceQueueType { QueueDefault, QueueChange };   // formations; the other one is a mirror image

class ShipAirforceManager : public AirUnit {
 public:
  ShipAirforceManager(ShipController& ship, SceneObject& airforcePos, EAirforceType type, bool remote);
  void DestroyController() override;
  EAirforceType GetAirforceType() const override { return mAirforceType; }
  Weak<ShipController> Ship() const override { return mController; }
  bool IsRemote() const { return bRemote; }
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

  bool IsUp() const override { return !IsInShip(); }
  List<float> Strength() const override;
  float Loaded() const override;

  // Seen or hidden: enemies' groups as far as the player's ship can see
  bool IsVisibleOnMap() const override { return !IsInShip() && ActorController::IsVisibleOnMap(); }
  void SetUnderDetection(bool under) override;
  void SetVisible(bool visible, bool fadeOut) override;

  // Its planes, nine at the most
  Ref<PlayerAirForceController> CreateAirforce(const std::string& resPath, int skill);   // none: the deck is full
  const List<Ref<PlayerAirForceController>>& Planes() const { return mAirforces; }
  void Paint(const view::PlanePaint& paint);
  int GetLiveAirforceCount() const;   // in the air
  glm::vec3 ParkingPlace(const PlayerAirForceController& plane) const;
  Weak<PlayerAirForceController> PlaneIn(int slot) const;
  void UpdateHP(Weak<ActorController> hitter, PlayerAirForceController& plane, float newHp, bool activeAttack);

  // Formations
  AirforceQueueType GetAirforceQueueType() const { return mAirforceQueueType; }
  void ChangeAirforceQueue(bool reset);
  float FanOf(int plane) const;   // how often the angle between two torpedoes turns its own; to port below 0

  // A flight
  EAirforceState GetAirforceState() const { return mAirforceState; }
  virtual void SetAirforceState(EAirforceState state) { mAirforceState = state; }
  bool IsInShip() const { return mAirforceState == AirforceState_InShip; }
  bool IsCurrent() const { return mIsCurrent; }   // of bombers and torpedo bombers the last to take off, until it lands
  int Flight() const { return mFlight; }          // counts them, so that late steps know whether theirs is over
  bool IsAtEdge() const { return mIsAtEdge; }     // of the map: it slides along
  void RemoteSendToServerAirforceTakeOff();       // asks for it, once
  void TriggerAirforce();
  void TriggerAirforceAgain(glm::vec3 place, glm::vec3 way);   // it is up already when this client learns of it
  void AirforceDie();                                          // one of its planes tells it
  void AirforceRevive() { mTakeOffAnswerBy = 0; }              // a new plane may ask anew
  void AirforceTriggerFire(Callback fire);                     // from each plane, when it is low
  // For what isn't an attack: once, from the first that is low. For so many seconds they are busy with it.
  void AirforceTriggerDrop(Callback drop, float seconds);
  bool IsDropping() const;
  glm::vec3 GetDropTargetPos() const;                                     // where it is to come down
  List<Ref<PlayerAirForceController>> AirforceCanFireTransform() const;   // those that could now
  void AirforceGoBackToShip(bool attach, Callback back = {});             // attach: at once; back: they are on deck
  void OnOwnerShipDie();
  void OnOwnerShipRelive();
  void RemoteUpdateAirforcePosition(const ShipMoveRemoteData& moveData);
  void WidenView(bool isWide);   // whoever is with them sees more of an attack

  // A plane has thrown itself at its target: that isn't told as a loss.
  void AirForceStartBomb(glm::vec3 place);
  void Vanish();   // only their wrecks are left
  bool TakeSelfBomb() { return std::exchange(mAirforceSelfBomb, false); }

  // The server may let torpedo bombers carry bombs, and bombers torpedoes: what the next attack drops, and what is
  // shown.
  bool AirforceSkillChangeAttackStatus() const;
  bool AirforceSkillChangeStatusUI() const;
  void SetFire(bool fired) { mFire = fired; }               // it has attacked in this flight
  void SetAirforceReload();                                 // it may attack once more
  glm::vec3 GetBombFireTargetPos() const;                   // on the water, ahead of them; while they attack it stays
  float TorpedoAirRotateOffset() const { return mShake; }   // units to starboard: the pilots' hands tremble

  // x: 1 to port, -1 to starboard
  void UpdateAirforces(glm::vec2 Offset) {
    mCachedOffset = Offset;
    mRotateTriggerTime = 0;
  }
  void UpdateAirforceManager();   // in each frame

 protected:
  List<std::uint32_t> Slots(bool (PlayerAirForceController::*of)() const = nullptr) const;   // none: of all
  virtual Ref<PlayerAirForceController> NewPlane();
  virtual void ShowMark();
  virtual void AnnounceTakeOff(const List<std::uint32_t>& /*slots*/) {}   // just before it is asked for
  AirforceIndicator mIndicator;
  void DoAttachBackToShip();
  virtual float NextHeight(float height, glm::vec3 home, float seconds);   // home: the way there
  bool CanControl() const { return mControlTime > 2; }                     // until then the pilots don't listen

 private:
  void LeaveShip(glm::vec3 place, float heading);
  void PlayEngine();
  void Steer(float seconds);
  float TurnTo(float heading) const;
  void FollowReport(float seconds);
  void RemoteSendToServerAirforceMove();
  void LookForLand();
  void SendToServerAirforceDast();   // lost, all at once
  void TurnAim(float seconds);
  float Sway(float seconds);
  void Shake(float seconds);
  void DipCamera(float seconds);
  Callback ThenLookClosely(Callback step);

  const Weak<ShipController> mController;
  const EAirforceType mAirforceType;
  const bool bRemote;
  Weak<SceneObject> mCachedAirforceRoot, mAirforceTarget, mAirforceCamTarget;
  List<Ref<PlayerAirForceController>> mAirforces;
  view::PlanePaint mPaint;
  Weak<AudioSource> mFlyAudio;
  EAirforceState mAirforceState = AirforceState_InShip;
  AirforceQueueType mAirforceQueueType = AirforceQueueType::QueueDefault;
  List<std::uint32_t> mFlyAirforceSlots;   // that took off
  Callback mGoBackAction, mDrop;
  double mDropEnd = -100;   // by the clock
  int mFlight = 0;
  double mTakeOffAnswerBy = 0;   // by the clock: until then it was asked for
  bool bBackToShip = false, bSendToServerHitBunker = false;
  bool mFire = false, mAirforceSelfBomb = false, mIsAtEdge = false, mIsCurrent = false;
  float mAirforceMoveSpeed = 20, mAirforceBackMoveSpeed = 30, mAirforceRotateSpeed = 35;   // units, degrees a second
  glm::vec2 mCachedOffset{0};
  float mRotateTriggerTime = 0, mControlTime = 0, mRotateAccSpeed = 0;
  double mRemoteMoveSendTime = -100;
  MoveCurve mCurve;
  bool mHasReport = false;
  float mCurAirforceSpeed = 0;
  int mVisible = 0;   // 1: shown, -1: hidden, 0: never said

  float mAimHeading = 0, mFireTime = 10;   // degrees; of the camera's dip, as of a plane's
  float mSway = 0, mSwayTo = 0, mSwaySide = 1, mShake = 0, mShakeSide = 1;
  std::optional<glm::vec3> mStruckAt;   // where the attack's mark stays
};

Weak<ShipAirforceManager> AirGroupOf(int unit);   // none: that number is nobody's, or another aircraft's
Weak<ShipAirforceManager> CurrentStrikeGroup(const ShipController& ship);   // none: its last one is aboard again
