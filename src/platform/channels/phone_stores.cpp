// The stores of the domestic editions, a row each.
#include "platform/channels/phone_stores.h"

#include <nlohmann/json.hpp>

#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/doors/dialogs.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/text/durations.h"
#include "core/timers.h"
#include "data/global/shops/recharge.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_RECHARGE.h"
#include "net/codec/handlers.h"
using namespace PROTO_RECHARGE;

// Logs in and pays through the stores of phones. A row of kChannels joins a connector class with a
// PhoneStore, which says how the login is read and which function pays. Login answers come to
// OnLogin, which lets mLogin judge them and reports the outcome. Payments end in OpenPayment:
// directly, after a signature for Huawei, or after an order from the server for Vivo and Samsung,
// whose purchase waits in sWaiting meanwhile.
std::string RechargeCallback() { return Datas<Recharge>().mRechargeCallbackUrl; }

// Methods are found by the number and the kinds of their values: none may be left out.
void PayInNativeStore(const Purchase& purchase, const std::string& notify, const std::string& version) {
  const RoleFacts& role = purchase.role;
  OpenPayment(purchase.orderId, std::string(), purchase.itemId, purchase.itemName, role.roleId, role.name,
              Services::Value("game"), purchase.price, purchase.amount, purchase.count, notify, purchase.describe,
              role.level, role.serverId, role.serverName, role.vipLevel, std::string(), purchase.quantifier,
              role.superDiamonds, version);
}

// The store asks in its own way, or reports that the game is to ask. Who was asked leaves, whatever it says.
void AndroidSDKConnector::Quit(bool isCertain) {
  constexpr float kPatience = 3;   // seconds
  // Without an address for the platform the store isn't asked, and the base class deals with the
  // quit.
  if (Services::Address("platform").empty()) return SDKConnectorBase::Quit(isCertain);
  kNativeStore.Do("Quit", isCertain);
  // A certain quit mustn't depend on the store's answer, so the game closes by itself after 3
  // seconds. This is not the kPatience of 15 further down, which is for orders.
  if (isCertain) GameManager::TimeManager().RegisteTime(kPatience, GameManager::QuiteGame);
}
void AndroidSDKConnector::Report(Moment moment, const RoleFacts& role) {
  // RoleLevelUp gets eight values and no diamonds. Moments that are neither of these two go to
  // SetLoginGameInfo, whose closing true SetRegisterGameInfo doesn't have.
  if (moment == RoleChanged)
    kNativeStore.Do("RoleLevelUp", role.roleId, role.name, role.level, role.vipLevel, role.serverId, role.serverName,
                    role.fleetName, role.createTime);
  else if (moment == RoleMade)
    kNativeStore.Do("SetRegisterGameInfo", role.roleId, role.name, role.level, role.vipLevel, role.serverId,
                    role.serverName, role.fleetName, role.createTime, role.superDiamonds);
  else
    kNativeStore.Do("SetLoginGameInfo", role.roleId, role.name, role.level, role.vipLevel, role.serverId,
                    role.serverName, role.fleetName, role.createTime, role.superDiamonds, true);
}
void AndroidSDKConnector::Tell(const char* method, const std::string& value) {
  // The kind of the value decides which native method is found, so "true" and "false" go as a bool
  // and an empty value as no argument at all. A method that wants the word "true" as text can't be
  // reached this way.
  if (value == "true" || value == "false") return kNativeStore.Do(method, value == "true");
  value.empty() ? kNativeStore.Do(method) : kNativeStore.Do(method, value);
}
std::string AndroidSDKConnector::GetChannelCode() const {
  // The star looks at the first character: a row's own code wins, and an empty one means asking
  // the store. The pointer itself must not be null.
  return *mStore->channelCode ? mStore->channelCode : Ask("GetChannelCode");
}
std::string AndroidSDKConnector::GetAppChannelID() const {
  const std::string told = *mStore->appChannel ? mStore->appChannel : Ask("GetAppChannelID");
  // Neither the row nor the store may know a channel; then "0" is given instead of an empty text.
  return told.empty() ? "0" : told;
}
std::string AndroidSDKConnector::PackageName() const {
  static constexpr NativeClass kPhone("com.games.Zunq.SDK.SDKInfo");
  return kPhone.Ask("GetPackageName", SDKConnectorBase::PackageName());
}
void AndroidSDKConnector::OnLogin(const std::string& content) {
  // There are three outcomes: nothing leaves the login as it was, false reports an error, and true
  // reports success and then counts the two events.
  const auto isIn = mLogin.Take(content);
  if (!isIn) return;
  if (!*isIn) return OnLoginError("登录失败");
  OnLoginSuccess();
  PointEvent("账号登陆", "1");
  PointEvent("账号登陆成功后首个页面打开");
}

// The publisher's own: it is told more than others.

static void PayAtQunoU(const Purchase& purchase, const ReportedLogin&) {
  const RoleFacts& role = purchase.role;
  // One value more than in PayInNativeStore, the roleNumId after the roleId, so that function
  // can't be used here.
  OpenPayment(purchase.orderId, std::string(), purchase.itemId, purchase.itemName, role.roleId, role.roleNumId,
              role.name, Services::Value("game"), purchase.price, purchase.amount, purchase.count, RechargeCallback(),
              purchase.describe, role.level, role.serverId, role.serverName, role.vipLevel, std::string(),
              purchase.quantifier, role.superDiamonds, purchase.payVersion);
}
namespace {
class QunoUSDKConnector : public AndroidSDKConnector {
 public:
  using AndroidSDKConnector::AndroidSDKConnector;
  void OnLogin(const std::string& content) override {   // adverts count who comes in
    static constexpr NativeClass reports("com.games.Zunq.SDK.BDCSDK.BDCSDKConnector");
    AndroidSDKConnector::OnLogin(content);
    const std::string advert = Ask("GetChannelMsg");
    // The same content is judged a second time, after the base class has dealt with it. An empty
    // optional isn't equal to true, so an ignored or failed login records no advert.
    if (mLogin.Take(content) == true && !advert.empty()) reports.Do("RecordAdJson", advert);
  }
  void Report(Moment moment, const RoleFacts& role) override {
    // Twelve values are common to the three methods; what a caller adds goes at the end.
    // SetLoginGameInfo thus gets thirteen.
    const auto tell = [&](const char* method, const auto&... more) {
      kNativeStore.Do(method, role.roleId, role.roleNumId, role.name, role.level, role.vipLevel, role.serverId,
                      role.serverName, role.fleetName, role.createTime, role.superDiamonds, role.diamonds,
                      role.totalSuperDiamonds, more...);
    };
    if (moment == RoleEntered) return tell("SetLoginGameInfo", true);
    // Here a moment that is neither entering nor making a role counts as RoleLevelUp, while in the
    // base class such a moment goes to SetLoginGameInfo.
    tell(moment == RoleMade ? "SetRegisterGameInfo" : "RoleLevelUp");
  }
};
}

// Huawei says why an account can't be used; its service signs what is to be paid.

namespace {
class HuaweiSDKConnector : public AndroidSDKConnector {
 public:
  using AndroidSDKConnector::AndroidSDKConnector;
  void OnLogin(const std::string& content) override {
    const auto result = ParseJson(content);
    // Compared as text: a number 7006 wouldn't match. The dialog only explains; the content still
    // goes to the base class, which decides about the login.
    if (result.is_object() && result.value("error", nlohmann::json()) == "7006")
      ShowDialog(DialogData(Localise("ID_HuaWeiLoginError_7006"), Localise("ID_OK"), {}, Localise("ID_Cancel")));
    AndroidSDKConnector::OnLogin(content);
  }
};
}
static void PayAtHuawei(const Purchase& purchase, const ReportedLogin&) {
  // Seconds made into milliseconds: 1700000000 becomes 1700000000000.
  const std::string application = Services::Value("huawei.app"), now = ToText(GameUtil::GetTimestamp() * 1000);
  const FormFields order{{"productName", purchase.itemName},
                         {"productDesc", purchase.itemName},
                         {"applicationID", application},
                         {"requestId", now},
                         {"amount", Format("{0:0.00}", purchase.amount)},
                         {"merchantId", Services::Value("huawei.merchant")},
                         {"sdkChannel", "1"},
                         {"url", Services::Value("huawei.notify")},
                         {"currency", "CNY"},
                         {"country", "CN"},
                         {"urlver", "2"}};
  FormFields sorted = order;
  // The signing service gets the fields sorted by name, from amount to urlver, while the store's
  // order keeps them as written above. That is why a copy is sorted.
  std::ranges::sort(sorted);
  const std::string address = Services::Address("huawei.sign", "/huawei/pay_sign/" + application);
  if (address.empty()) return OnPaymentFailed("nobody signs payments");
  const std::string extra = PayExtra(purchase);
  // The callback has copies of the order and the extra text, and it holds the order until the
  // reply has been dealt with.
  Request({.url = address + "?" + EncodeForm(sorted)}, [=, held = HoldOrder()](const WebReply& reply) {
    const auto signature = ParseJson(reply.body);
    // The code may be a number or text. A missing one becomes null, which equals neither, so it
    // counts as no signature.
    const auto isFine = [](const nlohmann::json& code) { return code == 0 || code == "0"; };
    if (!signature.is_object() || !signature.contains("sign") || !isFine(signature.value("code", nlohmann::json())))
      return OnPaymentFailed("no signature");
    nlohmann::ordered_json signedOrder;
    // What was sent for signing goes in unchanged, since the signature belongs to just these
    // values. The fields after the loop weren't part of that request.
    for (const auto& [name, value] : order) signedOrder[name] = value;
    signedOrder["serviceCatalog"] = "X6";   // games
    signedOrder["merchantName"] = "OSTL";
    signedOrder["extReserved"] = extra;
    signedOrder["sign"] = signature["sign"];
    OpenPayment(JsonText(signedOrder));
  });
}

// Vivo and Samsung: the lobby's server makes the store's order.

static std::optional<Purchase> sWaiting;   // for that order
static std::int64_t sAskedAt = 0;          // by this machine's clock
constexpr int kPatience = 15;              // seconds
// There is room for one purchase, so a newer one takes the place of an older one.
static void WaitForOrder(const Purchase& purchase) {
  sWaiting = purchase;
  sAskedAt = GameUtil::GetTimestamp();
  // The timer's step is empty on purpose: its capture holds the order, and lets go when the timer
  // has run and is dropped.
  GameManager::TimeManager().RegisteTime(kPatience, [held = HoldOrder()] {});
}
static std::optional<Purchase> Awaited(const Text& item) {   // none: he has given it up, or wants something else
  // An answer for another item leaves the waiting purchase where it is.
  if (!sWaiting || sWaiting->itemId != item.Get()) return std::nullopt;   // his own may still come
  // Taken out at once, so a second answer for the same item finds nothing and can't open the
  // payment twice.
  const auto purchase = std::exchange(sWaiting, std::nullopt);
  // After 15 seconds the answer still counts, after 16 it doesn't; the purchase is gone in both
  // cases.
  return GameUtil::GetTimestamp() - sAskedAt <= kPatience ? purchase : std::nullopt;
}
static void OnReceiveHandleVivoCreate(const TSM_VIVO_CREATE& order) {
  const auto purchase = Awaited(order.ItemID);
  if (!purchase) return;
  const RoleFacts& role = purchase->role;
  // The third value tells whom the order is for: server 12, role 345 and item 9 give
  // "v1,12,345,9". The price is the one in the server's message, not the purchase's.
  OpenPayment(ToText(order.transNo), ToText(order.accessKey),
              Format("v1,{0},{1},{2}", role.serverId, role.roleId, order.ItemID), purchase->itemName, role.roleId,
              role.name, float(order.Price), purchase->describe, role.serverId, role.vipLevel, std::string());
}
static void OnReceiveHandleSamsungCreate(const TSM_SAMSUNG_CREATE& order) {
  const auto purchase = Awaited(order.ItemID);
  // Unlike Vivo's, this payment takes only its number from the server's message; item and amount
  // come from the purchase that waited.
  if (purchase) OpenPayment(ToText(order.transNo), purchase->itemId, purchase->amount);
}
const Handlers kOrders{{SM_VIVO_CREATE, OnReceiveHandleVivoCreate}, {SM_SAMSUNG_CREATE, OnReceiveHandleSamsungCreate}};
static void PayAtVivo(const Purchase& purchase, const ReportedLogin&) {
  // Noted before the message is sent, so that the answer finds its purchase.
  WaitForOrder(purchase);
  Send(CM_VIVO_CREATE, {.ItemID = purchase.itemId});
}
static void PayAtSamsung(const Purchase& purchase, const ReportedLogin&) {
  WaitForOrder(purchase);
  Send(CM_SAMSUNG_CREATE, {.ItemID = purchase.itemId});
}

// Others

static void PayPlainly(const Purchase& purchase, const ReportedLogin&) {
  // These stores get an empty address for the notice of payment.
  PayInNativeStore(purchase, "", purchase.payVersion);
}
static void PayWithCallback(const Purchase& purchase, const ReportedLogin&) {
  PayInNativeStore(purchase, RechargeCallback(), purchase.payVersion);
}
static void PayAtLeEco(const Purchase& purchase, const ReportedLogin&) {
  // A fixed version text goes here in place of the purchase's payVersion.
  PayInNativeStore(purchase, RechargeCallback(), "##VERSION##002");
}

// Xiaomi's token is the account and its session, with a bar between.
namespace {
class MiSDKConnector : public AndroidSDKConnector {
 public:
  using AndroidSDKConnector::AndroidSDKConnector;
  LoginParameters GetLoginParamter() override {
    const std::string token = Ask("GetTokenID");
    // Cut at the first bar: "123|abc" gives uid 123 and session abc, and later bars stay in the
    // session. Without a bar there are no parameters.
    const std::size_t bar = token.find('|');
    if (bar == token.npos) return {};
    return {{"uid", token.substr(0, bar)}, {"session", token.substr(bar + 1)}};
  }
};
}

// The row is a template argument by reference, so it must have static storage, and each pair of
// class and row gets a plain function that fits the table below.
template <class Connector, const PhoneStore& store>
static std::unique_ptr<SDKConnectorBase> Make() {
  return std::make_unique<Connector>(store);
}

using enum LoginForm::Form;
// The phone and Apple rows of one publisher share a name but not the layout of the login:
// kAppleQunoU has uid before product_code, kAppleHalvane has it after. So a row can't stand in for
// another.
const PhoneStore kQunoU{
    "qunou",
    {.parameters = {{"token", "token"}, {"product_code", "productKey"}, {"uid", "uid"}}, .reportsMore = true},
    PayAtQunoU},
    kHuawei{"HUAWEI",
            {.state = "login",
             .parameters = {{"ts", "ts"},
                            {"playerSSign", "playerSSign"},
                            {"playerId", "playerId"},
                            {"playerLevel", "playerLevel"}}},
            PayAtHuawei},
    kLeEco{"letv", {.parameters = {{"token", "@token"}, {"uid", "uid"}, {"appid", "appid"}}}, PayAtLeEco},
    kXiaomi{"zunq_XiaoMi", {.form = Anything}, PayPlainly},
    kSamsung{"samsung", {.form = Number, .parameters = {{"token", "@token"}}}, PayAtSamsung},
    kVivo{"vivo", {.form = Number, .parameters = {{"token", "@token"}}}, PayAtVivo},
    kHalvane{"halvane",
             {.form = Bars, .parameters = {{"token", "@token"}, {"product_code", "1"}, {"uid", "2"}}},
             PayWithCallback},
    kAppleQunoU{"qunou",
                {.form = Bars, .parameters = {{"token", "1"}, {"uid", "2"}, {"product_code", "3"}}},
                PayWithCallback,
                "56",
                "999"},
    kAppleHalvane{"halvane",
                  {.form = Bars, .parameters = {{"token", "1"}, {"product_code", "2"}, {"uid", "3"}}},
                  PayWithCallback,
                  "",
                  "999"},
    kAppleKorvan{
        "IOSKorvan", {.form = Bars, .parameters = {{"token", "1"}, {"productID", "2"}}}, PayWithCallback, "", "999"};

// Rows without a connector class of their own use AndroidSDKConnector and differ just in their
// PhoneStore. The two stores called "qunou" are told apart here, by the channel's name.
const Channel kChannels[]{
    {"QunoU", Make<QunoUSDKConnector, kQunoU>},
    {"HuaWei", Make<HuaweiSDKConnector, kHuawei>},
    {"LeTV", Make<AndroidSDKConnector, kLeEco>},
    {"XiaoMi", Make<MiSDKConnector, kXiaomi>},
    {"Samsung", Make<AndroidSDKConnector, kSamsung>},
    {"Vivo", Make<AndroidSDKConnector, kVivo>},
    {"Halvane", Make<AndroidSDKConnector, kHalvane>},
    {"IOSQunoU", Make<AndroidSDKConnector, kAppleQunoU>},
    {"IOSHalvane", Make<AndroidSDKConnector, kAppleHalvane>},
    {"IOSKorvan", Make<AndroidSDKConnector, kAppleKorvan>},
};
