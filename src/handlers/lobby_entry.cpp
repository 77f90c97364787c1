// The login queue, and both ends of the player's data.
#include "handlers/lobby_entry.h"

#include "messages/PROTO_ROOM_MAIN.h"
#include "net/codec/handlers.h"
using namespace PROTO_ROOM_MAIN;

// Passes the lobby's queue and data messages on as notifications and keeps no state of its own.
inline namespace NetDataReceiver_Depot {
void SendToServerClientReady() { Send(CM_READY); }

static void OnReceiveHandleReceiveLoginDepotWait(const TSM_WAIT& msg) { OnReceiveServerLoginWait(msg); }
static void OnReceiveHandleReceiveDepotDataBegin() { OnReceiveDepotServerBegin(); }
// Two notifications in a fixed order: listeners of the second can rely on those of the first
// having been called already.
static void OnReceiveHandleReceiveDepotDataEnd() {
  OnReceiveDepotServerEnd();
  OnReceiveDepotServerEndNext();
}

const Handlers kLobbyEntry{
    {SM_WAIT, OnReceiveHandleReceiveLoginDepotWait},
    {SM_DATA_BEGIN, OnReceiveHandleReceiveDepotDataBegin},
    {SM_DATA_END, OnReceiveHandleReceiveDepotDataEnd},
};
}
