// The course of a battle, for the stage that shows it.
#pragma once
#include "engine/lang.h"

namespace PROTO_ACTION {
struct TSM_POING;
}

inline namespace NetDataReceiver_Arena {
inline Notification<> OnReceiveArenaDataBegin,
    OnReceiveArenaDataEnd;   // ships, flags and the rest are here at the second
inline Notification<const PROTO_ACTION::TSM_POING&> OnReceiveServerPongCallback;

void SendToServerArenaLoadFinished();   // the scene stands
void SendToServerQuiteArena();          // the player leaves early
}
