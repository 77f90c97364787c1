// The player's tasks, and the points for what he does each day.
#pragma once
#include "engine/lang.h"

namespace PROTO_TASK {
struct TSM_STATUS;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveTaskListCallback, OnDelegateReceiveLiveness;
inline Notification<const PROTO_TASK::TSM_STATUS&> OnDelegateReceiveTaskUpdateStatus;

void OnSendToServerGetTaskList(bool showWait);
void OnSendToServerNewPlayer();
void OnSendToServerTaskGetRewards(std::uint32_t taskId);
void OnSendToServerTaskLivenessReward(std::uint32_t id);   // of the box
}
