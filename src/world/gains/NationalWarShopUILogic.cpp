/*
 * Sells goods of the war shop, sorted into tabs by their type. Each showing asks the server for
 * what has been bought, and both its answer and a change in the storage lead to ReloadDatas, which
 * rebuilds the tabs, mGoods and the cells. Buying itself is left to the exchange window, which
 * gets the ID of the goods.
 */
#include "world/gains/NationalWarShopUILogic.h"

#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "data/global/records.h"
#include "data/global/worldmap/nobility.h"
#include "data/global/worldmap/war_prices.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "handlers/worldmap/war_shop.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "shop/exchange/NationalWarShopComposeExchange.h"
#include "tables/StdSLGWarShop.h"

const TemplateOf<NationalWarShopUILogic> kTemplate{"NationalWarShopFrame"};

NationalWarShopUILogic::NationalWarShopUILogic()
    : mNews(this, &NationalWarShopUILogic::ReloadDatas, OnReceiveSLGWarShopInfo, OnReceiveStorageUpdate) {}

void NationalWarShopUILogic::OnOpen(const Any&) { mTypes.SetCurTagIndex(0); }
void NationalWarShopUILogic::ShowUI(const Any& param) {
  SendSLGWarShopInfo();
  Screen::ShowUI(param);
}

static List<Row<StdSLGWarShop>> FirstOfTypes() {   // each type has a tab, named by its first goods
  List<Row<StdSLGWarShop>> firsts;
  for (const auto& goods : EveryRow<StdSLGWarShop>())
    if (!AnyOf(firsts, [&](const auto& one) { return one->Type == goods->Type; })) firsts.push_back(goods);
  // The order by Type fixes which tab stands for which type; ReloadDatas uses the index of the tab
  // in this same list.
  return SortedBy(&StdSLGWarShop::Type, std::move(firsts));
}
void NationalWarShopUILogic::ReloadDatas() {
  const auto types = FirstOfTypes();
  mTypes.Fill(types.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(types[i]->Describe); });
  mGoods.clear();
  // A negative index becomes a huge number through the cast and fails the test, so mGoods stays
  // empty.
  if (const auto chosen = std::size_t(mTypes.CurTagIndex()); chosen < types.size())
    mGoods = SortedBy(&StdSLGWarShop::Order, RowsWhere(&StdSLGWarShop::Type, types[chosen]->Type));
  // mGoods must be complete by now, as ShowMember reads it by row.
  mMembers.Fill(mGoods.size());
  if (mGoods.empty()) return;
  // The medals in the head follow the price of the first goods of the tab; an empty tab leaves
  // them as they were.
  const CostItem price = PriceOf(*mGoods[0]);
  mMedals->text = ToText(price.Held());
  mMedalIcon->path = GameUtil::GetItemIcon(price.itemId);
}
void NationalWarShopUILogic::OnTab(int) { ReloadDatas(); }
void NationalWarShopUILogic::ShowMember(Member& cell, int row) {
  const StdSLGWarShop& goods = *mGoods[std::size_t(row)];
  const auto bought = Datas<WarShop>().GetSLGWarShop(std::uint32_t(goods.ID));
  // With a SumCount of 5 and 2 bought, 3 are left and the cell reads 3/5. The count never falls
  // below 0, and without a record it is 0.
  const int left = bought ? std::max(goods.SumCount - int(bought->BuyNum), 0) : 0;
  const CostItem price = PriceOf(goods);
  cell.mItem->UpdateData(std::uint32_t(goods.TargetItemId), ToText(goods.TargetItemIdNum));
  // A negative SumCount shows no limit.
  cell.mLimitCount->text = goods.SumCount < 0 ? "" : Format("{0}/{1}", left, goods.SumCount);
  cell.mPrice->text = price.IsInStore() ? ToText(price.mCount) : Marked(false, ToText(price.mCount));
  cell.mGoldIcon->path = GameUtil::GetItemIcon(price.itemId);
}
void NationalWarShopUILogic::Member::OnBuyItem() {
  Open<NationalWarShopComposeExchange>(Owner<NationalWarShopUILogic>().mGoods[std::size_t(Index())]->ID);
}
