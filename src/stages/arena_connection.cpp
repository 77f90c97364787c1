// Hands the gateways of a battle to the network.
#include "core/stages/arena_connection.h"

#include "battle/control/controller_manager.h"
#include "core/device/edition.h"
#include "core/doors/dialogs.h"
#include "core/stages/run_flags.h"
#include "core/stages/stage_manager.h"
#include "data/global/matches/arena.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "net/session/net_data_processor.h"
#include "net/session/ping_socket_manager.h"

// Brings the player into a battle, his own or a watched one, and deals with being thrown out of
// it. JoinMatch and ConnectWatchArenaServer both hand their addresses to ConnectToFastest, which
// passes the filled ones to PingSocketManager. JoinMatch also keeps the match in GMatchStart, from
// which OnArenaFailedRead can join again.
static GatewayTypes TypesOfEdition() {
  using namespace VeridaSDKTypeDefine;
  if (!IsVerIdaSDK()) return {};
  // Asked before the SDK's type, so this channel keeps its own pair of gateways whatever that type
  // is.
  if (IsMarselChannel()) return {.measured = {"1", "2"}, .spare = "", .preferred = "2"};
  if (GetSDKType() <= VeridaTDIOS) return {.measured = {"2"}, .spare = "4"};
  return {.measured = {}, .spare = ""};
}
template <class Addresses>
static void ConnectToFastest(const Addresses& addresses) {
  List<CacheAddress> candidates;
  for (const auto& one : addresses)
    if (!one->address.Get().empty())
      candidates.push_back({one->address.Get(), int(one->port), one->type.Get(), one->socket_type});
  PingSocketManager::ConnectArenaServer(candidates, TypesOfEdition());   // the lobby hears if there are none
}

void JoinMatch(const PROTO_MATCH::TSM_ROOM_MATCH_START& match) {   // a captain now, whomever he had asked to watch
  Datas<Arena>().GameWatch = nullptr;
  Datas<Arena>().IsGameWatch = false;
  GMatchStart = match;
  gRunFlags.ArenaCheckCode = match.check_code.Get();
  ConnectToFastest(match.address_list);
}
void ConnectWatchArenaServer(const List<Ref<PROTO_ROOM_WATCH::TWatchArenaAddress>>& addresses) {
  ConnectToFastest(addresses);
}

bool IsJoiningBattle() { return NetDataProcessor::IsConnected(CON_Arena); }
bool IsBattleComing() { return IsJoiningBattle() || PingSocketManager::IsPinging(); }
void GoOnIntoBattle() {
  if (Datas<Arena>().ArenaLoadingInfo) StageManagerSubsystem::EnterArenaStage();
}
float BattleTimeLeft() { return Battle().IsGameEnd() ? 0 : Battle().GetGameTimeFloat(); }

void ForgetRemoval() {
  ArenaFailedMsg.clear();
  // A standing login error of the depot keeps AutoConnect as it was.
  if (gRunFlags.DepotLoginError.empty()) gRunFlags.AutoConnect = true;
}

static void OnArenaFailedRead() {
  ForgetRemoval();
  // A local copy, because JoinMatch writes to GMatchStart while it still reads the match it was
  // given.
  const auto match = GMatchStart;
  // BattleTimeLeft is 0 once the game has ended, so only a running battle is joined again;
  // otherwise the match is forgotten and the player goes to the depot.
  if (match && BattleTimeLeft() > 0) return JoinMatch(*match);
  GMatchStart = nullptr;
  gRunFlags.ShowAutoUI = true;
  StageManagerSubsystem::EnterDepotStage();
}
void ShowArenaFailedMsg() {
  DialogData data(ArenaFailedMsg, Localise("ID_OK"), OnArenaFailedRead);
  data.mCanBackOneByOne = false;
  data.ResponseAtOnce = true;
  ShowDialog(data);
}

void ForgetWatchedBattle() {
  Datas<Arena>().GameWatch = nullptr;
  Datas<Arena>().IsGameWatch = false;
}
