// Multiplies what one takes.
#include "shop/exchange/ComposeExchangeUILogic.h"

#include "core/lookups/ship_names.h"
#include "data/global/player/money.h"
#include "data/global/ships/property_texts.h"
#include "engine/widgets/controls.h"
#include "tables/StdItem_Stuff.h"

// Lets the player choose how many of one item to exchange for, and shows what that many would
// take. OnOpen takes the shop row, keeps the cost of one in mCosts and offers a count up to
// CanBuyCount, which reads mCosts, so the costs have to be set first. The derived shop answers for
// its row through ShopData, Costs and Bought, and the chosen count goes out through its
// SendShopBuy.
void ComposeExchangeUILogic::OnOpen(const Any& param) {
  if (const int* row = param.TryGet<int>()) mShopTableId = *row;
  mCosts = PriceOf(mShopTableId);
  mCount->onChange = {this, &ComposeExchangeUILogic::UpdateNeedItems};
  mCount->Offer(1, CanBuyCount());
}

List<CostItem> ComposeExchangeUILogic::PriceOf(int row) const {
  List<CostItem> price;
  for (const ItemStruct& cost : Costs(row))
    price.push_back({cost.ItemType == AnItem ? cost.ItemId : GameUtil::GetCurrencyItemID(cost.ItemId), cost.ItemNum});
  return price;
}

void ComposeExchangeUILogic::ReloadDatas() {
  const ShopStruct shop = ShopData(mShopTableId);
  const auto item = GetMetaData<StdItem_Stuff>(shop.ShopItemId);
  if (!item) return;
  mTarget->ShowItem(std::uint32_t(item->id), ToText(HeldOf(mShopTableId)));
  mTarget->mQuality->spriteName = GameUtil::GetUIWeaponStage(item->item_quality);
  mDesc->text = GameUtil::GetItemDesc(item);
  const int bought = Bought(mShopTableId), left = bought < 0 ? 0 : std::max(shop.LimitBuyNum - bought, 0);
  mLimitBuyCount->text = shop.LimitBuyNum < 0 ? "" : Format("{0}/{1}", left, shop.LimitBuyNum);
  mCount->Offer(mCount->Count(), CanBuyCount());
}
int ComposeExchangeUILogic::HeldOf(int row) const { return GameUtil::GetCurrencyOrItemNum(ShopData(row).ShopItemId); }

// With a limit of 10 and 7 bought this gives 3, whatever he holds, as long as MayAskForMore is
// true; with no limit, 50 held at 8 apiece give 6. A limit counts as none here while Bought is
// still -1. The result is at least 1, even when nothing is left or affordable.
int ComposeExchangeUILogic::CanBuyCount() const {
  constexpr int kMost = 999;
  const int limit = ShopData(mShopTableId).LimitBuyNum, bought = Bought(mShopTableId);
  const bool isLimited = limit >= 0 && bought >= 0;
  int most = isLimited ? limit - bought : kMost;
  if (!isLimited || !MayAskForMore())
    for (const CostItem& cost : mCosts) most = std::min(most, cost.mCount > 0 ? cost.Held() / cost.mCount : 0);
  return std::clamp(most, 1, kMost);
}
void ComposeExchangeUILogic::UpdateNeedItems() {
  const int count = mCount->Count();
  mItems.Fill(mCosts.size(), [&](CostCell& cell, int i) { cell.Show({mCosts[i].itemId, mCosts[i].mCount * count}); });
}
void ComposeExchangeUILogic::OnClickCompose() {
  SendShopBuy(std::uint32_t(mShopTableId), std::uint32_t(mCount->Count()));
}
