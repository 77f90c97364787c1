/*
 * Keeps the sign-in calendars and the month's state as the server sends them, and sends the
 * player's own requests. The full info files each calendar under its SignInType, and a later
 * update changes one day inside the calendar found by that type. Data is stored before listeners
 * are notified.
 */
#include "handlers/activities/sign_in.h"

#include "core/doors/toasts.h"
#include "data/global/activities/sign_in.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_SIGN_IN.h"
using namespace PROTO_SIGN_IN;

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleSigninInfo(const TSM_SIGNIN_INFO& msg) {
  for (const auto& calendar : msg.SignInData) Datas<SignIn>().AddSignInData(calendar->SignInType, calendar);
  OnReceiveSigninInfo();
}
static void OnReceiveHandleUpdateSignin(const TSM_UPDATE_INFO& msg) {
  if (const auto calendar = Datas<SignIn>().GetSignInDataByIndex(msg.SignInType)) {
    calendar->Is_SignIn = msg.Is_SignIn;
    // Days count from 1 and places from 0, so day 1 goes to place 0. Day 0 would wrap to a huge
    // number, which the size test below rejects.
    const std::size_t place = std::size_t(msg.Data->CurDay - 1);
    if (place < calendar->Data.size()) calendar->Data[place] = msg.Data;
  }
  // Listeners get the message even when no calendar of that type is stored.
  OnReceiveUpdateSignin(msg);
}
static void OnReceiveHandleUpdateMonthSign(const TSM_UPDATE_MONTH_SIGN& msg) {
  Datas<SignIn>().MonthSignInfo = msg.MonthSign;
  OnReceiveUpdateMonthSign();
}
static void OnReceiveHandleSigninError(const PROTO_SIGN_IN::TSM_ERROR& msg) { ShowErrorMsg(msg.error_code); }

void SendToServerHeadSionin() { SendAndWait(CM_SIGNIN, {.type = ESignInType_Common}); }
void SendToServerMonthSignInGet(std::uint32_t signCount) { SendAndWait(CM_MONTH_GET, {.SignCount = signCount}); }
void SendToServerAskSignginData() { Send(CM_ASK_SIGNIN_DATA); }

const Handlers kSignIn{{SM_SIGNIN_INFO, OnReceiveHandleSigninInfo, HideWaiting},
                       {SM_UPDATE_SIGNIN, OnReceiveHandleUpdateSignin, HideWaiting},
                       {SM_UPDATE_MONTH_SIGN, OnReceiveHandleUpdateMonthSign, HideWaiting},
                       {PROTO_SIGN_IN::SM_ERROR, OnReceiveHandleSigninError, HideWaiting}};
}
