// What all dialogs share that ask how many of some goods the player wants: the thing, its count, its buttons, and the
// two prices of what is cheaper than usual. The price, the most that there may be and the request are each shop's own.
// Fragment `ShopPurchase`.
#pragma once
#include "shop/goods/GoodsFace.h"
#include "shop/goods/WeaponFacts.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

class PurchaseDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }

 protected:
  void OpenWithOne();
  void ShowThing(const StdItem_Stuff& item);
  virtual std::int64_t Most() const = 0;   // that may be chosen
  virtual void ShowTotal() = 0;            // for mBuyNumber
  virtual void OnClickBuyBtn() = 0;
  virtual void OnClickDiscountOKButton() = 0;   // buys, once both prices were shown
  virtual void BuyPlus();
  void BuyLess();

  Click mBuyBtn{this, "BuyButton", &PurchaseDialog::OnClickBuyBtn, "ID_Shop_BuyTitle"};
  HeldButton mPlusBtn{this, "PlusButton", &PurchaseDialog::BuyPlus};
  HeldButton mLessBtn{this, "LessButton", &PurchaseDialog::BuyLess};
  Child<Label> mItemNumber{this, "BuyNumber"}, mMoneyNumber{this, "MoneyNumber"};
  Child<Sprite> mMoneyIcon{this, "MoneyIcon"};
  Node mDiscountPanel{this, "DiscountPanel"};
  Child<Label> mPrice{this, "DiscountPanel/Price"}, mDiscountPrice{this, "DiscountPanel/DiscountPrice"},
      mDiscountDesc{this, "DiscountPanel/DiscountDesc"};   // why it is cheaper
  Child<Sprite> mIcon{this, "DiscountPanel/OriginalIcon"}, mDiscountIcon{this, "DiscountPanel/DiscountMoneyIcon"};
  std::uint32_t mBuyNumber = 1;

 private:
  void OnClickPreviewBtn();
  void OnClickViewButton();
  void OnClickDiscountCloseButton() { mDiscountPanel.SetActive(false); }

  Slot<GoodsFace> mFace{this, "Halves"};
  Child<Label> mItemDesc{this, "ItemDesc"}, mHaveTitle{this, "BuyHaveTitle", "ID_Shop_Have"};
  Child<Label> mSellTitle{this, "SellTitle", "ID_Shop_SellTitle"};
  Node mLockCondition{this, "LockCondition"};
  Slot<WeaponFacts> mWeapon{this, "Weapon"};
  Click mPreviewBtn{this, "PreviewButton", &PurchaseDialog::OnClickPreviewBtn, "ID_ShopDisplay_Title"};
  Click mViewButton{this, "ViewButton", &PurchaseDialog::OnClickViewButton, "ID_Check"};
  Click mCloseButton{this, "BuyCloseButton", &PurchaseDialog::Close};
  Click mDiscountCloseButton{this, "DiscountCloseButton", &PurchaseDialog::OnClickDiscountCloseButton};
  Click mDiscountOKButton{this, "OKButton", &PurchaseDialog::OnClickDiscountOKButton, "ID_Shop_BuyTitle"};
};
