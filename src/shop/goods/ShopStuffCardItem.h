// Goods on a shelf: what they are and cost, how many are left, and when there are more. Fragment `ShopGoods`.
#pragma once
#include "shop/goods/GoodsFace.h"

namespace PROTO_SHOP {
struct TShopGoods;
struct TShopItem;
}

class ShopStuffCardItem : public GoodsFace {
 public:
  void UpdateShopItem(std::uint32_t shop, const Ref<PROTO_SHOP::TShopItem>& item, bool isNeeded);
  void SetResetTime();   // of what is sold out; once a second

 private:
  void OnClickItem();
  void ShowLimit(const PROTO_SHOP::TShopGoods& goods);

  Child<Label> mPriceNumber{this, "PriceNumber"}, mLimitTimes{this, "LimitTimes"}, mTimeLabel{this, "TimeLabel"};
  Child<Label> mPieces{this, "Pieces"}, mHotLabel{this, "HotLabel"};
  Child<Sprite> mMoneyIcon{this, "MoneyIcon"}, mHot{this, "Hot"}, mVIPBG{this, "VIPBG"},
      mSportsIcon{this, "SportsIcon"};
  Node mNeed{this, "Need"}, mSoldOutBG{this, "SoldOutBG"}, mTimeBG{this, "TimeBG"};
  Click mTouch{this, ".", &ShopStuffCardItem::OnClickItem};
  Ref<PROTO_SHOP::TShopItem> mItemData;
};
