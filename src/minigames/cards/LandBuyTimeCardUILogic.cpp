// One pack is chosen, asked for once more, and sent; the answer closes the window.
#include "minigames/cards/LandBuyTimeCardUILogic.h"

#include "core/doors/card_game.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "data/global/player/money.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "handlers/minigames/card_lobby.h"
#include "tables/StdDDZFastBuy.h"
#include "tables/StdItem_Stuff.h"

// Shows the packs of one kind, lets one toggle be chosen, and turns the confirmed choice into a
// purchase request. mOffers and mItems are filled in one pass, so a cell's place is also the place
// of its row id, and BuyItemCallBack relies on this to get from a toggle to its row. Sending
// leaves the window open; OnCardPurchase closes it, whether the purchase succeeded or not.
const TemplateOf<LandBuyTimeCardUILogic> kTemplate{"LandBuyTimeCardFrame"};
enum { WithItem, WithMoney, WithBeans = 3 };   // ConsumeType

void LandBuyTimeCardUILogic::OnOpen(const Any& param) {
  const int* kind = param.TryGet<int>();
  if (!kind) return;
  if (*kind == Recorders) mLblDesc->text = Localise("ID_Poker_Buy_jipaiqi");
  if (*kind == Beans) mLblDesc->text = Localise("ID_Poker_Buy_dianfengdou");
  const auto offers = RowsWhere(&StdDDZFastBuy::BuyType, *kind);
  // Must be emptied before Fill, whose callback appends, or a second opening would match cells to
  // the ids of the first.
  mOffers.clear();
  mItems.Fill(offers.size(), [&](PrefabItem& item, int i) {
    mOffers.push_back(offers[i]->Id);
    item.Show(*offers[i]);
    item.mToggle->SetQuietly(i == 0);
    // Sets the frame by hand, so that it fits the toggle even where the cell showed another choice
    // before.
    item.OnChosen();
  });
}
void LandBuyTimeCardUILogic::PrefabItem::Show(const StdDDZFastBuy& offer) {
  constexpr const char* kPiles[] = {"SprPokehuan001", "SprPokehuangjd", "SprPokehuangjd01", "SprPokehuangjd02"};
  mName->text = ToText(offer.Describe);
  mCost->text = ToText(offer.ConsumeNum);
  mConsume.SetActive(offer.ConsumeType != WithItem);
  mConsumeItem.SetActive(offer.ConsumeType == WithItem);
  if (offer.ConsumeType == WithMoney) mConsume->spriteName = GameUtil::GetNewCurrencyIcon(offer.ConsumeId);
  if (offer.ConsumeType == WithItem) mConsumeItem->path = GameUtil::GetItemIcon(offer.ConsumeId);
  // There are four pile pictures, and later packs share the last: the sixth cell has index 5, and
  // min gives 3.
  mIcon->spriteName = offer.BuyType == Recorders ? "SprPokeRecord" : kPiles[std::min(Index(), 3)];
}
void LandBuyTimeCardUILogic::PrefabItem::OnChosen() {
  mFrame->spriteName = mToggle->Value() ? "goumai_kuang" : "goumai_kuang01";
}

static std::string NameOfCost(const StdDDZFastBuy& offer) {
  if (offer.ConsumeType == WithMoney) return GameUtil::GetCurrencyText(offer.ConsumeId);
  if (offer.ConsumeType == WithBeans) return Localise("ID_StdItem_Stuff_2136mingcheng");
  // A type that is neither money nor beans is looked up as an item; without a row the question
  // gets an empty name.
  const auto item = GetMetaData<StdItem_Stuff>(offer.ConsumeId);
  return item ? ToText(item->item_name) : "";
}
void LandBuyTimeCardUILogic::BuyItemCallBack() {
  int chosen = 0;
  while (chosen < mItems.Size() && !mItems[chosen].mToggle->Value()) ++chosen;
  // The search ran off the end, so no toggle is set or there are no packs.
  if (chosen == mItems.Size()) return;
  const auto offer = GetMetaData<StdDDZFastBuy>(mOffers[chosen]);
  const char* question = offer->BuyType == Beans ? "ID_DDZ_erciquerendouzi" : "ID_DDZ_erciquerenjipaiqi";
  // The row is captured by value, because this method has returned by the time OK is pressed.
  const auto buy = [offer] {
    OnSendToServerDDZFastBuy(
        std::uint32_t(offer->Id),
        {std::uint32_t(offer->ConsumeType), std::uint32_t(offer->ConsumeId), std::uint32_t(offer->ConsumeNum)});
  };
  ShowDialog(DialogData(Localise(question, offer->ConsumeNum, NameOfCost(*offer)), Localise("ID_OK"), buy,
                        Localise("ID_Cancel")));
}

void OnCardPurchase(bool isBought) {
  // The answer may come after he has closed the window; then there is neither a toast nor anything
  // to close.
  if (!IsOpenByName("LandBuyTimeCardUILogic")) return;
  GetUI<LandBuyTimeCardUILogic>().Close();
  ShowToast(Localise(isBought ? "ID_PokerGameFashtBuy_Success" : "ID_PokerGameFashtBuy_Fail"));
}
