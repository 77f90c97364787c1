// Rewards on the days after the first purchase: Datas<FirstRecharge>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveServerOnReciveTSCM_FIRST_RECHARGE_INFO;

void OnSendToServerFIRST_RECHARGE_GET_AWARD(std::uint32_t day);
}
