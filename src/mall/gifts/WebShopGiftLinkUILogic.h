// Gifts whose packages are bought one after another. A touch shows all of a stage, and buys it.
#pragma once
#include "mall/cells/MallPriceFace.h"
#include "mall/gifts/GiftChooser.h"
#include "ui/cells/Common2023Item.h"

// Shows a single stage with all its rewards and buys from there. Offer must come before any
// purchase, since it sets the gift and the stage that the button's handler reads unchecked. The
// page below owns this panel as a part and opens it from a touch on one of its cells.
class LinkStatePn : public Screen {   // one stage in full
 public:
  void Offer(const Ref<webShopGoodsUnit>& gift, int stage);   // opens it

 private:
  void OnBuyButtonClick();
  Child<Label> mLinkName{this, "lbl_LinkName"}, mDone{this, "lbl_Done"};
  GUIGrid<Common2023Item> mRewards{this, "listGrd_RewardList", "commonItem"};
  Click mLinkBuyButton{this, "btn_LinkBuyButton", &LinkStatePn::OnBuyButtonClick, "ID_Shop_BuyTitle"};
  Slot<MallPriceFace> mPrice{this, "LinkPrice"};
  Click mCloseButton{this, "btn_CloseButton", &LinkStatePn::Close};
  Ref<webShopGoodsUnit> mGift;
  int mStage = 0;
};

class WebShopGiftLinkUILogic : public GiftChooser {
 private:
  // Called by the base page whenever it redraws, so it has to bear being run again for the same
  // gift.
  void ShowGift(const webShopGoodsUnit& gift) override;

  struct PrefabLinkItem : GUIGridCell {
    void Show(const ItemPkgvo& stage, bool isLast);
    void OnClickBuyBtn();
    GUIGrid<Common2025Item> mRewards{this, "grd_RewardGrid", "commonItem"};
    Child<Label> mNumber{this, "lbl_LinkNum"}, mState{this, "lbl_LinkStateLb"}, mDiscount{this, "lbl_disCount"};
    Node mDiscountMark{this, "spr_Flage"}, mMask{this, "go_mask"}, mLock{this, "spr_Luck"}, mNext{this, "spr_Next"};
    Click mBuyButton{this, "btn_BuyButton", &PrefabLinkItem::OnClickBuyBtn};
    Slot<MallPriceFace> mPrice{this, "Price"};
  };
  GUIGrid<PrefabLinkItem> mStages{this, "listGrd_LinkRewardList", "prefabLinkItem"};
  Part<LinkStatePn> mStagePanel{this, "LinkStatePn"};
  // What the last drawing showed. The -1 matches no stage, so the first drawing counts as a move.
  int mShownGift = 0, mReached = -1;
};
