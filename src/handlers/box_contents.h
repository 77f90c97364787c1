// What the server says of the contents of a box.
#pragma once
#include "engine/lang.h"

namespace PROTO_SHOP {
struct TSM_SHOP_ALLITEM;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_SHOP::TSM_SHOP_ALLITEM&> OnReceiveTipsAllItem;

void SendToServerShopAllItem(int itemId);
}
