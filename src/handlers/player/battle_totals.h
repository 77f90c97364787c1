// What the lobby server counts of the player's battles. It all stands in Datas<BattleTotals>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveAdeptWarship;
void OnSendToServerQueryAdept();   // asks for the player's best ship
}
