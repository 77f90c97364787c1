// The subscription, which pays something every day: Datas<Funds>().mSubcriptionStatus and mSubcriptionReward.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> DelegateOnReceiveSubcriptionStatus, DelegateOnReceiveSubcriptionReward;
}

void SendToServerSubcriptionOpen();   // asks for both
void SendToServerSubcriptionGetReward(std::uint32_t index);
