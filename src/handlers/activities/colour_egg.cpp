// Asks for the egg, and keeps how often it was opened.
#include "handlers/activities/colour_egg.h"

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "data/global/player/daily_gains.h"
#include "messages/PROTO_COLOR_EGG.h"
#include "net/codec/handlers.h"
using namespace PROTO_COLOR_EGG;

// The server's record of the egg is kept in Datas<DailyGains>(), and OnReceiveEggInfo is raised
// both when it arrives and when the egg was opened. Requests go out without changing the record.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleEggInfo(const TSCM_EGG_INFO& msg) {
  Datas<DailyGains>().ColorEggInfo = msg.ColorEgg_info;
  OnReceiveEggInfo();
}
static void OnReceiveHandleOpenEgg(const TSCM_EGG_OPEN& msg) {
  // Without an earlier TSCM_EGG_INFO there may be no record to update, but listeners are still
  // told. The count is the server's own, not one added here.
  if (const auto egg = Datas<DailyGains>().ColorEggInfo) {
    egg->LastOpenedTime = msg.LastOpenedTime;
    egg->TodayOpendCount = msg.TodayOpendCount;
  }
  OnReceiveEggInfo();
}
static void OnReceiveHandleColorEggError(const TSCM_EGG_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendToServerEggInfo() { Send(CSM_EGG_INFO); }
void SendToServerOpenEgg() { Send(CSM_EGG_OPEN); }

const Handlers kColourEgg{
    {SCM_EGG_INFO, OnReceiveHandleEggInfo},
    {SCM_EGG_OPEN, OnReceiveHandleOpenEgg},
    {SCM_EGG_ERROR, OnReceiveHandleColorEggError, HideWaiting},
};
}
