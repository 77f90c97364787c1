// A rack that lays mines over the stern. The server makes each mine; the rack says how large and how fast it is.
#pragma once
#include "battle/weapons/ShipBattery.h"

class SeaMine;

class ShipWaterBomb : public ShipBattery {
 public:
  ShipWaterBomb(ShipController& owner, Weak<SceneObject> mount, bool remote);
  float BombRadois() const { return mBombRadius; }   // of the last one, in units
  float WaterBombSpeed = 0;                          // of those that are drawn to ships, units a second

  enum MineType { Floating, Drawn };
  Weak<SeaMine> CreateWaterBombBullet(float radius, glm::vec3 firePos, MineType type);   // none: she has no such mines

  bool CanFire() const override { return !IsBroken(); }
  void UpdateNetPropertys(const FightProps& props) override;
  void UpdateBatteryRotation() override { Update(); }
  void UpdateBatteryPitchAngle(float) override {}
  Weak<SceneObject> GetCachedFirePos(int index) const override;   // always the same, at her stern
  int GetCachedFirePosCount() const override { return 1; }

 protected:
  SeaProperty ReloadProp() const override { return AtSea::DepthChargeReload; }

 private:
  float mWaterBombDistance = 0;   // that her mines reach farther
  float mBombRadius = 10;
};
