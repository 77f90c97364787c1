// Purchases with real money: Pay(product) from a button, and nothing else. The servers send what was bought.
#pragma once
#include "engine/lang.h"

namespace PROTO_RECHARGE {
struct TItemInfo;
}

// `product` is a record of Datas<Recharge>(); its button says PriceText(*product). Taps that come too soon are refused.
void Pay(const Ref<PROTO_RECHARGE::TItemInfo>& product);

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveRechargeItems;        // what is on offer
inline Notification<> OnReceiveRechargeItemStatus;   // whether it was bought before
}
