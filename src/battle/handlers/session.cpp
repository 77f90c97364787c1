// The course of a battle: its data, ready, start, more time, the end.
#include "battle/handlers/session.h"

#include "battle/control/controller_manager.h"
#include "battle/handlers/tower.h"
#include "battle/ships/PlayerShipController.h"
#include "core/device/files.h"
#include "core/doors/battle.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/server_log.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/WARSHIP.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_LOGIC;
using namespace WARSHIP;

inline namespace NetDataReceiver_Arena {
static void OnReceiveHandleArenaDataEnd() {
  // The order matters: listeners of the second notification count on the stage having heard the
  // first.
  OnReceiveArenaDataEnd();
  OnReceiveBattleInfoArenaDataEnd();
}
static void OnReceiveHandleArenaReady(const TSM_READY& msg) { Battle().PlayerGameReady(int(msg.Waittime)); }
static void OnReceiveHandleArenaStart(const TSM_START& msg) {
  // The duration goes on as it came, and both timestamps are widened to 64 bits, as for added time
  // below.
  Battle().PlayerGameStart(msg.DurationTime, std::int64_t(msg.starttimestamp), std::int64_t(msg.timestamp));
}
static void OnReceiveHandleBattleTime(const TSM_ADD_BATTLETIME& msg) {
  Battle().GameTimeAdd(msg.add_time, std::int64_t(msg.starttimestamp), std::int64_t(msg.timestamp));
}
static void OnReceiveHandleReturnToDepot() { Battle().PlayerGameEnd(0); }
static void OnReceiveHandleFinishShow(const TSM_SEND_VICTORY_CAMP& msg) { Battle().SetVictoryCamp(msg); }
// The first battle of a new player stops while something is explained.
static void OnReceiveGuideBattleState(const TSM_BATTLE_STATE& msg) {
  // Of the states the server sends, FightReady alone has an effect, and that just in the new
  // player's guide battle.
  const auto status = BattleSceneStatus_t(msg.state);
  if (Datas<Arena>().ArenaBattleMode() != emBattleType_NewPlayerGuide || status != BattleSceneStatus_FightReady) return;
  const auto ship = PlayerShipController::GetMainPlayerController();
  // A dead ship is left alone, and so is one that is merely watched; GameWatch keeps a spectator
  // from stopping her.
  if (ship && !ship->IsDie() && !Datas<Arena>().GameWatch) ship->OnStopMove();
}
static void OnReceiveUpdateBattleState(const TSM_UPDATE_BATTLE_STATUS& msg) {
  const bool isOpen = msg.BattleStatus == BattleSceneStatus_RollReward;
  // Old reports are cleared before the rolls are shown, so that a new opening does not begin with
  // those of the last one. When the status is another, the list is kept and the rolls are just
  // hidden.
  if (isOpen) Datas<RollRewards>().RollReportFromList.clear();
  ShowRollRewards(isOpen);
}
static void OnReceiveHandleArenaLog(const TSM_ARENA_LOG& msg) {
  GameUtil::SaveServerLogToFile(msg.log_content.Get(), std::int64_t(msg.time));
}
// Nothing is worked out here: the pong goes unchanged to whoever listens to the callback.
static void OnReceiveHandleServerPong(const PROTO_ACTION::TSM_POING& msg) { OnReceiveServerPongCallback(msg); }

void SendToServerArenaLoadFinished() {
  // Sends the final state in one message, 100 together with completed, so it must be called when
  // loading is over and not for steps on the way.
  Send(PROTO_ARENA_LOADING::CM_LOADING_PROCESS, {.procees = 100, .completed = true});
}
void SendToServerQuiteArena() { Send(CM_QUIT); }
void SendToServerOverArena() { Send(CM_OVER); }
void OnSendToServerBattleSuspend(std::uint32_t state) { Send(CM_SUSPEND, {.state = state}); }
// The ids go out as one list in one message, in the order given.
void OnSendToServerCampReport(const List<std::uint32_t>& ids) { Send(CM_CAMP_REPORT, {.ReportID = ids}); }

// Joins server messages to the handlers above. SM_INIT_END and SM_GOROOM have handlers that take
// no message, as nothing in it is read. The pong belongs to another protocol, so its name is
// written out in full.
const Handlers kArenaSession{
    {SM_INIT_END, OnReceiveHandleArenaDataEnd},
    {SM_READY, OnReceiveHandleArenaReady},
    {SM_START, OnReceiveHandleArenaStart},
    {SM_ADD_BATTLETIME, OnReceiveHandleBattleTime},
    {SM_GOROOM, OnReceiveHandleReturnToDepot},
    {SM_SEND_VICTORY_CAMP, OnReceiveHandleFinishShow},
    {SM_ARENA_SKILL_END, AskForSkillOffer},
    {SM_BATTLE_STATE, OnReceiveGuideBattleState},
    {SM_UPDATE_BATTLE_STATUS, OnReceiveUpdateBattleState},
    {SM_ARENA_LOG, OnReceiveHandleArenaLog},
    {PROTO_ACTION::SM_PONG, OnReceiveHandleServerPong},
};
}
