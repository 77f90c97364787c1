// Keeps how far the player is in the handbook.
#include "handlers/guides/handbook.h"

#include "core/doors/toasts.h"
#include "data/global/guides/handbook.h"
#include "messages/PROTO_MANUAL.h"
#include "net/codec/handlers.h"
using namespace PROTO_MANUAL;

// Feeds the handbook's messages into Datas<Handbook>() and then tells the screens. The
// notifications carry no data, so a listener reads the store, which is why storing comes first in
// each handler. The senders only ask; progress and awards change here when the server answers.
inline namespace NetDataReceiver_Depot {
static void OnReceiveManualInfo(const TSM_SM_MANUALINFO& msg) {
  Datas<Handbook>().SetManualInfo(msg);
  OnDelegateReceiveManualInfo();
}
static void OnReceiveManualAwardTaskInfo(const TSM_TASK_UPDATE& msg) {
  Datas<Handbook>().UpdateManualTask(msg);
  OnDelegateReceiveManualTaskUpdate();
}
static void OnReceiveManualAwardUpdate(const TSM_GETAWARDSTTUS& msg) {
  Datas<Handbook>().UpdateManualAward(msg);
  OnDelegateReceiveManualAwardUpdate();
}
static void OnReceiveManualAwardStatusInfo(const TSM_AllGETAWARDSTTUS& msg) {
  Datas<Handbook>().SetManualAwardInfo(msg);
  // Raises the same notification as the full info does, so one listener redraws for both.
  OnDelegateReceiveManualInfo();
}
// A refusal is only shown: nothing is stored and no notification goes out.
static void OnReceiveManualError(const TSM_MANUAL_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendServerGetManualInfo() { Send(CM_MANUALINFO); }
void SendServerOpenManualInfo(int section) { Send(CM_OPENMANUALINFO, {.manualid = std::uint32_t(section)}); }
void SendServerGetManualAward(int type, int section) {
  // The server gets the section as an unsigned number, so a negative one would arrive as a very
  // large one.
  Send(CM_GETAWARD, {.manualid = std::uint32_t(section), .awardtype = EmAwardType(type)});
}

const Handlers kHandbook{{SM_MANUALINFO, OnReceiveManualInfo},
                         {SM_TASK_UPDATE, OnReceiveManualAwardTaskInfo},
                         {SM_GETAWARDSTTUS, OnReceiveManualAwardUpdate},
                         {SM_AllGETAWARDSTTUS, OnReceiveManualAwardStatusInfo},
                         {SM_MANUAL_ERROR, OnReceiveManualError}};
}
