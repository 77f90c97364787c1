// The player's rank of nobility and the ranking of all: Datas<Nobility>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveServerPEERAGE_INFO, OnReceiveServerPEERAGE_RANK;

void SendPeerageGetReward(std::uint32_t rank);
void OnSendToServerPEERAGE_RANK(std::uint32_t first, std::uint32_t last);
}
