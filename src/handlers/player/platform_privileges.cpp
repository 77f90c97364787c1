/*
 * Passes two kinds of platform membership between the server and Datas<PlatformPrivileges>(). Each
 * refresh message replaces what is kept and then notifies the listeners, who read the data from
 * there. The requests return nothing themselves: what follows from them arrives as a refresh or an
 * error message.
 */
#include "handlers/player/platform_privileges.h"

#include "core/doors/toasts.h"
#include "data/global/player/platform_privileges.h"
#include "messages/PROTO_VIVUDEZBLUEVIP.h"
#include "messages/PROTO_VIVUDEZQGAMEGIFT.h"
#include "net/codec/handlers.h"
using namespace PROTO_VIVUDEZBLUEVIP;
using namespace PROTO_VIVUDEZQGAMEGIFT;

inline namespace NetDataReceiver_Depot {
static void OnReceiveBlueDiamondPowerOpen(const TSM_VIVUDEZBLUEVIP_REFRESHINFO& msg) {
  Datas<PlatformPrivileges>().SetBluePowerData(msg);
  OnReceivePlatformPrivileges();
}
// Only kept, without a notification: whoever shows the reminder has to look for it.
static void OnReceiveBlueDiamondRenewNotice(const TSM_VIVUDEZBLUEVIP_RENEWALSREMIND& msg) {
  Datas<PlatformPrivileges>().mRenewalReminder = msg;
}
static void OnReceiveQQGamePowerOpen(const TSM_VIVUDEZQGAMEGIFT_REFRESHINFO& msg) {
  Datas<PlatformPrivileges>().QQPowerData = msg;
  OnReceivePlatformPrivileges();
}

void SendToServerBlueDiamondPowerOpen() { Send(CM_VIVUDEZBLUEVIP_OPEN); }
void SendToServerBlueDiamondPowerGetReward(int package) {
  // The cast is needed because braces don't allow an int to narrow to an unsigned field.
  Send(CM_VIVUDEZBLUEVIP_GETAWARD, {.id = std::uint32_t(package)});
}
void SendToServerBlueDiamondRenew() { Send(CM_VIVUDEZBLUEVIP_RENEWALS); }
void SendToServerQQGamePowerOpen() { Send(CM_VIVUDEZQGAMEGIFT_OPEN); }
void SendToServerQQGamePowerGetReward(int package) {
  Send(CM_VIVUDEZQGAMEGIFT_GETAWARD, {.id = std::uint32_t(package)});
}

// Each protocol has its own error type, hence two lambdas that do the same. An error leaves the
// kept data as it was.
const Handlers kPrivileges{
    {SM_VIVUDEZBLUEVIP_REFRESHINFO, OnReceiveBlueDiamondPowerOpen},
    {SM_VIVUDEZBLUEVIP_RENEWALSREMIND, OnReceiveBlueDiamondRenewNotice},
    {SM_VIVUDEZBLUEVIP_ERROR, [](const TSM_VIVUDEZBLUEVIP_ERROR& msg) { ShowErrorMsg(msg.error); }},
    {SM_VIVUDEZQGAMEGIFT_REFRESHINFO, OnReceiveQQGamePowerOpen},
    {SM_VIVUDEZQGAMEGIFT_ERROR, [](const TSM_VIVUDEZQGAMEGIFT_ERROR& msg) { ShowErrorMsg(msg.error); }}};
}
