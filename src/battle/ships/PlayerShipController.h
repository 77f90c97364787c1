// The player's own ship. She sails and aims here, and tells the server; the server decides about hit points and death.
//   player_movement.cpp   stick, orders, steps and reports     hull_probes.cpp      what stops her, and rams
//   player_aiming.cpp     where her guns point to               PlayerAim.h          whom they follow
//   player_views.cpp      what the camera looks at              player_fate.cpp      hits, death and return
//   player_input.cpp      stick and aiming finger            player_surroundings.cpp   showers, and what drifts about
#pragma once
#include "battle/control/CameraSmoothFollow.h"
#include "battle/ships/AimingFinger.h"
#include "battle/ships/FreeMovementStrategy.h"
#include "battle/ships/PlayerAim.h"
#include "battle/ships/ShipAnimedTargetSmoothFollow.h"
#include "battle/ships/ShipController.h"
#include "battle/ships/effect_notices.h"
#include "battle/weapons/TorpedoIndicator.h"
#include "engine/world/light_line.h"

struct RayHit;

enum PlayMode { PlayMode_Online, PlayMode_Offline };

enum class Obstacle { None, Land, Ship, Edge };      // that a step met: the last one is the map's
enum class WayOut { None, Ahead, Astern, Rudder };   // of where she is held

class BattleCameraController;
class PlayerShipController;
class WeatherControl;

// Turns fingers into orders: the stick steers, one finger elsewhere aims.
class PlayerShipInputController {
 public:
  explicit PlayerShipInputController(PlayerShipController& Controller) : mController(Controller) {}
  void UpdateFireRotate();   // before the ship moves
  void UpdateMove();         // after it

 private:
  void Sail(glm::vec3 way);
  PlayerShipController& mController;
  AimingFinger mFinger;
};

void SwitchAirforceView();   // the camera goes to the player's aircraft, or back to the ship

class PlayerShipController : public ShipController {
 public:
  static inline PlayMode sPlayMode = PlayMode_Online;   // offline: a battle scene on its own, without a server
  static Weak<PlayerShipController> GetMainPlayerController() { return sMainController; }
  static Weak<ShipController>
  GetActivePlayerController();   // whom the camera is about: she, or whom her player watches

  PlayerShipController(const Ref<NetPlayerInfo>& player, Row<StdWarship> ship);
  ~PlayerShipController() override;
  void Init(Weak<ShipController> owner, Weak<SceneObject> obj, const std::string& resPath) override;
  void DestroyController() override;
  bool IsMainActor() const override { return true; }
  bool IsTeam() const override { return true; }
  bool ResponseInput = true;   // touches turn the guns

  // Sailing
  FreeMovementStrategy& MovementStrategy() { return mMovStrategy; }
  void SetAutoMoveDirectionFullSpeed() { OrderIfFree(AutoMove_MoveFrontFull); }
  void SetAutoMoveDirectionHalfSpeed() { OrderIfFree(AutoMove_MoveFrontHalf); }
  void SetAutoMoveDirectionBack() { OrderIfFree(AutoMove_MoveBack); }
  void SetAutoMoveDirectionStop() { Order(AutoMove_MoveStop); }
  void SetAutoMoveStopNow();
  void SetManualMoveStopNow();
  void StopAutoMove() override { Order(AutoMove_None); }
  void SetAutoMoveToTargetPosition(glm::vec3 targetPosition);    // round islands
  void UpdateAutoMoveRotate(glm::vec2 rotate, bool rotateAcc);   // the rudder while an order holds
  bool SteerCraft(glm::vec2 rudder);   // that the camera is with: her aircraft, or itself; false: none
  void TryBreakSlowdown(glm::vec3 offset, bool headCam);
  int AutoMoveType() const override { return mMovStrategy.AutoMoveType(); }
  float GetShipMoveSpeed() const override { return mMovStrategy.GetRealMoveSpeed(); }
  void Moving(glm::vec3 offset) override;
  void StopMoving() override {
    mPushBefore = {};
    mMovStrategy.StopMove();
  }
  void ShutdownMove() override;
  void ClearNavMeshPath() override {
    mMovStrategy.ClearPath();
    mMovStrategy.ShutdownNow();
  }
  Obstacle HeldBy() const;   // since her last step, until the next one succeeds
  WayOut FindWayOut() const;
  bool HasLostOrder() const { return mHasLostOrder && CanMove() && HeldBy() == Obstacle::None; }   // and lies still
  bool HasHitShip() const { return mObstacle == Obstacle::Ship; }   // that may have gone her way meanwhile
  bool MovePosition(glm::vec3 offset) override;
  void MoveRotate(glm::vec3 rotate) override;
  bool CanMove(glm::vec3 offset);
  using ActorController::CanMove;
  bool CanMoveR(glm::vec3 offset) override;
  void ShipDivingDown(bool RemoteCall) override { Dive(true, RemoteCall); }
  void ShipDivingUp(bool RemoteCall) override { Dive(false, RemoteCall); }
  void ApplicationPause(bool pause) override;

  // Reports to the server stop once it has moved her itself, until it has put her somewhere.
  void OnRemoteMove(const ShipMoveRemoteData&) override { bCanSendRemoteMovePack = false; }
  void ResetPosition() override {
    bCanSendRemoteMovePack = true;
    mObstacle = Obstacle::None;
  }
  void SetRotation(glm::vec3 locRot) override;   // before the start and once she is sunk, view and guns turn with her
  void RemoteSendMove(float sendTime);           // at most once in so many seconds

  // What a guide for beginners may ask for
  struct GuideWishes {
    bool DisableFireRotate = false;                 // the view turns with limits:
    bool RotateLeft = false, RotateRight = false;   // not that way
    Weak<ActorController> AimedActor;               // somebody is to be aimed at
    bool BeHitted = false;                          // hits count, without a server
  } Guide;
  static inline Notification<> onDeleteGuideStep;   // it was done

  // Aiming
  bool RotateFire = false;   // a finger turns the view
  ShipAnimedTargetSmoothFollow& GetHeadFollow() { return mHeadFollow; }
  const ShipAnimedTargetSmoothFollow& GetHeadFollow() const { return mHeadFollow; }
  Weak<ActorController> GetAimedAt() const;   // marked or locked
  bool IsAimedAt(const ActorController& Actor) const { return GetAimedAt().Get() == &Actor; }
  bool SetTarget(Weak<ActorController> Target, glm::vec3 HitPos) override { return mAim.SetTarget(Target, HitPos); }
  Weak<ActorController> GetTarget() const override { return mAim.GetTarget().Get(); }
  Weak<ActorController> GetAnticraftTarget() const { return mAim.GetAnticraftTarget(); }
  Weak<ActorController> GetLastTarget() const override { return mAim.GetLastTarget().Get(); }
  void FireRotate(glm::vec2 offset) override;
  void StopFireRotate() override;
  void RemoteSendFireRotate();   // at most once a second
  void OnLockFiringRange();      // a skill has limited how far she aims
  bool CanRotate() const override;
  glm::vec3 GetFireTargetPos(bool withRandom) const override;
  glm::vec3 GetMaxFireTargetPos() const override;
  float GetFireTargetRandomFactor() const override;
  glm::vec3 GetAntiAircraftGunFireTargetPos(bool withRandom) const override;
  Weak<SceneObject> GetCacheAntiAircraftGunAimed() const;   // the view's is GetCacheAntiAircraftGun
  void TurnAntiAircraftGun(float pitch, float heading);     // within what its mount allows
  glm::vec3 GetViewRotation() const override;
  glm::vec3 GetFireRotation() const override;
  void OnFireEffect() override;
  void HitTarget(Weak<ActorController> target) override;
  void OnAntiAircraftFireEffect() override;
  void TriggerTorpedoIndicator() override { mTorpedoIndicator.TriggerTorpedoIndicator(); }
  bool IsShowTorpedoIndicator() const override { return mTorpedoIndicator.IsShowTorpedoIndicator(); }
  void TriggerMissileIndicator() override { mMissileIndicator.TriggerMissileIndicator(); }
  bool IsShowMissileIndicator() const override { return mMissileIndicator.IsShowMissileIndicator(); }

  // Camera
  Weak<CameraSmoothFollow> GetCamFollow() const { return mCameraFollower; }
  void ResetCamera() override;
  void SwitchShipCamera();   // her hull again
  void SwitchAntiAircraftGunCamera();
  void TriggerCameraTopViewMode();                // on and off, like the others
  void TriggerCameraKickoffMode(bool rightNow);   // zoomed along the guns
  void TriggerCameraKickoffModeGear(int steps);   // nearer above 0
  void TriggerAntiAircraft() { mCameraFollower->TriggerAntiCameraKickoff(); }
  void BindFiredBullet(Weak<SceneObject> shell) override;
  void UnbindFiredBullet(Weak<SceneObject> shell) override;
  void BindFiredBulletCamera();
  bool IsBindFiredBulletCamera() const { return bIsBindFiredBulletCamera; }
  void UnbindFiredBulletCamera(bool rightNow);
  void SwitchCraftCamera(Weak<SceneObject> craft, const CameraView& view);   // aircraft or a steered torpedo
  void ControlTheCamera();   // the player flies it himself; once more: back
  bool FliesCamera() const { return bool(mFreeCamera); }
  bool StandsBack() const { return mStandsBack; }   // the camera, for a moment: nothing is aimed
  // Her aircraft. player_aircraft.cpp
  void AirforceStartFly(EAirforceType type) override;
  void SwitchAirforceCamera(ShipAirforceManager& group);
  void TriggerCameraAirforceView();                                // to those in the air, and back to her
  void TriggerCameraOpenSkyTorpedoView();                          // the same with a torpedo that she steers
  void AirforceViewReset();                                        // they are gone
  void SwitchGameWatchShipController(Weak<ShipController> ship);   // once she is sunk: another one
  void SwitchToMainCamera();                                       // back to her
  Weak<ShipController> GetGameWatchTargetController() const { return mGameWatchTargetController; }
  bool IsCameraLookAtShip() const override;
  bool IsCameraAirforceView() const override { return Follows(Airforce_Type) || Follows(Fighter_Type); }
  bool IsCameraOpenSkyTorpedoView() const { return Follows(Torpedo_Type); }
  bool IsCameraLookAtFighter() const { return Follows(Fighter_Type); }
  bool IsCameraAntiAircraftGun() const override { return HaveAntiAircraftGun() && Follows(AntiAircraftGun_Type); }

  glm::vec3 GetDectectionPostion() const override;   // her aircraft's while the camera is with them
  void OnChangeZombie() override;

  static void PlayerAddLocEffectNotify(int effectID);   // on the player's ship, or the one that he looks on at
  Weak<AudioSource> AddLocEffectNotify(int EffectID) override {
    return mEffectNotifyManager.PlayLocEffectNotify(*this, EffectID);
  }

  void UpdateHp(Weak<ActorController> hitter, int deltaHp, int newHp, bool showTip, int damageTipT,
                bool showPlayerEffect) override;
  void OnBeHited(Weak<ActorController> hitter) override;
  void OnDie() override;
  void OnRevive(bool init, int reLiveType) override;

 protected:
  void OnUpdate() override;

 private:
  bool IsRefusedByGuide(glm::vec2& offset);
  void UpdateAircraftView();
  void LeaveHelm();
  Weak<ShipController> Quarry() const;   // the enemy next to the player's aircraft; none: he isn't with them
  void CreateScreenParticles();
  void UpdateSurroundings();
  void CheckWeather();
  void UpdateShipPendantState();
  void Order(EAutoMoveType order);
  void OrderIfFree(EAutoMoveType order);
  void UpdateFightFlags();
  void LoseOrder();
  void UpdateLine();
  void Dive(bool down, bool remoteCall);
  void Stopped(bool withNotice);

  struct Probe {   // what the three lines of a step met
    Obstacle obstacle = Obstacle::None;
    Weak<ShipController> ship;
    bool toldRam = false, toldLand = false;
    void Meet(ShipController& other) {
      if (obstacle != Obstacle::Land) {
        obstacle = Obstacle::Ship;
        ship = &other;
      }
    }
  };
  void Look(Probe& probe, int caster, glm::vec3 offset);
  bool MayPass(ShipController& other) const;
  Weak<ShipController> EnteredBy(glm::vec3 offset) const;   // whose hull hers overlaps, and would more; none: nobody's
  void TellRam(ShipController& other);
  void TellLandRam();
  float RoomBeyond(float sign) const;                       // her bow above 0, or her stern: units, up to her length
  float LandInHull(glm::vec3 place, float heading) const;   // units, on three lines along her
  bool HasRoom(glm::vec3 place, float heading) const;
  bool HaulOffLand();                                             // false: nothing holds her, or there is no way out
  std::optional<glm::vec3> PlaceAfterTurn(float heading) const;   // none: she can't turn that way
  void WarnOfObstacles(glm::vec3 offset);
  std::uint32_t CrashSkill(bool ofPet) const;
  std::uint32_t HullMask() const;
  float MoveSign() const { return mMovStrategy.GetMoveDir() > 0 ? 1 : -1; }

  bool Follows(CameraFollowType type) const {
    return mCameraFollower && mCameraFollower->GetCameraForwardType() == type;
  }
  void OnShipRemoved(ShipController& ship);
  void ListenTo(Weak<ShipController> watched);
  void OnWheel(float steps) { TriggerCameraKickoffModeGear(steps > 0 ? 1 : -1); }
  void Watch(Weak<ShipController> ship, Weak<SceneObject> target, const CameraView& view);
  void WatchHull(ShipController& ship);
  void LeaveView();
  void ComeBackFromShell();

  static inline Weak<PlayerShipController> sMainController;
  PlayerShipInputController mInputController{*this};
  FreeMovementStrategy mMovStrategy{*this};
  ShipAnimedTargetSmoothFollow mHeadFollow{*this};
  mutable PlayerAim mAim{*this};
  ShipEffectNotifyManager mEffectNotifyManager;
  TorpedoIndicator mTorpedoIndicator{*this};
  MissileIndicator mMissileIndicator{*this};
  Weak<CameraSmoothFollow> mCameraFollower;
  Weak<LightLine> mDistance3DLine;
  Weak<ShipController> mGameWatchTargetController;
  Weak<SceneObject> mBindFiredBullet;
  std::unique_ptr<BattleCameraController> mFreeCamera;   // none: the camera follows something
  Weak<ShipAirforceManager> mFollowedGroup;              // that the camera is with, and the player steers
  bool bIsBindFiredBulletCamera = false, mStandsBack = false;

  Weak<WeatherControl> mWeather;
  Attached mEnvParticle;
  float mBattleRainCD = 0;      // seconds since the last shower
  float mSkinPendantTime = 0;   // that her ornament is still shown

  Obstacle mObstacle = Obstacle::None;
  Weak<ShipController> mInHerWay;   // while a ship is the obstacle
  bool mIsHeldAstern = false, mHasLostOrder = false;
  float mHitSoundUpdateTime = 0, mRayUpdateTime = 0;   // seconds until the next warning
  glm::vec2 mPushBefore{0};                            // of the stick, when the last order came
  int mMoveFrameCount = 0;                             // steps in a row that something refused
  bool bCanSendRemoteMovePack = true, mWasHeld = false;
  double mRemoteMoveSendTime = -100, mRemoteRotateSendTime = -100;
  bool mHasLookedAround = false;   // since the last report
  double mPauseEnd = -100;         // when the last pause was over
  int mCutOutCount = 0;
};
