// Keeps the store's offers, and gets a number for each order from the server before the store takes the payment.
#include "handlers/shops/payments.h"

#include "core/doors/payments.h"
#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/text/durations.h"
#include "core/text/typed_text.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/shop_records.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/lang/written.h"
#include "engine/scene/clock.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "net/codec/awaited.h"
#include "ui/common/dialogs/small_dialogs.h"
using namespace PROTO_RECHARGE;
using PROTO_ROOM_MAIN::CM_GET_ORDER_ID;

namespace {
// Turns a touch on an offer into one numbered order. Pay passes the checks, keeps the product in
// Datas<Order>() and asks the server for a number; PayOrder matches the number to that product and
// hands both to PayInStore. The mall goes through MayOrder and BeginOrder and shares the same
// single slot, while offers that need leave go through MayAskToBuy and PayAllowed, which ends in
// Pay. An order must begin before its number comes, as a number without a waiting product is
// dropped. Apart from that, the message handlers fill Datas<Recharge>() and tell the screens.
constexpr int kUsualWait = 15, kLongWait = 60;   // seconds
// By this machine's clock, which counts its sleep, too: servers can set theirs back, and so pay what was given up.
double Now() { return double(gClock.UnixMilliseconds()) / 1000; }
// The distance counts both ways, so a clock that was set far back ends a wait instead of
// stretching it.
bool IsWithin(double seconds, double since) { return std::abs(Now() - since) <= seconds; }
// A null product means that no order is open; the other two fields count only while there is one.
struct Order : Facet {   // that waits for its number
  Ref<TItemInfo> product;
  double askedAt = 0;
  bool isMalls = false;

  // The two limits leave a gap on purpose. For an order asked at second 100, a number at 110 is
  // paid and one at 130 is refused; if none comes at all, the next order can begin only after 160.
  bool IsAwaited() const { return product && IsWithin(kUsualWait, askedAt); }
  // A late number would be taken for that of the next goods, and pay for what he was allowed before.
  bool IsWaiting() const { return product && IsWithin(kLongWait, askedAt); }
  void Begin(const Ref<TItemInfo>& what, bool inMall) {
    product = what;
    askedAt = Now();
    isMalls = inMall;
  }
};
}
// CanPay writes the time as the order is asked for, so this is the time of the try and not of a
// finished payment.
static Dict<int, double> sPaidAt;    // by Type_ID; a new login doesn't lift it, or it might be paid twice
static List<std::string> sNumbers;   // of orders that were paid, the latest ones
void ForgetPayments() {
  sPaidAt.Clear();
  sNumbers.clear();
}

// Both ways to an order and the question before it pass here. While gOpenOrder is alive, an
// earlier order is still open in the store and nothing new may start.
static bool MayUseStore() {
  if (gOpenOrder.expired()) return IsStoreSafe();
  ShowToast(Localise("ID_Pay_Due"));
  return false;   // he might pay twice for the same, or for something else
}
// Not a mere question: a yes also starts the pause for this Type_ID, so call it once, right before
// the order. An order that still waits refuses every product, the pause only those of the same
// type.
static bool CanPay(const TItemInfo& product) {
  if (Datas<Order>().IsWaiting()) return false;
  // Types named in this list have no pause and leave no time in sPaidAt.
  for (const std::string& type : Split(GameUtil::GetStdGlobalVariablesString(Variable::PaymentPause), "|"))
    if (ParseOrZero(type) == product.Type_ID) return true;
  const double* last = sPaidAt.TryGet(product.Type_ID);
  if (last && IsWithin(GameUtil::GetStdGlobalVariablesInt(Variable::PaymentPause, kUsualWait), *last)) return false;
  sPaidAt[product.Type_ID] = Now();
  return true;
}

void Pay(const Ref<TItemInfo>& product) {
  if (!MayUseStore()) return;
  if (!CanPay(*product)) return ShowToast(Localise("ID_GiftBagCoolingTime"), Refusal);
  LogInfo(Net, "an order for {0}, {1} cents", product->ItemID, product->Price);
  // Kept before the request goes out, so that the answer finds its product.
  Datas<Order>().Begin(product, false);
  SendAndWait(CM_GET_ORDER_ID);
}

void LetPayAgain(const TItemInfo& product) { sPaidAt.Remove(product.Type_ID); }

bool MayOrder() {
  if (!MayUseStore()) return false;
  if (!Datas<Order>().IsWaiting()) return true;
  ShowToast(Localise("ID_GiftBagCoolingTime"), Refusal);
  return false;
}
void BeginOrder(const Ref<TItemInfo>& product) { Datas<Order>().Begin(product, true); }
// Pays for what the slot holds, not for anything the message names. The checks go from the number
// itself to its owner and then to its age, and the first two leave the waiting order as it is.
void PayOrder(const std::string& orderId, const std::string& token, bool isMalls) {
  if (sNumbers.Contains(orderId)) return LogWarn(Net, "order {0} has its payment", orderId);
  const bool saysWhatFor = !token.empty();   // to the store
  // Without a token only the sender tells whose number it is, so a mall number can't pay for an
  // order of Pay, nor the other way round. With a token this check is left out.
  if (!saysWhatFor && Datas<Order>().isMalls != isMalls)
    return LogWarn(Net, "order {0} isn't for what he wants now", orderId);
  // Must be read before the next line empties the slot, or it would be false for every order. It
  // also proves that product isn't null below.
  const bool isAwaited = Datas<Order>().IsAwaited();
  // Taken out even when the number is too late: it has come now, so the next order needn't wait
  // out the long limit.
  const Ref<TItemInfo> product = std::exchange(Datas<Order>().product, nullptr);
  if (!isAwaited) return LogWarn(Net, "an order that nobody waits for: {0}", orderId);
  // Noted before the store is called, so the same number coming again is refused from here on.
  AddBounded(sNumbers, 50, orderId);
  PayInStore(orderId, *product, token);
}
// The pause in sPaidAt stays, so another type can be ordered at once, but the same one may still
// have to wait.
void DropOrder() { Datas<Order>().product = nullptr; }

void AskToPay(const std::string& name, const std::string& price, Callback buy, Callback cancel) {
  constexpr std::size_t kLongestName = 60;
  const auto question =
      Localise("ID_MonthCard_BuyDiamondTip", AsWritten(price), AsWritten(OnOneLine(name, kLongestName)));
  Open<PayDialogUI>(
      New<DialogData>(question, Localise("ID_OK"), std::move(buy), Localise("ID_Cancel"), std::move(cancel)));
}

namespace {
struct Asked : Facet {
  Ref<TItemInfo> product;   // that he has touched; none: no question is open
  double at = 0;
};
}
constexpr int kPatience = 5;   // seconds; a server that is silent for so long may be asked again
// A yes records the question, so the request must follow it. After kPatience a new touch takes the
// place of the old question.
bool MayAskToBuy(const Ref<TItemInfo>& product) {
  auto& asked = Datas<Asked>();
  if (!MayUseStore()) return false;
  if (asked.product && IsWithin(kPatience, asked.at)) {
    ShowToast(Localise("ID_NewPlayerGift_liandian"), Refusal);
    return false;
  }
  asked.product = product;
  asked.at = Now();
  return true;
}
void PayAllowed(bool isAllowed, const Ref<TItemInfo>& product) {
  auto& asked = Datas<Asked>();
  // Product and time are cleared before any check, so a refusal closes the question too and the
  // next touch isn't held up.
  const Ref<TItemInfo> touched = std::exchange(asked.product, nullptr);
  // Asked at second 100, an answer at 118 still counts and one at 121 is late, as the limit is 5 +
  // 15 seconds.
  const bool isLate = !IsWithin(kPatience + kUsualWait, std::exchange(asked.at, 0));
  if (!isAllowed || !product) return;
  // Compared by ItemID, since the offers may have come anew in the meantime as other records.
  if (isLate || !touched || touched->ItemID != product->ItemID)
    return LogWarn(Net, "nobody has asked for {0}", product->ItemID);
  Pay(touched);   // at the price that he saw
}

inline namespace NetDataReceiver_Depot {
// Nothing comes that was asked before
static void OnReceiveHandleLobbyReady() {
  DropOrder();
  gAwaited.reset();
}
static void OnReceiveHandleOrderID(const PROTO_ROOM_MAIN::TSM_ORDER_ID& msg) { PayOrder(msg.OrderID); }

static void KeepCard(const Ref<TItemInfo>& item) {
  auto& cards = Datas<Recharge>();
  switch (item->CardType) {
    case ECardType_WeekCard: cards.ForeverCardRechargeItem = item; break;   // despite its name
    case ECardType_MonthCard: cards.MonthCardRechargeItem = item; break;
    case ECardType_NewPlayerCard: cards.NewWelfareRechargeItem = item; break;
    case ECardType_MemberCard: cards.MemberCardRechargeItem = item; break;
  }
}
static std::int64_t EndIn(std::uint64_t seconds) {
  // The cap keeps the unsigned seconds within the signed type; a huge value would turn negative in
  // the cast.
  constexpr std::uint64_t kLongest = 1ull << 40;
  return GameUtil::InitTimer(std::int64_t(std::min(seconds, kLongest)));
}
// Adds to both lists and clears neither; SM_ITEM_LIST_CLEAR does that. A time of all ones marks an
// offer that stays, and any other, even 0, makes it a limited one.
static void OnReceiveHandleRechargeItems(const TSM_ITEM_LIST& msg) {
  constexpr std::uint64_t kAlways = ~0ull;
  auto& offers = Datas<Recharge>();
  for (const auto& item : msg.Items) {
    if (item->reValidTime == kAlways)
      offers.RechargeBuyItems.push_back(item);
    else
      offers.LimitedGoods.push_back(LimitedGoodsData{EndIn(item->reValidTime), item});
    KeepCard(item);
  }
  OnReceiveRechargeItems();
}
static void OnReceiveHandleRechargeItemsClear() {
  Datas<Recharge>().RechargeBuyItems.clear();
  Datas<Recharge>().LimitedGoods.clear();
}

template <class Field>
static Ref<TItemInfo> FindOffer(Field TItemInfo::* field, const auto& value) {   // those that stay come first
  const auto& offers = Datas<Recharge>();
  if (const auto item = FindBy(offers.RechargeBuyItems, field, value)) return item;
  for (const auto& offer : offers.LimitedGoods)
    if (IsSameKey((*offer->LimitedGoodsInfo).*field, value)) return offer->LimitedGoodsInfo;
  return nullptr;
}
static void SetFirstBuy(const Ref<TItemInfo>& item, bool isFirstBuy) {
  if (!item) return;
  item->isFirstBuy = isFirstBuy;
  OnReceiveRechargeItemStatus();
}
static void OnReceiveHandleRechargeItemStatus(const TSM_ITEM_STATUS& msg) {
  SetFirstBuy(FindOffer(&TItemInfo::ItemID, msg.ItemID), msg.isFirstBuy);
}
static void OnReceiveHandleRechargeItemIsfirstbuy(const TSM_ITEM_ISFIRSTBUY& msg) {
  // Index 0 is passed over, or it would mark the first offer whose Index is 0.
  if (msg.Index != 0) SetFirstBuy(FindOffer(&TItemInfo::Index, msg.Index), msg.isFirstBuy);
}
// Keeps the seconds as they came and the end worked out from them. Only limited offers are looked
// at, and the screens are told once, after all times are in.
static void OnReceivehandleRechargeValidTime(const TSM_VALID_TIME& msg) {
  for (const auto& time : msg.item_valid_time)
    for (const auto& offer : Datas<Recharge>().LimitedGoods)
      if (IsSameKey(offer->LimitedGoodsInfo->ItemID, time->ItemID))
        offer->EndTime = EndIn(offer->LimitedGoodsInfo->reValidTime = time->reValidTime);
  OnReceiveRechargeItemStatus();
}
static void OnReceivehandleRechargeCallback(const TSM_CALLBACK& msg) {
  Datas<Recharge>().mRechargeCallbackUrl = ToText(msg.callback_url);
  Datas<Recharge>().mHWLoginName = ToText(msg.username);
}
static void OnReceiveHandleRechargeSuccess(const TSM_RECHARGE_SUCCESS& msg) {   // the goods come by themselves
  LogInfo(Net, "{0} is paid, {1} cents", msg.ItemID, msg.PayPrice);
  OnReceiveRechargeSuccess();
  // PayPrice is in cents: 600 is told as 6.0.
  OnPaid(float(msg.PayPrice) / 100);
}
static void OnReceiveHandleRechargeError(const PROTO_RECHARGE::TSM_ERROR& msg) {
  // Frees the slot, so a refused order doesn't block the next one for the long wait.
  DropOrder();
  ShowErrorMsg(msg.error);
}

const Handlers kPayments{
    {PROTO_ROOM_MAIN::SM_READY, OnReceiveHandleLobbyReady},
    {PROTO_ROOM_MAIN::SM_ORDER_ID, OnReceiveHandleOrderID, HideWaiting},
    {SM_ITEM_LIST, OnReceiveHandleRechargeItems},
    {SM_ITEM_LIST_CLEAR, OnReceiveHandleRechargeItemsClear},
    {SM_ITEM_STATUS, OnReceiveHandleRechargeItemStatus},
    {SM_ITEM_ISFIRSTBUY, OnReceiveHandleRechargeItemIsfirstbuy},
    {SM_VALID_TIME, OnReceivehandleRechargeValidTime},
    {SM_CALLBACK, OnReceivehandleRechargeCallback},
    {SM_RECHARGE_SUCCESS, OnReceiveHandleRechargeSuccess},
    {PROTO_RECHARGE::SM_ERROR, OnReceiveHandleRechargeError, HideWaiting},
};
}
