// Tasks that belong to an activity, and cards that reward each day.
#pragma once
#include "engine/lang.h"

namespace PROTO_ACTIVITY_TASK {
struct TSM_LIST_ACT;
struct TTaskInfo;
}

enum class EActTaskHandle { Append, Update, Delete, UpdateStatus, UpdateProgress };

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_ACTIVITY_TASK::TSM_LIST_ACT&> OnReceiveServerActTask;
inline Notification<const Ref<PROTO_ACTIVITY_TASK::TTaskInfo>&, EActTaskHandle> OnReceiveServerActTaskHandle;

void SendToServerActTaskRewards(std::uint32_t taskId, const List<std::uint32_t>& indexs = {});

// Answers about cards come as TypeEvent<TSCM_ARC_INFO>() and its like.
void SendToServerCARD_LIST();
void SendToServerRECEIVE_REWARD_TRACK(std::uint32_t cardId);   // today's reward
}
