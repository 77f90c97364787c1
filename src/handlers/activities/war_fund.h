// Diamonds for gold, a few times a day. What the next time costs and brings stands in
// Datas<DailyGains>().RaiseWarFundInfo.
#pragma once
#include "engine/lang.h"

namespace PROTO_SUPPLIES {
struct TSM_MULTIPLE;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveRaiseInfo;
inline Notification<const PROTO_SUPPLIES::TSM_MULTIPLE&> OnDelegateReceiveRaiseMultiple;   // what one time brought

void SendToServerRaiseWarFund();
}
