// Purchases with real money: Pay(product) from a button, and nothing else. The servers send what was bought.
#pragma once
#include "engine/lang.h"

namespace PROTO_RECHARGE {
struct TItemInfo;
}

// `product` is a record of Datas<Recharge>(); its button says PriceText(*product). Taps that come too soon are refused.
void Pay(const Ref<PROTO_RECHARGE::TItemInfo>& product);

// Offers that the server must allow before they are paid: their screens ask in their module's way,
//   if (MayAskToBuy()) Send(CM_PACK_BUY, …);
// and its answer, which names what it is about, goes to PayAllowed.
bool MayAskToBuy();   // false: another answer is due, and the player reads that
void PayAllowed(bool isAllowed,
                const Ref<PROTO_RECHARGE::TItemInfo>& product);   // product none: the store hasn't got it

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveRechargeItems;        // what is on offer
inline Notification<> OnReceiveRechargeItemStatus;   // whether it was bought before
}
