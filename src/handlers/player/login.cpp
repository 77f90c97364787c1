// The way into the game, step by step: account, server list, lobby.
#include "handlers/player/login.h"

#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "core/doors/account.h"
#include "core/doors/login.h"
#include "core/doors/publisher.h"
#include "core/doors/updates.h"
#include "core/doors/waiting.h"
#include "core/game_manager.h"
#include "core/stages/login_stage.h"
#include "core/stages/stage_manager.h"
#include "core/stages/where.h"
#include "core/versions.h"
#include "data/global/player/login_account.h"
#include "data/global/player/servers.h"
#include "engine/lang/localise.h"
#include "handlers/player/account_binding.h"
#include "handlers/player/forced_logout.h"
#include "handlers/player/lobby_entry.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SVRLIST.h"
#include "net/codec/handlers.h"
#include "net/session/net_data_processor.h"
#include "net/session/network_reconnect.h"

// Carries the client from the login server into the lobby. The login server's ready message starts
// the platform's login, whose data goes out through SendToServerLogin; an accepted answer is kept
// in Datas<Account>().SvrListLoginData and the server list is asked for. The lobby's ready message
// then makes SendToServerLoginInside present that kept answer, or log in anew when there is none.
// The lobby's reply decides between entering, logging in again, trying later and being sent away.
// LobbyDoor holds the retry counts, and gAwaited and gLate sort out answers to abandoned logins.
inline namespace NetDataReceiver_Login {
using namespace PROTO_SVRLIST;
using PROTO_ROOM_MAIN::TSM_LOGIN_INSIDE2, PROTO_ROOM_MAIN::TSM_READY;

// A template because the two protocols each have a TCltParam type of their own, while the names
// and values are the same for both.
template <class Param>
static List<Ref<Param>> ClientParams() {
  List<Ref<Param>> params;
  for (auto& [name, value] : SDKConnectorManager::GetCltParam()) params.push_back(Param{.name = name, .value = value});
  return params;
}

// Answers to logins that are still to come. Those to an account that was left meanwhile let nobody in.
static int gAwaited = 0, gLate = 0;
// All answers outstanding now become late. With two logins under way gLate becomes 2; a new login
// makes gAwaited 3, so IsLoginAwaited() is true again. The next two answers are dropped and the
// third one counts. This relies on answers coming in the order of the requests.
void ForgetLogin() {
  Datas<Account>().SvrListLoginData = nullptr;
  gLate = gAwaited;
}
bool IsLoginAwaited() { return gAwaited > gLate; }
// Counts one answer as arrived, so it has to be called exactly once for each. The lower bound
// keeps gAwaited from going negative if an answer comes after the counts were reset, and gLate is
// lowered only while it is above 0.
static bool IsLate() {
  gAwaited = std::max(gAwaited - 1, 0);
  return gLate > 0 && gLate--;
}

static void OnReceiveHandleLoginReady() {
  // A fresh session owes no answers, so both counts start again from zero.
  gAwaited = gLate = 0;
  NetSubSystem::SetNetSessionReady(CON_Login, true);
  HideWaitingUI();
  SDKConnectorManager::mIsSvrReady = true;
  if (!SendWaitingAccountBind() && !SDKConnectorManager::IsLoginSuccess()) SDKConnectorManager::Login();
}

void SendToServerLogin(const std::string& loginData) {
  ++gAwaited;
  ShowWaitingUI();
  Send(CM_LOGIN2, {.logindata = loginData,
                   .apkname = SDKConnectorManager::GetPackageName(),
                   .version = SERVER_VERSION,
                   .deviceid = SDKConnectorManager::GetDeviceInfo(),
                   .clt_param = ClientParams<PROTO_SVRLIST::TCltParam>()});
}

namespace {
struct LobbyDoor : Facet {
  bool isWaiting = false;           // for the account to log in: its token was refused, or there was none
  int refusals = 0, timeouts = 0;   // in a row
};
}

// The error code alone doesn't tell: the text's key must also begin with this prefix.
bool IsNameUnknown(const TSM_LOGIN2& answer) {
  return answer.Error == PROTO_SVRLIST::ELoginError_ErrorMsg && answer.ErrorMsg.Get().starts_with("ID_Login_NewName");
}
static void OnReceiveHandleReceiveLogin(const TSM_LOGIN2& msg) {
  // This comes first, so that a late answer changes neither the account nor the login try, and no
  // listener hears of it.
  if (IsLate()) return;
  Datas<LoginAccount>().EndTry(msg.Error == PROTO_SVRLIST::ELoginError_Sccess, IsNameUnknown(msg));
  if (msg.Error == PROTO_SVRLIST::ELoginError_Sccess) {
    Datas<Account>().SvrListLoginData = msg;
    SendToServerGetSvrList();
    // The answer must be stored before this, since SendToServerLoginInside reads it. The exchange
    // clears the flag, so one wait leads to one entry; after a refusal the flag stays, and a later
    // success still goes on to the lobby.
    if (std::exchange(Datas<LobbyDoor>().isWaiting, false)) SendToServerLoginInside();
  } else {
    LogError(Net, "the login server refuses the login: {0}", msg.Error);
  }
  OnReceiveServerLoginResult(msg);
}

void SendToServerGetSvrList() {
  if (!CDNHelper::CDNUpdateIsComplete()) return;
  Send(CM_GET_SVRLIST, {.apkname = SDKConnectorManager::GetPackageName(),
                        .version = SERVER_VERSION,
                        .deviceid = SDKConnectorManager::GetDeviceInfo()});
}

static void OnReceiveHandleReceiveServerList(const TSM_GET_SVRLIST& msg) {
  Datas<Servers>().UpdateServers(msg);
  static bool isTold = false;   // it comes every few seconds
  // The flag is touched only when the list is empty, so a good list at first doesn't use up the
  // one log entry.
  if (Datas<Servers>().mFreshServerInfo.empty() && !std::exchange(isTold, true))
    LogError(Net, "the login server's list has no lobby in it");
  SaveServerList();
  OnReceiveServerListCallback();
}

static void OnReceiveHandleReceiveLoginReady(const TSM_READY& msg) {
  NetworkReconnect::OnDepotReady();
  NetSubSystem::SetNetSessionReady(CON_Depot, true);
  // Has to be stored before the login is sent, which takes the server's id from it.
  Datas<Servers>().ServerVersionInfo = msg;
  SendToServerLoginInside();
}

// The login server's session was closed when the lobby's began: once it is there again, the login follows.
static void LoginAgain() {
  // Set before either way is taken: it makes the accepted answer go straight on to the lobby.
  Datas<LobbyDoor>().isWaiting = true;
  NetDataProcessor::IsConnected(CON_Login) ? SDKConnectorManager::Login() : LoginStage::ConnectLoginServer();
}

void SendToServerLoginInside() {
  const Ref<TSM_LOGIN2> account = Datas<Account>().SvrListLoginData;
  if (!account) return LoginAgain();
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

// The lobby doesn't let him in just now. A battle goes on without it; elsewhere he waits for it a few times.
static bool MayTryLater(bool isTimeout) {
  constexpr int kMostTimeouts = 2;
  const bool isFighting = IsInBattle();
  int& timeouts = Datas<LobbyDoor>().timeouts;
  // Counts timeouts outside battle only; a battle or another error sets the count back to 0. In
  // the game the first and second timeouts are waited out, and the third makes 3 <= 2 false, so he
  // is sent away. Outside the game's stages even the first one isn't waited out.
  timeouts = isTimeout && !isFighting ? timeouts + 1 : 0;
  return isFighting || (isTimeout && IsInGame() && timeouts <= kMostTimeouts);
}
static void TryLater() {
  NetDataProcessor::DisConnect(CON_Depot, "the lobby server refuses the login");
  NetworkReconnect::OnConnectDepotServerFailed();
}

static void OnReceiveHandleLoginInside(const TSM_LOGIN_INSIDE2& msg) {
  using namespace PROTO_ROOM_MAIN;
  constexpr int kMostRefusals = 2;
  const bool isRefused = msg.Error == EInsideLoginError_Invalid || msg.Error == EInsideLoginError_Unknown;
  // The count rises only for a refused token. Refusals 1 and 2 lead to a new login; the third goes
  // on below, where it is treated like any other error.
  if (isRefused && ++Datas<LobbyDoor>().refusals <= kMostRefusals) {
    Datas<Account>().SvrListLoginData = nullptr;   // its token won't get better
    return LoginAgain();
  }
  Datas<LobbyDoor>().refusals = 0;
  const bool isIn = msg.Error == EInsideLoginError_Sccess, isTimeout = msg.Error == EInsideLoginError_Timeout;
  // Stands before the log and the dialogs, so an attempt that will be repeated shows the player no
  // message.
  if (!isIn && MayTryLater(isTimeout)) return TryLater();
  if (!isIn) LogError(Net, "the lobby server refuses the login: {0}", msg.Error);
  if (isTimeout) return SendAway(Localise("ID_Time_Out"));
  if (!isIn) return SendAway(Localise("ID_Login_Refused", ToText(int(msg.Error))));
  Datas<LobbyDoor>().timeouts = 0;
  if (NetDataProcessor::IsConnected(CON_Login)) NetDataProcessor::DisConnect(CON_Login, "in the lobby");
  if (VeridaSDKTypeDefine::GetSDKType() == VeridaMarsel) GamePrefs::SetBoolValue(PrefsType_FirstGameMark, false);
  Publisher::TrackStep("login");
  Publisher::TrackStep("server");
  // Who is already inside keeps his stage and only asks for his data again; anybody else is taken
  // to the lobby.
  IsInGame() ? SendToServerClientReady() : StageManagerSubsystem::EnterDepotStage();
}

// Both protocols have an SM_READY, so each is written with its namespace: the first opens the
// login server's session, the second the lobby's.
const Handlers kLogin{
    {PROTO_SVRLIST::SM_READY, OnReceiveHandleLoginReady},
    {SM_LOGIN2, OnReceiveHandleReceiveLogin, HideWaiting},
    {SM_GET_SVRLIST, OnReceiveHandleReceiveServerList},
    {PROTO_ROOM_MAIN::SM_READY, OnReceiveHandleReceiveLoginReady},
    {PROTO_ROOM_MAIN::SM_LOGIN_INSIDE2, OnReceiveHandleLoginInside, HideWaiting},
};
}
