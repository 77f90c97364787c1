// Offers that are advertised by pictures: Datas<RechargeAds>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateOnReceiveRechargeAdInfo;   // one was bought, or may be bought again
}

namespace PROTO_RECHARGE {
struct TItemInfo;
}
Ref<PROTO_RECHARGE::TItemInfo> ProductOfAdvert(std::uint32_t advert);   // none: the picture sells nothing
void BuyByAdvert(std::uint32_t advert);                                 // asks for it; the answer pays
