// The course of a battle: its data, ready, start, more time, the end.
#include "handlers/arena/session.h"

#include "battle/control/controller_manager.h"
#include "core/device/files.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;

inline namespace NetDataReceiver_Arena {
static void OnReceiveHandleArenaDataBegin() { OnReceiveArenaDataBegin(); }
static void OnReceiveHandleArenaDataEnd() {
  // Listeners hear of the end before Battle() does, so whatever they do in direct response is done
  // when LoadAreanDataEnd runs.
  OnReceiveArenaDataEnd();
  Battle().LoadAreanDataEnd();
}
static void OnReceiveHandleArenaReady(const TSM_READY& msg) { Battle().PlayerGameReady(int(msg.Waittime)); }
static void OnReceiveHandleArenaStart(const TSM_START& msg) {
  // The stamps are widened to 64 bits, and GameTimeAdd takes the same pair when time is added
  // later.
  Battle().PlayerGameStart(msg.DurationTime, std::int64_t(msg.starttimestamp), std::int64_t(msg.timestamp));
}
static void OnReceiveHandleBattleTime(const TSM_ADD_BATTLETIME& msg) {
  Battle().GameTimeAdd(msg.add_time, std::int64_t(msg.starttimestamp), std::int64_t(msg.timestamp));
}
// Being sent back to the room ends the battle through PlayerGameEnd; the victorious side comes
// separately, through SetVictoryCamp.
static void OnReceiveHandleReturnToDepot() { Battle().PlayerGameEnd(0); }
static void OnReceiveHandleFinishShow(const TSM_SEND_VICTORY_CAMP& msg) { Battle().SetVictoryCamp(msg); }
static void OnReceiveHandleServerPong(const PROTO_ACTION::TSM_POING& msg) { OnReceiveServerPongCallback(msg); }

void SendToServerArenaLoadFinished() {
  // Full progress and the completed flag go out in one message, so this is to be called once
  // loading is really over, not along the way.
  Send(PROTO_ARENA_LOADING::CM_LOADING_PROCESS, {.procees = 100, .completed = true});
}
void SendToServerQuiteArena() { Send(CM_QUIT); }

// Handlers for messages whose content isn't needed take no parameter; the table accepts both
// kinds.
const Handlers kArenaSession{
    {SM_INIT_BEGIN, OnReceiveHandleArenaDataBegin},
    {SM_INIT_END, OnReceiveHandleArenaDataEnd},
    {SM_READY, OnReceiveHandleArenaReady},
    {SM_START, OnReceiveHandleArenaStart},
    {SM_ADD_BATTLETIME, OnReceiveHandleBattleTime},
    {SM_GOROOM, OnReceiveHandleReturnToDepot},
    {SM_SEND_VICTORY_CAMP, OnReceiveHandleFinishShow},
    {PROTO_ACTION::SM_PONG, OnReceiveHandleServerPong},
};
}
