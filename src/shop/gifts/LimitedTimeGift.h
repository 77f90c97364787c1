// A gift that is on offer for a short time. A page of the pop-up, and of the gifts' screen.
#pragma once
#include "handlers/shops/limited_gifts.h"
#include "handlers/shops/payments.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/lists/TabPage.h"

class LimitedTimeGift : public TabPage {
 public:
  void ShowUI(const Any& param) override;   // the gift's id
  void ReloadDatas() override;
  void OnUpdate() override;   // the time that is left

 private:
  void ShowLook();   // plain, where the rules have no pictures and words for it
  void ShowTime();
  void OnBuy() { BuyLimitedGift(mGift); }
  Child<Texture> mPicture{this, "Big"}, mBadge{this, "BoxOverprint"}, mLimitMark{this, "Tips"};
  Child<Label> mTitle{this, "TitleLabel"}, mLine{this, "BadgeLabel"}, mLimit{this, "TipsLabel"}, mHelp{this, "Help"},
      mTime{this, "Time"}, mUsualPrice{this, "OriginalPrice"}, mPrice{this, "Price"};
  Node mWorth{this, "Worth"};
  Child<Label> mWorthNumber{this, "Tips2L1"}, mWorthWords{this, "Tips2L2"};
  Child<Sprite> mMoneyIcon{this, "Diamonds"};
  GUIGrid<SimpleItemBase> mPrizes{this, "ItemGrid", "Item"};
  Click mBuyButton{this, "Buy", &LimitedTimeGift::OnBuy};
  WhileShown mProducts{this, &LimitedTimeGift::ReloadDatas, OnReceiveRechargeItems};
  int mGift = 0;
  double mTickAt = 0;
};
