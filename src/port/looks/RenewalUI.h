// Buys a building's skin for some days, or for ever.
#pragma once
#include "port/looks/SkinPrice.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

// Lets the player choose how long to have a skin and pay for it. The two held buttons go through
// Count, which changes mDays and redraws, and OnClickGoButton checks both currencies before it
// sends the purchase and closes.
class RenewalUI : public Screen {
 public:
  void OnOpen(const Any& skin) override;
  void ReloadDatas() override;

 private:
  // Looks the row up by mSkinId at each call, so only the id is kept between redraws.
  Row<StdNPSkinBuild> Skin() const;
  void Count(int step);
  void OnClickMinus() { Count(-1); }
  void OnClickAdd() { Count(1); }
  void OnClickGoButton();

  Child<Label> mTitle{this, "TitleLabel"}, mAbout{this, "DescLabel"},
      mTimeTitle{this, "TimeTitle", "ID_NavalPort_Skin_ChooseTime"}, mTime{this, "TimeLabel"};
  HeldButton mMinus{this, "MinusButton", &RenewalUI::OnClickMinus}, mAdd{this, "AddButton", &RenewalUI::OnClickAdd};
  Slot<SkinPrice> mPrice{this, "Price"};
  Click mGoButton{this, "GoButton", &RenewalUI::OnClickGoButton, "ID_OK"};
  Click mCloseButton{this, "CloseButton", &RenewalUI::HideUI};
  // Count keeps mDays from 1 to 99, and the prices are multiplied by it.
  int mSkinId = 0, mDays = 1;
};
