// Keeps what the player takes into battles, and buys what runs short.
#include "handlers/battle/arena_items.h"

#include <cmath>

#include "core/doors/shops.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/type_events.h"
#include "data/global/battle/arena_items.h"
#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "engine/scene/routine.h"
#include "handlers/shops/mall.h"
#include "messages/PROTO_ARENA_ITEM.h"
#include "messages/PROTO_CLIENT_ARENA_SPECIAL_EFFECT.h"
#include "net/codec/handlers.h"
#include "tables/StdArenaItem.h"
#include "tables/StdItem_Stuff.h"
using namespace PROTO_ARENA_ITEM;
using namespace PROTO_CLIENT_ARENA_SPECIAL_EFFECT;

// Stores the server's lists of battle items and special effects, tells listeners, and sends the
// player's own changes. An item update goes through UpdateArenaItem, which yields the change;
// IsShort then decides whether PlanPurchase shall wait and call BuyMissing. The refill amounts,
// planned times and pending sales are shared through Datas<ArenaItems>(). State is written before
// the events go out, since listeners may read it.
static Row<StdItem_Stuff> ItemOf(std::uint32_t arenaItem) {
  const auto row = GetMetaData<StdArenaItem>(arenaItem);
  return row ? GetMetaData<StdItem_Stuff>(row->item_id) : Row<StdItem_Stuff>();
}
// The sign picks the text and the number is shown without it: a change of -3 reads as 3 used.
// Items without a row and changes of 0 stay silent.
static void TellChange(std::uint32_t id, int change) {
  const auto item = ItemOf(id);
  if (!item || change == 0) return;
  ShowToast(
      {.mDesc = Localise(change < 0 ? "ID_Info_UseStuff" : "ID_Info_GainStuff", item->item_name, std::abs(change)),
       .mMsgType = change < 0 ? UnPositive : Positive,
       .mItemToastData = ItemToastData{.itemId = item->id, .mNumber = change}});
}

static void BuyMissing(std::uint32_t id) {
  auto& items = Datas<ArenaItems>();
  const auto item = FindBy(items.arenaItems, &TArenaItem::ID, id);
  const auto row = item ? GetMetaData<StdArenaItem>(id) : Row<StdArenaItem>();
  // Below 0 means that the shop doesn't have the goods, as IsInShop reads it too; 0 means sold
  // out. Without a row it is -1, so count can't be positive below and row isn't touched.
  const int left = row ? WebShopGoodsLeft(row->BDCGoodsId) : -1;
  // The id stays in mTipsOpen, so a sold out item isn't announced again while it is listed there.
  if (left == 0 && !items.mTipsOpen.Contains(id)) {
    items.mTipsOpen.push_back(id);
    if (const auto stuff = ItemOf(id)) ShowToast(Localise("ID_ArenaItem_desc130024", stuff->item_name), Refusal);
  }
  const int missing = item ? int(item->AutoBuyNum) - int(items.GetArenaItem(id)->Num) : 0;
  // With a wish for 10, 4 in stock and 3 left in the shop, 6 are missing and 3 are bought. The
  // casts to int let a stock above the wish come out negative, which buys nothing.
  const int count = std::min(missing, left);
  if (count > 0 &&
      Datas<WebShop>().GetWebShopGoodsUnit(row->BDCGoodsId)->payType != MallPrice::Money)   // nobody asks him
    BuyWebShopGoods(row->BDCGoodsId, count);
}
// Purchases start some seconds apart, since the shop takes one at a time; he may leave the battle meanwhile. One that
// is on its way waits for the next change.
static Routine PlanPurchase(std::uint32_t id, float delay) {
  constexpr double kMoment = 0.5;   // seconds
  auto& items = Datas<ArenaItems>();
  double& start = items.mPurchases[id];
  const double soonest = gClock.seconds + delay;
  // A purchase of this item is already planned. It is only moved back if the new delay ends later;
  // the routine that waits for it reads the new time in its loop.
  if (start > gClock.seconds) co_return void(start = std::max(start, soonest));
  // At second 100 with a delay of 5 and no other plans, the first item starts at 105 and the next
  // free start is 108. A second item planned at the same moment gets 108 and leaves 111.
  start = std::max(soonest, items.AutoBuyNumSeconds);
  items.AutoBuyNumSeconds = start + 3;
  // The time is looked up again after each wait, because another call may have moved it and a
  // reference held across the wait might no longer be valid. The loop ends once the time has
  // passed and no payment or purchase is open; otherwise it tries again half a second later.
  for (double left = delay; left > 0; left = Datas<ArenaItems>().mPurchases[id] - gClock.seconds) {
    co_await RealSeconds(float(Datas<ArenaItems>().mPurchases[id] - gClock.seconds));
    if (!IsPaying() && !HasOpenMallPurchase()) continue;   // the last refill may be on its way
    double& next = Datas<ArenaItems>().mPurchases[id];
    next = std::max(next, gClock.seconds + kMoment);
  }
  BuyMissing(id);
}

// Takes out one entry only, so each sale excuses one decrease. Selling the same item twice leaves
// two entries for two updates.
static bool TakeSale(std::uint32_t id) {
  auto& sold = Datas<ArenaItems>().mSold;
  const auto sale = std::ranges::find(sold, id);
  if (sale == sold.end()) return false;
  sold.erase(sale);
  return true;
}
static bool IsShort(const TArenaItem& item, int change) {
  // What he sold himself isn't bought back. The entry is used up even if the stock is still high
  // enough, or it would hide a later real use.
  if (change < 0 && TakeSale(item.ID)) return false;
  // A gain never starts a purchase, but a change of 0 can, as when the wish was raised from 5 to
  // 10 with 7 in stock.
  return Datas<ArenaItems>().GetArenaItem(item.ID)->Num < item.AutoBuyNum && change <= 0;
}
static bool IsInShop(std::uint32_t id) {
  const auto row = GetMetaData<StdArenaItem>(id);
  return row && WebShopGoodsLeft(row->BDCGoodsId) >= 0;
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveServerARENA_ITEM_LIST(const TSM_ARENA_ITEM_LIST& msg) {
  Datas<ArenaItems>().arenaItems = msg.ArenaItems;
  TypeEvent<TSM_ARENA_ITEM_LIST>()(msg);
}
static void OnReceiveServerARENA_ITEM_UPDATE(const TSM_ARENA_ITEM_UPDATE& msg) {
  constexpr float kChooses = 5;   // seconds, in which he may think better of it
  const bool isUsedUp = msg.Reason == 1;
  bool asksShop = isUsedUp;   // in a battle: its goods may not have been asked for yet
  for (const auto& item : msg.ArenaItems) {
    // Must come before IsShort, which reads the stored amount and not the message.
    const int change = Datas<ArenaItems>().UpdateArenaItem(item);
    if (IsShort(*item, change)) {
      asksShop |= !IsInShop(item->ID);
      // A used up item is planned after 1 second, other shortages after 5. BuyMissing buys nothing
      // while the shop doesn't know the goods, so the request below has that time to be answered.
      PlanPurchase(item->ID, isUsedUp ? 1 : kChooses);
    }
    TellChange(item->ID, change);
  }
  if (asksShop) WebShopRequest::RequestGoodsOf(webshopGood_ArenaItemGoods);
  TypeEvent<TSM_ARENA_ITEM_UPDATE>()(msg);
}
template <class Message>
static void ChangeModes(const Message& msg) {
  for (const auto& mode : msg.ArenaItemModes) Datas<ArenaItems>().UpdateArenaItemMode(mode);
  TypeEvent<Message>()(msg);
}
static void OnReceiveServerARENA_ITEM_AUTO_BUY(const TSM_ARENA_ITEM_ERROR& msg) {
  // The error names no item, so all pending sales are forgotten. Otherwise a refused sale would
  // pass for the reason of a later use and stop its refill.
  Datas<ArenaItems>().mSold.clear();
  ShowErrorMsg(msg.ErrorID);
}

static void OnReceiveArenaSpecialEffectList(const TSCM_ARENA_SPECIAL_EFFECT_LIST& msg) {
  Datas<ArenaSpecialEffects>().mArenaSpecialEffects = msg.SpecialEffects;
  // List, add and update end in this same notification without arguments, so listeners have to
  // read the whole list again.
  OnDelegateReceiveMessageArenaSpecialEffectList();
}
static void OnReceiveArenaSpecialEffectAdd(const TSCM_ARENA_SPECIAL_EFFECT_ADD& msg) {
  PutBy(Datas<ArenaSpecialEffects>().mArenaSpecialEffects, msg.SpecialEffect, &TSpecialEffect::ID);
  OnDelegateReceiveMessageArenaSpecialEffectList();
}
static void OnReceiveArenaSpecialEffectUpdate(const TSCM_ARENA_SPECIAL_EFFECT_UPDATE& msg) {
  for (const auto& effect : msg.SpecialEffect)
    ReplaceBy(Datas<ArenaSpecialEffects>().mArenaSpecialEffects, effect, &TSpecialEffect::ID);
  OnDelegateReceiveMessageArenaSpecialEffectList();
}
static void OnReceiveArenaSpecialEffectError(const TSCM_ARENA_SPECIAL_EFFECT_ERROR& msg) { ForceErrorMsg(msg.Error); }

void OnSendToServerARENA_ITEM_MODE(const Ref<TArenaItemMode>& mode) {
  Send(CM_ARENA_ITEM_MODE, {.ArenaItemMode = mode});
}
void OnSendToServerARENA_ITEM_AUTO_BUY(std::uint32_t arenaItem, std::uint32_t autoBuyNum) {
  Send(CM_ARENA_ITEM_AUTO_BUY, {.ArenaItemID = arenaItem, .AutoBuyNum = autoBuyNum});
}
void OnSendToServerARENA_ITEM_SELL(std::uint32_t arenaItem, std::uint32_t count) {
  // Noted before the request goes out, so that the update which lowers the amount finds the sale.
  Datas<ArenaItems>().mSold.push_back(arenaItem);
  Send(CM_ARENA_ITEM_SELL, {.ArenaItemID = arenaItem, .Count = count});
}
void SendArenaSpecialEffectList() { Send(CSM_ARENA_SPECIAL_EFFECT_LIST); }
void SendArenaSpecialEffectEquipReport(std::uint32_t effect) {
  Send(CSM_ARENA_SPECIAL_EFFECT_EQUIP, {.SpecialEffectStdID = effect});
}
void SendArenaSpecialEffectUnEquipReport(std::uint32_t effect) {
  Send(CSM_ARENA_SPECIAL_EFFECT_UNEQUIP, {.SpecialEffectStdID = effect});
}
void SendArenaSpecialEffectEquipKillEffect(std::uint32_t effect) {
  Send(CSM_ARENA_SPECIAL_EFFECT_SHOW_EQUIP, {.SpecialEffectStdID = effect});
}
void SendArenaSpecialEffectUnEquipKillEffect(std::uint32_t effect) {
  Send(CSM_ARENA_SPECIAL_EFFECT_SHOW_UNEQUIP, {.SpecialEffectStdID = effect});
}

const Handlers kArenaItems{
    {SM_ARENA_ITEM_LIST, OnReceiveServerARENA_ITEM_LIST},
    {SM_ARENA_ITEM_UPDATE, OnReceiveServerARENA_ITEM_UPDATE},
    {SM_ARENA_ITEM_MODE_LIST, ChangeModes<TSM_ARENA_ITEM_MODE_LIST>},
    {SM_ARENA_ITEM_MODE_UPDATE, ChangeModes<TSM_ARENA_ITEM_MODE_UPDATE>},
    {SM_ARENA_ITEM_ERROR, OnReceiveServerARENA_ITEM_AUTO_BUY},
    {SCM_ARENA_SPECIAL_EFFECT_LIST, OnReceiveArenaSpecialEffectList},
    {SCM_ARENA_SPECIAL_EFFECT_ADD, OnReceiveArenaSpecialEffectAdd},
    {SCM_ARENA_SPECIAL_EFFECT_UPDATE, OnReceiveArenaSpecialEffectUpdate},
    {SCM_ARENA_SPECIAL_EFFECT_ERROR, OnReceiveArenaSpecialEffectError},
};
}
