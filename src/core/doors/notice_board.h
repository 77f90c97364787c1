// The notice board, which the lobby's server fills.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
void SendToServerHeadGameNotice();   // asks what hangs there
inline Notification<> DelegateOnReceiveActivityNotice;
}
