// What the lobby server says about the player's items.
#pragma once
#include "engine/lang.h"

namespace PROTO_ITEM {
struct TSM_ITEM_REMOVE;
struct TSM_ITEM_UPDATE;
}

struct StorageUpdataDate {
  enum State { Changed, Added, Removed };

  std::uint32_t ItemID = 0, StdItemId = 0;
  State UpdataStateValue = Changed;
  bool IsWeapon = false;
};

inline namespace NetDataReceiver_Depot {
inline Notification<const StorageUpdataDate&> OnReceiveStorageUpdate;   // any change: enough for most screens
inline Notification<std::uint32_t> OnReceiveCastingShipUpdate;          // StdItemId of what came
inline Notification<const PROTO_ITEM::TSM_ITEM_REMOVE&> OnStorageItemRemoveDelegate;
inline Notification<const PROTO_ITEM::TSM_ITEM_UPDATE&> OnStorageItemUpdateDelegate;
inline Notification<> OnReceiveHeartInStorageUpdate, OnReceivePartMaterialUpdate;   // more or fewer, but not removed
inline Notification<> OnReceiveDiscountUpdate;                                      // added or removed
inline Notification<> OnReceiveRemoveItemUpdate, OnReceiveQuickUseItemUpdate, OnReceiveDDZChange;
}
