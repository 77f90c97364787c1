// Asks how many of one thing the player wants.
#pragma once
#include "mall/purchase/MallPurchase.h"
#include "shop/goods/GoodsFace.h"
#include "shop/goods/WeaponFacts.h"
#include "ui/common/purchases/HeldButton.h"

// Sells one thing in a number that the player sets. Two held buttons step from mCount and the
// field submits a typed number; all go through Choose, whose reload corrects the count and redraws
// the price. MallPurchase owns mCount and sends the purchase, while this class decides what is
// drawn and when the button is live.
class WebShopNormalUILogic : public MallPurchase {
 private:
  void ShowGoods(const webShopGoodsUnit& goods) override;
  std::string TimeText(const webShopGoodsUnit& goods) const override;
  // Goes by the number left to buy, not by canBuy as the package dialog does.
  bool MayAsk(const webShopGoodsUnit& goods) const override { return goods.GetLastBuyCount() > 0; }
  void ShowItem(const Row<StdItem_Stuff>& item);
  void ShowWithoutItem(const webShopGoodsUnit& goods);
  void Choose(int count);
  void OnAdd() { Choose(mCount + 1); }
  void OnReduce() { Choose(mCount - 1); }
  void OnSubmit();
  void OnClickPreviewBtn();
  void OnClickViewButton();

  // Lies on the same node that MallPurchase switches as mContents, so it vanishes when the goods
  // are gone.
  Slot<GoodsFace> mFace{this, "WebShopInfo"};
  Child<Label> mItemName{this, "lbl_ItemName"}, mHaveNumber{this, "lbl_ItemHaveNum"};
  Child<Texture> mPicture{this, "tex_ItemIcon"};
  Child<Label> mItemDes{this, "lbl_ItemDes"}, mPieces{this, "lbl_Count"}, mStock{this, "lbl_BuyNum"};
  Child<Label> mHaveTitle{this, "lbl_HaveTitle", "ID_webShop004"}, mTotalTitle{this, "lbl_buyCostT", "ID_webShop007"};
  Slot<WeaponFacts> mWeapon{this, "Weapon"};
  Node mCounter{this, "go_BuyNum"}, mPurse{this, "Purse"};
  Child<Texture> mPurseIcon{this, "tex_HaveNumCostIcon"};
  Child<Label> mPurseNumber{this, "lbl_HaveNum"};
  HeldButton mAddButton{this, "go_numAdd", &WebShopNormalUILogic::OnAdd};
  HeldButton mReduceButton{this, "go_numReduce", &WebShopNormalUILogic::OnReduce};
  Child<InputField> mInput{this, "inp_buyNum", &WebShopNormalUILogic::OnSubmit};
  Click mPreviewButton{this, "go_PreviewBtn", &WebShopNormalUILogic::OnClickPreviewBtn, "ID_ShopDisplay_Title"};
  Click mViewButton{this, "go_viewBtn", &WebShopNormalUILogic::OnClickViewButton, "ID_Check"};
  Child<Label> mBuyLabel{this, "lbl_BuyButton", "ID_Shop_BuyTitle"};
};
