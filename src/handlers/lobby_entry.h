// From the lobby's door to the player's data.
#pragma once
#include "engine/lang.h"

namespace PROTO_ROOM_MAIN {
struct TSM_WAIT;
}

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_ROOM_MAIN::TSM_WAIT&> OnReceiveServerLoginWait;
inline Notification<> OnReceiveDepotServerBegin, OnReceiveDepotServerEnd, OnReceiveDepotServerEndNext;

void SendToServerClientReady();                         // the server pushes the player's data then
}
