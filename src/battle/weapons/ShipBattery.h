// Guns on a ship. Each actor stands for one slot: a main turret, or all the small mounts of the slot together.
// Who fires: main guns and anti-aircraft guns through their skills, secondary guns and flak when the server orders it.
#pragma once
#include "battle/control/ActorController.h"
#include "battle/weapons/sides.h"
#include "data/tables/meta_data.h"
#include "data/tables/property_ids.h"
#include "engine/world/model.h"

struct StdBullet;

class ShipBattery : public ActorController {
 public:
  // Mounts: nodes of the ship's model, each with a weapon's model below it.
  ShipBattery(ShipController& owner, List<Weak<SceneObject>> mounts, bool remote);

  float BulletSpeed() const { return mBulletSpeed + BulletAddSpeed; }   // units a second
  void SetBulletSpeed(float speed) { mBulletSpeed = speed; }
  float BulletAddSpeed = 0;
  int BatterySide() const { return mBatterySide; }   // EShipWeaponSide
  Weak<SkillBase> GetSkillBase() const;

  virtual bool CanFire() const { return false; }
  virtual void UpdateBatteryPitchAngle(float targetFactor);   // 0 to 1: how far away the target is
  virtual void UpdateBatteryRotation() = 0;                   // in each frame
  virtual glm::vec3 GetFireTargetPos(bool withRandom) const;

  bool IsMainActor() const override;
  Weak<SceneObject> GetTransform() const override { return mMounts.empty() ? nullptr : mMounts[0]; }
  Weak<SceneObject> GetCachedFirePos(int index) const override;
  int GetCachedFirePosCount() const override { return int(mFirePosTrans.size()); }
  bool IsVisible() const override { return bVisible; }
  void SetVisible(bool visible, bool fadeOut) override;
  void UpdateNetPropertys(const FightProps& props) override;
  void UpdateNetFlags(const FightFlags& flags) override;

 protected:
  virtual SeaProperty SpeedProp() const { return {}; }   // what it reads; without an id: nothing
  virtual SeaProperty ReloadProp() const { return {}; }
  void CreateSkill(int id);
  void TurnToAim(float speed);                                   // launchers; degrees a second
  virtual float WithinArc(float angle) const { return angle; }   // from the bow: the nearest that the mount turns to
  float TurnSeconds() const;                                     // of this frame; others' guns turn faster
  float mHighest = 15;                                           // degrees that the barrels rise to
  int mBatterySide = ShipWeaponSide_Front;
  const Weak<ShipController> mController;
  const bool bRemote;   // another client sails the ship
  List<Weak<SceneObject>> mMounts, mFirePosTrans;

 private:
  void FindParts(SceneObject& mount);
  List<Weak<SceneObject>> mBatteryGuans;   // barrels
  List<Weak<ModelRenderer>> mBatteryRenders;
  float mBulletSpeed = 50;
  bool bVisible = true;
};

// The ship's main guns follow where the player aims.
class PlayerShipMainBattery : public ShipBattery {
 public:
  PlayerShipMainBattery(int side, ShipController& owner, Weak<SceneObject> mount, bool remote);
  bool CanFire() const override;
  bool CanBear() const;   // once it has turned to where the player aims
  void UpdateBatteryRotation() override;
  void UpdateBatteryPitchAngle(float targetFactor) override;   // forts: always halfway up,
  void SetVisible(bool visible, bool fadeOut) override;        // and always there

 protected:
  PlayerShipMainBattery(int side, ShipController& owner, List<Weak<SceneObject>> mounts, bool remote, int skill);
  SeaProperty SpeedProp() const override { return AtSea::ShellSpeed; }
  SeaProperty ReloadProp() const override { return AtSea::GunReload; }
  virtual bool IsBatteryRange() const;
};

// Secondary guns while the player fires them as main guns.
class PlayerShipViceMainBattery : public PlayerShipMainBattery {
 public:
  PlayerShipViceMainBattery(int side, ShipController& owner, List<Weak<SceneObject>> mounts, bool remote);

 protected:
  SeaProperty SpeedProp() const override { return AtSea::SecondaryShellSpeed; }
  SeaProperty ReloadProp() const override { return AtSea::SecondaryReload; }
  bool IsBatteryRange() const override { return true; }
};

// The same guns on their own: they turn to the ship that the server names, and fire once for each order.
class PlayerShipViceBattery : public ShipBattery {
 public:
  PlayerShipViceBattery(int side, ShipController& owner, List<Weak<SceneObject>> mounts, bool remote,
                        Row<StdBullet> skin);
  bool CanFire() const override;
  void DoServerFire(Weak<ActorController> Target) override {
    mFireTarget = Target;
    bOnfire = true;
  }
  void UpdateBatteryRotation() override;

 protected:
  SeaProperty SpeedProp() const override { return AtSea::SecondaryShellSpeed; }

 private:
  void Fire();
  Row<StdBullet> mBullet;
  Weak<ActorController> mFireTarget;
  bool bOnfire = false;
};

// Bursts round aircraft that the server names. The burst's place is left to chance.
class PlayerShipAirforceWeapon : public ShipBattery {
 public:
  PlayerShipAirforceWeapon(ShipController& owner, List<Weak<SceneObject>> mounts, bool remote, int bullet);
  void DoServerFire(Weak<ActorController> Target) override { mFireTarget = Target; }
  void UpdateBatteryRotation() override;
  void UpdateBatteryPitchAngle(float) override {}

 private:
  void FireFrom(SceneObject& mount, bool withSound);
  void ShowTrail(SceneObject& mount, glm::vec3 aim);
  Row<StdBullet> mBullet;
  Weak<ActorController> mFireTarget;
};

// Anti-aircraft guns that the player may aim, with the flak that the server orders.
class PlayerShipAntiAircraftGun : public ShipBattery {
 public:
  PlayerShipAntiAircraftGun(ShipController& owner, List<Weak<SceneObject>> mounts, bool remote,
                            List<Weak<SceneObject>> flakMounts);
  bool CanFire() const override;
  glm::vec3 GetFireTargetPos(bool withRandom) const override;
  void DoServerFire(Weak<ActorController> target) override;
  void UpdateBatteryRotation() override;

 protected:
  SeaProperty SpeedProp() const override { return AtSea::FlakShellSpeed; }

 private:
  void Aim(SceneObject& mount, const SceneObject& view);
  std::unique_ptr<PlayerShipAirforceWeapon> mAirforceWeapon;
};
