// Keeps the storage, and tells what came and went.
#include "handlers/items.h"

#include "data/global/items/storage.h"
#include "data/global/player/server_time.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ITEM.h"
#include "net/codec/handlers.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/toasts.h"
using namespace PROTO_ITEM;

// The server counts seconds from now on, the client keeps when they end.
static void KeepTimes(TCltItemInfo& item) {
  // Zero means no time and stays zero. With a game time of 1000, 60 seconds become 1060. The item
  // is changed in place, so this may run only once for each item received: a second run would make
  // 2060 of it.
  if (item.UseTime) item.UseTime = std::uint32_t(GameTime() + float(item.UseTime));
  if (item.DueTime) item.DueTime = std::uint32_t(GameTime() + float(item.DueTime));
}

static void TellGain(const StdItem_Stuff& item, int count) {
  ShowToast({.mDesc = Format(Localise("ID_Info_GainStuff"), item.item_name, count),
             .mMsgType = Positive,
             .mItemToastData = ItemToastData{.itemId = item.id, .mNumber = count}});
}
static void TellUse(const StdItem_Stuff& item, int count) {
  // Goods with a nonzero consumablegoods are used up without a toast.
  if (item.consumablegoods == 0) ShowToast(Format(Localise("ID_Info_UseStuff"), item.item_name, count));
}
// The sign picks the toast, and the count is shown without it: -5 is told as a use of 5. A change
// of zero or a kind without a row in the table tells nothing.
static void TellChange(std::uint32_t kind, int change) {
  const auto item = GetMetaData<StdItem_Stuff>(kind);
  if (item && change > 0) TellGain(*item, change);
  if (item && change < 0) TellUse(*item, -change);
}

inline namespace NetDataReceiver_Depot {
// Fills the storage without toasts or notifications, unlike a single item that is added later.
static void OnReceiveHandleStorageItemList(const TSM_ITEM_PACK& msg) {
  for (auto& item : msg.Items) {
    // Has to come before the item is stored, so that readers of the storage find end times and not
    // the server's seconds.
    KeepTimes(*item);
    Datas<Storage>().AddStorageItem(item);
  }
}

// The storage and the quick use list are brought up to date first, then come the toast and the
// notifications, so that listeners find the item already there.
static void OnReceiveHandleStorageItemAppend(const TSM_ITEM_APPEND& msg) {
  const Ref<TCltItemInfo> item = msg.Item;
  KeepTimes(*item);
  Datas<Storage>().AddStorageItem(item);
  Datas<Storage>().AddQuickUseItemList(item->ItemID, item->StdItemId, item->Count);
  if (msg.FlyWords == 1) TellChange(item->StdItemId, item->Count);
  OnReceiveStorageUpdate({item->ItemID, item->StdItemId, StorageUpdataDate::Added});
  OnReceiveHeartInStorageUpdate();
  OnReceivePartMaterialUpdate();
  OnReceiveDiscountUpdate();
  OnReceiveCastingShipUpdate(item->StdItemId);
  OnReceiveQuickUseItemUpdate();
  OnReceiveDDZChange();
}

// A removal with this value in opt shows no toast, even if FlyWords asks for one.
constexpr std::uint32_t kSilently = 2;
static void OnReceiveHandleStorageItemRemove(const TSM_ITEM_REMOVE& msg) {
  // Returns the item itself, despite its name. Holding the Ref keeps the item readable after it
  // has left the storage, since its kind and count are still needed below.
  const Ref<TCltItemInfo> item = Datas<Storage>().GetStuffCountByStdUID(msg.ItemID);
  // An unknown item ends it here, with no notification at all.
  if (!item) return;
  Datas<Storage>().RemoveStorageItem(msg.ItemID);
  // The count is cast before the minus, so that the negation is signed: 3 removed pieces are
  // passed on as -3.
  Datas<Storage>().AddQuickUseItemList(msg.ItemID, item->StdItemId, -int(item->Count));
  if (msg.FlyWords == 1 && msg.opt != kSilently) TellChange(item->StdItemId, -int(item->Count));
  OnReceiveStorageUpdate({msg.ItemID, item->StdItemId, StorageUpdataDate::Removed});
  OnReceiveRemoveItemUpdate();
  OnReceiveDiscountUpdate();
  OnStorageItemRemoveDelegate(msg);
  OnReceiveQuickUseItemUpdate();
  OnReceiveDDZChange();
}

static void UpdateCount(TCltItemInfo& item, const TSM_ITEM_UPDATE& msg) {
  // std::exchange stores the new count and gives back the old one, so this line both updates the
  // item and finds the difference. Going from 7 to 4 gives -3. Reading item.Count after this line
  // yields the new count.
  const int change = int(msg.Count - std::exchange(item.Count, msg.Count));
  Datas<Storage>().AddQuickUseItemList(item.ItemID, item.StdItemId, change);
  if (msg.FlyWords == 1) TellChange(item.StdItemId, change);
  OnReceiveStorageUpdate({item.ItemID, item.StdItemId, StorageUpdataDate::Changed});
  OnReceivePartMaterialUpdate();
}
static void OnReceiveHandleStorageItemUpdate(const TSM_ITEM_UPDATE& msg) {
  // An item that isn't in the storage only skips its own update. The notifications below are sent
  // all the same, unlike in a removal.
  if (const Ref<TCltItemInfo> item = Datas<Storage>().GetStuffCountByStdUID(msg.ItemID)) UpdateCount(*item, msg);
  OnReceiveHeartInStorageUpdate();
  OnStorageItemUpdateDelegate(msg);
  OnReceiveQuickUseItemUpdate();
  OnReceiveDDZChange();
}

static void OnReceiveHandleItemShow(const TSM_ITEM_SHOW& msg) {
  OnReceiveItemShow(msg.is_start, ::EItemShowType(msg.type));
}
static void OnReceiveHandleItemRemoveShow(const TSM_ITEM_REMOVE_SHOW& msg) { OnReceiveItemRemoveShow(msg.is_start); }

// The three messages that change a single item also carry HideWaiting, while the full list and the
// two about showing do not.
const Handlers kItems{
    {SM_ITEM_PACK, OnReceiveHandleStorageItemList},
    {SM_ITEM_APPEND, OnReceiveHandleStorageItemAppend, HideWaiting},
    {SM_ITEM_REMOVE, OnReceiveHandleStorageItemRemove, HideWaiting},
    {SM_ITEM_UPDATE, OnReceiveHandleStorageItemUpdate, HideWaiting},
    {SM_ITEM_SHOW, OnReceiveHandleItemShow},
    {SM_ITEM_REMOVE_SHOW, OnReceiveHandleItemRemoveShow},
};
}
