// Looking on at a battle that another player fights.
#pragma once
#include <string>

inline namespace NetDataReceiver_Depot {
void SendToServerFriendWatchGame(const std::string& roleID, int watchType);   // EWatchType
}
