// Which key or button of a gamepad does what in battles.
#pragma once
#include "ui/framework/screen.h"

class PCWebBattleBtnSetting : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  struct BtnKeyItem : GUIGridCell {
    Child<Label> mDes{this, "Mode1"}, mKey{this, "Key/Label"};
    Node mPad{this, "Pad"};
  };
  GUIGrid<BtnKeyItem> mGrid{this, "Grd", "item"};
};
