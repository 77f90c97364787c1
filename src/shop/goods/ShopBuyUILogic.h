// Asks how many of some goods the player wants, and buys them. Any screen that sells has it as a part:
//   Part<ShopBuyUILogic> mBuy{this, "Buy"};   then   mBuy->Offer(shopId, item);
#pragma once
#include "handlers/items/items.h"
#include "handlers/shops/shops.h"
#include "shop/goods/GoodsFace.h"
#include "shop/goods/WeaponFacts.h"
#include "ui/common/purchases/HeldButton.h"
#include "ui/framework/screen.h"

struct Quote;
namespace PROTO_SHOP {
struct TItemLimit;
struct TShopGoods;
struct TShopItem;
}

class ShopBuyUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Offer(std::uint32_t shop, const Ref<PROTO_SHOP::TShopItem>& item);   // opens it
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  const PROTO_SHOP::TShopGoods& Goods() const;
  Quote QuoteNow() const;
  std::uint32_t Pieces() const;   // of this purchase
  void ShowTotal();
  void ShowLimits();
  bool IsRefused(const Quote& quote);   // and the player reads why

  void BuyPlus();
  void BuyLess();
  void OnClickBuyBtn();
  void OnClickPreviewBtn();
  void OnClickViewButton();
  void ShowDiscountPanel(const Quote& quote);
  void HideDiscountPanel() { mDiscountPanel.SetActive(false); }
  void OnClickDiscountOKButton();

  Slot<GoodsFace> mFace{this, "Halves"};
  Child<Label> mItemDesc{this, "ItemDesc"}, mHaveTitle{this, "BuyHaveTitle", "ID_Shop_Have"};
  Node mLockCondition{this, "LockCondition"};
  Slot<WeaponFacts> mWeapon{this, "Weapon"};
  Child<Label> mVipBuyCount{this, "VipBuyCountDesc"}, mVipResetTime{this, "VipResetTimeDesc"};

  HeldButton mPlusBtn{this, "PlusButton", &ShopBuyUILogic::BuyPlus};
  HeldButton mLessBtn{this, "LessButton", &ShopBuyUILogic::BuyLess};
  Child<Label> mItemNumber{this, "BuyNumber"}, mSellTitle{this, "SellTitle", "ID_Shop_SellTitle"};
  Child<Label> mMoneyNumber{this, "MoneyNumber"};
  Child<Sprite> mMoneyIcon{this, "MoneyIcon"};
  Click mBuyBtn{this, "BuyButton", &ShopBuyUILogic::OnClickBuyBtn, "ID_Shop_BuyTitle"};
  Click mPreviewBtn{this, "PreviewButton", &ShopBuyUILogic::OnClickPreviewBtn, "ID_ShopDisplay_Title"};
  Click mViewButton{this, "ViewButton", &ShopBuyUILogic::OnClickViewButton, "ID_Check"};
  Click mCloseButton{this, "BuyCloseButton", &ShopBuyUILogic::Close};

  Node mDiscountPanel{this, "DiscountPanel"};
  Child<Label> mPrice{this, "DiscountPanel/Price"}, mDiscountPrice{this, "DiscountPanel/DiscountPrice"};
  Child<Sprite> mIcon{this, "DiscountPanel/OriginalIcon"}, mDiscountIcon{this, "DiscountPanel/DiscountMoneyIcon"};
  Click mDiscountCloseButton{this, "DiscountCloseButton", &ShopBuyUILogic::HideDiscountPanel};
  Click mDiscountOKButton{this, "OKButton", &ShopBuyUILogic::OnClickDiscountOKButton, "ID_Shop_BuyTitle"};

  WhileShown mChanges{this, &ShopBuyUILogic::ReloadDatas, OnReceiveShopRefresh, OnReceiveDiscountUpdate};
  std::uint32_t mShopID = 0;
  Ref<PROTO_SHOP::TShopItem> mItem;
  std::uint32_t mBuyNumber = 1;   // chosen; bundles have a count of their own
  double mTickAt = 0;
};
