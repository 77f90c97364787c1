// Goods of the mall on their shelf: what they are or what is in them, price, limit and time. A touch opens what buys
// them. Fragments `MallGoods` and `MallGift`.
#pragma once
#include "mall/cells/InnerItemPn.h"
#include "mall/cells/MallPriceFace.h"
#include "shop/goods/GoodsFace.h"

class WebShopGoodsItem : public GoodsFace {
 public:
  void UpdateShopItem(const Ref<webShopGoodsUnit>& goods, int index);
  void RefreshTime();   // once a second

 private:
  void OnGoodsClick();
  void ShowContents();

  Child<Label> mItemCount{this, "lbl_ItemCount"}, mLimit{this, "lbl_limitSellStr"}, mDiscount{this, "lbl_DisCount"};
  Node mDiscountMark{this, "spr_DisCount"}, mNewMark{this, "NewGoodFlag"}, mMask{this, "go_mask"}, mGone{this, "Gone"};
  Node mTime{this, "spr_Timebg"}, mHave{this, "Have"};
  Child<Label> mTimeText{this, "lbl_LimitTimes"}, mGoneText{this, "lbl_NoTime"};
  Slot<MallPriceFace> mPrice{this, "Price"};
  Slot<InnerItemPn> mInnerItems{this, "InnerItems"};
  Click mTouch{this, ".", &WebShopGoodsItem::OnGoodsClick};
  Ref<webShopGoodsUnit> mUnit;
  int mPlace = 0;
};
