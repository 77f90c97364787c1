// What the player can pay with, along the top of a screen: `Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};`. A
// touch leads to more of it; held down, it explains itself. Templates leave out what they don't need.
#pragma once
#include "ui/framework/gui_grid.h"

class Label;

class PlayerGoldDimaondUI : public GUIGridCell {
 public:
  PlayerGoldDimaondUI();
  ~PlayerGoldDimaondUI() override;
  void Init() override;
  void UpdateGoldDiamond();   // call it when the screen reloads its data

 private:
  struct Amount;
  List<std::unique_ptr<Amount>> mAmounts;
};
