// One of the month cards: what it pays each day, what it costs, and how long it runs. Fragment `MonthCard`.
#pragma once
#include "ui/cells/SimpleItemBase.h"

namespace PROTO_DIAMOND {
enum ECardId : std::int32_t;
}

// Keeps nothing of the card but its id; days, prices and rewards are looked up when they are
// needed. UpdateItem therefore has to run before a button can act on the right card.
class WelfareCardItem : public GUIGridCell {
 public:
  void UpdateItem(PROTO_DIAMOND::ECardId card);

 private:
  void ShowPrice();
  void ClickBuy();
  // The amount is what the player agreed to, and is only compared with the balance.
  void Buy(int diamonds) const;
  void GetReward();
  void OpenRewardInfo();
  void OpenContinuteRewardInfo();

  Child<Label> mTitle{this, "BigTitle"}, mMonthDesc{this, "MonthDesc"};
  Child<Label> mDesc{this, "BuyDesc"}, mDesc2{this, "BuyDesc2"}, mFirstBuyTip{this, "FirstBuyTip"};
  Child<Label> mDailyTitle{this, "DailyTitle", "ID_FuLi_DailyRecieve"};
  GUIGrid<SimpleItemBase> mDaily{this, "RewardGrid", "RewardItem"};
  Node mFirstReward{this, "FirstReward"}, mContinute{this, "Continute"};
  Child<Label> mFirstDesc{this, "FirstBuyRewardDesc", "ID_MonthCard_BuyRewardDesc"};
  Click mFirstBuyReward{this, "BuyReward", &WelfareCardItem::OpenRewardInfo};
  Click mContinuteReward{this, "ContinuteReward", &WelfareCardItem::OpenContinuteRewardInfo};
  // Shares ClickBuy with mBuyButton, which is hidden while the card runs; this is the way to buy
  // then.
  Click mContinuteBuy{this, "BuyContinute", &WelfareCardItem::ClickBuy, "ID_MonthCard_Continute"};

  Click mBuyButton{this, "BuyButton", &WelfareCardItem::ClickBuy};
  // ClickBuy also hands mPrice to HasPriceChanged, so its text must stay what ShowPrice wrote.
  Child<Label> mPrice{this, "BuyButton/Price"}, mUsualPrice{this, "BuyButton/PriceDiscount"};
  Child<Sprite> mMoneyIcon{this, "BuyButton/PriceType"};
  Click mGetButton{this, "GetRewardButton", &WelfareCardItem::GetReward};
  PROTO_DIAMOND::ECardId mECardId{};
};
