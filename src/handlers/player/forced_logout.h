// The lobby server sends the player away: he was removed, logged in elsewhere, or his role was frozen.
#pragma once
#include <string>

inline namespace NetDataReceiver_Depot {
void SendToServerFreezeRole(const std::string& roleId);   // the player gives the role up
}
