// Counts, and what they cost.
#include "ui/common/purchases/QuickBuyMaterialUILogic.h"

#include <cmath>

#include "core/doors/items.h"
#include "data/global/battle/arena_items.h"
#include "data/global/items/cost.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "tables/StdArenaItem.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"

// Lets the player pick a count by typing or by holding the plus and minus buttons, and shows its
// price as it changes. The input field itself holds the count: Count() parses it anew each time,
// and Choose() writes it back within the limits. Buying goes through the virtual PriceOf() and
// Buy(), so a derived screen can change the price and the request.
const TemplateOf<QuickBuyMaterialUILogic> kTemplate{"QuickBuyMaterialFrame"};

// Battle items lie in a store of their own.
static std::string HeldOf(const StdItem_Stuff& item, int needed) {
  const auto battleItem = FindMetaData<StdArenaItem>(item.item_to_xxx_param1);
  // The parameter can match an arena row by chance, so the row must also point back to this item.
  const bool isBattleItem = battleItem && battleItem->item_id == item.id;
  return isBattleItem ? ToText(Datas<ArenaItems>().GetArenaItem(std::uint32_t(battleItem->id))->Num)
                      : HeldOfNeeded(CostItem{item.id, needed});
}

void QuickBuyMaterialUILogic::OnOpen(const Any& param) {
  mInput->onSubmit = {this, &QuickBuyMaterialUILogic::OnSubmit};
  mInput->onChange = {this, &QuickBuyMaterialUILogic::ShowPrice};
  const auto* material = param.TryGet<QuickBuyParam>();
  mStuff = FindMetaData<StdItem_Stuff>(material ? material->itemId : 0);
  if (!mStuff) return;
  mMaterialItem->UpdateData(mStuff->id, HeldOf(*mStuff, material->mCount));
  GameUtil::SetCurrency(&*mMoneyType, PriceOf(*mStuff).currency);
  // Starts at one; the count in the parameter only serves the "held of needed" text above.
  Choose(1);
}

int QuickBuyMaterialUILogic::Count() const { return ParseOrZero(mInput->Value()); }

// The lower bound goes first, so that a Max of 0 wins: Allowed(5) is then 0, and so is the price.
int QuickBuyMaterialUILogic::Allowed(int count) const { return std::min(std::max(count, 1), Max); }

void QuickBuyMaterialUILogic::Choose(int count) {
  mInput->SetQuietly(ToText(Allowed(count)));
  ShowPrice();
}
void QuickBuyMaterialUILogic::ShowPrice() {   // of what is typed, too
  // The typed text stays as it is while its price is already limited: 5000 typed with a Max of 999
  // shows the price of 999.
  mMoneyCount->text = mStuff ? GameUtil::SpiltMoney(std::uint32_t(Allowed(Count()) * PriceOf(*mStuff).each)) : "";
}
QuickBuyMaterialUILogic::Price QuickBuyMaterialUILogic::PriceOf(const StdItem_Stuff& item) const {
  return {item.quick_buy_currency_type, item.quick_buy_price};
}

// Each half second longer makes the steps larger by one.
static int StepOf(const HeldButton& button) { return 1 + std::max(0, int((button.HeldSeconds() - 1) / 0.5f)); }
// A tap has held for 0 seconds and adds 1. After 2.2 seconds (2.2 - 1) / 0.5 gives 2, so each step
// adds 3.
void QuickBuyMaterialUILogic::OnAdd() { Choose(Count() + StepOf(mAddButton)); }
void QuickBuyMaterialUILogic::OnDis() { Choose(Count() - StepOf(mDisButton)); }
// A typed minus sign is dropped: -5 becomes 5, not 1.
void QuickBuyMaterialUILogic::OnSubmit() { Choose(std::abs(Count())); }

void QuickBuyMaterialUILogic::Buy(const StdItem_Stuff& item, int count) {
  // Limited once more, for the typed text may not have been submitted before the click.
  if (Max > 0) OnSendToServerQuickBuyItem(item.id, item.quick_buy_currency_type, item.quick_buy_price, Allowed(count));
}
void QuickBuyMaterialUILogic::OnBuy() {
  if (HasPriceChanged(*mMoneyCount, [this] { ShowPrice(); })) return;   // the mall may ask another one by now
  if (mStuff) Buy(*mStuff, Count());
  Close();
}
