// The wish pool: shots at a wish.
#pragma once
#include "engine/lang.h"

namespace PROTO_WISHPOOL {
struct TSM_WISHPOOL_HIT;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<WishPool>(); these say what has changed.
inline Notification<> OnDelegateOnReceiveWishPoolInfo;
inline Notification<> OnDelegateOnReceiveWishPoolTarget, OnDelegateOnReceiveWishPoolReset;
inline Notification<> OnDelegateOnReceivePoolWishValue;
inline Notification<const PROTO_WISHPOOL::TSM_WISHPOOL_HIT&> OnDelegateOnReceiveWishPoolHit;

void SendToServerWishPoolInfo();
void SendToServerWishPoolTarget(std::uint32_t wishItem, std::uint32_t item);
void SendToServerWishPoolShooting(std::uint32_t wishItem, std::uint32_t module);
void SendToServerWishPoolReset();
}
