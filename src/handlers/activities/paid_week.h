// An event with a gift for each day, and a second one for whoever buys it. What is taken stands in
// Datas<Activities>().LoginRechargeInfo.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveRechargeLoginInfo;                    // also when one day has changed
inline Notification<std::uint32_t> OnDelegateReceiveRechargeLoginCheckBuy;   // the gift of that day may be paid now

void SendToServerRechargeLoginInfo(std::uint32_t activity);
void SendToServerRechargeLoginGetReward(std::uint32_t day, bool isPaid);   // the id of its row
}
