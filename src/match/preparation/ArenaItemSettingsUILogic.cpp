// The lobby server keeps the choice: the screen asks, and shows what comes back.
#include "match/preparation/ArenaItemSettingsUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/lobby.h"
#include "core/doors/shops.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/match_modes.h"
#include "data/global/battle/arena_items.h"
#include "data/global/battle/battle_items.h"
#include "data/global/player/money.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/feature_ids.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "tables/StdArenaItem.h"
#include "tables/StdItem_Stuff.h"
using PROTO_ARENA_ITEM::TArenaItemMode;

const TemplateOf<ArenaItemSettingsUILogic> kTemplate{"ArenaItemSettingsFrame"};
const TemplateOf<ArenaItemPurchase> kPurchaseTemplate{"QuickBuyMaterialFrame"};
const TemplateOf<ArenaItemRefill> kRefillTemplate{"ArenaItemRefillFrame"};

struct ModeGroup {
  int mode;
  const char* name;
};
// The position in this array is the index of the tab: OnOpen turns a mode into an index, and
// Chosen turns the index back into a mode. Reordering the entries reorders the tabs, and the first
// is the fallback for unknown modes.
constexpr ModeGroup kGroups[] = {{emMatchMode_Normal, "ID_ArenaItem_desc130003"},
                                 {emMatchMode_Athletics, "ID_ArenaItem_desc130004"},
                                 {kOtherMatches, "ID_ArenaItem_desc130005"}};

static Row<StdArenaItem> RowOf(std::uint32_t id) { return FindMetaData<StdArenaItem>(int(id)); }
// Takes two steps, from the arena item to its item_id and from there to the general item row. A
// miss at either step gives an empty row, which callers test before use.
static Row<StdItem_Stuff> StuffOf(std::uint32_t id) {
  const auto row = RowOf(id);
  return row ? FindMetaData<StdItem_Stuff>(row->item_id) : Row<StdItem_Stuff>();
}
static std::string NameOf(std::uint32_t id) {
  const auto stuff = StuffOf(id);
  return stuff ? ToText(stuff->item_name) : "";
}
static int GoodsOf(std::uint32_t id) {   // of the mall
  const auto row = RowOf(id);
  return row ? row->BDCGoodsId : 0;
}
// Unknown ids all get kind 0, so they count as being of one kind.
static int KindOf(std::uint32_t id) {
  const auto row = RowOf(id);
  return row ? int(row->item_type) : 0;
}

void ArenaItemCell::Show(std::uint32_t item) {
  id = item;
  const auto stuff = StuffOf(id);
  const int held = int(Datas<ArenaItems>().GetArenaItem(id)->Num);
  mFace->spriteName = GameUtil::GoodsFrame(stuff ? int(stuff->item_quality) : 0);
  mIcon->path = stuff ? GameUtil::GetItemTexture2DPath(stuff) : "";
  // An item that the player has none of stays in the list, darkened and with the number 0.
  mIcon->color = held ? Colour4{} : Colour4{0.4f, 0.4f, 0.4f, 1};
  mNum->text = Format("{0}", held);
}
void ArenaItemCell::OnClick() { Owner<ArenaItemSettingsUILogic>().SelectArenaItem(id); }

// A parameter that is no int leaves the tab as it was; a mode that isn't in kGroups opens the
// first tab. The selection goes back to item 1 each time.
void ArenaItemSettingsUILogic::OnOpen(const Any& param) {
  if (const int* mode = param.TryGet<int>()) {
    const auto group = std::ranges::find(kGroups, *mode, &ModeGroup::mode);
    mTags.SetCurTagIndex(group == std::end(kGroups) ? 0 : int(group - kGroups));
  }
  mTags.Fill(std::size(kGroups), [](LabelledTag& tab, int i) { tab.mLabel->text = Localise(kGroups[i].name); });
  mSelected = 1;
}
void ArenaItemSettingsUILogic::ShowUI(const Any& param) {
  // What is left to buy and its price depend on these goods; mChanges redraws the screen when
  // their news comes.
  WebShopRequest::RequestGoodsOf(webshopGood_ArenaItemGoods);
  Screen::ShowUI(param);
}

void ArenaItemSettingsUILogic::ReloadDatas() {
  List<std::uint32_t> items[2];   // by quality
  // Quality 1 lands in items[0] and so in mBasic, quality 2 in items[1] and mAdvanced. Rows of
  // other qualities are left out.
  for (const auto& [id, row] : GetMetaDataMap<StdArenaItem>())
    if (row->item_quality == 1 || row->item_quality == 2) items[row->item_quality - 1].push_back(std::uint32_t(id));
  for (int i = 0; i < 2; ++i) {
    std::ranges::sort(items[i]);
    (i ? mAdvanced : mBasic).Fill(items[i].size(), [&](ArenaItemCell& cell, int n) { cell.Show(items[i][n]); });
  }
  // Has to follow the filling of both grids: it ends in SelectArenaItem, which sets the selection
  // marks on the cells just filled.
  UpdateArenaItemMode();
}
void ArenaItemSettingsUILogic::OnItemsChanged() {   // fewer can be bought by now
  // The reload below draws the new stock at once; the count still for sale is drawn again when the
  // shop's answer arrives.
  if (const auto row = RowOf(mSelected)) WebShopRequest::RequestWebShopGoodsInfo(row->BDCGoodsId);
  ReloadDatas();
}
void ArenaItemSettingsUILogic::SelectTag(int) { UpdateArenaItemMode(); }

Ref<TArenaItemMode> ArenaItemSettingsUILogic::Chosen() const {
  return Datas<ArenaItems>().GetArenaItemMode(kGroups[mTags.CurTagIndex()].mode);
}

void ArenaItemSettingsUILogic::UpdateArenaItemMode() {
  List<std::uint32_t> active = Chosen()->ArenaItemID;
  // False sorts before true, so ids with a row come first, by kind, and unknown ones last: kinds
  // 2, unknown, 1 become 1, 2, unknown. Being stable, the sort keeps the given order within a
  // kind.
  std::ranges::stable_sort(active, {}, [](std::uint32_t id) { return std::pair(!RowOf(id), KindOf(id)); });
  mActive.Fill(active.size(), [&](ArenaItemCell& cell, int i) { cell.Show(active[i]); });
  mTips.SetActive(active.empty());
  // Selects the same item again, because the active cells are new and the label of the activation
  // button depends on the tab.
  SelectArenaItem(mSelected);
}

static std::string RefillText(std::uint32_t id, std::uint32_t amount) {
  return amount ? Localise("ID_ArenaItem_desc130014", amount, NameOf(id), amount) : Localise("ID_ArenaItem_desc130013");
}
// A negative count shows no text at all, while 0 is shown as a number.
static std::string QuantityText(int left) { return left < 0 ? "" : Localise("ID_ArenaItem_desc130023", left); }

void ArenaItemSettingsUILogic::SelectArenaItem(std::uint32_t id) {
  mSelected = id;
  // An active item appears in two lists, by quality and among the active ones, and is marked in
  // both.
  for (auto* list : {&mBasic, &mAdvanced, &mActive})
    for (int i = 0; i < list->Size(); ++i) (*list)[i].mSelect.SetActive((*list)[i].id == id);
  const auto stuff = StuffOf(id);
  const auto held = Datas<ArenaItems>().GetArenaItem(id);
  mIcon->path = stuff ? GameUtil::GetItemTexture2DPath(stuff) : "";
  mName->text = stuff ? std::string(stuff->item_name) : "";
  mDesc->text = stuff ? ToText(stuff->item_desc) : "";
  mNum->text = Format("{0}", held->Num);
  mAutoTips->text = RefillText(id, held->AutoBuyNum);
  const int left = WebShopGoodsLeft(GoodsOf(id));
  mPurchaseQuantity->text = QuantityText(left);
  if (left >= 0) mQuickBuy->SetMax(left);
  mActivation.SetText(
      Localise(Chosen()->ArenaItemID.Contains(id) ? "ID_ArenaItem_desc130019" : "ID_ArenaItem_desc130010"));
}

// One that is switched on takes the place of the other of its kind.
void ArenaItemSettingsUILogic::OnActivation() {
  const auto chosen = Chosen();
  const bool wasOn = chosen->ArenaItemID.Contains(mSelected);
  // Switching on an item with no stock leads to the purchase instead, and the choice stays as it
  // is.
  if (!wasOn && Datas<ArenaItems>().GetArenaItem(mSelected)->Num == 0) return OnBuy();
  // Works on a copy, so the stored choice doesn't change here. The screen follows when one of the
  // mode events in mChanges arrives.
  TArenaItemMode wanted = *chosen;
  // The selected item is of its own kind, so this removes it too, which is all that switching off
  // needs. If 5 is on and 3, of the same kind, is selected, 5 goes and 3 is added below; if 3 was
  // on, it goes and nothing is added.
  std::erase_if(wanted.ArenaItemID, [&](std::uint32_t id) { return KindOf(id) == KindOf(mSelected); });
  if (!wasOn) wanted.ArenaItemID.push_back(mSelected);
  OnSendToServerARENA_ITEM_MODE(std::move(wanted));
}

void ArenaItemSettingsUILogic::OnHelp() { ShowFunctionPreview(FunctionPreviewHelper::ArenaItemSettings); }

// Buying

static int GoodsOf(const StdItem_Stuff& item) { return GoodsOf(std::uint32_t(item.item_to_xxx_param1)); }
// The base deals in general items, so GoodsOf finds the way back through item_to_xxx_param1, read
// as the arena item's id. Goods unknown to the mall give an empty price.
ArenaItemPurchase::Price ArenaItemPurchase::PriceOf(const StdItem_Stuff& item) const {
  const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(GoodsOf(item));
  return goods ? Price{goods->GetCoinOrItemID(), goods->GetCoinOrItemAmount(false)} : Price{};
}
void ArenaItemPurchase::Buy(const StdItem_Stuff& item, int count) {
  // A count of 0 or less buys one.
  const int wanted = std::max(count, 1);
  // With 3 left, 3 are bought; 4 are refused with a toast, and nothing is ordered, not even the 3.
  if (wanted > WebShopGoodsLeft(GoodsOf(item)))
    return ShowToast(Localise("ID_ArenaItem_desc130024", item.item_name), Refusal);
  BuyWebShopGoods(GoodsOf(item), wanted);
}
void ArenaItemSettingsUILogic::OnBuy() {
  // Hands over the id of the general item, which PriceOf and Buy expect a row of, not mSelected.
  // An unknown selection opens nothing.
  if (const auto row = RowOf(mSelected)) PushUIBase(&*mQuickBuy, CostItem{int(row->item_id), 1});
}

// The cast matters: ArenaItemRefill::OnOpen looks for an int in its parameter.
void ArenaItemSettingsUILogic::OnAutoBuy() { Open<ArenaItemRefill>(int(mSelected)); }

// Refills

void ArenaItemRefill::OnOpen(const Any& item) {
  if (const int* id = item.TryGet<int>()) mItem = std::uint32_t(*id);
  // Starts from the amount in force, so that OK without a change sends the same one again.
  mWanted = Datas<ArenaItems>().GetArenaItem(mItem)->AutoBuyNum;
}
void ArenaItemRefill::ReloadDatas() {
  constexpr std::uint32_t kAmounts[] = {10, 20, 30};
  // An amount in force that isn't among the three leaves all cells unmarked.
  mAmounts.Fill(std::size(kAmounts), [&](Amount& cell, int i) { cell.Show(kAmounts[i], kAmounts[i] == mWanted); });
  mTips->text = RefillText(mItem, mWanted);
  mPrice->text = Price();
  mPurchaseQuantity->text = QuantityText(WebShopGoodsLeft(GoodsOf(mItem)));
}
void ArenaItemRefill::Amount::Show(std::uint32_t amount, bool isChosen) {
  mAmount = amount;
  mNumber->text = ToText(amount);
  mSelect.SetActive(isChosen);
}
void ArenaItemRefill::Choose(std::uint32_t amount) {
  // A tap on the chosen amount takes it back: 20 on 20 gives 0, 30 on 20 gives 30. It is only a
  // draft until OnClickOK sends it.
  mWanted = mWanted == amount ? 0 : amount;
  ReloadDatas();
}

// What is missing now costs at once; nothing when there are enough.
std::string ArenaItemRefill::Price() const {
  const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(GoodsOf(mItem));
  // Signed on purpose: 30 wanted and 12 held make 18, while 10 wanted and 12 held make -2, which
  // ends in an empty text.
  const int missing = int(mWanted) - int(Datas<ArenaItems>().GetArenaItem(mItem)->Num);
  // The shop's remaining count caps the sum: 18 missing with 10 left to buy is priced as 10.
  const int count = goods ? std::min(missing, goods->GetLastBuyCount()) : 0;
  // Also covers unknown goods, whose count is 0; past this line goods can be used without a test.
  if (count <= 0) return "";
  return Localise("ID_ArenaItem_RefillPrice", mWanted,
                  GameUtil::SpiltMoney(std::uint32_t(count * goods->GetCoinOrItemAmount(false))),
                  GameUtil::GetCurrencyText(goods->coinType));
}
void ArenaItemRefill::OnClickOK() {
  // Only a notice: the wish is sent and the window closes even when nothing is left to buy.
  if (WebShopGoodsLeft(GoodsOf(mItem)) == 0) ShowToast(Localise("ID_ArenaItem_desc130024", NameOf(mItem)), Refusal);
  OnSendToServerARENA_ITEM_AUTO_BUY(mItem, mWanted);
  Close();
}
