// What is on: activities, the notice board, and pages that a login shows.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveActivityEntry, OnReceiveActivityMainUIEntry, OnReceiveDiggerActivityData;
inline Notification<> DelegateOnReceiveActivityNotice;

void SendToServerHeadActivityList();
void SendToServerHeadGameNotice();
void SendToServerJumpPhoto();
void SendToServerPushMessage();
}
