// The special tasks of the day.
#pragma once
#include "engine/lang.h"

namespace PROTO_SPECIALTASK {
struct TSM_SPECIALTASK_UPDATE;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveServerSpecialTaskListUpdate, OnReceiveServerSpecialFreshInfoUpdate;
inline Notification<const PROTO_SPECIALTASK::TSM_SPECIALTASK_UPDATE&> OnReceiveServerSpecialTaskUpdate;

void SendToServerSpecoalTaskReFresh(const std::string& task);   // another one in its place
void SendToServerSpecialGetReward(const std::string& task);
}
