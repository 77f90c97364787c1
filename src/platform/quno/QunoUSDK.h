// What a game asks of the publisher's wrapper. Answers and news come to the listener.
//   QunoUSDK::initWithQunoUSDK({.usdkProductId = "7"});
//   WhileShown mLogins{this, &EventHandle::OnLogin, QunoUSDKListener::usdk_onLoginCallBack};
// Logins and payments begin on the platform's side: here they are only heard of.
#pragma once
#include "engine/lang/notification.h"
#include "platform/quno/HMUSDKImp.h"

namespace qunousdk::QunoUSDKListener {
using Told = Notification<QunoUSDKResult, const std::string&>;
inline Told usdk_onInitCallBack, usdk_onAgreeCallBack, usdk_logoutcallback, Usdk_KickOffCallBack, usdkLogoutOffCallBack,
    usdk_OnqueryOwnedPurchases, usdk_GetProtocolResult, usdkunBindCallBack, usdkOpenBrowser;
inline Notification<QunoUSDKResult, const UserInfo&, const std::string&> usdk_onLoginCallBack;   // empty: nobody is in
inline Notification<QunoUSDKResult, const QunoUPaymentOrder&, const std::string&> usdk_onPayCallBack;
}

namespace qunousdk::QunoUSDK {
void initWithQunoUSDK(const QunoUProject& project);
QunoUProject Project();   // what it lacks stands in the services "quno.product" and "quno.key"
void SavePlayerInfo(const QunoUsdkRoleReport& report, const HMUSDKImp::Reply& reply);
void LogOut();
void UsdkKickOff(const std::string& message);
void GetProtocolResult();   // what the player agrees to, as JSON
void Unbind();
void OpenBrowser(const std::string& openId);
void quit();
}
