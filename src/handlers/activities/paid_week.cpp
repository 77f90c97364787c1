/*
 * Asks the server about a recharge and login event and its gifts, then turns the replies into
 * stored data and notifications. Requests go through SendAndWait, and each handler in the table is
 * paired with HideWaiting, so an error ends the wait just as a good answer does. The replies that
 * carry state write to Datas<Activities>() before they notify, so listeners already read the new
 * values.
 */
#include "handlers/activities/paid_week.h"

#include "core/doors/toasts.h"
#include "data/global/activities/activity_entries.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_RECHARGE_LOGIN.h"
using namespace PROTO_RECHARGE_LOGIN;

inline namespace NetDataReceiver_Depot {
void SendToServerRechargeLoginInfo(std::uint32_t activity) {
  SendAndWait(CM_RECHARGE_LOGIN_INFO, {.ActivityID = activity});
}
void SendToServerRechargeLoginGetReward(std::uint32_t day, bool isPaid) {
  SendAndWait(CM_RECHARGE_LOGIN_GET_REWARD, {.RechargeLoginStdID = day, .IsPayReward = isPaid});
}

static void OnReceiveServerRechargeLoginInfo(const TSM_RECHARGE_LOGIN_INFO& msg) {
  Datas<Activities>().SetRechargeLoginInfo(msg);
  OnDelegateReceiveRechargeLoginInfo();
}
static void OnReceiveRechargeLoginGetReward(const TSM_RECHARGE_LOGIN_GET_REWARD& msg) {
  Datas<Activities>().UpdateRechargeLoginInfo(msg.RewardStatus);
  OnDelegateReceiveRechargeLoginInfo();
}
static void OnReceiveRechargeLoginCheckBuy(const TSM_RECHARGE_LOGIN_CHECK_BUY& msg) {
  // A reply with either flag false is dropped without a word to listeners, so they may take this
  // notification as leave to start the payment.
  if (msg.IsPayReward && msg.CanBuy) OnDelegateReceiveRechargeLoginCheckBuy(msg.RechargeLoginStdID);
}
static void OnReceiveRechargeLoginError(const TSM_RECHARGE_LOGIN_ERROR& msg) { ShowErrorMsg(msg.Error); }

const Handlers kPaidWeek{{SM_RECHARGE_LOGIN_INFO, OnReceiveServerRechargeLoginInfo, HideWaiting},
                         {SM_RECHARGE_LOGIN_GET_REWARD, OnReceiveRechargeLoginGetReward, HideWaiting},
                         {SM_RECHARGE_LOGIN_CHECK_BUY, OnReceiveRechargeLoginCheckBuy, HideWaiting},
                         {SM_RECHARGE_LOGIN_ERROR, OnReceiveRechargeLoginError, HideWaiting}};
}
