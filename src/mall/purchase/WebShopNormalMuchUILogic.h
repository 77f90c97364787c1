// Buys several things at once.
#pragma once
#include "mall/purchase/MallPurchase.h"
#include "ui/cells/Common2023Item.h"

// Sells a package as one unit. There is no counter, so mCount stays at the 1 that opening gives
// it, and canBuy alone decides whether the button is live. The base class drives the drawing, and
// two listeners close the dialog after a success or a lost answer.
class WebShopNormalMuchUILogic : public MallPurchase {
 private:
  void ShowGoods(const webShopGoodsUnit& goods) override;
  std::string TimeText(const webShopGoodsUnit& goods) const override;
  bool MayAsk(const webShopGoodsUnit& goods) const override { return goods.canBuy; }
  void OnBought(const PROTO_SOCIAL_GMDP_SHOP::TSCM_GMDP_SHOP_BUY_RESULT& result);

  Child<Label> mName{this, "lbl_GiftName"}, mDes{this, "lbl_ActiveDes"}, mDiscount{this, "lbl_Discount"};
  Node mDiscountMark{this, "spr_DisCount"};
  GUIGrid<Common2023Item> mThings{this, "grd_ItemRow1", "go_RewardItem"};
  Child<Label> mBuyLabel{this, "lbl_BuyButton", "ID_Shop_BuyTitle"};
  WhileShown mResults{this, &WebShopNormalMuchUILogic::OnBought, OnDelegateReceiveMessageWebShopBuyGoodsBack};
  WhileShown mLostAnswers{this, &WebShopNormalMuchUILogic::Close, OnMallAnswerLost};   // a touch would buy it again
};
