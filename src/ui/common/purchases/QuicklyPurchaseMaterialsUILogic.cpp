// What is missing, what it costs, and the requests to buy it.
#include "ui/common/purchases/QuicklyPurchaseMaterialsUILogic.h"

#include "core/device/game_prefs.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/enumeration.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"

// Lists needed materials, prices what is missing and buys it, one by one or all together. ToBuy()
// is the base of it: it compares the list with the storage of the moment, and prices, questions
// and requests are made from its result. Since the stock can change while the player reads, it is
// called again at each step instead of being kept. A single purchase starts in the cell's OnBuy(),
// the purchase of everything in OnAllbuyButton().
const TemplateOf<QuicklyPurchaseMaterialsUILogic> kTemplate{"QuicklyPurchaseMaterials"};

void ShowSkipShopUI(const List<QuickBuyParam>& materials) { Open<QuicklyPurchaseMaterialsUILogic>(materials); }

static int Owned(int itemId) { return int(Datas<Storage>().GetStuffCountByStdID(itemId)); }

namespace {
struct Shortage {
  Row<StdItem_Stuff> item;
  int count;
};
}   // namespace
static void Buy(const Shortage& one) {
  OnSendToServerQuickBuyItem(one.item->id, one.item->quick_buy_currency_type, one.item->quick_buy_price, one.count);
}
// Needed 10 and owned 7 gives a shortage of 3. Materials without a row, not for quick sale or held
// in full are left out, so an empty result means that there is nothing to buy here, not that the
// player has everything.
static List<Shortage> ToBuy(const List<QuickBuyParam>& materials) {
  List<Shortage> missing;
  for (const QuickBuyParam& material : materials) {
    const auto item = GetMetaData<StdItem_Stuff>(material.itemId);
    const int count = material.mCount - Owned(material.itemId);
    if (item && item->can_quick_buy > 0 && count > 0) missing.push_back({item, count});
  }
  return missing;
}

// Added up per currency because the money must cover the total: 3 at 100 and 2 at 50 in one
// currency are 400, even if he could pay either alone.
static Dict<int, int> SumsOf(const List<Shortage>& missing) {   // by currency
  Dict<int, int> sums;
  for (const Shortage& one : missing) sums[one.item->quick_buy_currency_type] += one.item->quick_buy_price * one.count;
  return sums;
}
// "1200 coins and 30 diamonds", red what he can't pay; nothing when all is there
static std::string PriceOf(const List<Shortage>& missing) {
  List<std::string> sums;
  for (const auto& [currency, sum] : SumsOf(missing)) {
    const std::string amount = GameUtil::SpiltMoney(std::uint32_t(sum));
    sums.push_back(MarkedOnGold(GameUtil::GetCanAffordPrice(sum, currency),
                                Format("{0} {1}", amount, GameUtil::GetCurrencyText(currency))));
  }
  return EnumerateAll(sums);
}

void QuicklyPurchaseMaterialsUILogic::OnOpen(const Any& param) {
  // Without a list in the parameter the earlier one stays.
  if (const auto* materials = param.TryGet<List<QuickBuyParam>>()) mBuyMateriallist = *materials;
  mAllbuyToggle->SetQuietly(OwnChoice(ToText(PrefsType_QuicklypurchaseQuickToggle), 1) == 1);
}

void QuicklyPurchaseMaterialsUILogic::ReloadDatas() {
  mMaterialGrid.Fill(mBuyMateriallist.size(),
                     [&](QuicklyMaterialItem& cell, int i) { cell.ReloadDatas(mBuyMateriallist[i]); });
  const std::string price = PriceOf(ToBuy(mBuyMateriallist));
  // Kept without colour marks, as OnAllbuyButton() hands it to HasPriceChanged() and only the
  // amounts should count there.
  mPrice = StripMarkup(price);
  mAllbuyButton.SetText(price.empty() ? Localise("ID_Button_AllBuy") : Localise("ID_Button_AllBuyFor", price));
}

void QuicklyPurchaseMaterialsUILogic::QuicklyMaterialItem::ReloadDatas(const QuickBuyParam& param) {
  // Kept before the row is looked up, since OnBuy() works from it later.
  mQuickBuyParam = param;
  const auto item = GetMetaData<StdItem_Stuff>(param.itemId);
  if (!item) return;
  const int owned = Owned(param.itemId);
  const bool isEnough = owned >= param.mCount, isSold = item->can_quick_buy > 0;
  mCommon2023Item->UpdateData(param.itemId, HeldOfNeeded(owned, param.mCount));
  msprpice.SetActive(isSold);
  msprpice->spriteName = GameUtil::GetNewCurrencyIcon(item->quick_buy_currency_type);
  mlblprice->text = isSold ? GameUtil::SpiltMoney(item->quick_buy_price) : "";
  // Not for sale hides the button; for sale but held in full leaves it visible and disabled.
  mBuyButton.SetActive(isSold);
  mBuyButton->isEnabled = !isEnough;
}

void QuicklyPurchaseMaterialsUILogic::QuicklyMaterialItem::OnBuy() {
  // One material goes in, so the loop runs once or, if nothing is missing by now, not at all.
  for (const Shortage& one : ToBuy({mQuickBuyParam})) {
    const StdItem_Stuff& item = *one.item;
    const std::string question =
        Localise("ID_QuicklyBuyMaterialOne", item.quick_buy_price * one.count,
                 GameUtil::GetCurrencyText(item.quick_buy_currency_type), one.count, item.item_name);
    // `one` is captured by value, because the answer comes after the loop and its list are gone.
    // The count bought is the one in the question.
    ShowDialog(DialogData(question, Localise("ID_OK"), [one] { Buy(one); }, Localise("ID_Cancel")));
  }
}

void QuicklyPurchaseMaterialsUILogic::OnAllbuyToggle() {
  KeepOwnChoice(ToText(PrefsType_QuicklypurchaseQuickToggle), mAllbuyToggle->Value());
}

// Each material is a purchase of its own: with too little money he would have some, and the step still lack the rest.
static bool CanPayAll(const List<Shortage>& missing) {
  // Stops at the first currency that falls short, so one toast is shown. With nothing missing it
  // returns true.
  for (const auto& [currency, sum] : SumsOf(missing))
    if (!GameUtil::GetCanAffordPrice(sum, currency)) {
      ShowToast(Localise("ID_Currency_Cant_Afford", GameUtil::GetCurrencyText(currency)), Refusal);
      return false;
    }
  return true;
}

static std::string SummaryOf(const List<Shortage>& missing) {
  Dict<std::string, int> items;
  // Entries with the same name are merged, so the question names them once with their sum.
  for (const Shortage& one : missing) items[one.item->item_name] += one.count;
  std::string goods;
  for (const auto& [name, count] : items) goods += Localise("ID_QuicklyBuyMaterialParam", count, name);
  return Localise("ID_QuicklyBuyMateriaAll", PriceOf(missing), goods);
}

void QuicklyPurchaseMaterialsUILogic::OnAllbuyButton() {
  // The checks go from price to money to question, so he is never asked about a purchase that was
  // already refused.
  if (HasPriceChanged(mPrice, [this] { ReloadDatas(); })) return;   // what he had of it may have gone
  const List<Shortage> missing = ToBuy(mBuyMateriallist);
  if (!CanPayAll(missing)) return;
  // Buys no more than was agreed and no more than is still missing. Asked about 5 with 2 come
  // since, it buys 3; with 8 missing by now, it still buys 5. What wasn't in the question is left
  // out.
  const Callback buy{this, [this, missing] {   // some may have come since he was asked, or gone
                       for (const Shortage& now : ToBuy(mBuyMateriallist))
                         for (const Shortage& asked : missing)
                           if (asked.item->id == now.item->id) Buy({now.item, std::min(now.count, asked.count)});
                       Close();
                     }};
  // With nothing missing, the callback sends no request and only closes the screen.
  if (mAllbuyToggle->Value() || missing.empty()) return buy();
  ShowDialog(DialogData(SummaryOf(missing), Localise("ID_OK"), buy, Localise("ID_Cancel")));
}
