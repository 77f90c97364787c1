// What is cheaper than usual shows both prices first.
#include "shop/dealer/ArmDealersShopBuyUILogic.h"

#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "handlers/shops/arms_dealer.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "tables/StdGoods.h"
#include "ui/cells/prices.h"

// Handles one purchase from start to end. Offer keeps a copy of the goods and opens the dialog,
// and ShowTotal works out pieces and price from mBuyNumber. The buy button sends the order at once
// at full price; with a rebate it first opens a panel with both prices, whose OK button sends the
// order.
void ArmDealersShopBuyUILogic::Offer(const ArmsShopItemData& goods) {
  mItemData = goods;
  OpenWithOne();
}
void ArmDealersShopBuyUILogic::ReloadDatas() {
  if (!mItemData) return;
  ShowThing(*mItemData.Stuff);
  ShowTotal();
}

std::int64_t ArmDealersShopBuyUILogic::Most() const { return mItemData.PurchasesLeft(); }
void ArmDealersShopBuyUILogic::ShowTotal() {
  // Counts pieces, not purchases: 3 purchases of Quantity 10 show 30, and a Quantity of 0 counts
  // as 1.
  mItemNumber->text = ToText(mBuyNumber * std::uint32_t(std::max(mItemData.ShopItemData->Quantity, 1)));
  ShowPrice(mItemData.Price(mBuyNumber), *mMoneyNumber, *mMoneyIcon);
}

void ArmDealersShopBuyUILogic::OnClickBuyBtn() {
  if (!mItemData.HasRebate()) return OnClickDiscountOKButton();
  // Discount is the percentage still to be paid, so 80 is announced as 20 off.
  mDiscountDesc->text = Localise("ID_StdMunitionStore_Rebate", 100 - mItemData.ShopItemData->Discount);
  ShowPrice(mItemData.Price(mBuyNumber), *mPrice, *mIcon);
  ShowPrice(mItemData.RebatedPrice(mBuyNumber), *mDiscountPrice, *mDiscountIcon);
  mDiscountPanel.SetActive(true);
}
void ArmDealersShopBuyUILogic::OnClickDiscountOKButton() {
  SendMunitionStoreBuy(mItemData.ShopInfo->ShopID, mBuyNumber);
  Close();
}
