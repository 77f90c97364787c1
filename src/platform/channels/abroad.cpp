// Editions abroad: the player chooses one of several accounts, and each has a way of its own to log in and to pay.
#include <cmath>

#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/event_points.h"
#include "core/versions.h"
#include "data/global/shops/recharge.h"
#include "engine/device/web_requests.h"
#include "engine/lang/parse.h"
#include "handlers/player/account_binding.h"
#include "platform/channels/phone_stores.h"
#include "platform/device_account.h"
#include "platform/tracking.h"

// Chooses how a player logs in and pays, by account, edition and platform. AccountOf maps an
// account to its PhoneStore entry: a name, the login's fields and a way to pay. The connector's
// Choose makes an entry the current one, and Login, OnLogin and Pay work with it from then on.
// mChannel holds the current account, and sIsBinding tells whether the next login result binds an
// account instead of entering the game.
static std::string ShortExtra(const Purchase& purchase) {
  return Format("{0},{1},{2},{3},{4}", purchase.payVersion, SDKConnectorManager::GetPackageName(),
                purchase.role.serverId, purchase.role.roleId, purchase.itemId);
}
// The ways to pay in the native store differ in two arguments: whether RechargeCallback is passed,
// and whether the last one is the plain pay version, PayExtra or ShortExtra.
static void PayPlainly(const Purchase& purchase, const ReportedLogin&) {
  PayInNativeStore(purchase, "", purchase.payVersion);
}
static void PayItem(const Purchase& purchase, const ReportedLogin&) {
  OpenPayment(purchase.itemId, purchase.payVersion);
}
static void PayAtVietnam(const Purchase& purchase, const ReportedLogin&) { OpenPayment(PayExtra(purchase)); }
static void PayAtMarsel(const Purchase& purchase, const ReportedLogin&) {
  // Rounds to two decimals, so that widening leaves no stray digits: a float of 4.99 becomes about
  // 4.9899998, which times 100 rounds to 499 and is passed on as 4.99.
  const double amount = std::round(double(purchase.amount) * 100) / 100;
  OpenPayment(purchase.itemId, amount, purchase.count, PayExtra(purchase));
}
static void PayAtDrosk(const Purchase& purchase, const ReportedLogin&) {
  OpenPayment(Datas<Recharge>().mHWLoginName, purchase.role.name, purchase.role.serverName, ShortExtra(purchase),
              purchase.itemId);
}
static void PayWithCallback(const Purchase& purchase, const ReportedLogin&) {
  PayInNativeStore(purchase, RechargeCallback(), PayExtra(purchase));
}
static void PayWithShortExtra(const Purchase& purchase, const ReportedLogin&) {
  PayInNativeStore(purchase, RechargeCallback(), ShortExtra(purchase));
}
static void PayWithExtra(const Purchase& purchase, const ReportedLogin&) {
  PayInNativeStore(purchase, "", PayExtra(purchase));
}

// An edition without an entry here goes by plain "android_qunog".
static const Dict<SDKType, const char*> kGlobalChannels{{VeridaEnglish, "android_qunog_usa"},
                                                        {VeridaTaiwan, "android_qunog_brisa"},
                                                        {VerIdaHuaWei, "android_qunog_hw"},
                                                        {VerIdaVivo, "android_qunog_vivo"}};
static const char* GlobalChannel() {
  const char* const* own = kGlobalChannels.TryGet(VeridaSDKTypeDefine::GetSDKType());
  return own ? *own : "android_qunog";
}
// Used for the DroskSDK account on Android only; an edition that isn't listed gets an empty name.
// Key and name may differ: VeridaSEA goes as "VeridaSEABrisa".
static const Dict<SDKType, const char*> kDroskChannels{{VeridaTaiwan, "VeridaTaiwan"},
                                                       {VeridaTaiwanGoogle, "VeridaTaiwanGoogle"},
                                                       {VeridaSEA, "VeridaSEABrisa"},
                                                       {VeridaSEAGoogleObb, "VeridaSEAGoogle"},
                                                       {VeridaSEAGoogleMini, "VeridaGLOGoogle"}};

// None: that account doesn't exist there.
static const PhoneStore* AccountOf(E_LoginChannel channel, bool isApple) {
  using Accounts = Dict<E_LoginChannel, PhoneStore>;
  // Accounts found on both platforms. The platform's own table is searched first, so an entry
  // there would win over one here. The second text in each pair is the field's name in the store's
  // login answer, as with "FbId" and "Token", which OnLogin and CheckNaver read by those names.
  static const Accounts common{
      {E_LoginChannel::Facebook,
       {"FaceBook", {.parameters = {{"token", "Token"}, {"facebookId", "FbId"}}}, PayPlainly}},
      {E_LoginChannel::Twitter, {"Twitter", {.parameters = {{"check_data", "check_data"}}}, PayItem}},
      {E_LoginChannel::Naver, {"naver", {.parameters = {{"token", "Token"}}}, PayPlainly}},
      {E_LoginChannel::Guest, {"VISITOR", {}, PayPlainly}}};
  // Global and DroskSDK have empty names here because ChannelName works theirs out from the
  // edition.
  static const Accounts android{
      {E_LoginChannel::Google, {"Google", {.parameters = {{"id_token", "Token"}, {"googleId", "GoogleId"}}}, PayItem}},
      {E_LoginChannel::Vietnam,
       {"VTC", {.parameters = {{"token", "@token"}, {"username", "userName"}, {"userid", "userId"}}}, PayAtVietnam}},
      {E_LoginChannel::Marsel,
       {"Ombrix", {.parameters = {{"token", "@token"}, {"game_code", "@marsel.game"}}}, PayAtMarsel}},
      {E_LoginChannel::Tesmir, {"tesmir", {.parameters = {{"uid", "userId"}, {"token", "@token"}}}, PayWithCallback}},
      {E_LoginChannel::Global, {"", {.parameters = {{"uid", "userId"}, {"token", "@token"}}}, PayWithCallback}},
      {E_LoginChannel::DroskSDK,
       {"",
        {.parameters = {{"token", "@token"}, {"facebookToken", "@facebook"}, {"facebookId", "facebookId"}}},
        PayAtDrosk}}};
  // The same accounts may need other fields and another way to pay than on Android. DroskSDK has a
  // fixed name here, as ChannelName consults kDroskChannels only on Android.
  static const Accounts apple{
      {E_LoginChannel::DroskSDK,
       {"VeridaTaiwanAppstore",
        {.parameters = {{"token", "accessCode"}, {"facebookToken", "@facebook"}, {"facebookId", "facebookId"}}},
        PayWithShortExtra}},
      {E_LoginChannel::Vietnam,
       {"VTC", {.parameters = {{"token", "token"}, {"username", "userName"}, {"userid", "userId"}}}, PayWithExtra}},
      {E_LoginChannel::Marsel,
       {"Ombrix", {.parameters = {{"token", "token"}, {"game_code", "gameCode"}}}, PayWithExtra}},
      {E_LoginChannel::GameCenter,
       {"AppleGameCenter",
        {.parameters = {{"playerID", "playerID"},
                        {"publicKeyUrl", "publicKeyUrl"},
                        {"signature", "signature"},
                        {"salt", "salt"},
                        {"timestamp", "timestamp"},
                        {"bundleID", "bundleID"}}},
        PayPlainly}},
      {E_LoginChannel::Tesmir, {"tesmir", {.parameters = {{"uid", "uid"}, {"token", "token"}}}, PayWithExtra}},
      {E_LoginChannel::Global, {"", {.parameters = {{"uid", "uid"}, {"token", "token"}}}, PayWithCallback}}};
  const PhoneStore* own = (isApple ? apple : android).TryGet(channel);
  // Google has no entry for Apple and GameCenter none for Android, so asking for them there gives
  // null, which Choose ignores.
  return own ? own : common.TryGet(channel);
}

// Some editions have one account only, and their maker's program asks the player.
static std::optional<E_LoginChannel> OnlyAccount() {
  switch (VeridaSDKTypeDefine::GetSDKType()) {
    case Vietnam: return E_LoginChannel::Vietnam;
    case VeridaMarsel: return E_LoginChannel::Marsel;
    case VerIdaTesmir: return E_LoginChannel::Tesmir;
    case VeridaEnglish: return E_LoginChannel::Global;
    // Other Drosk editions count as having the Global account only. For the rest there is no
    // single account, so the channel passed to Login decides.
    default: return VeridaSDKTypeDefine::IsDroskSDKChannel() ? std::optional(E_LoginChannel::Global) : std::nullopt;
  }
}

namespace {
// One connector for both platforms: isApple picks the account table and leaves out the steps that
// only Android takes. The first account is DroskSDK, which both tables contain, so the pointer
// that the constructor follows is not null.
template <bool isApple>
class VeridaTaiwanSDkConnector : public AndroidSDKConnector {
 public:
  VeridaTaiwanSDkConnector() : AndroidSDKConnector(*AccountOf(E_LoginChannel::DroskSDK, isApple)) {
    gVeridaLogin = [](E_LoginChannel channel, bool isBind) {
      // Set before the login starts, because a result may arrive before Login returns: the guest's
      // is delivered inside the call.
      sIsBinding = isBind;
      Connector().Login(channel);
    };
  }
  ~VeridaTaiwanSDkConnector() override { gVeridaLogin = nullptr; }

  void Login(E_LoginChannel channel) override {
    if (channel == E_LoginChannel::Normal) sIsBinding = false;   // the store's window may have gone without a word
    if (VeridaSDKTypeDefine::GetSDKType() == VeridaEnglish)
      kNativeStore.Do("SetCoustomGustAccount", GamePrefs::GetStringValue(PrefsType_GuestAccount));
    // With a single account the requested channel doesn't matter: even Normal or Guest ends in the
    // store's own login.
    if (const auto only = OnlyAccount()) {
      Choose(*only);
      return kNativeStore.Do("Login");
    }
    // Normal names no account. It repeats the last choice, and does nothing if there is none.
    if (channel == E_LoginChannel::Normal) return LoginAgain();
    Choose(channel);
    if (channel == E_LoginChannel::Guest && !SDKConnectorManager::KeepGuest()) return;   // he reads why
    // A guest has no store to answer for him, so a successful result is made up here and takes the
    // same road as a real one. Logout does likewise with "2|".
    if (channel == E_LoginChannel::Guest) return ReceiveSDKCallback(R"(1|{"Login":"1","LoginChannel":"Guest"})");
    kNativeStore.Do("Login", std::int32_t(channel));
  }
  void Logout() override {
    mChannel == E_LoginChannel::Guest ? ReceiveSDKCallback("2|") : AndroidSDKConnector::Logout();
  }
  void OnLogin(const std::string& content) override {
    auto isIn = mLogin.Take(content);
    // The answer may name another account than the current one. Its fields are then read by the
    // wrong entry, so that account is chosen and the same content is taken a second time. The
    // guest's answer says "Guest", which is no number, and so it stays with the account already
    // chosen.
    if (int channel = 0; TryParse(mLogin.Value("LoginChannel"), channel) && channel != int(mChannel)) {
      Choose(E_LoginChannel(channel));
      isIn = mLogin.Take(content);
    }
    // There are three outcomes: no result yet, which leaves sIsBinding set for the answer still to
    // come, a failure, or a success.
    if (!isIn) return;
    PointEvent("账号登陆", *isIn ? "1" : "0");
    if (mChannel == E_LoginChannel::Facebook) TrackNetworkLogin(mLogin.Value("FbId"));
    // Cleared on failure as well as on success, so that the next ordinary login isn't taken for a
    // binding.
    const bool isBinding = std::exchange(sIsBinding, false);
    if (!*isIn) return OnLoginError("登录失败");
    // A binding ends here: it neither enters the game nor changes the channel that is kept for the
    // next time.
    if (isBinding) return RegisteBindMsg(LoginText());
    mChannel == E_LoginChannel::Naver ? CheckNaver() : Enter();
  }
  void Report(Moment moment, const RoleFacts& role) override {
    AndroidSDKConnector::Report(moment, role);
    const bool isAsked = VeridaSDKTypeDefine::IsRavelundJapanChannel() || VeridaSDKTypeDefine::IsRavelundKoreaChannel();
    // On Android, the Ravelund editions for Japan and Korea also hear of each moment except
    // RoleChanged.
    if (moment != RoleChanged && isAsked && !isApple) kNativeStore.Do("onLoginDepot");
  }
  void OnLogout(const std::string& content) override {
    // A binding still under way ends with the logout, so the next login enters the game.
    sIsBinding = false;
    GamePrefs::ClearKey(RavelundLastLoginChannel);
    AndroidSDKConnector::OnLogout(content);
  }
  void Pay(const Purchase& purchase) override {   // regional publishers sell through Google only
    // On Android, editions with login channels use PayItem whichever account is chosen, passing
    // over the way to pay in that account's entry.
    VeridaSDKTypeDefine::HasLoginChannels() && !isApple ? PayItem(purchase, mLogin)
                                                        : AndroidSDKConnector::Pay(purchase);
  }
  void Tell(const char* method, const std::string& value) override {
    // Made a string so that the comparisons below look at the text and not at the pointer.
    const std::string what = method;
    // Calls that don't apply to the edition are dropped without a word: BindingAccount where there
    // are no own accounts, SwitchAccout everywhere but in VerIdaTesmir.
    if (what == "BindingAccount" && !VeridaSDKTypeDefine::HasOwnAccounts()) return;
    if (what == "SwitchAccout" && VeridaSDKTypeDefine::GetSDKType() != VerIdaTesmir) return;
    AndroidSDKConnector::Tell(method, value);
  }
  bool IsBinding() const override { return sIsBinding; }
  bool IsVisitorLogin() const override {
    return VeridaSDKTypeDefine::HasOwnAccounts() && AndroidSDKConnector::IsVisitorLogin();
  }
  LoginParameters GetLoginParamter() override {
    // The guest's made-up answer holds only Login and LoginChannel, so his name and password come
    // from the preferences instead.
    if (mChannel != E_LoginChannel::Guest) return AndroidSDKConnector::GetLoginParamter();
    return {{"account", GamePrefs::GetStringValue(PrefsType_GuestAccount)},
            {"password", GamePrefs::GetStringValue(PrefsType_GuestPassword)}};
  }
  // Global is named after the edition on both platforms, DroskSDK only on Android; other accounts
  // leave the name to the base class.
  std::string ChannelName() const override {
    if (mChannel == E_LoginChannel::Global) return GlobalChannel();
    if (mChannel != E_LoginChannel::DroskSDK || isApple) return AndroidSDKConnector::ChannelName();
    const char* const* name = kDroskChannels.TryGet(VeridaSDKTypeDefine::GetSDKType());
    return name ? *name : "";
  }
  std::string GetChannelCode() const override {
    // These codes count on Apple only. Android, and editions missing here, get the base class's
    // code.
    static const Dict<SDKType, const char*> codes{
        {VerIdaTesmir, "998"}, {VeridaEnglish, "3002"}, {VeridaTDIOS, "997"}, {VeridaMarsel, "3001"}};
    const char* const* code = codes.TryGet(VeridaSDKTypeDefine::GetSDKType());
    return isApple && code ? *code : AndroidSDKConnector::GetChannelCode();
  }

 private:
  void Enter() {
    // Reached only when the login has succeeded, and for Naver after its check, so a failed
    // attempt never becomes the one that LoginAgain repeats.
    KeepLoginChannel(mChannel);
    OnLoginSuccess();
    if (mChannel == E_LoginChannel::Global) PointEvent("账号登陆成功后首个页面打开");
  }
  void CheckNaver() {   // its token, by the service "naver"; he may have chosen another account meanwhile
    const std::string address = Services::Address("naver", "/login_check/naver"), token = mLogin.Value("Token");
    if (address.empty()) return Enter();
    const FormFields who{{"apkname", SDKConnectorManager::GetPackageName()},
                         {"apkversion", VERSION},
                         {"device_id", SDKConnectorManager::GetDeviceInfo()},
                         {"access_token", token}};
    Request({.url = address + "?" + EncodeForm(who)}, [this, token](const WebReply& reply) {
      // The reply comes later. If the account or the token has changed since the request, it
      // belongs to an earlier login and is dropped; comparing the channel alone would miss a
      // second Naver login.
      if (mChannel != E_LoginChannel::Naver || mLogin.Value("Token") != token) return;
      reply ? Enter() : OnLoginError(reply.error);
    });
  }
  void Choose(E_LoginChannel channel) {
    const PhoneStore* account = AccountOf(channel, isApple);
    // An account that the platform lacks leaves the current one in place, and choosing the current
    // one again changes nothing.
    if (!account || channel == mChannel) return;
    mChannel = channel;
    Use(*account);
  }
  void LoginAgain() {   // as the last time
    // Normal is left out because Login would send it straight back here, without end.
    if (const auto last = LastLoginChannel(); last && *last != E_LoginChannel::Normal) Login(*last);
  }
  // Must name the account that the constructor hands to the base class. If they differed, Choose
  // would take this one for installed already and skip it.
  E_LoginChannel mChannel = E_LoginChannel::DroskSDK;
  // Static because the function in gVeridaLogin captures nothing and still has to set it. Each of
  // the two kinds of connector has its own copy.
  static inline bool sIsBinding = false;
};
}
template <bool isApple>
static std::unique_ptr<SDKConnectorBase> Make() {
  return std::make_unique<VeridaTaiwanSDkConnector<isApple>>();
}
// The name decides the platform: the second entry builds the connector with Apple's accounts.
const Channel kChannels[]{{"VeridaTaiwan", Make<false>}, {"IOSVeridaTaiwan", Make<true>}};
