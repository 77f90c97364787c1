// The pace of reconnections.
#include "net/session/network_reconnect.h"

#include "net/session/net_data_processor.h"
#include "net/session/ping_socket_manager.h"

// Decides frame by frame whether the lobby or the battle needs another connection, and tells the
// game what to show through hooks. CheckReconnect cuts a slow lobby session, then hands over to
// the check for the current stage. The checks start connections, whose callbacks return here and
// change the counters and flags that the next check reads. The lobby is tried again only after a
// reported failure, the battle whenever its session is missing and the match still has time left.
constexpr float kBetweenAttempts = 3, kDepotPatience = 3, kArenaPatience = 4;   // seconds
constexpr int kMostAttempts = 7;

// Asked anew at each use, since a hook may have changed the game's state. Without the hook the
// defaults hold, and their stage Other starts no lobby attempts.
static ReconnectSituation Situation() {
  return gReconnectHooks.situation ? gReconnectHooks.situation() : ReconnectSituation{};
}

// The identity type leaves the hook alone to fix Args; the values given are then converted to its
// parameter types.
template <class... Args>
static void Tell(const std::function<void(Args...)>& hook, std::type_identity_t<Args>... args) {
  if (hook) hook(args...);
}

// A session that hangs in connecting blocks the next attempt: it is cut.
static bool CutIfSlow(ServerType role, float patience, float elapsed, float& waited) {
  // Only an unbroken stretch of connecting counts. With a patience of 3 and frames of 0.5 seconds,
  // the sixth frame reaches 3.0 and is still allowed; the seventh, at 3.5, cuts.
  waited = NetDataProcessor::IsConnecting(role) ? waited + elapsed : 0;
  if (waited <= patience) return false;
  waited = 0;
  NetDataProcessor::DisConnect(role, "Connecting Time is too long");
  return true;
}

void NetworkReconnect::CheckReconnect(float elapsed) {
  CutIfSlow(CON_Depot, kDepotPatience, elapsed, sDepotWaiting);
  if (NetDataProcessor::IsConnected(CON_Depot)) {
    // A connecting session counts as connected, hence the second question. The outage screen also
    // stays while sDepotFailed is set, which lasts until the server has spoken.
    if (!NetDataProcessor::IsConnecting(CON_Depot) && !sDepotFailed) Tell(gReconnectHooks.hideOutage);
    return;
  }
  const ReconnectSituation game = Situation();
  if (game.isRoleLocked) return;
  game.stage == ReconnectStage::Arena ? CheckReconnectArena(elapsed) : CheckReconnectDepot(elapsed);
}

// CheckReconnect sends the Arena stage elsewhere, so the Arena cases here and in TryDepotAgain
// serve those who call this directly during a battle.
bool NetworkReconnect::CheckReconnectDepot(float elapsed) {
  const ReconnectSituation game = Situation();
  if (!game.autoConnect) return false;
  if (NetDataProcessor::IsConnected(CON_Depot)) return true;
  if (!sDepotFailed || game.stage == ReconnectStage::Other) return false;
  if (game.stage == ReconnectStage::Arena && game.hasArenaFailedMsg)
    Tell(gReconnectHooks.forgetMatchStart);
  else
    TryDepotAgain(game, elapsed);
  return false;
}

void NetworkReconnect::TryDepotAgain(const ReconnectSituation& game, float elapsed) {
  // Time adds up only in frames that get here, so not while a session is connecting. Starting from
  // zero, the first attempt comes after 3 seconds. After the seventh nothing more happens until
  // OnDepotReady or ResetAttempts clears the count.
  ConnectDepotTimeOffset += elapsed;
  if (ConnectDepotTimeOffset < kBetweenAttempts || ConnectDepotTimes >= kMostAttempts) return;
  ConnectDepotTimeOffset = 0;
  ++ConnectDepotTimes;
  // During loading the game is told instead of a connection being made here, yet this uses up one
  // of the seven attempts.
  if (game.isSceneLoading && game.stage != ReconnectStage::Arena)
    Tell(gReconnectHooks.stepToStageByLoadingNetLoss);
  else {
    LogError(Net, "CheckReconnectDepot SE == StageType.StageType_{0} {1}{2}",
             game.stage == ReconnectStage::Arena ? "Arena" : "Depot", NetSubSystem::SERVER_DEPOT_IP,
             NetSubSystem::SERVER_DEPOT_PORT);
    ConnectDepotServer("Reconnect Depot and clean up");
  }
}

bool NetworkReconnect::CheckReconnectArena(float elapsed) {
  const ReconnectSituation game = Situation();
  if (!game.autoConnect) return false;
  // This offset runs down, while the lobby's runs up: at zero or below an attempt is allowed, so
  // the first one need not wait.
  ConnectArenaTimeOffset -= elapsed;
  if (CutIfSlow(CON_Arena, kArenaPatience, elapsed, sArenaWaiting)) return false;
  if (NetDataProcessor::IsConnected(CON_Arena)) {
    // A live session with neither a match nor a battle to watch leads back to the lobby.
    if (!game.isWatching && !game.hasMatchStart) Tell(gReconnectHooks.enterDepotStage);
    return true;
  }
  // Retrying needs a known match with time left. Otherwise the hooks differ by cause: no match
  // drops the waiting text, a clock at zero turns the auto UI on, and seven spent attempts do
  // neither. All three leave the arena.
  const bool hasBattle = game.hasMatchStart && game.battleTime > 0;
  if (hasBattle && ConnectArenaTimes < kMostAttempts) {
    TryArenaAgain();
    return false;
  }
  if (!game.hasMatchStart)
    Tell(gReconnectHooks.forgetArenaFailedMsg);
  else if (!hasBattle)
    Tell(gReconnectHooks.setShowAutoUI, true);
  Tell(gReconnectHooks.leaveArena);
  return false;
}

// At once, then every few seconds: without a network each attempt fails within a frame, and seven frames are no lift.
void NetworkReconnect::TryArenaAgain() {
  if (ConnectArenaTimeOffset > 0 || PingSocketManager::IsPinging()) return;   // that leads there, too
  // With each attempt failing at once, they fall at about 0, 3, 6 and so on to 18 seconds.
  ConnectArenaTimeOffset = kBetweenAttempts;
  ++ConnectArenaTimes;
  LogError(Net, "Reconnect and clean up");
  ConnectArenaServer("Reconnect Arena and clean up");
}

void NetworkReconnect::ResetAttempts() {
  ConnectDepotTimes = ConnectArenaTimes = 0;
  ConnectDepotTimeOffset = ConnectArenaTimeOffset = 0;
}

// A socket opens even where the server behind it stands still: the line is back when the server speaks.
void NetworkReconnect::OnDepotReady() {
  sDepotFailed = false;
  // The count is cleared here and not when the socket opens, so a server that accepts connections
  // but never gets ready still uses up the seven attempts.
  ConnectDepotTimes = 0;
  if (Situation().stage != ReconnectStage::Arena) Tell(gReconnectHooks.showReconnected);   // there nobody saw it go
}
void NetworkReconnect::OnArenaReady() { Tell(gReconnectHooks.showReconnected); }

void NetworkReconnect::ConnectDepotServer(const std::string& why) {
  // NetSubSystem keeps a role's present session and ignores a new request, so the old one has to
  // go first.
  NetDataProcessor::DisConnect(CON_Depot, why);
  NetDataProcessor::Connect(CON_Depot, NetSubSystem::SERVER_DEPOT_IP, NetSubSystem::SERVER_DEPOT_PORT,
                            NetSubSystem::SERVER_DEPOT_SOCKET_TYPE, OnConnectDepotServerFailed,
                            OnConnectDepotServerSuccess);
}

void NetworkReconnect::ConnectArenaServer(const std::string& why) {
  NetDataProcessor::DisConnect(CON_Arena, why);
  NetDataProcessor::Connect(CON_Arena, NetSubSystem::SERVER_ARENA_IP, NetSubSystem::SERVER_ARENA_PORT,
                            NetSubSystem::SERVER_ARENA_SOCKET_TYPE, OnConnectArenaServerFailed,
                            OnConnectArenaServerSuccess);
}

void NetworkReconnect::OnConnectDepotServerSuccess() {
  NetDataProcessor::DisConnect(CON_Login, " OnConnectDepotServerSuccess");
  Tell(gReconnectHooks.setShowAutoUI, false);
  Tell(gReconnectHooks.onDepotUp);
}

// A battle goes on without the lobby, as long as that may come back.
void NetworkReconnect::OnConnectDepotServerFailed() {
  const auto session = NetSubSystem::GetConnect(CON_Depot);
  LogError(Net, "no connection to the lobby server ({0})", session ? session->Description() : "");
  sDepotFailed = true;   // also while he may not come back by himself: he may soon
  const ReconnectSituation game = Situation();
  if (!game.autoConnect) return;
  if (game.stage == ReconnectStage::Other) return Tell(gReconnectHooks.showOutage, 0);
  // The number shown is that of the coming attempt: the first loss shows 1, the failure of the
  // sixth attempt shows 7, and that of the seventh offers the login. During a battle only this
  // last step is shown.
  if (ConnectDepotTimes >= kMostAttempts) {
    Tell(gReconnectHooks.hideOutage);
    return Tell(gReconnectHooks.offerLogin);
  }
  if (game.stage != ReconnectStage::Arena) Tell(gReconnectHooks.showOutage, ConnectDepotTimes + 1);
}

void NetworkReconnect::OnConnectArenaServerSuccess() {
  // For the battle an open connection is enough to give back all seven attempts and drop the
  // pause.
  ConnectArenaTimes = 0;
  ConnectArenaTimeOffset = 0;
  Tell(gReconnectHooks.setShowAutoUI, false);
  Tell(gReconnectHooks.onArenaUp);
}

void NetworkReconnect::OnConnectArenaServerFailed() {
  const ReconnectSituation game = Situation();
  // A waiting text is shown even when automatic reconnection is off.
  if (game.hasArenaFailedMsg)
    Tell(gReconnectHooks.showArenaFailedMsg);
  else if (game.autoConnect)
    Tell(gReconnectHooks.showOutage, 0);
}
