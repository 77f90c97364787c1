/*
 * Trades money for an event's own currency. Show looks for an offer of the activity, and Begin
 * stores it with the missing amount and the callback before the screen opens. ReloadDatas turns
 * that amount into a number of exchanges on its first pass and afterwards keeps the player's
 * choice. OK sends the request; when the answer names the same offer, OnExchanged closes the
 * screen and resumes what the player was about to pay.
 */
#include "events/navigation/CurrencyExchangeUILogic.h"

#include "core/doors/shops.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "data/global/player/money.h"
#include "data/global/records.h"
#include "data/global/shops/exchange.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/routine.h"
#include "handlers/ask_first.h"
#include "messages/PROTO_EXCHANGE.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"
#include "ui/common/QuickUI.h"
#include "ui/common/currency_sources.h"
using PROTO_EXCHANGE::TExchangeData;

const TemplateOf<CurrencyExchangeUILogic> kTemplate{"CurrencyExchangeFrame"};
const QuickUI::Jump kJump{QuickUI_CurrencyExchange, [](const Any& argument) {   // "117_2132": that activity's offer
                            // A jump knows of no shortage, so it passes 1, which becomes a single
                            // exchange. A number of 0 opens nothing.
                            if (const int activity = QuickUI::NumberIn(argument, 0))
                              CurrencyExchangeUILogic::Show(std::uint32_t(activity), 1);
                          }};

// Equal ids match, and so do two currency items with the same item_to_xxx_param1. An unknown row
// or another item type gives 0, and the test for a nonzero value keeps two of those from matching
// each other.
static bool IsSame(int item, int other) {   // several items stand for diamonds
  const auto currencyOf = [](int id) {
    const auto row = FindMetaData<StdItem_Stuff>(id);
    return row && row->item_type == EItemType_Currency ? row->item_to_xxx_param1 : 0;
  };
  return item == other || (currencyOf(item) && currencyOf(item) == currencyOf(other));
}
// Returns the first match in the container's order. Offers without a price or a product are passed
// over, which lets Most divide by MoneyNum and Yield read ItemTo[0].
static Ref<TExchangeData> OfferOf(std::uint32_t activity, int itemId) {   // 0: whatever it offers for money
  for (const auto& [id, offer] : Datas<Exchange>().StdTExchangeDatas)
    if (offer->ActivityID == activity && offer->MoneyNum && !offer->ItemTo.empty())
      if (!itemId || IsSame(int(offer->ItemTo[0]->StdItemId), itemId)) return offer;
  return nullptr;
}
bool CurrencyExchangeUILogic::Show(std::uint32_t activity, std::uint32_t missing, Callback then, int itemId) {
  const auto offer = OfferOf(activity, itemId);
  if (offer) GetUI<CurrencyExchangeUILogic>().Begin(*offer, missing, std::move(then));
  return bool(offer);
}
bool OfferExchange(int activity, int itemId, int missing, Callback then) {
  return CurrencyExchangeUILogic::Show(std::uint32_t(activity), std::uint32_t(missing), std::move(then), itemId);
}
// Some offers take an item for their price.
static int PriceItemOf(const TExchangeData& offer) {
  // A nonzero MoneyType wins over MoneyItemStdID. It is turned into its item id, so that Most can
  // count either kind of price with one call.
  return offer.MoneyType ? GameUtil::GetCurrencyItemID(int(offer.MoneyType)) : int(offer.MoneyItemStdID);
}
static Cost PriceOf(const TExchangeData& offer, int times) {
  const int price = times * int(offer.MoneyNum);
  return offer.MoneyType ? Cost(int(offer.MoneyType), price) : Cost(0, 0, {{PriceItemOf(offer), price}});
}
void CurrencyExchangeUILogic::Begin(const TExchangeData& offer, std::uint32_t missing, Callback then) {
  mOffer = offer;
  // ReloadDatas reads 0 as "already used", so at least 1 is stored here.
  mMissing = std::max(missing, 1u);
  // Without the callback the exchange still works, but nothing resumes after it, and ReloadDatas
  // leaves out the line that announces it.
  mThen = MustAskFirst() ? Callback() : std::move(then);   // it would pay without a question
  Open<CurrencyExchangeUILogic>();
}
// A Count of 0 is taken as 1, which keeps the rounding in ReloadDatas from dividing by zero.
int CurrencyExchangeUILogic::Yield() const { return std::max(int(mOffer->ItemTo[0]->Count), 1); }
int CurrencyExchangeUILogic::Most() const {
  // Whole exchanges that the holding covers: 250 held at a price of 100 gives 2. The cap and the
  // lower bound of 1 follow, so a player who can pay for none still sees one exchange, and
  // OnClickOk deals with the shortage.
  const int payable = GameUtil::GetCurrencyOrItemNum(PriceItemOf(*mOffer)) / int(mOffer->MoneyNum);
  return std::max(std::min(payable, GameUtil::GetStdGlobalVariablesInt(Variable::MostCurrencyExchanges, 1)), 1);
}

void CurrencyExchangeUILogic::ReloadDatas() {
  if (!mOffer) return;
  const int yield = Yield(), missing = int(std::exchange(mMissing, 0));   // later, what he has chosen stays
  // Judged on the first pass alone, from what was missing: at most 2 exchanges of 50 each cover up
  // to 100. Later refreshes keep this verdict, and with it the hint below.
  if (missing) mIsEnough = missing <= Most() * yield;
  const std::string describe = Localise(ToText(mOffer->Describe)),
                    next = mThen && mIsEnough ? Localise("ID_Exchange_ThenGoesOn") : "";
  mTips->text = describe + (describe.empty() || next.empty() ? "" : "\n") + next;
  if (const auto item = FindMetaData<StdItem_Stuff>(int(mOffer->ItemTo[0]->StdItemId)))
    mRightIcon->path = GameUtil::GetItemTexture2DPath(*item);
  // Rounds up, so that the exchanges bring at least what is missing: 120 at 50 each gives (120 +
  // 49) / 50 = 3. The result is then cut to Most().
  mChoice->Offer(std::min(missing ? (missing + yield - 1) / yield : mChoice->Count(), Most()), Most());
  ShowPrices();
}
void CurrencyExchangeUILogic::OnOffers() {   // its price may be another one
  const auto now = Datas<Exchange>().GetTExchangeData(mOffer->ExchangeID);
  // The same conditions as in OfferOf, since a refreshed offer may have lost its price or product,
  // and the redraw would divide by zero or index an empty list.
  if (!now || !now->MoneyNum || now->ItemTo.empty()) return Close();
  mOffer = now;
  ReloadDatas();
}
// Also runs by itself when mChoice changes, so both sides are worked out from the count: 3
// exchanges at a yield of 50 show 150 on the right.
void CurrencyExchangeUILogic::ShowPrices() {
  const int count = mChoice->Count();
  ShowPrice(PriceOf(*mOffer, count), *mLeftPrice, *mLeftIcon);
  mRightPrice->text = GameUtil::SpiltMoney(std::uint32_t(count * Yield()));
}
void CurrencyExchangeUILogic::OnClickOk() {
  const int count = mChoice->Count();
  // The choice starts at one exchange even for a player who can't pay it, so the price is checked
  // before anything is sent.
  if (!PriceOf(*mOffer, count).CanPay()) {
    const int lacking = int(mOffer->MoneyType ? mOffer->MoneyType : mOffer->MoneyItemStdID);
    GameUtil::JumpCurrencyAcquisitionClick(lacking, {this, &CurrencyExchangeUILogic::Close});
    return;
  }
  // Has to be undone by LetGo, which runs on a refusal and in HideUI.
  SetPauseType(PauseType::ItemPause);
  SendToServerExChange(mOffer->ExchangeID, std::uint32_t(count));
}
void CurrencyExchangeUILogic::LetGo() { SetPauseType(PauseType::NoPause); }
void CurrencyExchangeUILogic::HideUI() {
  LetGo();
  Screen::HideUI();
}

// What the player was about to pay goes on once this screen has gone.
static Routine Continue(Callback then) {
  // `then` is a by-value parameter, so it lives in the coroutine's own frame during the wait and
  // doesn't depend on the screen.
  co_await Seconds(0.5f);
  then();
}
void CurrencyExchangeUILogic::OnExchanged(std::uint32_t exchange) {
  if (exchange != mOffer->ExchangeID) return;
  Close();
  // Taking the callback out of mThen makes it run at most once for each Begin.
  if (mThen) Continue(std::exchange(mThen, {}));
}
