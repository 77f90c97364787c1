// What the lobby server counts of the player's battles. It all stands in Datas<BattleTotals>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
void OnSendToServerQueryAdept();   // asks for the player's best ship
}
