// Looking on at a battle that another player fights.
#pragma once
#include <cstdint>
#include <string>

inline namespace NetDataReceiver_Depot {
void SendToServerFriendWatchGame(const std::string& roleID, int watchType);   // EWatchType
void SendToServerWatchGameBattle(const std::string& battle, const std::string& ip, std::uint32_t port, int watchType);
}
