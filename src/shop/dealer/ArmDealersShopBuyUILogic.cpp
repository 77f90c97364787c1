// What is cheaper than usual shows both prices first.
#include "shop/dealer/ArmDealersShopBuyUILogic.h"

#include "engine/widgets/controls.h"
#include "handlers/shops/arms_dealer.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "ui/cells/prices.h"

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
  mItemNumber->text = ToText(mBuyNumber);
  ShowPrice(mItemData.Price(mBuyNumber), *mMoneyNumber, *mMoneyIcon);
}

void ArmDealersShopBuyUILogic::OnClickBuyBtn() {
  if (!mItemData.HasRebate()) return OnClickDiscountOKButton();
  ShowPrice(mItemData.Price(mBuyNumber), *mPrice, *mIcon);
  ShowPrice(mItemData.RebatedPrice(mBuyNumber), *mDiscountPrice, *mDiscountIcon);
  mDiscountPanel.SetActive(true);
}
void ArmDealersShopBuyUILogic::OnClickDiscountOKButton() {
  SendMunitionStoreBuy(mItemData.ShopInfo->ShopID, mBuyNumber);
  Close();
}
