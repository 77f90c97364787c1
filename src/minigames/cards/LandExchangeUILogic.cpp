// Shows what the server says was bought; goods, prices and limits stand in the rules.
#include "minigames/cards/LandExchangeUILogic.h"

#include "core/lookups/items.h"
#include "core/text/colours.h"
#include "core/text/durations.h"
#include "core/text/server_time.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/WARSHIP.h"
#include "tables/StdDDZShop.h"
using namespace PROTO_SOCIAL_DDZ;

const TemplateOf<LandExchangeUILogic> kTemplate{"LandExchangeFrame"};
const TemplateOf<ComposeUILogic> kComposeTemplate{"ComposeExchangeFrame"};

static List<int> Types() {   // tabs, in the order of the table
  List<int> types;
  // Takes each type at its first appearance: rows of types 3, 1, 3 give the tabs 3, 1.
  for (const auto& goods : EveryRow<StdDDZShop>())
    if (!types.Contains(goods->Type)) types.push_back(goods->Type);
  return types;
}

// The answer comes later, in ShopInfoSuccess, which fills mStates and draws again. Until then the
// goods are drawn without a state.
void LandExchangeUILogic::ShowUI(const Any& param) {
  OnSendToServerDDZShopInfo();
  Screen::ShowUI(param);
}
void LandExchangeUILogic::ReloadDatas() {
  mMoney->Update();
  const List<int> types = Types();
  mTypes.Fill(types.size(), [&](PrefabBtnType& tab, int i) {
    // Both labels get the same text, as PrefabBtnType::Selected shows one and hides the other. The
    // row exists, because the type was read from this very table.
    tab.mDesc->text = tab.mChosenDesc->text = ToText(FirstRow(&StdDDZShop::Type, types[i])->Describe);
  });
  // The index is forced into the list: with three tabs, -1 becomes 0 and 5 becomes 2. The test for
  // an empty list has to come first, since clamp with an upper bound of -1 below its lower bound
  // of 0 is undefined.
  const int type = types.empty() ? 0 : types[std::clamp(mTypes.CurTagIndex(), 0, int(types.size()) - 1)];
  const auto goods = SortedBy(&StdDDZShop::Order, RowsWhere(&StdDDZShop::Type, type));
  mGoods.Fill(goods.size(), [&](PrefabExchangeItem& cell, int i) { cell.LoadData(*goods[i]); });
}
// Needs no index of its own, because ReloadDatas asks mTypes which tab is chosen.
void LandExchangeUILogic::OnTab(int) { ReloadDatas(); }
void LandExchangeUILogic::PrefabBtnType::Selected(bool isChosen) {
  mSelected.SetActive(isChosen);
  mChosenDesc.SetActive(isChosen);
  mDesc.SetActive(!isChosen);
}
void LandExchangeUILogic::OnUpdate() {
  // Once a second is enough for the countdowns. Only the times are written again here, not the
  // whole list.
  if (gClock.seconds - mTimeShown < 1) return;
  mTimeShown = gClock.seconds;
  for (int i = 0; i < mGoods.Size(); ++i) mGoods[i].ShowTime();
}

Ref<TGoodsInfo> LandExchangeUILogic::StateOf(int goods) const {
  const auto* state = mStates.TryGet(std::uint32_t(goods));
  return state ? *state : nullptr;
}
void LandExchangeUILogic::ShopInfoSuccess(const TSCM_DDZ_SHOP_INFO& shop) {
  // Merges into what is known: goods that the message doesn't name keep their earlier state.
  for (const auto& goods : shop.goods) mStates[goods->StdShopBuyID] = goods;
  ReloadDatas();
}
// A purchase has gone through: the new state is stored first, so that the reload draws the new
// count, and the buying dialog is closed.
void LandExchangeUILogic::ShopInfoUpdate(const TSCM_DDZ_UPDATE_SHOP_GOOD& update) {
  mStates[update.goods->StdShopBuyID] = update.goods;
  CloseByName("ComposeUILogic");
  ReloadDatas();
}

void LandExchangeUILogic::PrefabExchangeItem::LoadData(const StdDDZShop& goods) {
  // Has to come first, since the state, the prices and ShowTime are all looked up by this id.
  mGoods = goods.Id;
  ShowItem(std::uint32_t(goods.TargetItemId), ToText(goods.TargetItemIdNum));
  const auto state = Owner<LandExchangeUILogic>().StateOf(mGoods);
  const bool isLimited = goods.SumCount > 0;
  // With a limit of 10 and 3 bought, 7 are left and the label says 7/10. More bought than allowed
  // gives 0, and so does a state that the server hasn't sent yet.
  const int left = state ? std::max(goods.SumCount - int(state->BuyNum), 0) : 0;
  mLimitBuyCount->text = isLimited ? Format("{0}/{1}", left, goods.SumCount) : "";
  // The dialog is asked for its prices, so the list and the dialog go by the same Costs.
  const auto prices = GetUI<ComposeUILogic>().PriceOf(mGoods);
  mPrices.Fill(prices.size(), [&](Price& price, int i) {
    price.mIcon->path = GameUtil::GetItemIcon(prices[i].itemId);
    price.mAmount->text = Marked(prices[i].IsInStore(), GameUtil::SpiltMoney(std::uint32_t(prices[i].mCount)));
  });
  ShowTime();
}
void LandExchangeUILogic::PrefabExchangeItem::ShowTime() {
  const auto state = Owner<LandExchangeUILogic>().StateOf(mGoods);
  mRefreshTimeDown.SetActive(bool(state));
  if (!state) return;
  // Signed arithmetic, so a reset time already past gives a negative number, which is shown as
  // zero.
  const std::int64_t left = std::max<std::int64_t>(std::int64_t(state->ResetTime) - CurServerTime(), 0);
  mRefreshTimeDown->text = Localise("ID_DDZ_shangdianchongzhi", GameUtil::FormatTimeToStr(left, TimeFormat::Auto2));
}
// The row's id is the parameter the dialog opens with.
void LandExchangeUILogic::PrefabExchangeItem::ClickGo() { Open<ComposeUILogic>(mGoods); }

ComposeExchangeUILogic::ShopStruct ComposeUILogic::ShopData(int row) const {
  const auto goods = FindMetaData<StdDDZShop>(row);
  // A SumCount of 0 or less means no limit and is passed on as -1. An unknown row gives two zeros.
  return goods ? ShopStruct{goods->TargetItemId, goods->SumCount > 0 ? goods->SumCount : -1} : ShopStruct{0, 0};
}
List<ComposeExchangeUILogic::ItemStruct> ComposeUILogic::Costs(int row) const {
  const auto goods = FindMetaData<StdDDZShop>(row);
  List<ItemStruct> costs;
  // Reads the columns numbered 1 to 5 and stops at the first one whose three values are all zero,
  // so a price after a gap isn't seen. An unknown row gives an empty list.
  for (int i = 1; goods && i <= 5; ++i) {
    const ItemStruct cost{NumberedColumn(goods, "ConsumeType", i), NumberedColumn(goods, "ConsumeId", i),
                          NumberedColumn(goods, "ConsumeNum", i)};
    if (!cost.ItemType && !cost.ItemId && !cost.ItemNum) break;
    // The table has a type of its own for beans. It is turned into ordinary money with the bean
    // currency as its id; the ConsumeId of the row is dropped.
    costs.push_back(cost.ItemType == Beans ? ItemStruct{Money, WARSHIP::ECurrencyType_DDZ_Bean, cost.ItemNum} : cost);
  }
  return costs;
}
int ComposeUILogic::Bought(int row) const {
  const auto state = GetUI<LandExchangeUILogic>().StateOf(row);
  // -1 says that the server hasn't told yet, which is not the same as 0, none bought.
  return state ? int(state->BuyNum) : -1;
}
