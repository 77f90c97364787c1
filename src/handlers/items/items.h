// What the lobby server says about the player's items, and what the client asks of it.
#pragma once
#include "core/doors/items.h"

struct StdItem_Stuff;
namespace PROTO_ITEM {
struct SelectUnit;
struct TCltItemInfo;
struct TSM_ITEM_COMPOSE;
}

struct StorageUpdataDate {
  enum State { Changed, Added, Removed };

  std::uint32_t ItemID = 0, StdItemId = 0;   // ItemID 0: many at once
  State UpdataStateValue = Changed;
  bool IsWeapon = false;
};

inline namespace NetDataReceiver_Depot {
inline Notification<const StorageUpdataDate&> OnReceiveStorageUpdate;   // any change: enough for most screens
inline Notification<> OnReceiveHeartInStorageUpdate;                    // more or fewer, but not removed
inline Notification<> OnReceiveDiscountUpdate;                          // added or removed
inline Notification<> OnReceiveRemoveItemUpdate, OnReceiveDDZChange;
inline Notification<const PROTO_ITEM::TSM_ITEM_COMPOSE&> OnReceiveComposedItem;

// The answers are changes of the storage, or an error.
void OnSendToServerSellItem(const PROTO_ITEM::TCltItemInfo& itemInfo, const StdItem_Stuff& item, std::uint32_t count);
void OnSendToServerUseConditionItem(const PROTO_ITEM::TCltItemInfo& itemInfo);
// Opens boxes; their kind, and what the player wants out of each.
void OnSendToServerUseSelectItem(std::uint32_t stdItemId, const List<Ref<PROTO_ITEM::SelectUnit>>& selectItems,
                                 std::uint32_t count);
// By a row of StdItemCompose; crew members that are used up count by their ids.
void OnSendToServerComposeItem(std::uint32_t id, std::uint32_t times, const List<std::string>& listMems);
}
