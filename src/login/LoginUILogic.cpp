// Chooses a server, keeps its list fresh, and starts the game.
#include "login/LoginUILogic.h"

#include "core/game_manager.h"
#include "core/game_prefs.h"
#include "core/stages/login_stage.h"
#include "core/stages/run_flags.h"
#include "core/versions.h"
#include "data/global/servers.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "net/session/net_data_processor.h"
#include "platform/account.h"
#include "ui/common/dialogs.h"
#include "ui/doors.h"
using namespace PROTO_SVRLIST;

static const TemplateOf<LoginUILogic> kTemplate{"LoginUIFrame"};
void OpenLoginScreens() { Open<LoginUILogic>(); }

struct StatusLook {
  const char* text;
  Colour4 color;
};
static const StatusLook& LookOf(ERoomSvrStatus status) {
  static constexpr auto colour = [](int r, int g, int b) { return Colour4{r / 255.f, g / 255.f, b / 255.f, 1}; };
  static const StatusLook looks[] = {{"", {}},
                                     {"ID_Server_WeiHu", colour(170, 170, 170)},
                                     {"ID_Server_KongX", colour(100, 200, 70)},
                                     {"ID_Server_KongX", colour(100, 200, 70)},
                                     {"ID_Server_HuoRe", colour(255, 110, 0)},
                                     {"ID_Server_BaoMa", colour(210, 50, 70)}};
  return looks[status > 0 && status < int(std::size(looks)) ? status : 0];
}

void LoginUI_LoginQuick::ReloadDatas() {
  mVersion->text = Format(Localise("ID_Server_CurVersion"), VERSION, CODE_VERSION);
  ShowCurServer();
  SendToServerGetSvrList();
}

// What the login stage connects to.
static void SetCurServerInfo(const Ref<TRoomSvrInfo>& server) {
  Datas<Servers>().DepotServerInfo = server;
  NetSubSystem::ClearDepotIPPort();
  NetSubSystem::ClearArenaIPPort();
  List<Gateway> gateways;
  for (auto& gateway : server->gateways)
    gateways.push_back({gateway->ip, gateway->port, gateway->socket_type ? gateway->socket_type : 2});
  gRunFlags.DepotServerInfo = gateways;
}

void LoginUI_LoginQuick::OnReceiveServerListCallback() {
  Servers& servers = Datas<Servers>();
  const int picked = servers.DepotServerInfo ? servers.DepotServerInfo->id : 0;
  if (auto server = servers.Choose(picked, GamePrefs::GetIntValue(PrefsType_Last_ServerID, -1))) SetCurServerInfo(server);
  ShowCurServer();
}

void LoginUI_LoginQuick::ShowCurServer() {
  const Ref<TRoomSvrInfo> server = Datas<Servers>().DepotServerInfo;
  const StatusLook& look = LookOf(server ? server->Status : ERoomSvrStatus{});
  mServerName->text = server ? Localise(server->name.Get()) : Localise("ID_UnknowServer");
  mServerStatusStr->text = *look.text ? Localise(look.text) : "";
  mServerStatusStr->color = mServerStatus->color = look.color;
}

void LoginUI_LoginQuick::OnUpdate() {
  Screen::OnUpdate();
  mUpdateServerListTime -= gClock.delta;
  if (mUpdateServerListTime < 0) PollServerList();
  if (!Datas<Servers>().DepotServerInfo)                // dots that tell that we are still asking
    mServerName->text = Localise("ID_UnknowServer") + std::string(std::size_t(gClock.seconds) % 6, '.');
}

void LoginUI_LoginQuick::PollServerList() {
  mUpdateServerListTime = ++nGetIndex <= 5 ? 2 : 5;
  if (NetDataProcessor::IsConnected(CON_Login)) SendToServerGetSvrList();
  else if (SDKConnectorManager::mIsInitSuccess) LoginStage::ConnectLoginServer();
}

void LoginUI_LoginQuick::OnReceiveServerNewLoginResult(const TSM_LOGIN2& msg) {
  std::string text;
  if (msg.Error == ELoginError_Timeout) text = Localise("ID_Time_Out");
  else if (msg.Error == ELoginError_PasswdWrong) text = Localise("ID_Password_Error");
  else if (msg.Error == ELoginError_ErrorMsg) text = msg.ErrorMsg;
  else return mQuickLoginButton.SetText(Localise("ID_Login_GoIntoGame"));
  ShowDialog(DialogData(text, Localise("ID_OK")));
}

void LoginUI_LoginQuick::OnClickLogin() {
  gRunFlags.DirecLogin = gRunFlags.NotShowNotice = true;
  GameManager::HandleMessage(MsgType_Scene, MsgCmd_CDN_Check);
  if (auto server = Datas<Servers>().DepotServerInfo) GamePrefs::SetIntValue(PrefsType_Last_ServerID, server->id);
}

void LoginUI_LoginQuick::OnClickShowServerList() { NOT_BUILT_YET("the server list screen"); }

void LoginUI_LoginQuick::OnClose() {
  if (mNoticeObj.IsActive()) return OnClickCloseNotice();
  ShowDialog(DialogData(Localise("ID_Setting_QuitGameDefine"), Localise("ID_OK"), GameManager::QuiteGame, Localise("ID_Cancel")));
}
