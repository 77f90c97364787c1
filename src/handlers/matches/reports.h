// What the client reports of itself; the lobby server doesn't answer.
#pragma once
#include <cstdint>
#include <string>

inline namespace NetDataReceiver_Depot {
void SendServerCertification();   // the platform knows the player's real name: he gets a reward
// When the player left a battle, when its report came (0: never) and when he was back, in Unix seconds.
void SendServerBattleReportTimeOut(int quit, int report, int back);
void SendToServerPushToken(const std::string& mark, const std::string& token);   // mark: whose service it is for
}
