// What is on: activities, and pages that a login shows.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveActivityMainUIEntry, OnReceiveDiggerActivityData;

void SendToServerHeadActivityList();
}
