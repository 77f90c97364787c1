// The publisher's web service: where it is, how it wants to be asked, and who asks. The services "quno.service",
// "quno.test" and "quno.pages" name its hosts.
#pragma once
#include <functional>

#include "engine/device/web_requests.h"
#include "platform/quno/records.h"

namespace qunousdk {
enum Endpoint {
  QunoUSDKInit,
  QunoUSDKSplash,
  QunoUSDKLogin,
  QunoUSDKRoleAttr,
  QunoUSDKOrder,
  QunoUSDKSteamCallback,
  CallbackHarmonyUrl
};
std::string AddressAt(const std::string& base, Endpoint endpoint);   // of a server that isn't named

// All are empty while their host isn't named.
namespace QunoUSDKNetDataApi {
inline bool IsTest = false;     // the test host
inline bool IsGlobal = false;   // orders from abroad
std::string AddressOf(Endpoint endpoint);
std::string GetQunoUSDKProtocolUrl();   // pages, for a browser
std::string GetQunoUSDKPayUrl();
std::string GetQunoUSDKLoginUrl();
}

namespace AsyncHttp {
// Told on the main thread, and only when the service answered; a failure stands in the log.
using AsyncCall = std::function<void(int status, const std::string& body)>;
void GetJSON(const std::string& uri, const nlohmann::ordered_json& params, const AsyncCall& answered,
             const FormFields& query = {});
std::string CommonEncodingStringWithDic(const nlohmann::ordered_json& params);   // a signed form
}
}
