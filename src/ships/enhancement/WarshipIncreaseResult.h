// What a map has given, when its last attempt is spent.
#pragma once
#include "ui/framework/screen.h"

class WarshipIncreaseResult : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;   // the ship's id
  void ReloadDatas() override;

 private:
  struct Gain : GUIGridCell {
    Child<Texture> mIcon{this, "PropIcon"};
    Child<Label> mName{this, "PropName"}, mValue{this, "PropLabel"};
  };
  void ClickCountiune();
  Child<Label> mTitle{this, "ResultTitle", "ID_Increase_Finish"}, mTip{this, "CloseTip", "ID_Increase_FinishCloseTip"};
  GUIGrid<Gain> mGains{this, "PropGrid", "PropItem"};
  Click mAnywhere{this, "Mask", &WarshipIncreaseResult::ClickCountiune};
  std::uint32_t mShip = 0;
};
