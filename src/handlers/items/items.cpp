// Keeps the storage, and tells what came and went.
#include "handlers/items/items.h"

#include "core/doors/gaming_phone.h"
#include "core/doors/lobby.h"
#include "core/doors/toasts.h"
#include "core/stages/poker_land_stage.h"
#include "core/text/server_time.h"
#include "data/global/items/storage.h"
#include "data/global/player/currencies.h"
#include "data/tables/meta_data.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_ITEM.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/common/purchases.h"
#include "ui/common/rewards.h"
using namespace PROTO_ITEM;

// The server counts seconds from now on, the client keeps when they end.
static std::uint32_t EndOf(std::uint32_t seconds) {
  // The largest value the field can hold, 4294967295. Sums beyond it are cut to it, because
  // converting a larger double to std::uint32_t is undefined.
  constexpr std::uint32_t kLast = ~0u;
  // The sum is made in double, which holds every std::uint32_t exactly. At a game time of 1000, 60
  // seconds end at 1060, while 4294967295 seconds end at kLast.
  return std::uint32_t(std::min(double(GameTime()) + seconds, double(kLast)));
}
// Zero stands for no time and is left alone. The fields are overwritten, so a second run on the
// same item would add the game time again.
static void KeepTimes(TCltItemInfo& item) {
  if (item.UseTime) item.UseTime = EndOf(item.UseTime);
  if (item.DueTime) item.DueTime = EndOf(item.DueTime);
}

static void TellGain(const StdItem_Stuff& item, int count) {
  ShowToast({.mDesc = Localise("ID_Info_GainStuff", item.item_name, count),
             .mMsgType = Positive,
             .mItemToastData = ItemToastData{.itemId = item.id, .mNumber = count}});
}
static void TellUse(const StdItem_Stuff& item, int count) {
  if (item.consumablegoods == 0) ShowToast(Localise("ID_Info_UseStuff", item.item_name, count));
}
// The sign chooses between gain and use, and the number shown is without it: -5 is told as a use
// of 5. Nothing is told for a change of zero or an unknown kind.
static void TellChange(std::uint32_t kind, int change) {
  const auto item = GetMetaData<StdItem_Stuff>(kind);
  if (item && change > 0) TellGain(*item, change);
  if (item && change < 0) TellUse(*item, -change);
}
static void TellRemoval(const TCltItemInfo& item) {   // its time may be over, and nobody has used it
  constexpr int kSlack = 2;                           // seconds: the servers' clock decides
  // An item without an end, or with one further off than the slack, counts as used. At a game time
  // of 1000 an end of 1003 is told as a use, and one of 1002 or earlier as expired.
  if (!item.DueTime || item.DueTime > GameTime() + kSlack) return TellChange(item.StdItemId, -int(item.Count));
  if (const auto row = GetMetaData<StdItem_Stuff>(item.StdItemId))
    ShowToast(Localise("ID_Info_StuffExpired", row->item_name, item.Count));
}

// Both the full list and single items come in through here, so that the times are converted
// exactly once and before the storage has the item.
static void Store(const Ref<TCltItemInfo>& item) {
  KeepTimes(*item);
  Datas<Storage>().AddStorageItem(item);
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleStorageItemList(const TSM_ITEM_PACK& msg) {
  // Static, to remember between messages whether a new list has begun. Only then is the storage
  // emptied. Clearing it on each message would throw away the items that came just before.
  static NewData newData;
  if (newData.HasBegun()) Datas<Storage>().ClearStorageItems();
  for (const Ref<TCltItemInfo>& item : msg.Items) Store(item);
}

namespace {
// The one object of this type subscribes in its constructor, so nobody has to call it. When the
// lobby's data is complete again, it drops the offers for which the storage holds nothing any
// more, and then has the quick use display renewed.
struct OffersToUse : Tracked {   // of the lobby: some may have been used as the line broke
  OffersToUse() { OnReceiveDepotServerEndNext += {this, &OffersToUse::OnLobbyIsBack}; }
  void OnLobbyIsBack() {
    auto& storage = Datas<Storage>();
    std::erase_if(storage.mQuickUseItemList, [&](auto& offer) { return !storage.HeldFor(offer); });
    OnReceiveQuickUseItemUpdate();
  }
} sOffersToUse;
}

static void CelebrateGift(std::uint32_t kind) {   // one of the rarest
  constexpr int kRare = 5;
  const auto item = GetMetaData<StdItem_Stuff>(kind);
  // Quality 5 and above is celebrated, 4 is not. An unknown kind is passed over.
  if (!item || item->item_quality < kRare) return;
  GamingPhone::LightUp(GamingPhone::Gift, 3000);
  GamingPhone::Shake({0, 2000});
}
// Storage and quick use list come first, because the notifications at the end lead listeners to
// read them.
static void OnReceiveHandleStorageItemAppend(const TSM_ITEM_APPEND& msg) {
  const Ref<TCltItemInfo> item = msg.Item;
  Store(item);
  Datas<Storage>().AddQuickUseItemList(item->ItemID, item->StdItemId, item->Count);
  // While the poker stage is open the toast is left out, but the storage, the celebration and the
  // notifications go on as usual.
  if (msg.FlyWords == 1 && !PokerLandStage::IsOpen) TellChange(item->StdItemId, item->Count);
  CelebrateGift(item->StdItemId);
  OnReceiveStorageUpdate({item->ItemID, item->StdItemId, StorageUpdataDate::Added});
  OnReceiveHeartInStorageUpdate();
  OnReceivePartMaterialUpdate();
  OnPurseChange();
  OnReceiveDiscountUpdate();
  OnReceiveQuickUseItemUpdate();
  OnReceiveDDZChange();
}

// A removal whose opt has this value shows no toast, whatever FlyWords says.
constexpr std::uint32_t kSilently = 2;
static void OnReceiveHandleStorageItemRemove(const TSM_ITEM_REMOVE& msg) {
  // Gives the item, not a count. The Ref keeps it alive beyond RemoveStorageItem, as its kind,
  // count and end time are read afterwards.
  const Ref<TCltItemInfo> item = Datas<Storage>().GetStuffCountByStdUID(msg.ItemID);
  // Nothing was removed, so no listener is called.
  if (!item) return;
  Datas<Storage>().RemoveStorageItem(msg.ItemID);
  // The cast comes before the minus to keep the negation signed: a stack of 3 is taken off as -3.
  Datas<Storage>().AddQuickUseItemList(msg.ItemID, item->StdItemId, -int(item->Count));
  if (msg.FlyWords == 1 && msg.opt != kSilently && !PokerLandStage::IsOpen) TellRemoval(*item);
  OnReceiveStorageUpdate({msg.ItemID, item->StdItemId, StorageUpdataDate::Removed});
  OnReceiveRemoveItemUpdate();
  OnPurseChange();
  OnSpent();
  OnReceiveDiscountUpdate();
  OnReceiveQuickUseItemUpdate();
  OnReceiveDDZChange();
}

static void UpdateCount(TCltItemInfo& item, const TSM_ITEM_UPDATE& msg) {
  // Stores the new count and gets the old one back in the same step. From 7 to 4 the change is -3,
  // from 4 to 7 it is 3.
  const int change = int(msg.Count - std::exchange(item.Count, msg.Count));
  Datas<Storage>().AddQuickUseItemList(item.ItemID, item.StdItemId, change);
  if (msg.FlyWords == 1) TellChange(item.StdItemId, change);
  OnReceiveStorageUpdate({item.ItemID, item.StdItemId, StorageUpdataDate::Changed});
  OnReceivePartMaterialUpdate();
  OnPurseChange();
  // More pieces, or the same number, are not spending. The check relies on the change computed
  // above, since the item no longer knows its old count.
  if (change < 0) OnSpent();
}
static void OnReceiveHandleStorageItemUpdate(const TSM_ITEM_UPDATE& msg) {
  // An item that isn't kept skips only UpdateCount, and the three notifications below still go
  // out.
  if (const Ref<TCltItemInfo> item = Datas<Storage>().GetStuffCountByStdUID(msg.ItemID)) UpdateCount(*item, msg);
  OnReceiveHeartInStorageUpdate();
  OnReceiveQuickUseItemUpdate();
  OnReceiveDDZChange();
}

static void OnReceiveHandleItemShow(const TSM_ITEM_SHOW& msg) {
  // The number comes from the server and may lie outside the client's enum. Such a value becomes
  // EShowType_NULL, while is_start is still passed on, so listeners hear of start and end for
  // unknown types as well.
  const bool isKnown = msg.type >= 0 && int(msg.type) <= ::EShowType_Pokemon;
  OnReceiveItemShow(msg.is_start, isKnown ? ::EItemShowType(msg.type) : ::EShowType_NULL);
}
static void OnReceiveHandleItemRemoveShow(const TSM_ITEM_REMOVE_SHOW& msg) { OnReceiveItemRemoveShow(msg.is_start); }

// Changes no count. It only has the hearts looked at again.
static void OnReceiveHandleStorageItemUse() { OnReceiveHeartInStorageUpdate(); }
static void OnReceiveHandleStorageItemError(const TSM_ITEM_ERROR& msg) {
  ShowErrorMsg(msg.error);
  OnReceiveItemError();
}
static void OnReceiveHandleItemUseReqConfirm(const TSM_ITEM_USE_REQ& msg) { ShowItemUseConfirmDialog(msg); }
static void onReceiveHandleComposedItem(const TSM_ITEM_COMPOSE& msg) {
  // Has to happen before the listeners run and before ShowItemsLeft at the end, which otherwise
  // would show the same items a second time. With no listener they remain for ShowItemsLeft.
  if (OnReceiveComposedItem.Count() > 0) TakeItemsLeft();   // the workshop is open, and shows it
  OnReceiveComposedItem(msg);
  ShowItemsLeft();
}

// The item stands for ships: the first parameters of its row.
static void OnReceiveHandleItemPopUp(const TSM_ITEM_POP_UP& msg) {
  const auto item = GetMetaData<StdItem_Stuff>(msg.ItemStdID);
  if (!item) return;
  for (const int ship : GetPropertyList<int>(item, "item_to_xxx_param")) {
    // The first value below 1 ends the list, even if others follow: 12, 30, 0, 5 shows ships 12
    // and 30.
    if (ship < 1) return;
    // The row is looked up now and captured by value, because the callback may run after this loop
    // has ended.
    WhenAshore([row = GetMetaData<StdWarship>(ship)] { ShowGetWarShip(row, true); });
  }
}

// Currency and price are taken from the item's row, and the item goes by its ItemID, the piece in
// the storage.
void OnSendToServerSellItem(const TCltItemInfo& item, const StdItem_Stuff& row, std::uint32_t count) {
  SendAndWait(CM_ITEM_SELL, {.ItemID = item.ItemID,
                             .CurrencyType = std::uint32_t(row.currency_type),
                             .Price = std::uint32_t(row.price),
                             .Count = count});
}
void OnSendToServerUseItem(const TCltItemInfo& item, std::uint32_t count) {
  SendAndWait(CM_ITEM_USE, {.ItemID = item.ItemID, .Count = count});
}
// Uses plain Send, so unlike its neighbours it doesn't put up the waiting display.
void OnSendToServerUseItemConfirm(std::uint32_t item, std::uint32_t count) {
  Send(CM_ITEM_USE_CONFIRM, {.ItemID = item, .Count = count});
}
// Sends the kind (StdItemId), where OnSendToServerUseItem sends the ItemID of the piece held. Both
// are plain numbers, so mixing them up would compile.
void OnSendToServerUseConditionItem(const TCltItemInfo& item) {
  SendAndWait(CM_ITEM_USE_CONDITION, {.baoxiangID = item.StdItemId});
}
void OnSendToServerUseSelectItem(std::uint32_t box, const List<Ref<SelectUnit>>& chosen, std::uint32_t count) {
  SendAndWait(CM_ITEM_USE_SELECT, {.baoxiangID = box, .list = chosen, .count = count});
}
// Goes by the kind too, since the player need not hold such an item yet.
void OnSendToServerQuickBuyItem(std::uint32_t kind, std::uint32_t currency, std::uint32_t price, std::uint32_t count) {
  SendAndWait(CM_ITEM_QUICK_BUY, {.ItemStdID = kind, .CurrencyType = currency, .Price = price, .Count = count});
}
void OnSendToServerComposeItem(std::uint32_t id, std::uint32_t times, const List<std::string>& members) {
  SendAndWait(CM_ITEM_COMPOSE, {.ItemComposeId = id, .Count = times, .MemberSID = {members.begin(), members.end()}});
}

// Answers to the requests sent with SendAndWait need HideWaiting, the error among them. The full
// list, the pop-up and the two show messages leave the waiting display as it is.
const Handlers kItems{
    {SM_ITEM_PACK, OnReceiveHandleStorageItemList},
    {SM_ITEM_APPEND, OnReceiveHandleStorageItemAppend, HideWaiting},
    {SM_ITEM_REMOVE, OnReceiveHandleStorageItemRemove, HideWaiting},
    {SM_ITEM_UPDATE, OnReceiveHandleStorageItemUpdate, HideWaiting},
    {SM_ITEM_USE, OnReceiveHandleStorageItemUse, HideWaiting},
    {SM_ITEM_ERROR, OnReceiveHandleStorageItemError, HideWaiting},
    {SM_ITEM_USE_REQ, OnReceiveHandleItemUseReqConfirm, HideWaiting},
    {SM_ITEM_COMPOSE, onReceiveHandleComposedItem, HideWaiting},
    {SM_ITEM_POP_UP, OnReceiveHandleItemPopUp},
    {SM_ITEM_SHOW, OnReceiveHandleItemShow},
    {SM_ITEM_REMOVE_SHOW, OnReceiveHandleItemRemoveShow},
};
}
