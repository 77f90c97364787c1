// The bars that float over ships: name, level, hit points, distance. Nearer ones lie over those farther away.
#pragma once
#include "engine/widgets/FUIPanel.h"
#include "ui/framework/screen.h"

class ShipController;

class LocalHud : public GUIGridCell {
 public:
  void Follow(ShipController& ship) { mOwner = &ship; }
  Weak<ShipController> Ship() const { return mOwner; }
  void UpdateLocalHud();   // in each frame
  float Depth() const { return mDepth; }
  void SetOrder(int order) { mHudPanel->depth = order; }

 private:
  bool IsToBeSeen() const;
  void UpdateHealthValue();
  void UpdateShield();
  void UpdateNames();
  void UpdateDistance();
  Child<FUIPanel> mHudPanel{this, "HeadUIPanel"};
  Child<FUILabel> mUIName{this, "Name"}, mUIShipName{this, "ShipName"}, mUIHealthValue{this, "Health"};
  Child<FUILabel> mDistanceValue{this, "Distance"}, mLevel{this, "Level"};
  Child<FUISprite> mHealthBar{this, "HealthBar"}, mShieldBar{this, "ShieldBar"}, mArmorBar{this, "ArmorBar"};
  Child<FUISprite> mLevelBox{this, "LevelBox"}, mAimFrame{this, "AimFrame"};
  Weak<ShipController> mOwner;
  float mDepth = 0, mUpdateDistanceTime = 0;
};

class LocalHudManager : public Screen {
 public:
  ~LocalHudManager() override;
  void LoadResource() override;
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  LocalHud& HudOf(ShipController& ship);
  Node mTemplate{this, "HeadUI"};
  List<std::unique_ptr<LocalHud>> sHuds;
  float mUpdateTime = 0;   // until they are put in order again
};
