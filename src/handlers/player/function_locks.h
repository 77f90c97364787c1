// Features that the servers close to a player, for a time or for good; and what operators do to others.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
void SendToServerChatSystemControl(const std::string& role, int lockType);   // for operators: ELockType
}
