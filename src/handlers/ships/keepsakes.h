// Exclusive equipment, which the servers call keepsakes: what a ship has, and how far she is with the tasks for it.
#pragma once
#include "engine/lang.h"

namespace PROTO_KEEPSAKE {
struct TSCM_TASK_INFO;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_KEEPSAKE::TSCM_TASK_INFO&> OnReceiveServerExclusiveTaskInfo;
inline Notification<> OnReceiveServerExclusiveKeepsakeInfo;

void SendServerTaskInfo(std::uint32_t ship, std::uint32_t checkType);
void SendServerKeepsakeInfo(std::uint32_t ship);
void SendServerKeepsakeList();
}
