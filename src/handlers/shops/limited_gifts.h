// Gifts that are on offer for a short time: Datas<LimitTimeGifts>().
#pragma once
#include "engine/lang.h"

namespace PROTO_MYSTERY_GIFT {
struct TSCM_MYSTERY_GIFT_BUY;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveGIFT_LISTSuccess, OnDelegateReceiveGIFT_BUYSuccess;
inline Notification<const PROTO_MYSTERY_GIFT::TSCM_MYSTERY_GIFT_BUY&>
    OnDelegateReceiveGIFT_BUY;   // whether it may be bought
}
