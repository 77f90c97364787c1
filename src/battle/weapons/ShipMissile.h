// A bank of launch cells. Its missiles leave one after the other, and only towards the beam; the server says how many
// are spent, and when it is loaded again.
#pragma once
#include "battle/weapons/ShipBattery.h"

class ShipMissile : public ShipBattery {
 public:
  ShipMissile(ShipController& owner, Weak<SceneObject> mount, bool remote);

  // Of its missiles: units, and units a second; how they gather way, upwards and ahead.
  float MissileFlightSpeed = 15, MissileUpAddSpeed = 10, MissileAddSpeed = 40;
  float MissileAOERange = 8;   // of those that strike an area, in twentieths

  void SetFireIndex(int index) { mLastCell = std::exchange(mFireIndex, index); }   // cells that are spent
  int GetFireIndex() const { return mFireIndex; }
  Weak<SceneObject> GetCurFirePos() const;   // of the cell that fires next,
  Weak<SceneObject> LastFirePos() const;     // and of the one that was emptied last

  bool CanFire() const override;
  void UpdateNetPropertys(const FightProps& props) override;
  void UpdateBatteryRotation() override;
  void UpdateBatteryPitchAngle(float) override {}

 protected:
  SeaProperty ReloadProp() const override { return AtSea::MissileReload; }

 private:
  void MoveLids();
  Weak<SceneObject> FirePosOf(int cell) const;
  int mFireIndex = 0, mLastCell = 0;
  List<Weak<SceneObject>> mLids;   // of the cells, in their order
};
