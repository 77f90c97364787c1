// Keeps the goods of the lobby's shops.
#include "handlers/shops/shops.h"

#include "core/doors/dialogs.h"
#include "core/doors/jumps.h"
#include "core/doors/lobby.h"
#include "core/doors/screens.h"
#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "core/doors/top_up.h"
#include "core/text/durations.h"
#include "data/global/guild/guild.h"
#include "data/global/player/currencies.h"
#include "data/global/records.h"
#include "data/global/shops/chosen_draws.h"
#include "data/global/shops/quote.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/tables/shop_ids.h"
#include "engine/lang/localise.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_SHOP.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
#include "tables/StdCurrencyConver.h"
#include "ui/common/purchases.h"
#include "ui/common/rewards.h"
using namespace PROTO_SHOP;
using namespace WARSHIP;

// Keeps goods and status for each shop in Datas<Shops>() and tells the screens what changed. The
// two halves come in separate messages, each fills its part of the shop's record, and
// OnReceiveShopRefresh waits until both are there. Draw results go to the listeners that fit the
// shop's ShowType, so the status must be known before a draw can be shown by its screen. Requests
// go through SendAndWait where the player has to wait for the answer.
inline namespace NetDataReceiver_Depot {
// Makes the record at first use, for the messages that may be the first to name a shop. Handlers
// that need an existing shop call GetShopData instead.
static Ref<sShopDatas> Shop(std::uint32_t id) {
  Ref<sShopDatas>& shop = Datas<Shops>().ShopDatas[id];
  if (!shop) shop = sShopDatas{};
  return shop;
}
// Goods and status come in any order, and those of several shops mixed.
static void TellWhenWhole(const sShopDatas& shop) {
  if (shop.statu && shop.itemList) OnReceiveShopRefresh();
}

// Keeps the cast to signed seconds in KeepFreeTimes from turning negative.
constexpr std::uint64_t kLongestWait = 1ull << 40;   // seconds

static void FindFreeGoods(const TSM_SHOP_ITEM_LIST& msg) {
  auto& free = Datas<Shops>().ShopRedPointDatas;
  // Built anew from each list, so goods that have lost their free draws drop out.
  free.clear();
  for (const auto& item : msg.items)
    for (const auto& goods : item->ShopGoods)
      if (goods->TotleFreeCount != 0)
        free.push_back(ShopRedPointData{int(msg.ShopID), int(item->ShopItemID), int(goods->ItemStdID)});
}
// The next free draw comes in so many seconds: from now on it has its moment.
static void KeepFreeTimes(const TShopItem& item) {
  // Run it once for each item received: a moment that went through again would be taken for
  // seconds. The values 0 and kNoFreeDraw are no waiting times and stay as they are.
  for (const auto& goods : item.ShopGoods)
    if (goods->CurFreeTime != 0 && goods->CurFreeTime != kNoFreeDraw)
      goods->CurFreeTime = std::uint64_t(GameUtil::InitTimer(std::int64_t(std::min(goods->CurFreeTime, kLongestWait))));
}
static void OnReceiveHandleReceiveShopItemList(const TSM_SHOP_ITEM_LIST& msg) {
  const Ref<sShopDatas> shop = Shop(msg.ShopID);
  // Done before anyone is told, so screens find moments and not seconds.
  for (const auto& item : msg.items) KeepFreeTimes(*item);
  shop->itemList = msg;
  if (msg.ShopID == ShopId::Requisitions) FindFreeGoods(msg);
  TellWhenWhole(*shop);
}
static void OnReceiveHandleShopState(const TSM_SHOP_STATUS& msg) {
  constexpr std::uint32_t kNever = ~0u;
  // The guild's count of free draws is kept apart from the shop's record and has its own
  // notification.
  if (msg.ShowType == EShopShowType_Fleet) {
    Datas<Guild>().SetGuildLotteryCount(msg.FreeBuyCount);
    OnReceiveShopGuildRed();
  }
  const Ref<sShopDatas> shop = Shop(msg.ShopID);
  shop->statu = msg;
  // This shop can do without a list from the server: the usual one fills the gap, so the status
  // alone makes it whole. A list that has come is not overwritten.
  if (msg.ShopID == ShopId::ChosenDraws && !shop->itemList) shop->itemList = UsualChosenDraws();
  // All ones means no refresh, kept as -1 in EndTime.
  shop->EndTime = msg.NextRefresf == kNever ? -1 : GameUtil::InitTimer(msg.NextRefresf);
  OnReceiveShopStatusRefresh();
  TellWhenWhole(*shop);
}
static void OnReceiveHandleShopItemUpdate(const TSM_SHOP_UPDATE& msg) {
  KeepFreeTimes(*msg.item);
  const Ref<sShopDatas> shop = Datas<Shops>().GetShopData(msg.ShopID);
  // Replaces an item that is already listed, found by ShopItemID. For an unknown shop, list or
  // item nothing is told.
  if (shop && shop->itemList && ReplaceBy(shop->itemList->items, msg.item, &TShopItem::ShopItemID))
    OnReceiveShopRefresh();
}

static void TellPrizes(const Notification<const TSM_SHOP_LOTTERY&>& screens, const TSM_SHOP_LOTTERY& msg) {
  // The items are taken over only if some screen listens; otherwise they stay for ShowItemsLeft.
  if (screens.Count() > 0) TakeItemsLeft();
  screens(msg);
}
static void OnReceiveHandleShopLotteryReward(const TSM_SHOP_LOTTERY& msg) {
  const Ref<sShopDatas> shop = Datas<Shops>().GetShopData(msg.shop_id);
  // An unknown shop, or one without a status, counts as 0 here, and the prizes are left to
  // ShowItemsLeft below.
  switch (shop && shop->statu ? shop->statu->ShowType : 0) {
    case EShopShowType_Lottery:
    case EShopShowType_Target: TellPrizes(OnReceiveShopLotteryReward, msg); break;
    case EShopShowType_Fleet: TellPrizes(OnReceiveShopFleetLotteryReward, msg); break;
    case EShopShowType_DepotLottery: TellPrizes(OnReceiveDepotLotteryReward, msg); break;
  }
  // Reached after every case, so prizes that no listener took over are still shown.
  ShowItemsLeft();
}
static void OnReceiveHandleShopAllItem(const TSM_SHOP_ALLITEM& msg) {
  // The same answer serves two askers, and mEItemRequestType says which one: contents for the tips
  // box are shown at once and not kept.
  if (Datas<Shops>().mEItemRequestType == EItemRequestType::ERequsetType_TipsBox) return ShowBoxContents(msg);
  Datas<Shops>().LotteryShopItems[int(msg.ItemID)] = msg.Items;
  DelegateOnReceiveHandleShopAllItem();
}
// What came out of a box, the storage tells. Without a box it is what he got as his line broke.
static void OnReceiveHandleShopShowItem(const TSM_SHOP_SHOW_ITEM& msg) {
  if (msg.item_id || msg.lottery.empty()) return;
  // The screen may open after this handler has returned, so the lambda holds a Ref of its own and
  // not the reference to msg.
  WhenAshore([goods = Ref<TSM_SHOP_SHOW_ITEM>(msg)] { OpenByName("CommonGetGoodsUILogic", goods); });
}
static void OnReceiveHandleShopItemBuySuccess() {}

static void OnReceiveHandleShopBuyFailedMoney(const TSM_SHOP_BUY_FAILED_MONEY& msg) {
  // A lack of any other currency is passed over here.
  if (msg.PriceType == ECurrencyType_Diamond) OfferDiamonds(int(msg.LessPrice));
}
// Offers an exchange if there is a rate and at least one super diamond, even if those held won't
// cover the whole lack; otherwise it offers the way to the top-up shop.
void OfferDiamonds(int missing) {
  const auto rate = GetMetaData<StdCurrencyConver>(Converter::Diamonds);
  const int held = Datas<Currencies>().GetCurrencyNum(ECurrencyType_SuperDiamond);
  if (rate && held > 0) {
    // Rounds up to whole units. For 25 missing and a gain of 10, units is (25 + 9) / 10 = 3; at a
    // Coefficient of 2 that costs 6, and a player who holds 4 is offered 4. The lower bound of 1
    // prevents a division by zero.
    const int gain = std::max(rate->CoefficientTo, 1), units = (missing + gain - 1) / gain;
    return ShowQuickExchangeGoldDialog(std::min(units * rate->Coefficient, held));
  }
  ShowDialog(Ref<TopUpOffer>(TopUpOffer(
      Localise("ID_GoToRechargeWindow"), Localise("ID_OK"), [] { OpenCurrencyShop(ECurrencyType_SuperDiamond); },
      Localise("ID_Cancel"))));
}
static void OnReceiveHandleShopError(const TSM_SHOP_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendToServerShopBuy(const TCM_SHOP_BUY& goods) { SendAndWait(CM_SHOP_BUY, goods); }
void SendToServerShopGetItemList(std::uint32_t shop) {
  const Ref<sShopDatas> known = Datas<Shops>().GetShopData(shop);
  // Goods that are already known can be shown while the new ones are on their way, so only the
  // first request waits.
  known && known->itemList ? Send(CM_SHOP_GET, {.ShopID = shop}) : SendAndWait(CM_SHOP_GET, {.ShopID = shop});
}
void SendToServerShopRefreshItemList(std::uint32_t shop) { SendAndWait(CM_SHOP_REFRESH, {.ShopID = shop}); }
void SendToServerShopAllItem(int item) { Send(CM_SHOP_GET_ALLITEM, {.ItemID = std::uint32_t(item)}); }

const Handlers kShops{
    {SM_SHOP_ITEM_LIST, OnReceiveHandleReceiveShopItemList, HideWaiting},
    {SM_SHOP_STATUS, OnReceiveHandleShopState},
    {SM_SHOP_ERROR, OnReceiveHandleShopError, HideWaiting},
    {SM_SHOP_UPDATE, OnReceiveHandleShopItemUpdate, HideWaiting},
    {SM_SHOP_LOTTERY, OnReceiveHandleShopLotteryReward, HideWaiting},
    {SM_SHOP_ALLITEM, OnReceiveHandleShopAllItem},
    {SM_SHOP_SHOW_ITEM, OnReceiveHandleShopShowItem},
    {SM_SHOP_BUY_SUCCESS, OnReceiveHandleShopItemBuySuccess},
    {SM_SHOP_BUY_FAILED_MONEY, OnReceiveHandleShopBuyFailedMoney, HideWaiting},
};
}
