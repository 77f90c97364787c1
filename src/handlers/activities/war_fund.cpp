/*
 * Sends the request to raise war funds and passes on what comes back. The count message is stored
 * whole before its listeners are told, while the result of a single raise goes straight to them
 * and isn't kept here.
 */
#include "handlers/activities/war_fund.h"

#include "core/doors/toasts.h"
#include "data/global/player/daily_gains.h"
#include "messages/PROTO_SUPPLIES.h"
#include "net/codec/handlers.h"
using namespace PROTO_SUPPLIES;

inline namespace NetDataReceiver_Depot {
void SendToServerRaiseWarFund() { Send(CM_RAISE); }

static void OnReceiveRaiseInfo(const TSM_RAISE_COUNT& msg) {
  Datas<DailyGains>().RaiseWarFundInfo = msg;
  OnDelegateReceiveRaiseInfo();
}
// It goes on by reference, so a listener that needs it later must copy it.
static void OnReceiveRaiseMultiple(const TSM_MULTIPLE& msg) { OnDelegateReceiveRaiseMultiple(msg); }
static void OnReceiveRaiseError(const PROTO_SUPPLIES::TSM_ERROR& msg) { ShowErrorMsg(msg.error); }

const Handlers kWarFund{{SM_RAISE_COUNT, OnReceiveRaiseInfo},
                        {SM_MULTIPLE, OnReceiveRaiseMultiple},
                        {PROTO_SUPPLIES::SM_ERROR, OnReceiveRaiseError}};
}
