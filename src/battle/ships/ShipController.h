// A ship with all that belongs to her: in battles, and wherever one is put on show. Her kinds: the player's own
// (PlayerShipController), those that others steer (RemoteShipController), and the lobby's on show.
// What a kind doesn't do has a neutral answer here. weapons_on_board.cpp arms her, visibility.cpp shows and sinks her,
// damage_looks.cpp lets her smoke and burn.
#pragma once
#include "art/ships.h"
#include "battle/aircraft/air_types.h"
#include "battle/control/ActorController.h"
#include "battle/projectiles/Attached.h"
#include "battle/ships/ShipMeshVisualComponent.h"
#include "battle/ships/ShipMoveRemoteData.h"
#include "battle/ships/ShipPlayer.h"
#include "battle/ships/ShipSigns.h"
#include "battle/ships/ShipTrimmings.h"
#include "engine/world/audio_source.h"

class AnimationPlayer;
class PlayerAirForceController;
class ShipAirforceManager;
class ShipBattery;
class Wake;
struct StdBullet;
struct StdPainting;
struct StdWarship;
struct StdWarshipEquipSlot;
struct StdWeapon;
namespace PROTO_ARENA_LOGIC {
struct TSM_INIT_WARSHIP;
struct TWarshipWeapon;
}

class ShipController : public ActorController {
 public:
  ShipController();
  ~ShipController() override;
  virtual void CreatePlayer(const Ref<NetPlayerInfo>& info, Row<StdWarship> shipData);   // once; info: none on show
  void Init(Weak<ShipController> owner, Weak<SceneObject> obj, const std::string& resPath) override;
  void DestroyController() override;
  const std::string& GetCacheResPath() const { return mCacheResPath; }

  // Who she is
  ShipPlayer& Player() const { return *mPlayer; }
  Row<StdWarship> ShipData() const { return mPlayer ? mPlayer->ShipData : Row<StdWarship>(); }
  int GetShipType() const { return mPlayer ? mPlayer->ShipType() : 0; }   // EWarShipType
  bool IsQianTing() const override;
  bool IsHangMu() const override;
  bool IsMobaTower() const { return GetShipType() >= 50 && GetShipType() <= 52; }   // TowerGuardType
  bool IsMobaMainTower() const { return GetShipType() == 51; }
  bool IsAIShip() const;
  bool IsSummonAI() const;    // summoned by a player's skill
  bool IsAIControl() const;   // the computer sails her at the moment
  std::uint32_t GetCamp() const;
  std::string GetRoleID() const;
  std::string GetPlayerRoleName(bool withSymbols = true) const;
  virtual bool IsRemote() const { return false; }
  bool Controll = false;   // this client sails her for the server
  virtual void UpdateTeamInfo() {}
  bool IsGhostState() const override { return NetFlagEnable(kGhost); }
  bool IsSuperDeepDivingState() const override { return NetFlagEnable(kSuperDeepDiving); }
  bool IsTeammatesCanAttack() const override { return NetFlagEnable(kTeammatesCanAttack); }

  // What the server tells
  void UpdateNetPropertys(const FightProps& props) override;
  void UpdateNetFlags(const FightFlags& flags) override;
  virtual void UpdateHp(Weak<ActorController> hitter, int deltaHp, int newHp, bool showTip, int damageType,
                        bool showPlayerEffect);
  void CreateBuffList(const NetPlayerInfo& info);   // those that she came with

  // Model and measures
  Weak<SceneObject> GetTransform() const override { return mCacheGameObject; }
  Weak<SceneObject> GetActorBody() const override;
  Weak<ShipMeshVisualComponent> MeshComponent() const { return mMeshComponent; }
  void SetPosition(glm::vec3 newPos) override;   // always at her water height
  void SetRotation(glm::vec3 locRot) override;   // of her body
  glm::vec3 GetBodyRotation() const override;
  glm::vec3 GetCenterPos() const override;
  float GetBodySize() const override;
  int GetHitPart(glm::vec3 hitPos) const override;   // 0: front, 1: rear, 2: middle third

  // What she wears: ids of StdPainting. Refresh: her own model is shown, so that hull paint fits.
  virtual void SetShipAppearance(std::uint32_t paintID, bool refresh);
  void Wear(const List<std::uint32_t>& skins);
  void SetShipPainting(const StdPainting& paintData);   // her hull or her flag
  void ClearShipPainting();
  view::ShipSpec PlainLook() const;   // without paint
  ShipTrimmings Trimmings;
  std::string ReplaceModelRes;   // the model that a painting puts in place of hers; set before she is made

  // Movements by the names that StdWarshipAction gives them. ship_actions.cpp
  void PlayShipAction(const std::string& actionname);         // once; then what she does all the time
  void DirectPlayShipAction(const std::string& actionname);   // until something else comes

  // Weapons, by slot
  void CreateWeapons(const NetPlayerInfo& playerInfo, bool isRemote);
  void UpdateShipWeapons();                                          // in each frame
  Weak<SceneObject> GetSlotObj(const std::string& slotName) const;   // a mount on her model
  const List<Ref<ActorController>>& GetAllWeapons() const { return mWeapons; }
  Weak<ActorController> GetWeaponBySlot(int slotID) const;
  Weak<ActorController> GetViceWeaponBySlot(int slotID) const;   // the one that fires on the server's order
  const List<Ref<ShipBattery>>& MainBatterys() const { return mMainBatterys; }
  const List<Ref<ShipBattery>>& ViceBatterys() const { return mViceBatterys; }
  const List<Ref<ShipBattery>>& ViceMainBatterys() const { return mViceMainBatterys; }
  const List<Ref<ShipBattery>>& AntiaircraftGuns() const { return mAntiaircraftGuns; }
  const List<Ref<ShipBattery>>& Torpedos() const { return mTorpedos; }
  const List<Ref<ShipBattery>>& WaterBombs() const { return mWaterBombs; }   // racks of mines
  const List<Ref<ShipBattery>>& Missiles() const { return mMissiles; }       // their launchers
  Row<StdBullet> PaintedBullet(int weaponType) const;   // none: no skin that she wears changes them
  virtual glm::vec3 GetFireTargetPos(bool /*WithRandom*/) const { return glm::vec3(0); }
  virtual glm::vec3 GetMaxFireTargetPos() const { return glm::vec3(0); }
  virtual glm::vec3 GetAntiAircraftGunFireTargetPos(bool /*WithRandom*/) const { return glm::vec3(0); }
  virtual float GetFireTargetRandomFactor() const { return 1; }
  bool InBatteryRange() const;   // her guns can be laid on the range that is set
  Weak<SceneObject> GetCacheAntiAircraftGun() const;
  bool HaveAntiAircraftGun() const { return mPlayer && mPlayer->AntiGunPosition && !mAntiaircraftGuns.empty(); }
  bool HaveMissileWeapon() const { return mHaveMissileWeapon; }
  int TorpedoTubeCount = 0;   // in a salvo
  float TorpedoTubeDistance = 0;
  virtual void TriggerTorpedoIndicator() {}   // shows where torpedoes would run, or no longer
  virtual bool IsShowTorpedoIndicator() const { return false; }
  virtual void TriggerMissileIndicator() {}   // the same for what missiles reach
  virtual bool IsShowMissileIndicator() const { return false; }
  // How often a buff counts on the weapon of a slot
  void AddWeaponBuffLayer(int slot, int buff) { ++mWeaponBuffLayers[slot][buff]; }
  void RemoveWeaponBuffLayer(int slot, int buff);
  int GetWeaponBuffLayer(int slot, int buff) const;

  virtual void OnAntiAircraftFireEffect() {}

  // Aircraft that she carries, a group of each kind. air_groups.cpp
  bool HaveAirforce() const { return IsHangMu() || !mAirGroups.empty(); }
  Weak<ShipAirforceManager> GetAirforceManager(EAirforceType type) const;   // none: she carries none of those
  Weak<ShipAirforceManager> GetFlyingGroup() const;   // that the camera can go along with; torpedo bombers first
  // Bombers and torpedo bombers leave the deck one after the other.
  bool CanTypedAirforceTrigger(const ShipAirforceManager& group) const;
  virtual void AirforceStartFly(EAirforceType type);   // the server lets them

  // Diving
  virtual void ShipDivingDown(bool /*RemoteCall*/) { SetDivingDown(true); }
  virtual void ShipDivingUp(bool /*RemoteCall*/) { SetDivingDown(false); }
  bool IsShipDivingDown() const { return bDivingDown; }
  void SetDivingDown(bool down);
  bool GetIsRealDivingDown() const { return bRealDivingDown; }   // her hull is under
  bool CanBeHited() const override;
  void SetDeepDivingDown(bool down) { bDeepDivingDown = down; }
  bool IsDeepDivingDown() const { return bDeepDivingDown; }

  // Life, and whether she is seen
  ShipSigns Signs;   // over her
  void OnDie() override;
  void OnRevive(bool init, int reLiveType) override;
  void SetVisible(bool visible, bool fadeOut) override;
  bool IsVisible() const override { return mMeshComponent && mMeshComponent->IsVisible(); }
  void ResetDamage();   // how her hit points show
  void Scorch(glm::vec3 place) override;
  void SetWarShipShieldHP(bool show);   // a bubble round her
  virtual void OnChangeZombie();        // she becomes one of the undead

  // Sailing: orders from the player or the way finder, and steps of the movement (FreeMovementStrategy)
  void OnMove(glm::vec3 Offset) {
    if (IsReady()) Moving(Offset);
  }
  void OnStopMove() { StopMoving(); }
  void OnFireRotate(glm::vec2 Offset) { FireRotate(Offset); }
  void OnStopFireRotate() { StopFireRotate(); }
  virtual void Moving(glm::vec3 /*Offset*/) {}
  virtual void StopMoving() {}
  virtual void ShutdownMove() {}
  virtual void FireRotate(glm::vec2 /*Offset*/) {}
  virtual void StopFireRotate() {}
  virtual bool MovePosition(glm::vec3 /*Offset*/) { return false; }   // false: something is in the way
  virtual void MoveRotate(glm::vec3 /*Rotate*/) {}                    // degrees, of her body
  virtual bool CanMoveR(glm::vec3 /*Offset*/) { return false; }       // there is room to turn
  virtual void StopAutoMove() {}
  virtual bool HasObstacleAhead() { return false; }   // of those that sail by themselves
  virtual void ClearNavMeshPath() {}
  virtual float GetShipMoveSpeed() const { return 0; }   // of others: below 0 astern
  virtual int AutoMoveType() const { return 0; }         // EAutoMoveType
  bool GetRotateNotSlowDown() const { return false; }

  // What the server tells of her way
  // To be filled by handlers
  ShipMoveRemoteData& CachedTmpShipMoveRemoteData() { return mCachedTmpShipMoveRemoteData; }
  virtual void OnRemoteMove(const ShipMoveRemoteData& /*MoveData*/) {}
  virtual void OnRemoteFireRotate(float /*FireRotate*/, float /*PitchFactor*/) {}
  virtual void OnRemoteWarshipAngle(glm::vec3 /*Angles*/) {}
  virtual void SyncPosition() {}
  virtual void ResetPosition() {}
  virtual void ApplicationPause(bool /*Pause*/) {}

  // Camera
  virtual void ResetCamera() {}
  virtual void ResetGameWatch() {}                      // somebody begins to look on: he looks where her player does
  virtual float SpyglassRange() const { return 100; }   // how far away is what it shows
  virtual void BindFiredBullet(Weak<SceneObject> /*Shell*/) {}     // that the camera may follow
  virtual void UnbindFiredBullet(Weak<SceneObject> /*Shell*/) {}   // it has come down
  virtual bool IsCameraLookAtShip() const { return true; }
  virtual bool IsCameraAirforceView() const { return false; }
  virtual bool IsCameraAntiAircraftGun() const { return false; }
  virtual glm::vec3 GetDectectionPostion() const { return GetPosition(); }             // where her player sees from
  virtual Weak<AudioSource> AddLocEffectNotify(int /*EffectID*/) { return nullptr; }   // effect_notices.h

  const view::ShipSpec& Look() const { return mShownLook; }   // as she is painted

 protected:
  void OnLateUpdate() override;
  void CreateStartSkills(const NetPlayerInfo& info);   // by her type
  void CreateSelectSkill(const NetPlayerInfo& info);
  void SetHullLayer(int layer);
  void AddWake();
  void SetMeshComponent(ShipMeshVisualComponent& component) {
    mMeshComponent = &component;
    component.Init(*this);
  }
  void ShowPaint();                           // builds her anew when her looks have changed
  virtual Row<StdWeapon> MainGun() const;     // that she carries now; none: the one she leaves the yard with
  void ClearWeapons();                        // all mounts are bare
  void UpdateAirGroups();                     // in each frame, also once she is sunk
  void UpdateShipDivingDown(float seconds);   // how deep she lies so much later
  bool mHaveMissileWeapon = false;
  float mBatteryPitchFactor = 1;   // 0 to 1: how far away her guns aim
  Weak<Wake> mShipWave;

 private:
  void CreateWeapon(const PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP& warship, const PROTO_ARENA_LOGIC::TWarshipWeapon& weapon,
                    bool isRemote);
  Ref<ActorController> NewWeapon(Row<StdWeapon> weapon, int side, const List<Weak<SceneObject>>& mounts, bool isRemote);
  Ref<PlayerAirForceController> CreatePlane(int weaponType, SceneObject& deck, const std::string& resPath,
                                            bool isRemote);
  void RemoveUnusedMounts();
  void DoVisibleShip(bool visible);
  bool MayBeAimedAt() const;
  void UpdateDieAnimation();
  void ShowDivingDownParticle();
  void SetMeshCollider(bool isDeep, float seconds);
  void UpdateSubmarineParts();
  void ShowOutline(bool isDeep);
  void UpdateWake();
  void UpdateList();
  void UpdateFading();
  void ShowOnHull(const char* property, float value);   // of her material
  void ShowWreck(bool isWreck);
  void PlayDetEffect();
  void ShowSham(int change, int hp);
  void Shake(bool on);
  float GetDeckHeight() const;
  void Start(AnimationPlayer& animator, const std::string& name);
  void AnimatorFinish();
  glm::vec2 LeanOfAction() const;   // degrees, as ModelRenderer::lean

  std::unique_ptr<ShipPlayer> mPlayer;
  std::string mCacheResPath;
  Weak<SceneObject> mOutline;   // of a dived hull, for her friends
  Weak<SceneObject> mCacheGameObject;
  Weak<ShipMeshVisualComponent> mMeshComponent;
  view::ShipSpec mLook, mShownLook;
  List<Ref<ActorController>> mWeapons;   // in the order of their slots
  List<Ref<ShipBattery>> mMainBatterys, mViceBatterys, mViceMainBatterys, mAntiaircraftGuns, mAntiaircraftCannons,
      mTorpedos, mWaterBombs, mMissiles;
  Dict<int, Dict<int, int>> mWeaponBuffLayers;
  List<Ref<ShipAirforceManager>> mAirGroups;
  ShipMoveRemoteData mCachedTmpShipMoveRemoteData;
  bool bDivingDown = false, bDeepDivingDown = false, bRealDivingDown = false;
  int bCachedVisible = 0;   // 1: shown, -1: hidden, 0: never said
  int mDamageStage = 0;     // 0 to 2
  bool mListsToPort = false;
  float mList = 0;                      // degrees
  float mShownPart = 1, mFadesTo = 1;   // less than 1: she dissolves
  double mActionEnds = 0;               // of the movement that she makes
  double mShamAgain = 0;                // when the player may be deceived again
  Attached mDamageSmoke, mWreckSmoke, mSteam, mShieldBubble, mZombieChange;
  bool mSinksSideways = false;
  float mTargetDieRotate = 75;   // degrees that she heels while sinking
};
