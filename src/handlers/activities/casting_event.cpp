// Keeps how far the ship is, and what the player gave and took.
#include "handlers/activities/casting_event.h"

#include "core/doors/toasts.h"
#include "data/global/activities/casting_event.h"
#include "handlers/activities/activities.h"
#include "handlers/send_and_wait.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "net/codec/handlers.h"
using namespace PROTO_CASTING_WARSHIPS;

// The progress of the ship, the player's own contribution and the records of taken awards are
// copied from server messages into Datas<CastingEvent>(), each followed by its notification.
// Requests to give an item or take an award don't touch that state; it changes when the server
// reports back.
inline namespace NetDataReceiver_Depot {
static void OnReceiveTotalContribute(const TSM_TOTAL_CONTRIBUTE& msg) {
  Datas<CastingEvent>().stage = msg.stage;
  Datas<CastingEvent>().stageContribute = msg.stage_contribute;
  OnDelegateReceiveTotalContribute();
}
static void OnReceiveOwnContribute(const TSM_OWN_CONTRIBUTE& msg) {
  Datas<CastingEvent>().ownContribute = msg.contribute;
  OnDelegateReceiveOwnContribute();
}
// Nothing is stored here: the message itself goes to the listeners, and the stage in the store
// moves with TSM_TOTAL_CONTRIBUTE.
static void OnReceiveStageLevelUp(const TSM_STAGE_LEVEL_UP& msg) { OnDelegateReceiveStageLevelUp(msg); }
static void OnReceiveAwardRecord(const TSM_GET_AWARD_RECORD& msg) {
  Datas<CastingEvent>().takenStages = msg.stage_draw_mark;
  Datas<CastingEvent>().takenRewards = msg.contribute_draw_mark;
  OnDelegateReceiveAwardRecord();
}
static void OnReceiveAwardError(const PROTO_CASTING_WARSHIPS::TSM_ERROR& msg) { ForceErrorMsg(msg.code); }
// Keeps no state of its own, but has the list of activities sent anew.
static void OnReceiveOpenCastingShip() { SendToServerHeadActivityList(); }

void SendToServerAskBaseData() { SendAndWait(CM_ASK_BASE_DATA); }
void SendToServerAskContributeItem(int item, std::uint32_t count) {
  // The item becomes unsigned, so it must not be negative: -1 would go out as 4294967295. The same
  // holds for the stage and the award below.
  SendAndWait(CM_AKS_CONTRIBUTE_ITEM, {.item_id = std::uint32_t(item), .count = count});
}
void SendToServerGetStageAward(int stage) { SendAndWait(CM_GET_STAGE_AWARD, {.get_stage = std::uint32_t(stage)}); }
void SendToServerGetPlayerContributeAward(int award) {
  SendAndWait(CM_GET_PLAYER_CONTRIBUTE_AWARD, {.get_award_id = std::uint32_t(award)});
}
void SendToServerOpenUI() { Send(CM_OPEN_UI); }
void SendToServerCloseUI() { Send(CM_CLOSE_UI); }

// The four requests made with SendAndWait may end in different answers, so each of those rows
// hides the waiting, and so does the error.
const Handlers kCastingEvent{
    {SM_TOTAL_CONTRIBUTE, OnReceiveTotalContribute, HideWaiting},
    {SM_OWN_CONTRIBUTE, OnReceiveOwnContribute, HideWaiting},
    {SM_STAGE_LEVEL_UP, OnReceiveStageLevelUp, HideWaiting},
    {SM_GET_AWARD_RECORD, OnReceiveAwardRecord, HideWaiting},
    {SM_OPEN_CASTING_WARSHIPS, OnReceiveOpenCastingShip},
    {PROTO_CASTING_WARSHIPS::SM_ERROR, OnReceiveAwardError, HideWaiting},
};
}
