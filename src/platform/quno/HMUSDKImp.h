// The class "QunoGameSDK" on the platform's side. It gets texts as they are and callbacks as numbers, and calls one by
// reporting `number|["type","status","data"]` to "OpenHarmonyJSCallback". Without such a class nothing is called.
#pragma once
#include <functional>

#include "platform/quno/records.h"

namespace qunousdk::HMUSDKImp {
using Reply = std::function<void(const std::string& type, const std::string& status, const std::string& data)>;

void InitIPA(const std::string& productId, const std::string& productKey, const Reply& reply);
void Login(const Reply& reply);
void switchAccount(const Reply& reply);
void SavePlayerInfo(const QunoUsdkRoleReport& report, const Reply& reply);
void StartPurchaseOnUI(const std::string& payrole, const Reply& reply);
void LogOut(const Reply& reply);
void UsdkKickOff(const std::string& message);
void GetProtocolResult(const Reply& reply);
void usdkHmUnbind();
void OpenBrowser(const std::string& openId, const Reply& reply);
void Quit();
}
