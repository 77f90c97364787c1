// What acts in a battle: ships, their weapons, aircraft. An actor is no part of the scene: its model is, and leads back
// to it. Most answers here are neutral; each kind of actor gives its own where it has one.
#pragma once
#include "battle/control/fight_flags.h"
#include "engine/scene/scene_object.h"

class BufferEffectManager;
class Camera;
class ShipController;
class SkillBase;
class SkillManager;
struct Material;

enum EShipWeaponSlotType {
  Ship_Weapon_Invalid,
  Ship_Weapon_MainWeapon,
  Ship_Weapon_ViceWeapon,
  Ship_Weapon_Torpedo,
  Ship_Weapon_AircraftMachineGun,
  Ship_Weapon_AircraftGun,
  Ship_Weapon_TorpedoFly,
  Ship_Weapon_BomberFly,
  Ship_Weapon_BattleFly,
  Ship_Weapon_WaterBomb,
  Ship_Weapon_DeepBomb,
  Ship_Weapon_Missile,
  Ship_Weapon_MAX,
};
enum class BufferType { WarShip, Airforce };

using FightProps = Dict<int, int>;   // what the server counts, by its number: speeds, ranges, reload times
using FightFlags = Dict<int, bool>;

class ActorVisualComponent;

class ActorController : public Tracked {
 public:
  ActorController();
  ~ActorController() override;
  virtual void Init(Weak<ShipController> owner, Weak<SceneObject> obj, const std::string& resPath);
  virtual void DestroyController();
  bool IsDestoryed() const { return bIsDestoryed; }

  // Who it is
  int RemoteIndex = -1;                   // the unit's number; of weapons: their slot
  int WeaponType = Ship_Weapon_Invalid;   // EShipWeaponSlotType
  float AntiAircraftCameraFOV = 20;       // degrees
  Weak<ShipController> Owner() const { return mOwner; }
  virtual int GetFireLayer() const;   // a mask: what stops its shells
  virtual bool IsQianTing() const { return false; }
  virtual bool IsHangMu() const { return false; }
  virtual bool IsMainActor() const { return false; }   // the player's own ship, and what belongs to her
  virtual bool IsAirforce() const { return false; }
  virtual bool IsFlying() const { return false; }         // of aircraft: neither on deck nor lost
  virtual bool IsConfuseActor() const { return false; }   // a decoy
  virtual bool IsOpenSkyTorpedo() const { return false; }
  virtual bool IsTeam() const { return false; }   // on the player's side

  // In each frame: skills and the actor itself, later the actor and its buffs.
  void Update();
  void LateUpdate();
  SkillManager& ASkillManager();   // made when first asked for
  BufferEffectManager& ABufferManager();

  // What the server tells
  virtual void UpdateNetPropertys(const FightProps&) {}
  virtual void UpdateNetFlags(const FightFlags& flags);   // those that aren't named stay as they are
  bool NetFlagEnable(int flag) const;
  const FightFlags& ActorFlags() const { return mActorFlags; }
  void AddBuffer(int bufferGUID, int bufferID, float acTime, float radius, BufferType bt, std::uint32_t layerCount,
                 bool showEffect, bool playerAdd);
  void RemoveBuffer(int bufferGUID, BufferType bt);
  void RemoveBuffer(BufferType bt);   // all of them

  // What its flags mean
  bool IsMobaBoss() const { return NetFlagEnable(kMobaBoss); }
  bool IsMobaTransport() const { return NetFlagEnable(kMobaTransport); }
  bool IsMobaPveBoss() const { return NetFlagEnable(kMobaPveBoss); }
  bool IsMobaThirdPart() const { return IsMobaBoss() || IsMobaTransport(); }
  bool IsGuildBoss() const { return NetFlagEnable(kGuildBoss); }
  bool IsReverse() const { return NetFlagEnable(kReverse); }
  bool IsSharedSight() const { return NetFlagEnable(kSharedSight); }
  bool IsCanAimFriend() const { return NetFlagEnable(kCanAimFriend); }
  bool DeathChainFlag() const { return NetFlagEnable(kDeathChain); }
  bool HasBeanEatenFlag() const { return NetFlagEnable(kBeanEaten); }
  bool PetAreDisabled() const { return !NetFlagEnable(kPetsEnabled) && NetFlagEnable(kPetsDisabled); }
  bool TorpedoQuickLoading() const { return NetFlagEnable(kTorpedoQuickLoading); }
  bool AimTargetBadFlag() const { return NetFlagEnable(kAimTargetBad); }
  bool DeepDivingFiag() const { return NetFlagEnable(kDeepDiving); }
  bool CanInvalidDeepDivingFiag() const { return NetFlagEnable(kIgnoresDeepDiving); }
  bool OctopusBossFiag() const { return NetFlagEnable(kOctopusBoss); }
  bool WaterFortressStopShip() const { return NetFlagEnable(kWaterFortressStop); }
  bool WaterFortressActive() const { return NetFlagEnable(kWaterFortress); }
  bool IsBroken() const { return !NetFlagEnable(kAlwaysFires) && NetFlagEnable(kCantFire); }
  bool IsFallDown() const { return NetFlagEnable(kFallDown); }
  virtual bool CanMove() const { return IsReady() && !NetFlagEnable(kCantMove); }
  virtual bool CanRotate() const { return IsReady() && !NetFlagEnable(kRandomMove); }
  virtual bool IsGhostState() const { return false; }
  virtual bool IsSuperDeepDivingState() const { return false; }
  virtual bool IsTeammatesCanAttack() const { return false; }

  // Life
  virtual void OnDie() {}
  virtual void OnRevive(bool /*Init*/, int /*ReLiveType*/) {}
  virtual bool IsDie() const { return bDie; }
  virtual void SetReady(bool Ready) { bIsReady = Ready; }   // from the start of the battle
  virtual bool IsReady() const { return bIsReady && !bDie; }

  // The model and its place
  virtual Weak<SceneObject> GetTransform() const { return nullptr; }   // the model's root
  virtual Weak<SceneObject> GetActorBody() const { return GetTransform(); }
  Weak<SceneObject> GetSubTransform(const std::string& name) const;   // a part of the model, by name
  virtual void SetPosition(glm::vec3 newPos);
  virtual void SetRotation(glm::vec3 locRot);   // degrees
  virtual glm::vec3 GetPosition() const;
  virtual glm::vec3 GetCenterPos() const { return glm::vec3(0); }
  virtual glm::vec3 GetBodyRotation() const { return glm::vec3(0); }
  virtual glm::vec3 GetViewRotation() const { return glm::vec3(0); }
  virtual glm::vec3 GetFireRotation() const { return glm::vec3(0); }
  virtual glm::vec3 GetFireDirection() const { return glm::vec3(0); }
  virtual glm::vec3 GetAimTargetPosition() const { return glm::vec3(0); }   // where it will be in a moment
  virtual float GetBodySize() const { return 0; }                           // from bow to stern
  virtual Weak<SceneObject> GetCachedFirePos(int /*Index*/) const { return nullptr; }
  virtual int GetCachedFirePosCount() const { return 0; }
  virtual void ProcessRemoteCollision(bool /*Collision*/) {}
  // Own copies of what its surfaces are made of. Effects keep theirs; aircraft on deck may be left out.
  enum class MaterialsOf { All, Aircraft, AllButAircraft };
  List<Ref<Material>> GetCachedMaterials(MaterialsOf which = MaterialsOf::All) const;

  // Seen or hidden
  virtual bool IsVisible() const { return false; }
  virtual void SetVisible(bool /*Visible*/, bool /*FadeOut*/) {}
  bool IsUnderDetection() const { return bIsUnderDetection; }
  virtual void SetUnderDetection(bool UnderDetection) { bIsUnderDetection = UnderDetection; }
  virtual void OnAppear() { ShowShipOnMap(true); }
  virtual void OnDisappear() { ShowShipOnMap(false); }
  void SetMapDisAppear(bool mapDisAppear) { bMapDisAppear = mapDisAppear; }
  virtual bool IsVisibleOnMap() const { return IsTeam() || bAppeared; }
  bool IsVisibleOnMapNew() const { return IsTeam() || (!bMapDisAppear && (NetFlagEnable(kShownOnMap) || bAppeared)); }

  // Fights
  virtual void DoServerFire(Weak<ActorController> /*Target*/) {}
  virtual void OnTriggerSkill(SkillBase& /*Skill*/) {}
  virtual void OnFireEffect() {}
  virtual bool SetTarget(Weak<ActorController> /*Target*/, glm::vec3 /*HitPos*/) { return false; }
  virtual Weak<ActorController> GetTarget() const { return nullptr; }
  virtual Weak<ActorController> GetLastTarget() const { return nullptr; }
  virtual void OnBeHited(Weak<ActorController> /*Hitter*/) {}
  virtual void Scorch(glm::vec3 /*place*/) {}   // it was struck there
  virtual void HitTarget(Weak<ActorController> /*Target*/) {}
  virtual bool CanBeHited() const { return true; }
  virtual int GetHitPart(glm::vec3 /*HitPos*/) const { return 0; }

  static constexpr float CameraFOV = 45;   // degrees
  static Camera& GetCachedCamera();        // the main one, set up for actors

 protected:
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  void ShowShipOnMap(bool Visible) { bAppeared = Visible; }
  bool bDie = false;

 private:
  Weak<ShipController> mOwner;
  FightFlags mActorFlags;
  std::unique_ptr<SkillManager> mSkillMgr;
  std::unique_ptr<BufferEffectManager> mBufferEffectMgr;
  bool bIsReady = false, bIsDestoryed = false, bIsUnderDetection = false;
  bool bAppeared = false, bMapDisAppear = false;
};

// On the model's root: where a hit or a click on the model finds who acts.
class ActorVisualComponent : public Component {
 public:
  virtual void Init(ActorController& Controller) { mController = &Controller; }
  Weak<ActorController> GetController() const { return mController; }

 private:
  Weak<ActorController> mController;
};
Weak<ActorController> ActorOf(Weak<SceneObject> part);   // whose model it belongs to

std::string GetMapMusic(int id);   // StdMapMusic; one of several by chance
