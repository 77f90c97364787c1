// The pack that is on offer after a promotion: Datas<Gifts>().NowLevelUpPackData.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveRankPromotionPack_UPDate;
}
