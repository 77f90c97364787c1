// Torpedo tubes on a turning mount. Bow and stern mounts hardly turn; the others cover one side of the ship.
#pragma once
#include "battle/weapons/ShipBattery.h"

class ShipTorpedo : public ShipBattery {
 public:
  ShipTorpedo(int side, ShipController& owner, Weak<SceneObject> mount, bool remote);

  int TorpedoSide() const { return BatterySide(); }
  float TorpedoSpeed() const { return BulletSpeed(); }   // units a second
  float TorpedoMaxRadius() const { return mTorpedoMaxRadius; }
  float TorpedoAngle() const { return mTorpedoAngle; }   // degrees between two of a salvo
  glm::vec3 GetTorpedoDirection() const;
  bool IsAtBow() const;
  bool IsAtStern() const;
  bool CanFire() const override;
  bool IsSkillReady() const;   // and laid on where the player aims
  bool RunsAside() const;      // of there: a submarine's tubes hardly turn

  void UpdateNetPropertys(const FightProps& props) override;
  void UpdateBatteryRotation() override;
  void UpdateBatteryPitchAngle(float) override {}

 protected:
  SeaProperty SpeedProp() const override { return AtSea::TorpedoSpeed; }
  SeaProperty ReloadProp() const override { return AtSea::TorpedoReload; }
  float WithinArc(float angle) const override;

 private:
  bool IsAtEnd() const { return IsAtBow() || IsAtStern(); }
  float mTorpedoAngle = 2.5f, mTorpedoMaxRadius = 200;
};
