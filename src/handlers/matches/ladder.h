// The ladder of ranked battles.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveLadderFightCount;   // Datas<Season>().LadderFightCount is new
void SendToServerAskLadderFightCountMiniseason();
}
