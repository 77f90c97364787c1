// Keeps the callbacks, and hears what nobody asked for.
#include "platform/quno/HMUSDKImp.h"

#include <nlohmann/json.hpp>

#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "platform/native_class.h"
#include "platform/platform_messages.h"
#include "platform/quno/QunoUSDK.h"
#include "platform/quno/replies.h"

namespace qunousdk {
// Calls the script class on the platform's side and brings its answers back to the right function.
// A reply is stored in sCallbacks and only its place is sent along; the platform returns that
// number with three texts, which HearCallback unpacks and passes on. News that can come many times
// uses Standing, with one lasting callback for each handler, and goes on to QunoUSDKListener.
static constexpr NativeClass kScript("QunoGameSDK");

template <class... Values>
static void CallScript(const char* method, const Values&... values) {
  // Asked anew at each call. Without an instance the call ends in the log, and a reply already
  // stored for it is not called.
  if (kScript.Ask<bool>("getInstance")) return kScript.Do(method, values...);
  LogWarn(App, "the platform has no wrapper for {0}", method);
}

// Callbacks

static List<HMUSDKImp::Reply> sCallbacks;   // a callback's number is its place
static std::int32_t Callback(const HMUSDKImp::Reply& reply) {
  // The first reply gets 0. Entries are never taken out, since that would shift the numbers the
  // platform already holds.
  sCallbacks.push_back(reply);
  return std::int32_t(sCallbacks.size()) - 1;
}
static void HearCallback(const std::string& text) {
  const std::size_t bar = text.find('|');
  std::size_t number = 0;
  // In `2|["a","b","c"]` the bar is at 1 and the number is 2, which needs at least three stored
  // replies.
  if (bar == text.npos || !TryParse(text.substr(0, bar), number) || number >= sCallbacks.size())
    return LogWarn(App, "an answer to nothing that was asked");
  const nlohmann::json values = ParseJson(text.substr(bar + 1));
  // An empty list is passed over silently, one or two values are logged, and values after the
  // third are ignored.
  if (values.is_array() && values.empty()) return;
  if (!values.is_array() || values.size() < 3) return LogWarn(App, "an answer that can't be read");
  // The copy keeps the running function alive if a new request makes the list grow and move its
  // entries.
  const HMUSDKImp::Reply reply = sCallbacks[number];   // it may ask for more
  if (reply) reply(PlainText(values[0]), PlainText(values[1]), PlainText(values[2]));
}
const PlatformReceiver kCallbacks{"OpenHarmonyJSCallback", HearCallback};

// What the platform tells by itself once it was started, or the player is in

using Hear = void (*)(const std::string& data);
template <Hear hear>
static std::int32_t Standing() {   // the same one each time
  // Static within each instance of the template, so repeated logins send the same numbers and
  // don't lengthen the list.
  static const std::int32_t number = Callback([](const auto&, const auto&, const std::string& data) { hear(data); });
  return number;
}
static void HearAgreement(const std::string& data) {
  // The data isn't parsed: "true" anywhere in it counts as agreement.
  const bool isAgreed = data.find("true") != data.npos;
  QunoUSDKListener::usdk_onAgreeCallBack(isAgreed ? QunoUSDKResultSuccess : QunoUSDKResultFailed, data);
}
static void HearKickOff(const std::string& data) {
  QunoUSDKListener::Usdk_KickOffCallBack(QunoUSDKResultSuccess, data);
}
// With the notification as a template argument each one gets a function of its own, and so its own
// number from Standing. Data without a readable code is told to nobody.
template <QunoUSDKListener::Told& told>
static void HearResult(const std::string& data) {
  if (const auto answer = ReadReply(data)) told(answer->result, answer->Text("msg"));
}

// What it is asked

void HMUSDKImp::InitIPA(const std::string& productId, const std::string& productKey, const Reply& reply) {
  const nlohmann::ordered_json product{{"productId", productId}, {"productKey", productKey}};
  CallScript("InitUsdk", JsonText(product), Callback(reply), Standing<HearAgreement>());
}
void HMUSDKImp::Login(const Reply& reply) {
  // The script gets the numbers by position: the login's own answer, kick-off, logout from the
  // other side, unbinding.
  CallScript("LoginUsdk", Callback(reply), Standing<HearKickOff>(),
             Standing<HearResult<QunoUSDKListener::usdkLogoutOffCallBack>>(),
             Standing<HearResult<QunoUSDKListener::usdkunBindCallBack>>());
}
void HMUSDKImp::switchAccount(const Reply& reply) { CallScript("switchAccount", Callback(reply)); }
void HMUSDKImp::SavePlayerInfo(const QunoUsdkRoleReport& report, const Reply& reply) {
  CallScript("ReproRole", JsonText(JsonOf(report)), Callback(reply));
}
void HMUSDKImp::StartPurchaseOnUI(const std::string& payrole, const Reply& reply) {
  CallScript("PayOrderUsdk", payrole, Callback(reply));
}
void HMUSDKImp::LogOut(const Reply& reply) { CallScript("LogoutUsdk", Callback(reply)); }
void HMUSDKImp::UsdkKickOff(const std::string& message) { CallScript("UsdkKickOff", message); }
void HMUSDKImp::GetProtocolResult(const Reply& reply) { CallScript("GetProtocolResult", Callback(reply)); }
void HMUSDKImp::usdkHmUnbind() { CallScript("usdkHmUnbind"); }
void HMUSDKImp::OpenBrowser(const std::string& openId, const Reply& reply) {
  CallScript("OpenWebview", openId, Callback(reply));
}
void HMUSDKImp::Quit() { CallScript("Quit"); }
}
