// Chooses among the servers; the login stage connects to the current one.
#include "login/server_choice.h"

#include "core/device/edition.h"
#include "core/device/game_prefs.h"
#include "core/doors/account.h"
#include "core/event_points.h"
#include "core/stages/login_stage.h"
#include "core/stages/run_flags.h"
#include "core/switches.h"
#include "core/text/colours.h"
#include "engine/lang/localise.h"
#include "net/session/net_subsystem.h"
using namespace PROTO_SVRLIST;

// Decides which server is current and puts it where the connection finds it. ChooseServer takes
// the first hit of BestServer's ranking, while PickServer imposes a server; both end in
// SetCurServerInfo, which replaces the current server and its gateways. A pick stays in
// mCurSelectServerId, so a later ChooseServer keeps it as long as the list holds that server. The
// last functions turn a server's state into text, colour and badge.
int FindLastServerId() {
  if (const int last = int(Datas<Servers>().LastLoginRoleServerID); last > 0) return last;
  const int last = LastLoginServerID();
  return last < 1 && gSwitches.DefaultServer ? gSwitches.DefaultServer->id : last;
}

// The list of the last run tells no roles: then it counts whether this device has played.
static Ref<TRoomSvrInfo> FirstWithHisCaptain() {
  for (auto& server : Datas<Servers>().mFreshServerInfo)
    if (!server->role_list.empty() || server->have_role == 1) return server;
  return nullptr;
}
static bool HasPlayed() { return Datas<Servers>().HasReply ? bool(FirstWithHisCaptain()) : LastLoginServerID() > 0; }

static Ref<TRoomSvrInfo> FirstRecommended() {
  Ref<TRoomSvrInfo> first;
  // The lowest id wins, whatever the order of the list: recommended servers 7, 3 and 5 give 3.
  for (auto& server : Datas<Servers>().mFreshServerInfo)
    if (server->recommend && (!first || server->id < first->id)) first = server;
  return first;
}

static Ref<TRoomSvrInfo> BestServer() {
  const Servers& servers = Datas<Servers>();
  if (auto picked = servers.GetRoomSvrInfo(servers.mCurSelectServerId)) return picked;
  // Only for who has played nowhere: a recommendation mustn't lead others away from the server
  // they know.
  if (auto recommended = HasPlayed() ? nullptr : FirstRecommended()) return recommended;
  // The first id may name a server that the list no longer holds; then the device's own last login
  // gets its turn.
  for (const int id : {FindLastServerId(), LastLoginServerID()})
    if (auto last = servers.GetRoomSvrInfo(id)) return last;
  if (const auto& fallback = gSwitches.DefaultServer) {
    const auto listed = servers.GetRoomSvrInfo(fallback->id);
    // A configured default counts even when it isn't listed, so the steps below are reached only
    // without one.
    return listed ? listed : fallback;
  }
  if (auto his = FirstWithHisCaptain()) return his;   // else he would begin anew on another one
  // With RecommendServer off this takes the first server marked new, with it on the first that
  // isn't. If none fits, the head of the list has to do.
  for (auto& server : servers.mFreshServerInfo)
    if (server->new_ != gSwitches.RecommendServer) return server;
  return servers.mFreshServerInfo.empty() ? nullptr : servers.mFreshServerInfo[0];
}

static void SetCurServerInfo(const Ref<TRoomSvrInfo>& server) {
  Datas<Servers>().DepotServerInfo = server;
  // Cleared at each change, before the new gateways are handed over, so that the two don't mix.
  NetSubSystem::ClearDepotIPPort();
  NetSubSystem::ClearArenaIPPort();
  List<Gateway> gateways;
  for (auto& gateway : server->gateways)
    gateways.push_back({gateway->ip, gateway->port, gateway->socket_type ? gateway->socket_type : 2});
  gRunFlags.DepotServerInfo = gateways;
}

void ChooseServer() {
  // Without a candidate the current server stays as it was.
  if (auto server = BestServer()) SetCurServerInfo(server);
}
// The server mustn't be null: its id is read without a check.
void PickServer(const Ref<TRoomSvrInfo>& server) {
  PointEvent("区服状态请求", Format("{0}|1", LastLoginServerID()));
  Datas<Servers>().mCurSelectServerId = server->id;
  SetCurServerInfo(server);
}

void AutoAccessRoomServer() {
  const auto& servers = Datas<Servers>().mFreshServerInfo;
  const bool isFirstGame =
      VeridaSDKTypeDefine::GetSDKType() == VeridaMarsel && GamePrefs::GetBoolValue(PrefsType_FirstGameMark, true);
  const auto hasRole = [](const Ref<TRoomSvrInfo>& server) { return server->have_role == 1; };
  // One role on a listed server is enough to stop this.
  if (!isFirstGame || servers.empty() || std::any_of(servers.begin(), servers.end(), hasRole)) return;
  Ref<TRoomSvrInfo> first = servers[0];
  for (const auto& server : servers)
    if (server->recommend) first = server;
  PickServer(first);
  // Before the login only the choice is made.
  if (SDKConnectorManager::IsLoginSuccess()) LoginStage::ConnectDepotServer();
}

const ServerStatus& StatusOf(const TRoomSvrInfo& server) {
  static constexpr ServerStatus statuses[] = {{"", {}},
                                              {"ID_Server_WeiHu", ColourOf(170, 170, 170)},
                                              {"ID_Server_KongX", ColourOf(100, 200, 70)},
                                              {"ID_Server_KongX", ColourOf(100, 200, 70)},
                                              {"ID_Server_HuoRe", ColourOf(255, 110, 0)},
                                              {"ID_Server_BaoMa", ColourOf(210, 50, 70)}};
  const int status = server.Status;
  // 1 to 5 pick their own entry; 0, negative numbers and 6 upwards get the empty first one.
  return statuses[status > 0 && status < int(std::size(statuses)) ? status : 0];
}
std::string TextOf(const ServerStatus& status) { return *status.text ? Localise(status.text) : ""; }

std::string ServerBadge(const TRoomSvrInfo& server) {
  const Servers& servers = Datas<Servers>();
  // The last login goes before a recommendation, and it counts only once the server's reply is
  // there.
  if (servers.HasReply && server.id == int(servers.LastLoginRoleServerID)) return Localise("ID_Server_LastLogin");
  return server.recommend ? Localise("ID_Activity_Recommend") : "";
}
