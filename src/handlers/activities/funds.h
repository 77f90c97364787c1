// Funds that the player buys, and their tasks: Datas<Funds>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveFundList, OnDelegateReceiveFundUpdate, OnDelegateReceiveFundTaskList,
    OnDelegateReceiveFundBuyNumUpdate, OnDelegateReceiveFundBuyNumActiveUpdate;
}

void SendToServerFundBuy(std::uint32_t fund);
void SendToServerFundBuyNum(std::uint32_t fund);             // how many players have it
void SendToServerFundBuyNumActive(std::uint32_t activity);   // how many players have joined in
void SendToServerFundTaskReward(std::uint32_t fund, const std::string& taskId);
