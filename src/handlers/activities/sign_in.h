// The daily sign-in, and what a month of it brings.
#pragma once
#include "engine/lang.h"

namespace PROTO_SIGN_IN {
struct TSM_UPDATE_INFO;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnReceiveSigninInfo, OnReceiveUpdateMonthSign;
inline Notification<const PROTO_SIGN_IN::TSM_UPDATE_INFO&> OnReceiveUpdateSignin;   // a day has changed

void SendToServerHeadSionin();   // today's
void SendToServerMonthSignInGet(std::uint32_t signCount);
void SendToServerAskSignginData();
}
