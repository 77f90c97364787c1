// A pack on offer for a while: what is in it, what it costs, and how long it can be bought. Fragment `PackOffer`.
#pragma once
#include "data/tables/queries.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/cells/TaskItemContentItem.h"

struct PackTerms {   // by the rules
  std::string heading, text, reward, before, price;
  int discount = 0, product = 0;       // a type of product of the store
  List<std::pair<int, int>> rewards;   // counts and items; the main one first
};
template <RecordType T>
PackTerms PackTermsOf(const Row<T>& row) {
  constexpr int kRewards = 8;
  PackTerms terms{
      ToText(row->heading), ToText(row->text), ToText(row->mainreward), ToText(row->oprice),
      ToText(row->cprice),  row->discount,     row->recharge,           {{row->mainrewardnum, row->mainrewardid}}};
  for (int i = 1; i <= kRewards; ++i)
    if (NumberedColumn(row, "rewardid", i) > 0)
      terms.rewards.push_back({NumberedColumn(row, "rewardnum", i), NumberedColumn(row, "rewardid", i)});
  return terms;
}
struct PackState {   // by the server
  std::int64_t ends = 0;
  bool isSold = false;
  std::string item;   // of the store; empty: the rules say which
};

class PackOffer : public GUIGridCell {
 public:
  void Show(const PackTerms& terms, const PackState& state);
  void ShowTime();   // in each frame

 private:
  void OnClickBuyButton();
  Child<Label> mTitle{this, "TitleLabel"}, mSmallTitle{this, "SmallTitleLabel"}, mMessage{this, "MessageLabel"},
      mGifts{this, "FuZengLabel", "ID_Rank_PromotionPack_FuZeng"},
      mSale{this, "XSQGLabel", "ID_Rank_PromotionPack_XSQG"},
      mTimeCaption{this, "HJSLabel", "ID_Rank_PromotionPack_HJS"}, mTime{this, "TimeLabel"},
      mDiscount{this, "RMBZKLabel"}, mBefore{this, "YuanJiaLabel"}, mPrice{this, "XianJiaLabel"};
  Slot<TaskItemContentItem> mBigItem{this, "BigItem"};
  GUIGrid<TaskItemContentItem> mRewards{this, "TaskItemGrid", "TaskContentItem"};
  Click mBuy{this, "BuyButton", &PackOffer::OnClickBuyButton, "ID_Shop_BuyTitle"};
  Node mSoldOut{this, "UnBuyButton"};
  Child<Label> mSoldOutLabel{this, "UnBuyButton/Label", "ID_Shop_CanNotBuy"};
  PackTerms mTerms;
  PackState mState;
};
