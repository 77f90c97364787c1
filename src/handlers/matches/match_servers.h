// The servers on which a team's matches can be found.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveTeamMatchServerList;   // Datas<Team>().GetMatchServerList()
}
