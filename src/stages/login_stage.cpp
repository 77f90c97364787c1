// The login stage, and how it reaches the login and the lobby server.
#include "core/stages/login_stage.h"

#include "battle/control/map_music.h"
#include "core/FPSCounter.h"
#include "core/device/device_quality.h"
#include "core/device/game_quality.h"
#include "core/doors/account.h"
#include "core/doors/dialogs.h"
#include "core/doors/gaming_phone.h"
#include "core/doors/login.h"
#include "core/doors/waiting.h"
#include "core/event_points.h"
#include "core/game_manager.h"
#include "core/local_messages.h"
#include "core/random.h"
#include "core/scenes/TouchParticle.h"
#include "core/scenes/scene_manager.h"
#include "core/stages/run_flags.h"
#include "core/switches.h"
#include "core/type_events.h"
#include "data/global/player/servers.h"
#include "data/tables/MetaDataSerializer.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "handlers/player/login.h"
#include "login/connect_info.h"
#include "net/session/net_data_processor.h"
#include "net/session/network_reconnect.h"
#include "ui/framework/screen.h"
#include "ui/framework/ui_manager.h"

// Leads from the launcher's answer over the login server to the lobby's. Once the scene is loaded
// the launcher is asked; its answer comes back as a message and starts the login connection, and a
// confirmed server then starts the lobby connection in ConnectDepotServer. Connecting takes time,
// so OnUpdate polls three waits, for the lobby server, the servers' list and the login server, and
// offers a dialog when one lasts too long. Negative times mark that nothing is pending.
constexpr float kRetryPause = 3;    // seconds between attempts to reach the login server
constexpr double kDepotPause = 5;   // seconds between attempts to reach the lobby server

void LoginStage::OnEnterStage(StageType lastStage) {
  gRunFlags.ShowAutoUI = true;
  const std::string why = Format("Login OnEnterStage : LastStage {0}", lastStage);
  // Both sessions and their addresses go, so the next attempt draws a gateway anew instead of
  // keeping the old one.
  NetDataProcessor::DisConnect(CON_Depot, why);
  NetDataProcessor::DisConnect(CON_Arena, why);
  NetSubSystem::ClearDepotIPPort();
  NetSubSystem::ClearArenaIPPort();
  // Comes before the switch, since the loaded scene reports by one of these messages.
  RegisterMsgFunc();
  // Lets the first attempt through without a pause: at second 1 the difference is 6, more than the
  // 5 that are asked for.
  mConnectTime = -kDepotPause;
  mIsDepotAwaited = false;
  GameManager::SceneManager().AsyncSwitchScene(SceneManagerSubsystem::LoginSceneName(), ShowLoadingScreen);
  GameManager::UIManager().ResigterDepotUIPlugin(true);
  ClearTypeEvents();
  gRunFlags.AutoConnect = true;
  gRunFlags.DepotLoginError.clear();
}

void LoginStage::OnLeaveStage(StageType) {
  gRunFlags.NotShowNotice = false;
  UnRegisterMsgFunc();
}

void LoginStage::RegisterMsgFunc() {
  GameManager::RegisteMsgFunc({this, &LoginStage::OnLoginSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  GameManager::RegisteMsgFunc({this, &LoginStage::ConnectLauncherSuccessed}, MsgType_Scene,
                              MsgCmd_Login_Launcher_Successed);
  GameManager::RegisteMsgFunc({this, &LoginStage::ConnectLauncherFailed}, MsgType_Scene, MsgCmd_Login_Launcher_Failed);
  GameManager::RegisteMsgFunc({this, &LoginStage::CheckCDNUpdate}, MsgType_Scene, MsgCmd_CDN_Check);
}
// Has to mirror RegisterMsgFunc pair by pair, or a stage that was left would still be called.
void LoginStage::UnRegisterMsgFunc() {
  GameManager::UnRegisteMsgFunc({this, &LoginStage::OnLoginSceneLoadFinished}, MsgType_Scene, MsgCmd_Scene_Finished);
  GameManager::UnRegisteMsgFunc({this, &LoginStage::ConnectLauncherSuccessed}, MsgType_Scene,
                                MsgCmd_Login_Launcher_Successed);
  GameManager::UnRegisteMsgFunc({this, &LoginStage::ConnectLauncherFailed}, MsgType_Scene,
                                MsgCmd_Login_Launcher_Failed);
  GameManager::UnRegisteMsgFunc({this, &LoginStage::CheckCDNUpdate}, MsgType_Scene, MsgCmd_CDN_Check);
}

void LoginStage::OnLoginSceneLoadFinished() {
  GameManager::ClearPlayerDatas();
  GameManager::UIManager().ClearPushAndPop();
  OnCreateUI();
  PlayMapMusic();
  GameQuality::ResumeAudioBGMusic();
  TouchParticle::CreateTouchParticle();
  if (GameManager::DebugMode()) FPSCounter::CreateFPS();
  if (HasMetaData())
    RequestConnectInfo();
  else
    ShowDialog(DialogData(Localise("ID_NoRoomForRules"), Localise("ID_Setting_QuitGame"), GameManager::QuiteGame));
}

void LoginStage::OnCreateUI() {
  OpenLoginScreens();
  PointEvent(LoginSceneFinish);
  GameManager::UIManager().CloseLoadingUI();
}

// The launcher tells where the servers are.
void LoginStage::RequestConnectInfo() {
  // The callbacks hold no pointer to the stage but send messages; after UnRegisterMsgFunc a late
  // answer of the launcher reaches no handler of it.
  InitConnectInfo([] { GameManager::HandleMessage(MsgType_Scene, MsgCmd_Login_Launcher_Successed); },
                  [] { GameManager::HandleMessage(MsgType_Scene, MsgCmd_Login_Launcher_Failed); });
}
void LoginStage::ConnectLauncherSuccessed() {
  ConnectLoginServer();
  CheckProcessor();
}
void LoginStage::ConnectLauncherFailed() {
  const std::string why = gLoginNotice.empty() ? Localise("ID_Connect_ServerError") : gLoginNotice;
  ShowDialog(DialogData(why, Localise("ID_Retry"), {this, &LoginStage::RequestConnectInfo},
                        Localise("ID_Setting_QuitGame"), GameManager::QuiteGame, "", 4, false));
}

void LoginStage::ConnectLoginServer() {
  if (NetSubSystem::SERVER_IP.empty()) return;
  // Lowered before the new connection, as CheckLoginServer takes it for the greeting of the
  // present one.
  SDKConnectorManager::mIsSvrReady = false;
  NetDataProcessor::DisConnect(CON_Login, "Login ConnectLoginServer");
  NetDataProcessor::Connect(
      CON_Login, NetSubSystem::SERVER_IP, NetSubSystem::SERVER_PORT, NetSubSystem::SERVER_SOCKET_TYPE,
      [] {
        // A negative time means that the last attempt hadn't failed, so a row of failures is
        // logged once.
        if (mLastConnectFailedTime < 0)
          LogError(Net, "no connection to the login server at {0}:{1}", NetSubSystem::SERVER_IP,
                   NetSubSystem::SERVER_PORT);
        mLastConnectFailedTime = gClock.seconds;
        ShowNetWorkOutageUI(Reconnecting);
      },
      [] {
        // Success is announced only after a failure, and the -1 then ends the retries in OnUpdate.
        if (mLastConnectFailedTime >= 0) ShowNetWorkOutageUI(Reconnected);
        mLastConnectFailedTime = -1;
      });
}

static void OfferOtherServer() {
  HideNetWorkOutageUI();
  HideWaitingUI();
  ShowDialog(DialogData(Localise("ID_Connect_ServerError"), Localise("ID_Retry"), LoginStage::ConnectDepotServer,
                        Localise("ID_NewServerList_ServerList"), [] { OpenByName("ServerListUILogic"); }));
}
// It greets him and answers his login; from then on it isn't silence that keeps him here.
static bool HasAnswered() { return NetSubSystem::GetConnect(CON_Depot)->MessagesHeard() >= 2; }
// Watches one attempt until the server has answered twice. The waiting screen stays while it is
// connecting, or connected with less than 20 seconds gone since the attempt began; after that, or
// when the connection is lost, the player can retry or look for another server.
void LoginStage::CheckDepotServer() {
  constexpr double kPatience = 20;   // seconds
  if (!mIsDepotAwaited) return;
  if (NetDataProcessor::IsConnecting(CON_Depot)) return KeepWaitingUI();
  if (NetDataProcessor::IsConnected(CON_Depot)) {
    if (HasAnswered()) return void(mIsDepotAwaited = false);
    if (gClock.seconds - mConnectTime < kPatience) return KeepWaitingUI();
    LogError(Net, "the lobby server hasn't said SM_READY and SM_LOGIN_INSIDE2");
    NetDataProcessor::DisConnect(CON_Depot, "it is silent");
  }
  mIsDepotAwaited = false;
  mConnectTime = -kDepotPause;        // the player may try again at once,
  NetSubSystem::ClearDepotIPPort();   // perhaps through another gateway
  OfferOtherServer();
}

// Who wants to enter waits for the servers' list, and reads when it doesn't come.
static double gListAwaitedSince = -1;   // -1: nobody waits
static void AwaitServerList() {
  // Further taps keep the first time, so they can't put off the end of the 10 seconds.
  if (gListAwaitedSince < 0) gListAwaitedSince = gClock.seconds;
  ShowWaitingUI();
}
static void EnterAgain() {   // unless he has got in meanwhile
  if (!NetDataProcessor::IsConnected(CON_Depot)) LoginStage::ConnectDepotServer();
}
static void CheckServerList() {
  constexpr double kPatience = 10;   // seconds
  if (gListAwaitedSince < 0) return;
  // A list that has come, or a login that is lost, ends the wait without a dialog.
  if (Datas<Servers>().HasReply || !SDKConnectorManager::IsLoginSuccess()) return void(gListAwaitedSince = -1);
  if (gClock.seconds - gListAwaitedSince < kPatience) return KeepWaitingUI();
  gListAwaitedSince = -1;
  HideWaitingUI();
  ShowDialog(DialogData(Localise("ID_Connect_ServerError"), Localise("ID_Retry"), EnterAgain, Localise("ID_Cancel"),
                        [] { gRunFlags.DirecLogin = false; }));   // a late list doesn't take him in
}

// It listens, but neither greets him nor answers his login.
static double gSilentSince = -1;   // -1: it owes nothing
static void CheckLoginServer() {
  constexpr double kPatience = 10;   // seconds
  static bool isTold = false, hadGreeted = false;
  const bool hasGreeted = SDKConnectorManager::mIsSvrReady;
  // The server owes a greeting first and later the answer to a login; between the two nothing is
  // counted.
  const bool isOwed = NetDataProcessor::IsConnected(CON_Login) && !SDKConnectorManager::IsLoginSuccess() &&
                      (!hasGreeted || IsLoginAwaited());
  // A greeting restarts the count, which gives the login its own 10 seconds: greeted at second 8
  // and asked to log in at 9, the server passes for silent at about 19, not at 10.
  if (!isOwed || hasGreeted != std::exchange(hadGreeted, hasGreeted)) {
    isTold = false;
    return void(gSilentSince = -1);
  }
  if (gSilentSince < 0) gSilentSince = gClock.seconds;
  // One dialog per silence: isTold is lowered above as soon as nothing is owed or the greeting
  // changes.
  if (isTold || gClock.seconds - gSilentSince < kPatience) return;
  isTold = true;
  LogError(Net, "the login server is silent");
  HideWaitingUI();
  const auto askAgain = [] {
    if (!SDKConnectorManager::IsLoginSuccess()) LoginStage::ConnectLoginServer();
  };
  ShowDialog(DialogData(Localise("ID_Connect_ServerError"), Localise("ID_Retry"), askAgain,
                        Localise("ID_Setting_QuitGame"), GameManager::QuiteGame, "", 4, false));
}

void LoginStage::OnUpdate() {
  CheckDepotServer();
  CheckServerList();
  CheckLoginServer();
  // Retries follow a failed attempt, not a standing connection; the elapsed time is gathered so
  // that they come at least 3 seconds apart.
  if (mLastConnectFailedTime < 0 || NetDataProcessor::IsConnected(CON_Login)) return;
  mConnectTimeOffset += gClock.delta;
  if (mConnectTimeOffset < kRetryPause) return;
  mConnectTimeOffset = 0;
  ConnectLoginServer();
}

static void TellVersion() {
  DialogData data(Localise("ID_VersionUpDate", gSwitches.LowerVersionStr), Localise("ID_OK"), {},
                  Localise("ID_Cancel"));
  data.ResponseAtOnce = true;
  ShowDialog(data);
}

// The player has confirmed a server on the login screen.
void LoginStage::CheckCDNUpdate() {
  // A lowered flag swallows one message and is raised again, so the confirmation after it goes
  // through.
  if (!std::exchange(gRunFlags.DirecLogin, true)) return;
  gSwitches.LowerVersionStr.empty() ? ConnectDepotServer() : TellVersion();
}

static Gateway AnyGateway() {
  // The list must be there and not empty; ConnectDepotServer checks both before it draws a
  // gateway.
  const List<Gateway>& gateways = *gRunFlags.DepotServerInfo;
  return gateways[RandomRange(0, int(gateways.size()))];
}

static void Tell(const char* key) { ShowDialog(DialogData(Localise(key), Localise("ID_OK"))); }

// Goes through the conditions in order and stops at the first that fails: logged in, list
// received, server chosen, gateways in it, more than 5 seconds since the last attempt. Dialogs
// call it for a retry too, so it can't take any of these for granted.
void LoginStage::ConnectDepotServer() {
  if (!SDKConnectorManager::IsLoginSuccess()) return SDKConnectorManager::Login();
  if (!Datas<Servers>().HasReply) return AwaitServerList();   // addresses of the last run may be somebody else's now
  if (!gRunFlags.DepotServerInfo) return Tell("ID_Select_Server_First");
  if (gRunFlags.DepotServerInfo->empty()) return Tell("ID_Server_Not_Work");
  if (gClock.seconds - mConnectTime <= kDepotPause) return;
  // Starts both the pause between attempts and the 20 seconds of CheckDepotServer.
  mConnectTime = gClock.seconds;
  mIsDepotAwaited = true;
  NetDataProcessor::DisConnect(CON_Login, "Login ConnectDepotServer");
  NetDataProcessor::DisConnect(CON_Depot, "Login ConnectDepotServer");
  // An address that is still set is used again; CheckDepotServer clears it after a failure, so the
  // next try may draw another gateway.
  if (NetSubSystem::SERVER_DEPOT_IP.empty()) {
    const Gateway gateway = AnyGateway();
    NetSubSystem::SERVER_DEPOT_IP = gateway.ip;
    NetSubSystem::SERVER_DEPOT_PORT = gateway.port;
    NetSubSystem::SERVER_DEPOT_SOCKET_TYPE = gateway.socketType;
  }
  // No callback is given for success: mIsDepotAwaited, set above, has OnUpdate look for the
  // server's answers.
  NetDataProcessor::Connect(CON_Depot, NetSubSystem::SERVER_DEPOT_IP, NetSubSystem::SERVER_DEPOT_PORT,
                            NetSubSystem::SERVER_DEPOT_SOCKET_TYPE, NetworkReconnect::OnConnectDepotServerFailed,
                            nullptr);
  GamingPhone::LightUp(GamingPhone::Arrival, 3000);
}
