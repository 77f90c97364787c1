// Gifts of an event, on large cards side by side or smaller ones below each other. One touch on a price in money buys.
#pragma once
#include "mall/MallScreen.h"
#include "mall/cells/WebShopGoodsItem.h"

// Describes a window that leaves the screen before it in view and holds two grids, of which one is
// shown at a time. Both kinds of card keep a reference to their gift and send the purchase from
// their button, without a panel in between. MallScreen's overrides bring the gifts in and keep the
// vertical cards' times up to date.
class WebShopSingleGiftUILogic : public MallScreen {
 public:
  // Counts from 1, so Vertical is 2 and 0 names no layout.
  enum LayOut { Horizontal = 1, Vertical };
  static void ShowWebShopSingleGift(int entrance, LayOut layOut);
  bool IsHidePreUI() const override { return false; }
  bool IsWindowUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnGoods(bool isFirst) override;
  void OnGoodsInfo(int id) override;
  void RefreshTimes() override;

 private:
  struct PrefabHorizontalItem : GUIGridCell {
    void Show(const Ref<webShopGoodsUnit>& gift);
    // Relies on Show having set mUnit, which it does for each card that the grid draws.
    void OnGoodsClick() { SendWebShopGoodBuy(*mUnit); }
    Child<Texture> mPicture{this, "tex_HorQualityBG"};
    Child<Label> mName{this, "lbl_ItemName"}, mLimit{this, "lbl_HorLimit"}, mDiscount{this, "lbl_HorDisCount"},
        mGoneText{this, "lbl_NoTimes", "ID_finfish"};
    Node mDiscountMark{this, "spr_HorDisCout"}, mGone{this, "go_NoTimes"};
    Slot<InnerItemPn> mInnerItems{this, "InnerItems"};
    Click mBuyButton{this, "btn_HorBuy", &PrefabHorizontalItem::OnGoodsClick};
    Ref<webShopGoodsUnit> mUnit;
  };
  // As it is a WebShopGoodsItem, a touch on the card still opens the panel for buying; mBuyButton
  // skips that step.
  struct GiftForMoney : WebShopGoodsItem {
    void Show(const Ref<webShopGoodsUnit>& gift, int index);
    void OnBuy() { SendWebShopGoodBuy(*mGift); }
    Click mBuyButton{this, "btn_Buy", &GiftForMoney::OnBuy};
    // Held besides the base class's mUnit, which is private and can't be reached from here.
    Ref<webShopGoodsUnit> mGift;
  };
  Child<Label> mShopName{this, "lbl_ShopName"};
  Node mHorizontalList{this, "sv_HorizontalGoodList"}, mVerticalList{this, "sv_VerticalGoodList"},
      mHaveNoGoods{this, "go_HaveNoGoods"};
  GUIGrid<PrefabHorizontalItem> mCards{this, "listGrd_HorizontalGoodList", "prefabHorizontalItem"};
  GUIGrid<GiftForMoney> mGifts{this, "grd_VerticalGoodList", "go_GoodsItem"};
  Click mCloseButton{this, "btn_CloseButton", &WebShopSingleGiftUILogic::Close};
  // Holds until OnOpen gets a Way that says otherwise.
  LayOut mLayOut = Horizontal;
};
