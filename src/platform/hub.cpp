// Keeps the connector, and turns what it reports into logins, dialogs and ways back to the title.
#include <nlohmann/json.hpp>

#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "core/device/notch.h"
#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/doors/dialogs.h"
#include "core/doors/payments.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/stages/depot_stage.h"
#include "core/stages/stage_manager.h"
#include "core/stages/where.h"
#include "core/text/StringMessageLoc.h"
#include "core/text/server_time.h"
#include "core/timers.h"
#include "data/global/player/login_account.h"
#include "engine/device/web_requests.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/scene/clock.h"
#include "engine/scene/routine.h"
#include "handlers/matches/reports.h"
#include "handlers/player/login.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_RECHARGE.h"
#include "platform/connector.h"
#include "platform/launcher.h"
#include "platform/native_class.h"
#include "platform/platform_messages.h"
#include "platform/start.h"
#include "ui/framework/screen.h"
using nlohmann::json;

// Which one

using Make = std::unique_ptr<SDKConnectorBase> (*)();
// The map is a local static because Channel objects register themselves while other statics are
// still being built; a plain global might not exist yet.
static std::map<std::string, Make>& Channels() {
  static std::map<std::string, Make> channels;
  return channels;
}
// A second channel of the same name replaces the first.
Channel::Channel(const char* name, Make make) { Channels()[name] = make; }

// Where it can't be told who he is, nobody is logged in: as a guest of this machine he would have lost everything.
namespace {
class NoConnector : public SDKConnectorBase {
 public:
  std::string ChannelName() const override { return "none"; }
  void Login(E_LoginChannel) override {
    ShowDialog(DialogData(Localise("ID_Login_NoChannel"), Localise("ID_Setting_QuitGame"), GameManager::QuiteGame));
    // Reporting the failure also clears sLoginUntil, so the player's next try isn't ignored for 15
    // seconds.
    OnLoginError("its services can't be used");
  }
};
}
static std::unique_ptr<SDKConnectorBase> sConnector;
// A name that is given skips the check for faulty services, which is how tests get their
// connector. Without one, a fault leads to NoConnector, then the service "channel" decides, then
// "local". An unknown name never falls back to "local", but to NoConnector.
static std::unique_ptr<SDKConnectorBase> MakeConnector(std::string name) {
  if (name.empty() && !Services::Fault().empty()) return std::make_unique<NoConnector>();
  if (name.empty()) name = Services::Value("channel");
  if (name.empty()) name = "local";
  if (Channels().contains(name)) return Channels().at(name)();
  LogError(App, "there is no channel {0}", name);
  return std::make_unique<NoConnector>();
}
// The connector is built on first use, when the channels have registered themselves; a call during
// static initialisation could come too early. Don't keep the reference: UseChannel destroys the
// old connector.
SDKConnectorBase& Connector() {
  if (!sConnector) sConnector = MakeConnector("");
  return *sConnector;
}

void EndPlatform() {
  // Connector() isn't used here, since it would build a connector only to end it.
  if (sConnector) sConnector->OnApplicationQuit();
}

// Logins

static double sLoginUntil = 0;     // of gClock: so long the connector may take
static bool sIsSwitched = false;   // the player chose another account while he was away from the title
// What belonged to the former connector goes with it: the running wait, a pending switch and the
// channel code, which GetChannelCode would otherwise go on serving.
void UseChannel(const std::string& name) {
  sConnector = MakeConnector(name);
  sLoginUntil = 0;
  sIsSwitched = false;
  SDKConnectorManager::gChannelCode.clear();
}

// Where there are several ways in, the first time is the player's choice.
static bool IsToBeChosen() { return VeridaSDKTypeDefine::HasLoginChannels() && !LastLoginChannel(); }
void SDKConnectorManager::Login() {
  constexpr double kPatience = 15;   // seconds
  if (IsToBeChosen()) return;
  // While either flag is missing only the waiting picture is shown. Nothing is remembered, so
  // Login() has to be called again later.
  if (!mIsSvrReady || !mIsInitSuccess) return ShowWaitingUI();
  // After a switch the platform has logged him in already, so the connector isn't asked again. The
  // flag must be down before OnLoginSuccess runs, as that sends nothing while it is up.
  if (std::exchange(sIsSwitched, false)) return OnLoginSuccess();
  // A login asked for at second 100 holds until 115: a call at 107 is ignored, one at 115 asks
  // again. OnLoginSuccess, OnLoginError and a logout end the wait early.
  if (gClock.seconds < sLoginUntil) return;   // it asks the player already
  sLoginUntil = gClock.seconds + kPatience;
  Connector().Login(E_LoginChannel::Normal);
}
std::string LoginText() {
  json login = Connector().GetLoginParamter();
  // Written after the connector's own parameters, so it wins over one of the same name.
  login["channel"] = Connector().ChannelName();
  return JsonText(login);
}
void OnLoginSuccess() {
  // The wait ends even when nothing is sent below; otherwise the title's next Login() could be
  // ignored.
  sLoginUntil = 0;
  if (!SDKConnectorManager::mIsSvrReady || sIsSwitched) return;   // the title will ask for it
  SendToServerLogin(LoginText());
}
void OnLoginError(const std::string& why) {
  sLoginUntil = 0;
  LogWarn(App, "{0} doesn't log in: {1}", Connector().ChannelName(), why);
}

// Away from the title, a login is another account's. One that failed changes nothing.
static void TakeLogin(const std::string& content) {
  const json report = ParseJson(content);
  const bool tells = report.is_object() && report.contains("Login");
  // The state may come as a number or as a text.
  const bool isIn = tells && (report["Login"] == 1 || report["Login"] == "1");
  // Set before the connector hears of the login, because its OnLogin may call OnLoginSuccess,
  // which must hold back until the title is there. {"Login":0} leaves the flag alone. On the
  // Ravelund channel it stays down, so the title asks the connector afresh.
  if (!IsAtTitle() && (isIn || !tells)) sIsSwitched = !VeridaSDKTypeDefine::IsRavelundChannel();
  Connector().OnLogin(content);
  if (IsAtTitle() || !isIn) return;
  // From here the way is: the old login is forgotten, the title opens, its Login() finds
  // sIsSwitched and sends the new one.
  ForgetLogin();
  StageManagerSubsystem::EnterLoginStage();
}
// Who he is, and by which token, the platform knows only now.
static void HearLogin(const std::string& content) {
  // A login that is being tied to the present account is no switch, so nothing is forgotten and
  // the player stays where he is.
  if (Connector().IsBinding()) return Connector().OnLogin(content);
  AskPlatformAnew([content] { TakeLogin(content); });
}
// Also run by the timer in Logout() when the platform reports nothing. The wait and a pending
// switch are dropped first, so that the title starts with a fresh login.
static void HearLogout(const std::string& content) {
  sLoginUntil = 0;
  sIsSwitched = false;
  ForgetLogin();
  Connector().OnLogout(content);
  OnLoggedOut();
}
void SDKConnectorBase::StartResourceUpdater() { Launcher::Reboot(); }
void SDKConnectorBase::OnLogout(const std::string&) {
  if (!IsAtTitle()) StageManagerSubsystem::EnterLoginStage();
}
// The title follows even when the platform keeps silent.
void SDKConnectorManager::Logout() {
  constexpr float kPatience = 3;   // seconds
  // The timer compares against this snapshot. If the same login is still there after 3 seconds,
  // the logout is carried out as if reported; if it is gone or another, the timer does nothing.
  const auto login = Datas<Account>().SvrListLoginData;
  Connector().Logout();
  if (IsAtTitle()) return;
  GameManager::TimeManager().RegisteTime(kPatience, [login] {
    if (login && login == Datas<Account>().SvrListLoginData) HearLogout("");
  });
}
// Neither an empty code nor "0" counts as an answer: the connector is asked again at each call
// until it names a real one, which is then served from gChannelCode.
std::string SDKConnectorManager::GetChannelCode() {
  const bool isKnown = !gChannelCode.empty() && gChannelCode != "0";   // the platform may know it only later
  if (!isKnown) gChannelCode = Connector().GetChannelCode();
  return gChannelCode;
}
bool SDKConnectorManager::IsVisitorLogin() { return Connector().IsVisitorLogin(); }
void SDKConnectorManager::TellPlatform(const char* method, const std::string& value) {
  Connector().Tell(method, value);
}
bool SDKConnectorManager::IsFromQQHall() { return GetChannelCode() == "851" || GetChannelCode() == "1902"; }
std::string SDKConnectorManager::AskPlatform(const char* method) { return Connector().Ask(method); }

// The store's own list of games
static constexpr NativeClass kGameCentre("com.games.Zunq.SDK.GameCenterSDK");
bool SDKConnectorManager::HasGameCentre() {
  return !Services::Address("platform").empty() && !Services::Value("game.centre").empty();
}
// Doesn't check for itself that there is an address, so HasGameCentre() is to be asked first. For
// a package "a.b", t_from is "Privilege_a.b".
void SDKConnectorManager::OpenGameCentre() {
  const std::string package = GetPackageName();
  const FormFields page{{"j_type", "1"}, {"pkgName", package}, {"t_from", "Privilege_" + package}};
  kGameCentre.Do("ToGameCenterStart", Services::Value("game.centre") + "/openjump?" + EncodeForm(page));
}

static void KeepClearOfCamera() {
  static constexpr NativeClass kDevice("com.games.Zunq.SDK.AndroidDeviceMatchManager");
  // Stored as a function: the platform is asked whenever it is called, not at this line.
  AndroidDeviceMatchManager::gDeviceVersion = [] { return Device_Version(kDevice.Ask<std::int32_t>("IsNeedMatch")); };
  if (AndroidDeviceMatchManager::IsNeedMatch()) UpdateUIAnchor();
}

// Where the player came from, what his screen is like, and names and links of what he agrees to.
void TakePlatformFacts() {
  KeepClearOfCamera();
  StringMessageLoc::ChooseTextVariants();   // it may have named the store
  SDKConnectorManager::gIsFromGameCentre = kGameCentre.Ask<bool>("IsGameCenterStart");
  const json texts = ParseJson(Connector().Ask("GetProtocalResult"));
  // Without a JSON object the names and links stay as they were. Otherwise each text replaces the
  // entry of its name, and values of other kinds are passed over.
  if (!texts.is_object()) return;
  for (const auto& [name, text] : texts.items())
    if (text.is_string()) SDKConnectorManager::ProtocalResult[name] = text.get<std::string>();
}
void SDKConnectorBase::OnSetAgreeProtocal(const std::string& content) {
  if (content.empty()) return;
  // "1" stores 1 and any other text 0. OnAgreed is raised in both cases, so it doesn't by itself
  // mean that he agreed.
  GamePrefs::SetInt("ProtocalToggle", content == "1");
  SDKConnectorManager::OnAgreed();
}

// Minors and real names are the platform's affair; the game only passes on what follows from them.

static bool IsReadyInLobby() { return IsInLobby() && DepotStage::DepotReady; }   // never in the middle of a battle
static bool sIsKickedOff = false;
// The flag ties the notice to the platform's reports: SDKInvialdLogin lowers it, and the notice is
// no longer due. Reading it lowers the flag too, and logs out.
static void ShowInvialdLogin() {
  sIsKickedOff = true;
  const auto leave = [] {
    sIsKickedOff = false;
    SDKConnectorManager::Logout();
  };
  ShowUntilRead({.text = Localise("ID_Prevent_Addiction"), .read = leave, .isDue = [] { return sIsKickedOff; }});
}
// The report can come during a battle; the routine then waits until the lobby and its depot are
// ready before it sends.
static Routine CheckCertification() {
  co_await Until(IsReadyInLobby);
  SendServerCertification();
}

// The settings draw anew, now and once the platform has told whether he is a guest still.
static void OnBindingChanged() {
  const auto tell = [] { GameManager::HandleMessage(MsgType_Logic, MsgCmd_SDKBindAccount); };
  tell();
  AskPlatformAnew(tell);
}
static void OnBound(bool isBound) {
  if (isBound) OnBindingChanged();
  ShowDialog(DialogData(Localise(isBound ? "ID_BindAccount_Success" : "ID_BindAccount_BindError"), Localise("ID_OK")));
}
void SDKConnectorManager::Quit() { Connector().Quit(false); }
static void QuitForGood() { Connector().Quit(true); }
// The uncertain call only asks. Consent comes back through QuitForGood as Quit(true) on the
// connector, so a connector that overrides this method sees the certain call as well.
void SDKConnectorBase::Quit(bool isCertain) {
  if (isCertain) return GameManager::QuiteGame();
  const std::string more = IsInBattle() ? "\n" + Localise("ID_Setting_QuitInBattle") : "";
  AskBeforeLosing(Localise("ID_Setting_QuitGameDefine") + more, QuitForGood);
}
void AskToQuit() {
  // The question may be open under any of these names. The first visible one is hidden and the
  // function ends there, without asking anew.
  for (const char* name : {"QuitGameDialogUILogic", "LoadingQuitDialog", "NewRoleQuitDialog"})
    if (const auto question = UIByName(name); question && question->IsVisible()) return question->HideUI();
  DialogData question(Localise("ID_Setting_QuitGameDefine"), Localise("ID_OK"), QuitForGood, Localise("ID_Cancel"));
  question.mTitle = Localise("ID_Setting_QuitGame");
  ShowQuitConfirmDialog(question);
}

void ReceiveSDKCallback(const std::string& text) {
  // Names without a number count on from the one before: SDKLogout is 2, ShowUIGameQuit 7,
  // SDKCpKickOff 24, SDKUnBind 25. One inserted in between would shift the rest away from what the
  // platform sends.
  enum SDKEventType {
    SDKLogin = 1,
    SDKLogout,
    SDKPay = 4,
    SDKGameQuit = 6,
    ShowUIGameQuit,
    SDKLogining = 16,
    SDKBindAccount = 19,
    SDKInvialdLogin,
    SDKInvialdSucess,
    SDKAgreeProtocal,
    SDKChangeAccount,
    SDKCpKickOff,
    SDKUnBind
  };
  // Only the first bar separates, so content may hold others. Blanks around the number are
  // trimmed: " 4 |x" is type 4 with content "x". A number that the switch doesn't know is logged
  // and has no effect.
  const std::size_t bar = text.find('|');
  int type = 0;
  if (bar == text.npos || !TryParse(std::string(Trim(std::string_view(text).substr(0, bar))), type))
    return LogWarn(App, "a platform's report without a type");
  const std::string content = text.substr(bar + 1);
  LogInfo(App, "the platform reports {0}", type);   // never what: it may be a token
  switch (type) {
    case SDKLogin: return HearLogin(content);
    case SDKLogout: return HearLogout(content);
    case SDKPay: return Connector().OnPay(content);
    case SDKGameQuit: return GameManager::QuiteGame();
    case ShowUIGameQuit: return AskToQuit();
    // The platform is logging in by itself, so the wait starts anew and Login() doesn't ask a
    // second time meanwhile.
    case SDKLogining: return void(sLoginUntil = gClock.seconds + 15);
    case SDKBindAccount: return OnBound(ParseOrZero(content) == 1);
    case SDKInvialdLogin: return void(sIsKickedOff = false);
    case SDKInvialdSucess: return void(CheckCertification());
    case SDKAgreeProtocal: return Connector().OnSetAgreeProtocal(content);
    case SDKChangeAccount: return StageManagerSubsystem::EnterLoginStage();
    case SDKCpKickOff: return ShowInvialdLogin();
    case SDKUnBind: return OnBindingChanged();
  }
}
const PlatformReceiver kReceiver{"SDKCallbackReceiver", ReceiveSDKCallback};

// Payments

bool IsStoreSafe() {
  const bool isSafe = Connector().IsStoreSafe();
  // The player is told here already; a caller that gets false has only to stop.
  if (!isSafe) ShowToast(Localise("ID_Pay_Unsafe"));
  return isSafe;
}
static Ref<PROTO_RECHARGE::TItemInfo> sOrdered;
Ref<PROTO_RECHARGE::TItemInfo> LastOrdered() { return sOrdered; }
void PayInStore(const std::string& orderId, const PROTO_RECHARGE::TItemInfo& product, const std::string& token) {
  // Set before Pay, so that a connector which asks LastOrdered() while paying finds this product.
  sOrdered = product;
  Purchase purchase = PurchaseOf(orderId, product);
  purchase.token = token;
  Connector().Pay(purchase);
  // Marks that the order was handed to the store, not that it was paid; the result comes later
  // through OnPay or the connector's own report.
  PointEvent("创建订单", Format("{0}|{1}|{2}|{3}", product.ItemID, product.Type_ID, CurServerTime(), orderId));
}
void OnPaymentFailed(const std::string& why) {
  LogWarn(App, "nothing was paid: {0}", why);
  ShowErrorMsg(PROTO_ERROR::eError_GMDPShop_Pay);
}
// A result without goodsID or state is ignored. State 1 or "1" is only logged, and any other state
// tells the player that the payment failed.
void SDKConnectorBase::OnPay(const std::string& content) {   // the servers hear from the store itself
  const json result = ParseJson(content);
  if (!result.is_object() || !result.contains("goodsID") || !result.contains("state")) return;
  const bool isPaid = result["state"] == 1 || result["state"] == "1";
  isPaid ? LogInfo(App, "the store was paid") : OnPaymentFailed("the store refused");
}
