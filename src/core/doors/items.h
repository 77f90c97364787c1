// The player uses and buys items from wherever he is. The answers are changes of the storage, or an error.
#pragma once
#include "engine/lang.h"

namespace PROTO_ITEM {
struct TCltItemInfo;
}

inline namespace NetDataReceiver_Depot {
void UseItem(const PROTO_ITEM::TCltItemInfo& held, int count);   // or tells what keeps the player from it
void OnSendToServerUseItem(const PROTO_ITEM::TCltItemInfo& itemInfo, std::uint32_t count);
void OnSendToServerUseItemConfirm(std::uint32_t itemID, std::uint32_t itemCount);   // after the server has asked back
// For the price that the rules give for one.
void OnSendToServerQuickBuyItem(std::uint32_t stdItemId, std::uint32_t money, std::uint32_t price, std::uint32_t count);

inline Notification<> OnReceivePartMaterialUpdate;   // more or fewer, but not removed
inline Notification<> OnReceiveQuickUseItemUpdate;   // what is offered for use
}
