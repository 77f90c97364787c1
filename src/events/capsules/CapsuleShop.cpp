// Its tabs are rows of the rules.
#include "events/capsules/CapsuleShop.h"

#include <map>

#include "core/doors/dialogs.h"
#include "data/global/minigames/small_games.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/activities/capsules.h"
#include "messages/PROTO_GASHAPON.h"
#include "tables/StdCapsuleCommodity.h"
#include "tables/StdCapsuleExchange.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"

// Fills the shop of one machine from the rule tables and the purchase counts in its record, and
// sends a purchase once the player has agreed. ShowMachine sets the machine; ReloadDatas then
// rebuilds mRows and draws the tabs, the money bar and the chosen tab's goods from it. A click on
// a cell goes to its owner's Buy, which finds the tab's id in mRows, so mRows and the tabs must
// keep the same order.
static int BoughtOf(int machine, int goods) {
  const Gacha* state = Datas<SmallGames>().GachaDic.TryGet(std::uint32_t(machine));
  const std::uint32_t* count = state ? state->bought.TryGet(std::uint32_t(goods)) : nullptr;
  return count ? int(*count) : 0;
}

void CapsuleShop::ShowMachine(int machine) {
  // Another machine may have fewer tabs, so the choice goes back to the first. Reopening the same
  // one keeps the tab.
  if (std::exchange(mMachine, machine) != machine) mTabs.SetCurTagIndex(0);
  ShowUI();
}
static List<Row<StdCapsuleCommodity>> GoodsOn(const Row<StdCapsuleExchange>& tab) {
  List<Row<StdCapsuleCommodity>> goods;
  for (const int id : GetPropertyList<std::int32_t>(tab, "Commodity")) {
    // The first id below 1 ends the list: 5, 8, 0, 9 gives only 5 and 8. An id without a row is
    // merely skipped.
    if (id < 1) break;
    if (const auto row = GetMetaData<StdCapsuleCommodity>(id)) goods.push_back(row);
  }
  return goods;
}
void CapsuleShop::ReloadDatas() {
  std::map<int, Row<StdCapsuleExchange>> tabs;   // by number; the last row with it counts
  for (const auto& row : RowsWhere(&StdCapsuleExchange::CapsuleID, mMachine)) tabs[row->Exchange] = row;
  mRows.clear();
  for (const auto& [number, row] : tabs) mRows.push_back(row);
  mTabs.Fill(mRows.size(), [&](LabelledTag& tag, int i) { tag.mLabel->text = mRows[i]->Headline; });
  // Gathered over all tabs, each currency once, so the money bar stays the same when the tab
  // changes.
  List<int> currencies;
  for (const auto& tab : mRows)
    for (const auto& one : GoodsOn(tab))
      if (!currencies.Contains(one->MoneyType)) currencies.push_back(one->MoneyType);
  mMoney->SetAllCurrency(currencies);
  // Without tabs there is no row to index, and the grid is emptied.
  const auto goods = mRows.empty() ? List<Row<StdCapsuleCommodity>>() : GoodsOn(mRows[mTabs.CurTagIndex()]);
  mGoods.Fill(goods.size(), [&](Goods& cell, int i) { cell.Show(mMachine, *goods[i]); });
}
void CapsuleShop::Goods::Show(int machine, const StdCapsuleCommodity& goods) {
  const int bought = BoughtOf(machine, goods.StdCapsuleCommodityID);
  // A limit of 0 means no limit. With a limit of 3, the third purchase shows 3/3 and disables the
  // button.
  const bool isSoldOut = goods.Limit_Num && bought >= goods.Limit_Num;
  mId = goods.StdCapsuleCommodityID;
  mItem->UpdateData(std::uint32_t(goods.CommodityItem), ToText(goods.Num));
  mLimit->text = goods.Limit_Num ? Format("{0}/{1}", bought, goods.Limit_Num) : "";
  GameUtil::SetCurrency(&*mMoney, goods.MoneyType);
  mPrice->text = ToText(goods.MoneyNum);
  NameCurrency(*mPrice, goods.MoneyType);
  mPrice->color = GameUtil::GetPriceColorWhiteAndRed(goods.MoneyNum, goods.MoneyType);
  mSoldOut.SetActive(isSoldOut);
  const auto item = FindMetaData<StdItem_Stuff>(goods.CommodityItem);
  mExpires.SetActive(item && item->existing_time != 0);
  mClick->isEnabled = !isSoldOut;
}
void CapsuleShop::Goods::OnClick() { Owner<CapsuleShop>().Buy(mId); }
void CapsuleShop::Buy(int id) {
  const auto goods = GetMetaData<StdCapsuleCommodity>(id);
  const auto item = GetMetaData<StdItem_Stuff>(goods->CommodityItem);
  // Read now and copied into the dialog's function, so a redraw or a change of tab while he is
  // being asked can't alter what is bought.
  const auto machine = std::uint32_t(mMachine), tab = std::uint32_t(mRows[mTabs.CurTagIndex()]->StdCapsuleExchangeID);
  ShowDialog(DialogData(
      Localise("ID_Capsule_Buy", goods->MoneyNum, GameUtil::GetCurrencyText(goods->MoneyType), ToText(item->item_name),
               goods->Num),
      Localise("ID_OK"), [=] { BuyWithFragments(machine, tab, std::uint32_t(id)); }, Localise("ID_Cancel")));
}
