// The way into the game, step by step: account, server list, lobby.
#include "handlers/login.h"

#include "core/game_manager.h"
#include "core/stages/stage_manager.h"
#include "core/versions.h"
#include "data/global/player/servers.h"
#include "handlers/lobby_entry.h"
#include "login/server_list_file.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SVRLIST.h"
#include "net/codec/handlers.h"
#include "net/session/net_data_processor.h"
#include "net/session/network_reconnect.h"
#include "platform/account.h"
#include "ui/common/waiting.h"

// Leads from the account server to the lobby. Once the account server is ready the platform login
// starts; its data goes out with SendToServerLogin, and a successful answer is kept in
// Datas<Account>() and followed by a request for the server list. When the lobby server reports
// ready, the kept account is sent to it, and the answer decides between entering the lobby,
// resuming, logging in again and disconnecting.
inline namespace NetDataReceiver_Login {
using namespace PROTO_SVRLIST;
using PROTO_ROOM_MAIN::TSM_LOGIN_INSIDE2, PROTO_ROOM_MAIN::TSM_READY;

// Param is a template parameter because both protocols have their own TCltParam with the same name
// and value fields.
template <class Param>
static List<Ref<Param>> ClientParams() {
  List<Ref<Param>> params;
  for (auto& [name, value] : SDKConnectorManager::GetCltParam()) params.push_back(Param{.name = name, .value = value});
  return params;
}

static void OnReceiveHandleLoginReady() {
  NetSubSystem::SetNetSessionReady(CON_Login, true);
  HideWaitingUI();
  SDKConnectorManager::mIsSvrReady = true;
  // A player who is already logged in is not asked again when this message comes once more.
  if (!SDKConnectorManager::IsLoginSuccess()) SDKConnectorManager::Login();
}

void SendToServerLogin(const std::string& loginData) {
  // Taken away again by the HideWaiting mark on the SM_LOGIN2 row, whether the login succeeded or
  // not.
  ShowWaitingUI();
  Send(CM_LOGIN2, {.logindata = loginData,
                   .apkname = SDKConnectorManager::GetPackageName(),
                   .version = SERVER_VERSION,
                   .deviceid = SDKConnectorManager::GetDeviceInfo(),
                   .clt_param = ClientParams<TCltParam>()});
}

static void OnReceiveHandleReceiveLogin(const TSM_LOGIN2& msg) {
  if (msg.Error == ELoginError_Sccess) {
    // Kept because SendToServerLoginInside needs its tokens later. A failed login leaves the
    // earlier value in place, and listeners get the result in both cases.
    Datas<Account>().SvrListLoginData = msg;
    SendToServerGetSvrList();
  }
  OnReceiveServerLoginResult(msg);
}

void SendToServerGetSvrList() {
  Send(CM_GET_SVRLIST, {.apkname = SDKConnectorManager::GetPackageName(),
                        .version = SERVER_VERSION,
                        .deviceid = SDKConnectorManager::GetDeviceInfo()});
}

static void OnReceiveHandleReceiveServerList(const TSM_GET_SVRLIST& msg) {
  Datas<Servers>().UpdateServers(msg);
  SaveServerList();
  OnReceiveServerListCallback();
}

static void OnReceiveHandleReceiveLoginReady(const TSM_READY& msg) {
  NetworkReconnect::OnDepotReady();
  NetSubSystem::SetNetSessionReady(CON_Depot, true);
  // Must be stored before the next call, which reads serverid from it.
  Datas<Servers>().ServerVersionInfo = msg;
  SendToServerLoginInside();
}

void SendToServerLoginInside() {
  const Ref<TSM_LOGIN2> account = Datas<Account>().SvrListLoginData;
  // Without a kept account there is nothing to present to the lobby, so the platform login starts
  // instead.
  if (!account) return SDKConnectorManager::Login();
  Send(PROTO_ROOM_MAIN::CM_LOGIN_INSIDE2, {.Server_ID = Datas<Servers>().ServerVersionInfo->serverid,
                                           .UserID = account->UserID,
                                           .inside_token = account->inside_token,
                                           .UserInfo = account->UserInfo,
                                           .sign = account->sign_all,
                                           .clt_param = ClientParams<PROTO_ROOM_MAIN::TCltParam>()});
}

// Already inside: the connection was lost and made again.
static bool IsInGame() {
  const StageType stage = GameManager::StageManager().GetCurStageType();
  return stage == StageType_Depot || stage == StageType_Arena || stage == StageType_Guide || stage == StageType_SLG;
}

static void OnReceiveHandleLoginInside(const TSM_LOGIN_INSIDE2& msg) {
  using namespace PROTO_ROOM_MAIN;
  // These two errors lead back to the platform login; other errors close the lobby connection with
  // the code in the reason.
  if (msg.Error == EInsideLoginError_Invalid || msg.Error == EInsideLoginError_Unknown)
    return SDKConnectorManager::Login();
  if (msg.Error != EInsideLoginError_Sccess)
    return NetDataProcessor::DisConnect(CON_Depot, Format(" OnReceiveHandleLoginInside :{0} ", msg.Error));
  // On a stage such as StageType_Arena the player stays there and only asks for the data again;
  // from elsewhere the lobby stage is entered.
  IsInGame() ? SendToServerClientReady() : StageManagerSubsystem::EnterDepotStage();
}

// SM_READY appears twice: the plain one is the account server's, the qualified one the lobby's.
// Swapping their handlers would mark the wrong session as ready.
const Handlers kLogin{
    {SM_READY, OnReceiveHandleLoginReady},
    {SM_LOGIN2, OnReceiveHandleReceiveLogin, HideWaiting},
    {SM_GET_SVRLIST, OnReceiveHandleReceiveServerList},
    {PROTO_ROOM_MAIN::SM_READY, OnReceiveHandleReceiveLoginReady},
    {PROTO_ROOM_MAIN::SM_LOGIN_INSIDE2, OnReceiveHandleLoginInside, HideWaiting},
};
}
