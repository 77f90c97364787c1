// The egg that lies in the lobby: Datas<DailyGains>().ColorEggInfo.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveEggInfo;   // it is known, or was opened

void SendToServerEggInfo();
void SendToServerOpenEgg();
}
