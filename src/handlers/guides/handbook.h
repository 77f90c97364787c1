// The handbook: what the lobby server says of the player's section and its awards, and what the client asks of it.
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveManualInfo, OnDelegateReceiveManualTaskUpdate,
    OnDelegateReceiveManualAwardUpdate;

void SendServerGetManualInfo();
void SendServerOpenManualInfo(int section);             // of StdManual: begins a chapter
void SendServerGetManualAward(int type, int section);   // ManualAward
}
