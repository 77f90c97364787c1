// A ship that somebody else steers: another player, or the computer. She glides after the reports that the server
// passes on, and is seen as far as the player can see.
#pragma once
#include "battle/ships/ShipController.h"

class FreeMovementStrategy;

class RemoteShipController : public ShipController {
 public:
  RemoteShipController(const Ref<NetPlayerInfo>& player, Row<StdWarship> ship);
  ~RemoteShipController() override;
  void Init(Weak<ShipController> owner, Weak<SceneObject> obj, const std::string& resPath) override;
  bool IsRemote() const override { return true; }
  bool IsTeam() const override;
  void UpdateTeamInfo() override;

  void OnRemoteMove(const ShipMoveRemoteData& moveData) override;
  void OnRemoteFireRotate(float fireRotate, float pitchFactor) override;
  void OnRemoteWarshipAngle(glm::vec3 Angles) override { mTargetEulerAngles = Angles; }
  void SyncPosition() override;
  float GetShipMoveSpeed() const override;
  glm::vec3 GetAimTargetPosition() const override;
  glm::vec3 GetViewRotation() const override;
  glm::vec3 GetFireTargetPos(bool withRandom) const override;
  glm::vec3 GetMaxFireTargetPos() const override;

  // The computer's ships may be given to a client: it sails them for the server. steered_ships.cpp
  void UpdateAutoMoveToTargetPosition(glm::vec3 target);   // round islands
  void StopMoving() override;
  void ClearNavMeshPath() override;
  void StopAutoMove() override;
  bool HasObstacleAhead() override;
  bool MovePosition(glm::vec3 offset) override;
  void MoveRotate(glm::vec3 rotate) override;
  bool CanMoveR(glm::vec3 offset) override;

  // Where her last salvo went
  void SetAiTargetPos(glm::vec3 place) {
    mAITargetPostion = place;
    AimAt(place);
  }
  void SetAntiAircraftTargetPos(glm::vec3 place) { mAntiAircraftTargetPos = place; }   // the same, of her flak
  glm::vec3 GetAntiAircraftGunFireTargetPos(bool) const override { return mAntiAircraftTargetPos; }

  void AirforceStartFly(EAirforceType type) override;
  void OnFireEffect() override;   // from out of sight her guns light up the horizon
  void OnDie() override;
  void OnRevive(bool init, int reLiveType) override;
  void OnAppear() override;
  void ResetCamera() override;

  // Who looks on sees through the spyglass whom she fires at, until he turns his view. watched_view.cpp
  void ResetGameWatch() override;
  void FireRotate(glm::vec2 offset) override;
  float SpyglassRange() const override { return mViewRange; }

 protected:
  void OnUpdate() override;
  void OnLateUpdate() override;

 private:
  void TakeReport();
  void FollowReport();
  void StandStill() {
    mHasTarget = false;
    mCurve = {};
  }
  glm::vec3 NextPlace(glm::vec3 place);
  glm::vec3 NextWatchedPlace(glm::vec3 place);   // the camera is with her: no curves
  void TurnHull(float heading);
  void TurnGuns(float heading);
  void KeepHeadsOverHull();
  bool IsWatched() const;
  void UpdateVisible(bool fadeOut);
  void UpdateCorpseEffect();
  void CollapseTower();
  enum class Sight { Hidden, Lost, Drawn, Found };   // gone at once; fades away; can't be aimed at; seen
  Sight GetSight() const;
  bool IsAlwaysSeenBy(const ShipController& eyes) const;
  bool IsSeenInSmoke(const ShipController& observer, float distance) const;

  void AimAt(glm::vec3 place);
  void KeepTargetInView();

  void Steer();
  void RemoteSendMove(float gap);
  void LookForLand();
  Weak<ShipController> ShipAhead(glm::vec3 offset) const;   // none: none that is in her way
  void SailRound(const ShipController& other);
  std::unique_ptr<FreeMovementStrategy> mSteering;   // none: this client has never sailed her
  glm::vec3 mCackTargetEndPos{0};
  double mLastCollisionTime = -1, mStuckSince = -1, mLastCheckTime = -100, mRemoteMoveSendTime = -100;
  double mLastShipTime = -100, mBacksUntil = -100;   // of a ship in her way

  MoveCurve mCurve;
  std::optional<ShipMoveRemoteData> mReceived;   // not taken yet
  bool mHasTarget = false;
  double mMovePackTime = 0, mHeadRotatePackTime = -1;   // the newer of the two reports turns the guns
  float mRemoteHeadRotate = 0, mTargetBatteryPitchFactor = 1;
  float mCurMoveSpeed = 0, mPursueSpeed = 0;
  Weak<ShipController> mAimedAt;   // by the last news of her guns; none: the open sea
  bool mShowsTarget = false;
  float mViewRange = ShipController::SpyglassRange();
  std::optional<glm::vec3> mTargetEulerAngles;   // where her player looks; none: he hasn't said
  std::optional<glm::vec3> mAITargetPostion;
  double mLightAgain = 0;
  glm::vec3 mAntiAircraftTargetPos{0};
  Attached mCorpseEffect;
  Weak<SceneObject> mRuin;   // of a tower
};
