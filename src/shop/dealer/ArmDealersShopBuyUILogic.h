// Asks how many of the arms dealer's goods the player wants, and buys them.
#pragma once
#include "shop/dealer/ArmsShopItemData.h"
#include "shop/goods/PurchaseDialog.h"

class ArmDealersShopBuyUILogic : public PurchaseDialog {
 public:
  void Offer(const ArmsShopItemData& goods);   // opens it
  void ReloadDatas() override;

 private:
  std::int64_t Most() const override;
  void ShowTotal() override;
  void OnClickBuyBtn() override;
  void OnClickDiscountOKButton() override;

  ArmsShopItemData mItemData;
};
