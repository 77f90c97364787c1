// The lobby's server says where the battle is; the session with its server does the rest.
#include "handlers/matches/watching.h"

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/stages/arena_connection.h"
#include "data/global/matches/arena.h"
#include "data/global/matches/battle_reports.h"
#include "messages/PROTO_ARENA_WATCH.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "net/codec/handlers.h"
#include "net/session/ping_socket_manager.h"
using namespace PROTO_ROOM_WATCH;

inline namespace NetDataReceiver_Depot {
// The battle's own ip counts only together with a port. Failing that, one non-empty entry in
// address_list is enough: an empty ip with a list of one filled address gives true.
static bool HasAddress(const PROTO_ROOM_WATCH::TBattleInfo& battle) {
  return (!battle.ip.Get().empty() && battle.port) ||
         std::ranges::any_of(battle.address_list, [](auto& one) { return !one->address.Get().empty(); });
}
// Three outcomes: without battle_info the kept battle is cleared and nothing is connected; with
// one that has no address it is cleared and ConnectWatchArenaServer gets an empty list; otherwise
// it is kept and a connection begins.
static void OnReveiveHandleWatchFriend(const TSM_ENTER_WATCH& msg) {
  if (!msg.battle_info) return void(Datas<Arena>().GameWatch = nullptr);
  if (!HasAddress(*msg.battle_info)) {
    Datas<Arena>().GameWatch = nullptr;
    return ConnectWatchArenaServer({});
  }
  // Kept before connecting, so that whatever runs during the connection already finds it.
  Datas<Arena>().GameWatch = msg;
  const auto& battle = *msg.battle_info;
  // An ip with port 0 also goes by the list. HasAddress has passed by now, so in this branch the
  // list holds at least one non-empty address.
  if (battle.ip.Get().empty() || battle.port == 0)
    ConnectWatchArenaServer(battle.address_list);
  else
    PingSocketManager::ConnectArenaServer(battle.ip.Get(), int(battle.port), battle.socket_type);
}
static void OnReveiveHandleWatchError(const PROTO_ROOM_WATCH::TSM_ERROR& msg) { ShowErrorMsg(msg.error_code); }
static void OnReveiveHandleWatchReport(const TSM_WATCH_REPORT& msg) { Datas<BattleReports>().WatchReport = msg; }
static void OnReceiveWatchEnter(const PROTO_ARENA_WATCH::TSM_WATCH_ENTER& msg) {
  Datas<Arena>().WatchCamp = msg.OwnCampId;
}

// The type is cast without a check, so the caller must pass a value of EWatchType.
void SendToServerFriendWatchGame(const std::string& role, int type) {
  Send(CM_ASK_WATCH, {.watch_roleid = role, .tar_type = EWatchType(type)});
}
void SendToServerWatchGameBattle(const std::string& battle, const std::string& ip, std::uint32_t port, int type) {
  Send(CM_ASK_WATCH_BATTLE, {.battleid = battle, .tar_type = EWatchType(type), .ip = ip, .port = port});
}

// Only the error entry carries HideWaiting; the other answers don't touch the waiting display.
const Handlers kWatching{
    {SM_ENTER_WATCH, OnReveiveHandleWatchFriend},
    {PROTO_ROOM_WATCH::SM_ERROR, OnReveiveHandleWatchError, HideWaiting},
    {SM_WATCH_REPORT, OnReveiveHandleWatchReport},
    {PROTO_ARENA_WATCH::SM_WATCH_ENTER, OnReceiveWatchEnter},
};
}
