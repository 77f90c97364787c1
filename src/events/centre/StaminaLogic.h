// Free fuel: it can be taken at certain hours, and a clock runs until the next ones.
#pragma once
#include "handlers/player/fuel.h"
#include "ui/lists/ActivityPage.h"

class StaminaLogic : public ActivityPage {
 public:
  void OnUpdate() override;

 private:
  void Draw() override;
  void ShowClock(std::int64_t left);   // seconds; 0: no more today
  void OnClickOkButton();

  Node mTimePanel{this, "TimePanel"}, mAmountPanel{this, "ShuZiPanel"};
  Child<Label> mAmount{this, "Amount"}, mCountDown{this, "CountDownLabel"}, mHours{this, "CountDownValue2"},
      mMinutes{this, "CountDownValue1"}, mSeconds{this, "CountDownValue"};
  Node mDashes[6]{{this, "Kuang1/HengXian"}, {this, "Kuang2/HengXian"}, {this, "Kuang3/HengXian"},
                  {this, "Kuang4/HengXian"}, {this, "Kuang5/HengXian"}, {this, "Kuang6/HengXian"}};
  Click mOkButton{this, "OKButton", &StaminaLogic::OnClickOkButton};
  WhileShown mChanges{this, &StaminaLogic::ReloadDatas, OnDelegateReceiveStaminaGetResult};
  bool mIsOpen = false;
};
