// Rewards for a new role's first eight days.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveServer8DayTaskInfo;   // which day it is
}

void SendToServer8DayTaskInfo();   // asks for the day, and for its tasks
void SendToServer8DayReward(std::uint32_t task);
