// For who steers by keys: a rose that turns with the view, and on it his ship from above, her guns as they stand. Dark
// ones aren't ready.
#pragma once
#include "ui/framework/screen.h"

class BattleCompassLogic : public Screen {
 public:
  void OnUpdate() override;
  bool IsBaseUI() const override { return true; }

 private:
  Node mCompass{this, "Compass"}, mShip{this, "SmallShip"};
  Child<Sprite> mHull{this, "Hull"};
  Node mTemplate{this, "Weapon"};
  List<Weak<Sprite>> mWeapons;
};
