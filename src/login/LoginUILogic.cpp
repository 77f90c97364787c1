// Keeps the server list fresh, starts the game, and shows what the launcher has to say.
#include "login/LoginUILogic.h"

#include "core/device/account_secrets.h"
#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "core/doors/account.h"
#include "core/doors/dialogs.h"
#include "core/doors/links.h"
#include "core/doors/login.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/lookups/global_variables.h"
#include "core/stages/login_stage.h"
#include "core/stages/run_flags.h"
#include "core/versions.h"
#include "data/global/player/server_settings.h"
#include "data/tables/variable_ids.h"
#include "engine/device/web_requests.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "login/ServerListUILogic.h"
#include "login/overseas/RavelundLoginUILogic.h"
#include "login/overseas/VerIdaLoginUILogic.h"
#include "login/server_choice.h"
#include "login/server_list_file.h"
#include "net/session/net_data_processor.h"
#include "ui/common/help.h"
#include "ui/framework/touch.h"
using namespace PROTO_SVRLIST;

static const TemplateOf<LoginUILogic> kTemplate{"LoginUIFrame"};
// The plain login screen and the SDK's exclude each other. The channels' screen is opened in
// addition to the SDK's, and after it.
void OpenLoginScreens() {
  if (!VeridaSDKTypeDefine::IsVerIdaSDK()) return void(Open<LoginUILogic>());
  Open<VerIdaLoginUILogic>();
  if (VeridaSDKTypeDefine::HasLoginChannels()) Open<RavelundLoginUILogic>();
}

void ShowAgeRating() { ShowHelp(Localise("ID_age_limit_text_16"), Localise("ID_age_limit_title_16")); }

// The launcher may answer before the screen is first shown.
void LoginUI_LoginQuick::Init(Weak<UIBase> owner, Weak<SceneObject> object) {
  Screen::Init(owner, object);
  // The widgets have to exist before the handler is registered, since a notice writes its text
  // into a label at once.
  LoadResource();
  GameManager::RegisteMsgFunc({this, &LoginUI_LoginQuick::OnReceiveServerLoginNotice}, MsgType_Logic,
                              MsgCmd_Login_Notice);
}
void LoginUI_LoginQuick::OnDestory() {
  GameManager::UnRegisteMsgFunc({this, &LoginUI_LoginQuick::OnReceiveServerLoginNotice}, MsgType_Logic,
                                MsgCmd_Login_Notice);
  Screen::OnDestory();
}

void LoginUI_LoginQuick::LoadResource() {
  // Init calls this ahead of the usual time. Without the guard a second call would attach the link
  // and press callbacks twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  if (IsTrustedUrl(gLauncherUrl)) AddLinkClickEvevnt(&*mNoticeMsg);   // else anybody on the way may have written them
  AddLinkClickEvevnt(&*mProtocalLabel);
  AddPressCallback(&*mCancleGuide, {this, &LoginUI_LoginQuick::OnTouchCancelGuide});
}

// The list at hand is loaded before the screen shows, so that it needn't wait for the network. The
// fresh one is asked for last, and its answer comes in OnReceiveServerListCallback.
void LoginUI_LoginQuick::ShowUI(const Any& Param) {
  LoadServerList();
  Screen::ShowUI(Param);
  LoadProtocalInfo();
  SendToServerGetSvrList();
}

static std::string HealthAdvice() {   // stores ask for words of their own
  const std::string package = SDKConnectorManager::GetPackageName();
  const auto isOf = [&](const char* store) { return package.find(store) != package.npos; };
  if (isOf("AppStore")) return Localise("ID_LOGINNMBGDZJ_ChannelCode56");
  const std::string own = isOf("huawei") ? Localise("ID_LOGINNMBGDZJ_HUAWEI") : "";
  // A store whose own text is empty falls back to the general advice.
  return own.empty() ? Localise("ID_LOGINNMBGDZJ") : own;
}

void LoginUI_LoginQuick::ReloadDatas() {
  // The choice comes first because ShowCurServer only shows the server that is set by then.
  ChooseServer();
  ShowCurServer();
  mQuickLoginButton.SetText(
      Localise(SDKConnectorManager::IsLoginSuccess() ? "ID_Login_GoIntoGame" : "ID_Login_QuickLogin"));
  mVersion->text = Localise("ID_Server_CurVersion", VERSION, CODE_VERSION);
  mNMBGDZJ->text = HealthAdvice();
  mNewestVersion->text = Localise("ID_Server_NewestVersion", gNewestVersion);
  mNewestVersion.SetActive(!gNewestVersion.empty());
}

// The server is settled and shown before an entry that was waiting for this answer goes ahead.
void LoginUI_LoginQuick::OnReceiveServerListCallback() {
  AutoAccessRoomServer();
  ReloadDatas();
  EnterIfAwaited();
}

// Without a server the button is off and the status texts are blank. The name is left alone here,
// because OnUpdate writes it in that case.
void LoginUI_LoginQuick::ShowCurServer() {
  const Ref<TRoomSvrInfo> server = Datas<Servers>().DepotServerInfo;
  mServerStatus.SetActive(bool(server));
  mHaveRoleSprite.SetActive(server && server->have_role == 1);
  mQuickLoginButton->isEnabled = bool(server);   // nowhere to go yet
  if (!server) return void(mServerStatusStr->text = mStatusType->text = "");
  const ServerStatus& status = StatusOf(*server);
  mServerName->text = Localise(server->name.Get());
  mServerStatusStr->text = TextOf(status);
  mServerStatusStr->color = mServerStatus->color = status.color;
  mStatusType->text = ServerBadge(*server);
}

void LoginUI_LoginQuick::OnUpdate() {
  Screen::OnUpdate();
  mUpdateServerListTime -= gClock.delta;
  if (mUpdateServerListTime < 0) PollServerList();
  // The dots run from none to five, one more each second: at 13 seconds, 13 % 6 gives one.
  if (!Datas<Servers>().DepotServerInfo)   // dots that tell that we are still asking
    mServerName->text = Localise("ID_UnknowServer") + std::string(std::size_t(gClock.seconds) % 6, '.');
}

// Polls are 2 seconds apart while the count is at most 5, then 5 seconds. If the connection is
// down, the turn is spent on connecting instead of asking, and before the SDK is ready it passes
// unused.
void LoginUI_LoginQuick::PollServerList() {
  mUpdateServerListTime = ++nGetIndex <= 5 ? 2 : 5;
  if (NetDataProcessor::IsConnected(CON_Login))
    SendToServerGetSvrList();
  else if (SDKConnectorManager::mIsInitSuccess)
    LoginStage::ConnectLoginServer();
}

// Success is told by an empty text. A code without words of its own is shown as its number, so
// that the player can report it.
void LoginUI_LoginQuick::OnReceiveServerNewLoginResult(const TSM_LOGIN2& msg) {
  std::string text;
  if (msg.Error == ELoginError_Timeout)
    text = Localise("ID_Time_Out");
  else if (msg.Error == ELoginError_PasswdWrong)
    text = Localise("ID_Password_Error");
  else if (msg.Error == ELoginError_ErrorMsg)
    text = Localise(msg.ErrorMsg.Get());
  else if (msg.Error != ELoginError_Sccess)
    text = Localise("ID_Login_Refused", ToText(int(msg.Error)));
  else
    AutoAccessRoomServer();
  // Needed after a failure too: the button's words depend on whether the login succeeded.
  ReloadDatas();
  // A refusal ends here, before the waiting entry could go ahead.
  if (!text.empty()) return ShowDialog(DialogData(text, Localise("ID_OK")));
  EnterIfAwaited();
}

// Who tapped before the servers had answered doesn't tap again. Addresses of the last run may be old.
void LoginUI_LoginQuick::EnterIfAwaited() {
  // Both the login result and the server list lead here, in either order; whichever comes last
  // finds all three conditions met. The flag is cleared before the message, so one tap is answered
  // once.
  if (!mIsEntryAwaited || !SDKConnectorManager::IsLoginSuccess() || !Datas<Servers>().HasReply) return;
  mIsEntryAwaited = false;
  GameManager::HandleMessage(MsgType_Scene, MsgCmd_CDN_Check);
}

void LoginUI_LoginQuick::OnClickLogin() {
  if (!HasAgreed()) return ShowDialog(DialogData(Localise("ID_Login_NoReadProtocal"), Localise("ID_OK")));
  // Taken before the message is sent, so the id remembered below is that of the server chosen at
  // the tap, even if handling the message changes the choice.
  const auto server = Datas<Servers>().DepotServerInfo;
  gRunFlags.DirecLogin = gRunFlags.NotShowNotice = true;
  // Noted before the message goes out. If the login is done but the list hasn't been answered,
  // this is true, and OnReceiveServerListCallback enters later.
  mIsEntryAwaited = !SDKConnectorManager::IsLoginSuccess() || !Datas<Servers>().HasReply;
  GameManager::HandleMessage(MsgType_Scene, MsgCmd_CDN_Check);
  if (server) SetLastLoginServerID(server->id);
}

// For those who know the game already: a new player's guide can be left out.
// Clicks that follow each other so quickly would be dropped.
void LoginUI_LoginQuick::OnTouchCancelGuide(SceneObject&, bool isPressed) {
  if (!isPressed) return;
  constexpr int kTaps = 5;
  constexpr double kSeconds = 5;
  // The window is counted from the first tap, not from the latest. Taps at 0, 1, 2, 3 and 4
  // seconds reach five; if the fifth comes at 5.5, the count starts over with it.
  if (gClock.seconds - mTouchTime >= kSeconds) mTouchCount = 0;
  if (mTouchCount++ == 0) mTouchTime = gClock.seconds;
  if (mTouchCount < kTaps) return;
  mTouchCount = 0;
  Datas<LobbyFlags>().CancleGuide = true;
  ForceToast({.mDesc = Localise("ID_CancelNewGuide")});
}

void LoginUI_LoginQuick::OnClickShowServerList() { Open<ServerListUILogic>(); }

void LoginUI_LoginQuick::OnReceiveServerLoginNotice(const Any& message) {
  const std::string& text = message.Get<std::string>();
  // An empty notice is dropped, so that no blank window opens.
  if (text.empty()) return;
  mNoticeMsg->text = text;
  OnClickShowNotice();
}

// "I have read and accept …", with links. Empty when the channel has no agreements.
static std::string AgreementText() {
  const auto& texts = SDKConnectorManager::ProtocalResult;
  List<std::string> values;
  for (const char* who : {"user", "pri", "child", "sdk"})
    for (const char* what : {"AgrUrl", "AgrName"}) {
      const std::string* text = texts.TryGet(std::string(who) + what);
      values.push_back(text ? *text : "");
    }
  // The first six must all be filled: without the child's name, index 5 is empty and the whole
  // text is dropped. The sdk pair is optional, but half of it counts as none.
  const bool isWhole = std::find(values.begin(), values.begin() + 6, "") == values.begin() + 6;
  if (!isWhole) return "";
  const bool hasSdk = !values[6].empty() && !values[7].empty();
  return Localise(hasSdk ? "ID_Protocal_Desc4" : "ID_Protocal_Desc3", values[0], values[1], values[2], values[3],
                  values[4], values[5], values[6], values[7]);
}

void LoginUI_LoginQuick::LoadProtocalInfo() {
  const bool isAsked = GameUtil::GetStdGlobalVariablesInt(Variable::AsksForAgreement) != 0;
  // Where no agreement is asked for, the platform is told at once that it is given, as there will
  // be no toggle to tell it.
  if (!isAsked) SDKConnectorManager::TellPlatform("SetAgreeProtocal", "true");
  const std::string text = isAsked ? AgreementText() : "";
  mProtocalToggle.SetActive(!text.empty());
  mProtocalLabel.SetActive(!text.empty());
  // With no text the hidden toggle counts as ticked; otherwise the stored answer is restored, and
  // a player without one starts unticked.
  mProtocalToggle->SetQuietly(text.empty() || GamePrefs::GetInt("ProtocalToggle") > 0);
  mProtocalLabel->text = text;
  // The label shrinks to its printed text first, because the toggle's place depends on that width:
  // 400 puts it at -220, 20 to the left of the centred text.
  mProtocalLabel->width = mProtocalLabel->PrintedSize().x;
  mProtocalToggle->Object().position.x = -mProtocalLabel->width / 2 - 20;
}
// The answer is stored for the next start and passed to the platform in the same step, so the two
// stay alike.
void LoginUI_LoginQuick::OnProtocalToggleChange() {
  GamePrefs::SetInt("ProtocalToggle", mProtocalToggle->Value());
  SDKConnectorManager::TellPlatform("SetAgreeProtocal", mProtocalToggle->Value() ? "true" : "false");
}

// With a notice open, closing only puts that away; it takes another to quit.
void LoginUI_LoginQuick::OnClose() {
  if (mNoticeObj.IsActive()) return OnClickCloseNotice();
  SDKConnectorManager::Quit();
}
