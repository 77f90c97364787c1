// Passes on what is asked, and puts what the platform says into the callbacks' words.
#include "platform/quno/QunoUSDK.h"

#include "core/device/services.h"
#include "engine/lang.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
#include "platform/platform_messages.h"
#include "platform/quno/replies.h"
using nlohmann::ordered_json;

namespace qunousdk {
// Stands between the game and the platform's script class. Requests go on to HMUSDKImp, and their
// answers come back as JSON with a "code", which ReadReply turns into a result for
// QunoUSDKListener. Logins, payments and the start are reported by name instead, through the
// receivers in kReports, each with its own form of text. The one thing kept here is the project
// given at the start.
ordered_json JsonOf(const QunoUsdkRoleReport& report) {
  return {{"roleId", report.roleId},         {"roleName", report.roleName}, {"serverId", report.serverId},
          {"serverName", report.serverName}, {"level", report.level},       {"vipLevel", report.vipLevel},
          {"gold1", report.gold1},           {"gold2", report.gold2},       {"sumPay", report.sumPay}};
}

// Replies

std::optional<int> NumberIn(const ordered_json& fields, const char* name) {
  // An empty result stands alike for JSON that is no object, a missing field and one that doesn't
  // parse, so a caller can tell these from a real 0.
  int number = 0;
  const bool isThere = fields.is_object() && fields.contains(name) && TryParse(PlainText(fields[name]), number);
  return isThere ? std::optional(number) : std::nullopt;
}
// A missing field reads as empty text. The test comes first because a constant JSON object must
// not be indexed by a name it lacks; it is also false for anything but an object.
std::string ScriptReply::Text(const char* name) const { return fields.contains(name) ? PlainText(fields[name]) : ""; }
std::optional<ScriptReply> ReadReply(const std::string& data) {
  ordered_json fields = ParseOrderedJson(data);
  // Read before the fields are moved into the reply. Code 0 is a success and any other, say 3, a
  // failure, so a cancel never comes out of here.
  const auto code = NumberIn(fields, "code");
  if (!code) {
    LogWarn(App, "an answer of the platform without a code");
    return std::nullopt;
  }
  return ScriptReply{*code == 0 ? QunoUSDKResultSuccess : QunoUSDKResultFailed, std::move(fields)};
}

// What the game asks

static QunoUProject sProject;
void QunoUSDK::initWithQunoUSDK(const QunoUProject& project) {
  // Only stored; nothing is sent to the platform. Listeners hear of the start when "onInitSuccess"
  // or "onInitFaliure" is reported.
  sProject = project;
  LogInfo(App, "0[初始化SDK]    func:(initWithQunoUSDK) => usdkProductId:{0}", project.usdkProductId);
}
QunoUProject QunoUSDK::Project() {
  // Filled in on a copy, so sProject keeps what the game gave. Each field falls back by itself:
  // with only the id "7" given, "7" stays and the key comes from the services.
  QunoUProject project = sProject;
  if (project.usdkProductId.empty()) project.usdkProductId = Services::Value("quno.product");
  if (project.usdkProductKey.empty()) project.usdkProductKey = Services::Value("quno.key");
  return project;
}

static HMUSDKImp::Reply Into(QunoUSDKListener::Told& told, const char* done, const char* failed) {
  // The reply outlives this call. The notification is a global and may be held by reference; of
  // the two texts only the pointers are copied, so they must be literals or last as long.
  return [=, &told](const std::string&, const std::string&, const std::string& data) {
    if (const auto reply = ReadReply(data)) told(reply->result, reply->result == QunoUSDKResultSuccess ? done : failed);
  };
}
void QunoUSDK::SavePlayerInfo(const QunoUsdkRoleReport& report, const HMUSDKImp::Reply& reply) {
  HMUSDKImp::SavePlayerInfo(report, reply);
}
void QunoUSDK::LogOut() { HMUSDKImp::LogOut(Into(QunoUSDKListener::usdk_logoutcallback, "退出成功", "退出失败")); }
void QunoUSDK::UsdkKickOff(const std::string& message) { HMUSDKImp::UsdkKickOff(message); }
void QunoUSDK::GetProtocolResult() {
  HMUSDKImp::GetProtocolResult([](const std::string&, const std::string&, const std::string& data) {
    if (const auto reply = ReadReply(data))
      QunoUSDKListener::usdk_GetProtocolResult(
          reply->result, reply->result == QunoUSDKResultSuccess ? reply->Text("data") : "获取失败");
  });
}
void QunoUSDK::Unbind() { HMUSDKImp::usdkHmUnbind(); }
void QunoUSDK::OpenBrowser(const std::string& openId) {
  HMUSDKImp::OpenBrowser(openId, Into(QunoUSDKListener::usdkOpenBrowser, "打开内置浏览器成功", "打开内置浏览器失败"));
}
void QunoUSDK::quit() { HMUSDKImp::Quit(); }

// What the platform reports by name

static void onLoginSuccess(const std::string& text) {
  // The result is set by hand, as the report's name already says it and no code is read.
  const ScriptReply user{QunoUSDKResultSuccess, ParseOrderedJson(text)};
  const auto channel = NumberIn(user.fields, "channelId"), first = NumberIn(user.fields, "firstLgn"),
             harmony = NumberIn(user.fields, "bindHarmony");
  // All three numbers are required, and without one of them the login is told to nobody. Missing
  // texts only come out empty.
  if (!channel || !first || !harmony) return LogWarn(App, "a login that can't be read");
  QunoUSDKListener::usdk_onLoginCallBack(user.result,
                                         {.qunoSdkUserId = user.Text("qunoSdkUserId"),
                                          .channel = user.Text("channel"),
                                          .accessToken = user.Text("accessToken"),
                                          .sdkUserId = user.Text("cUid"),
                                          .userName = user.Text("cName"),
                                          .channelId = *channel,
                                          .bindHarmony = *harmony,
                                          .isFirst = *first == 1},
                                         "登陆成功");
}
static void onPaySuccess(const std::string& text) {
  const ScriptReply order{QunoUSDKResultSuccess, ParseOrderedJson(text)};
  // Any object will do: a missing order number or amount is passed on as empty text, and the whole
  // report goes along as the message.
  if (!order.fields.is_object()) return LogWarn(App, "a payment that can't be read");
  QunoUSDKListener::usdk_onPayCallBack(
      order.result, {order.Text("orderId"), order.Text("orderAmount"), order.Text("currency")}, text);
}
static void onLoginFailed(const std::string& text) {
  const ordered_json why = ParseOrderedJson(text);
  // A failed login is told even if its text can't be read, then with an empty message, so that
  // whoever waits learns the end.
  const bool isTold = why.is_object() && why.contains("msg");
  QunoUSDKListener::usdk_onLoginCallBack(QunoUSDKResultFailed, {}, isTold ? PlainText(why["msg"]) : "");
}
static void OnqueryOwnedPurchases(const std::string& text) {   // "code|message"
  // "0|done" gives code 0 and "done". "3" has no bar, so the whole text is the code and the
  // message is empty; both limits keep substr from starting past the end, which would throw.
  const std::size_t bar = std::min(text.find('|'), text.size());
  int code = 0;
  if (!TryParse(text.substr(0, bar), code)) return LogWarn(App, "purchases that can't be read");
  // The code is taken as the enum's own value, not compared with 0 as in ReadReply.
  QunoUSDKListener::usdk_OnqueryOwnedPurchases(QunoUSDKResult(code), text.substr(std::min(bar + 1, text.size())));
}
// Each entry enters itself in the table of receivers as it is constructed. Names must match the
// platform's letter for letter, and a name registered twice keeps only the later function.
const PlatformReceiver kReports[]{
    {"onInitSuccess",
     [](const std::string&) { QunoUSDKListener::usdk_onInitCallBack(QunoUSDKResultSuccess, "初始化成功"); }},
    {"onInitFaliure",
     [](const std::string& text) { QunoUSDKListener::usdk_onInitCallBack(QunoUSDKResultFailed, text); }},
    {"onLoginSuccess", onLoginSuccess},
    {"onLoginCancel",
     [](const std::string&) { QunoUSDKListener::usdk_onLoginCallBack(QunoUSDKResultCancel, {}, "取消登陆"); }},
    {"onLoginFailed", onLoginFailed},
    {"onPaySuccess", onPaySuccess},
    {"onPayFailed",
     [](const std::string& text) { QunoUSDKListener::usdk_onPayCallBack(QunoUSDKResultFailed, {}, text); }},
    {"onPayCancel",
     [](const std::string&) { QunoUSDKListener::usdk_onPayCallBack(QunoUSDKResultCancel, {}, "取消支付"); }},
    {"OnqueryOwnedPurchases", OnqueryOwnedPurchases}};
}
