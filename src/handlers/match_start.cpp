// Tells the stage that leads into the battle.
#include "handlers/match_start.h"

#include "messages/PROTO_MATCH.h"
#include "net/codec/handlers.h"
using namespace PROTO_MATCH;

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleMatchStart(const TSM_ROOM_MATCH_START& msg) { OnGameMatchStart(msg); }

const Handlers kMatchStart{
    {SM_ROOM_MATCH_START, OnReceiveHandleMatchStart},
};
}
