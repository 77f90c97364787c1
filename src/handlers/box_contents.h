// What the server says of the contents of a box.
#pragma once
#include "engine/lang.h"

namespace PROTO_SHOP {
struct TSM_SHOP_ALLITEM;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_SHOP::TSM_SHOP_ALLITEM&> OnReceiveTipsAllItem;   // asked for by an explanation
inline Notification<> DelegateOnReceiveHandleShopAllItem;                        // by a lottery's page

void SendToServerShopAllItem(int itemId);   // set who asks (mEItemRequestType) first
}
