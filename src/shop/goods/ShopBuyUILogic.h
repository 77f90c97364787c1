// Asks how many of some goods the player wants, and buys them. Any screen that sells has it as a part:
//   Part<ShopBuyUILogic> mBuy{this, "Buy"};   then   mBuy->Offer(shopId, item);
#pragma once
#include "handlers/items/items.h"
#include "handlers/shops/shops.h"
#include "shop/goods/PurchaseDialog.h"

struct Quote;
namespace PROTO_SHOP {
struct TItemLimit;
struct TShopGoods;
struct TShopItem;
}

class ShopBuyUILogic : public PurchaseDialog {
 public:
  void Offer(std::uint32_t shop, const Ref<PROTO_SHOP::TShopItem>& item);   // opens it
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  const PROTO_SHOP::TShopGoods& Goods() const;
  Quote QuoteNow() const;
  std::uint32_t Pieces() const;   // of this purchase
  std::int64_t Most() const override;
  void ShowTotal() override;
  void ShowLimits();
  void ShowDiscount();                  // the price before and after the voucher
  bool IsRefused(const Quote& quote);   // and the player reads why

  void BuyPlus() override;
  void OnClickBuyBtn() override;
  void OnClickDiscountOKButton() override;

  Child<Label> mVipBuyCount{this, "VipBuyCountDesc"}, mVipResetTime{this, "VipResetTimeDesc"};
  WhileShown mChanges{this, &ShopBuyUILogic::ReloadDatas, OnReceiveShopRefresh, OnReceiveDiscountUpdate};
  std::uint32_t mShopID = 0;
  Ref<PROTO_SHOP::TShopItem> mItem;
  double mTickAt = 0;
};
