// Draws a card of the store; it can be bought again before it ends when the server offers that.
#include "shop/welfare/WelfareCardItem.h"

#include "core/doors/dialogs.h"
#include "core/doors/jumps.h"
#include "core/doors/top_up.h"
#include "data/global/player/money.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "handlers/shops/cards.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/WARSHIP.h"
#include "shop/welfare/NewWelfareMonthCard.h"
#include "tables/StdCardReward.h"
#include "ui/cells/prices.h"
#include "ui/cells/prizes.h"
#include "ui/framework/touch.h"
using namespace PROTO_DIAMOND;
using WARSHIP::ECurrencyType_SuperDiamond;

// Draws one month card and handles its purchase, renewal and daily reward. UpdateItem stores the
// card's id, and the clicks look the card up again by that id, so they work on the current data
// and not on what was drawn. ClickBuy goes one of three ways: payment for a product, diamonds at
// once, or diamonds after a dialog when the card can be renewed. Both diamond ways end in Buy,
// which checks the balance.
static std::string LineOf(const TCard& card, std::size_t place) {
  // Localised first, because the marks that part the lines are in the translated text. A place
  // past the last part gives an empty line.
  const List<std::string> lines = Split(Localise(ToText(card.Desc)), "&|&");
  return place < lines.size() ? lines[place] : "";
}

void WelfareCardItem::UpdateItem(ECardId id) {
  mECardId = id;
  const auto card = Datas<Cards>().GetCard(id);
  const auto row = MonthCardRow(id);
  SetRootActive(bool(row));
  if (!row) return;
  // These three steer the rest: days left mean that the card runs, a FirstBuy of 0 marks the first
  // purchase, and a FeeState other than 0 allows a renewal.
  const bool isRunning = card->RemainDays != 0, isFirst = card->FirstBuy == 0, mayRenew = card->FeeState != 0;
  StandsFor(*mRoot, isRunning ? "his" : "sold");   // the button for the day's reward stands where it was bought
  mTitle->text = ToText(row->name);
  mMonthDesc.SetActive(isRunning);
  mMonthDesc->text = Localise("ID_Activity_SurplusDays", card->RemainDays);
  mDesc->text = LineOf(*card, 0);
  mDesc2->text = LineOf(*card, 1);
  mFirstBuyTip->text = isFirst ? LineOf(*card, 2) : "";
  ShowPrizes(mDaily, ItemsOf(card->Items));

  // The reward for buying shows only while buying is possible. With 5 days left and FeeState 0 it
  // is hidden; with 5 days left and FeeState 1 it shows, unless its list is empty.
  mFirstReward.SetActive((mayRenew || !isRunning) && !card->TimelyReward.empty());
  mContinute.SetActive(mayRenew && !card->LimitReward.empty());
  // This button and the one for the day's reward exclude each other. A running card is renewed
  // with mContinuteBuy, which leads to the same ClickBuy.
  mBuyButton.SetActive(!isRunning);
  mGetButton.SetActive(isRunning);
  // While the card runs but nothing can be taken, the button stays in view, locked, and points to
  // tomorrow.
  mGetButton.SetText(Localise(card->CanGet ? "ID_Receive" : "ID_Activity_TomorrowGet"));
  mGetButton->isEnabled = card->CanGet;
  ShowPrice();
}

void WelfareCardItem::ShowPrice() {
  const MonthCardPrice price = PriceOf(*Datas<Cards>().GetCard(mECardId), *MonthCardRow(mECardId));
  const auto textOf = [](const auto& product) { return product ? PriceText(*product) : Localise("ID_Shop_BuyTitle"); };
  mMoneyIcon.SetActive(price.isDiamonds);
  mPrice->text = price.isDiamonds ? ToText(price.diamonds) : textOf(price.product);
  const std::string usual = price.isDiamonds ? ToText(price.usualDiamonds) : textOf(price.usualProduct);
  // The usual price is struck through only at a first purchase, and only if its text differs: 60
  // against a usual 100 shows both, 100 against 100 shows one.
  mUsualPrice->text = price.isFirst && usual != mPrice->text ? Format("[s]{0}[/s]", usual) : "";
}

void WelfareCardItem::ClickBuy() {
  const auto card = Datas<Cards>().GetCard(mECardId);
  const auto row = MonthCardRow(mECardId);
  // When the price has changed, the click ends here and buys nothing; ShowPrice is handed over to
  // redraw the label. The row is tested first because PriceOf needs it below.
  if (!row || HasPriceChanged(*mPrice, [this] { ShowPrice(); })) return;
  const MonthCardPrice price = PriceOf(*card, *row);
  // A card sold for money without a product to pay for leads to the diamond shop instead.
  if (!price.isDiamonds) return price.product ? Pay(price.product) : OpenCurrencyShop(ECurrencyType_SuperDiamond);
  // Without a renewal on offer no dialog asks again; the purchase goes straight to Buy.
  if (card->FeeState == 0) return Buy(price.diamonds);
  // Holds the id by value and looks everything up again at each call, so it gives the price of
  // that moment. The dialog's text and the call to Buy keep the amount from the click.
  const auto priceNow = [id = mECardId] { return PriceOf(*Datas<Cards>().GetCard(id), *MonthCardRow(id)).diamonds; };
  const std::string amount = Format("{0}[{1}]{2}", GameUtil::GetCurrencySymobls(ECurrencyType_SuperDiamond),
                                    mECardId == ECardId_SeniorMonth ? "fcb23e" : "59f9e1", price.diamonds);
  ShowCostDialog(CostDialogData(
      Localise("ID_MonthCard_BuyDiamondTip", amount, ToText(row->name)), "", ECurrencyType_SuperDiamond,
      GameUtil::GetCurrencyNum(ECurrencyType_SuperDiamond), Localise("ID_DiamondBattleSureBuy"),
      AtPrice(priceNow, {this, [this, diamonds = price.diamonds] { Buy(diamonds); }}), Localise("ID_Cancel")));
}
void WelfareCardItem::Buy(int diamonds) const {
  // A balance equal to the price is enough. The message names only the card; the amount serves for
  // this comparison alone.
  if (GameUtil::GetCurrencyNum(ECurrencyType_SuperDiamond) >= diamonds) return OnSendToServerBuyCardDiamond(mECardId);
  ShowDialog(Ref<TopUpOffer>(TopUpOffer(
      Localise("ID_MonthCard_DiamondLessTip"), Localise("ID_OK"), [] { OpenCurrencyShop(ECurrencyType_SuperDiamond); },
      Localise("ID_Cancel"))));
}

void WelfareCardItem::GetReward() { OnSendToServerGetCardDiamond(mECardId); }
void WelfareCardItem::OpenRewardInfo() {
  const auto card = Datas<Cards>().GetCard(mECardId);
  // The cell has no window for this, so the screen that owns it shows the list.
  if (card) Owner<NewWelfareMonthCard>().ShowReward(ItemsOf(card->TimelyReward), "ID_MonthCard_FirstReward");
}
void WelfareCardItem::OpenContinuteRewardInfo() {
  const auto card = Datas<Cards>().GetCard(mECardId);
  if (card) Owner<NewWelfareMonthCard>().ShowReward(ItemsOf(card->LimitReward), "ID_MonthCard_ContinuteTips");
}
