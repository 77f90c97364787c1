// Tells the player of a new level: its stars, and what it does for fuel and ships.
#pragma once
#include "ui/framework/screen.h"

// A screen whose fixed captions get their text keys right where they are declared. The labels
// without a key and the sprites have no content of their own there. A touch on the mask goes
// straight to Close.
class NavalPortsLevelUpUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  Child<Label> mTitleEffectLabel{this, "TitleEffectLabel", "ID_EffectText_DepotUp"};
  Child<Label> mReasonLabel{this, "ReasonLabel"};
  Child<Sprite> mStarGrid{this, "StarBase"};
  Child<Label> mLockOilTopLabel{this, "LockOilTop/Label", "ID_NavalPortsLevelUp_LockOilTop"};
  Child<Label> mLockOilBackLabel{this, "LockOilBack/Label", "ID_NavalPortsLevelUp_LockOilBack"};
  Child<Label> mLockShipLabel{this, "LockShip/Label", "ID_NavalPortsLevelUp_LockShip"};
  Child<Label> mLockOilTopValue{this, "LockOilTop/Value"}, mLockOilBackValue{this, "LockOilBack/Value"};
  Child<Label> mShipNameLabel{this, "LockShip/ShipNameLabel"};
  Child<Sprite> mShipSign{this, "LockShip/Sign"};
  // Parent of the ship's caption, name and sign, so switching this one node switches all three.
  Node mLockShip{this, "LockShip"};
  Click mMask{this, "Mask", &NavalPortsLevelUpUILogic::Close, "ID_OK"};
};
