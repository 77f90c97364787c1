// Up to three rounds of measuring, one choice, and a watch over the connection.
#include "net/session/ping_socket_manager.h"

#include "engine/lang/parse.h"
#include "messages/PROTO_MATCH.h"
#include "net/codec/handlers.h"
#include "net/session/net_subsystem.h"
#include "net/session/network_reconnect.h"

// Chooses a battle gateway by its measured round trip, connects to it and starts over if the
// connection takes too long. Update drives both halves: the watch over a chosen connection, and
// the measuring while sRound is above zero. EndRound either starts another round or calls Choose,
// which reports to the lobby server and ends the measuring. The chosen address is stored in
// NetSubSystem, where NetworkReconnect finds it for later attempts too.
constexpr int kRounds = 3;
constexpr std::size_t kMostCandidates = 16;   // each takes a thread and a connection
constexpr float kShortestRound = 1, kFirstRound = 3, kLaterRound = 5, kConnectLimit = 8;   // seconds

void PingSocketManager::ConnectArenaServer(const List<CacheAddress>& candidates, const GatewayTypes& types) {
  // This also stops the watch over an earlier choice, which could otherwise reconnect to the old
  // address during the measuring.
  Clear();
  sTypes = types;
  for (const CacheAddress& candidate : candidates)
    if (!candidate.address.empty() && sCandidates.size() < kMostCandidates) sCandidates.emplace_back(candidate);
  // Without candidates the lobby server still gets a result, with an empty address, and no
  // connection is started.
  if (sCandidates.empty())
    Choose(nullptr, false, "The IP list is empty");
  else
    StartRound();
}

void PingSocketManager::StartRound() {
  ++sRound;
  sRoundTime = 0;
  // Each round measures afresh, but names already resolved are kept. Dropping a socket waits for
  // its thread to end.
  for (Candidate& candidate : sCandidates) candidate.socket.reset();
  StartSockets();
}

// Names may take a while to be looked up; numbers start at once.
void PingSocketManager::StartSockets() {
  for (Candidate& candidate : sCandidates) {
    candidate.Resolve();
    // This runs every frame, so the check for a socket keeps a running measurement from being
    // replaced.
    if (candidate.isResolved && candidate.IsMeasured() && !candidate.socket)
      candidate.socket = std::make_unique<PingSocket>(Address{candidate.address, candidate.port});
  }
}

void PingSocketManager::Candidate::Resolve() {
  if (isResolved) return;
  const auto found = lookup.Result();
  // A name without a result is asked for again next frame. Until then it has no socket and cannot
  // become the fastest.
  if (!found || found->empty()) return;
  // The number found replaces the name, and is what gets reported and connected to later.
  address = found->front();
  isResolved = true;
}

void PingSocketManager::Update(float elapsed) {
  WatchConnection(elapsed);
  if (!IsPinging()) return;
  sRoundTime += elapsed;
  StartSockets();
  const auto isMeasured = [](const Candidate& candidate) { return candidate.Measured() < PingSocket::kNoPing; };
  const bool any = std::any_of(sCandidates.begin(), sCandidates.end(), isMeasured);
  // One answer ends the round after just over a second, which leaves others time to beat it. With
  // none, rounds last 3, 5 and 5 seconds, so three fruitless ones take about 13.
  if (sRoundTime >= (sRound == 1 ? kFirstRound : kLaterRound) || (any && sRoundTime > kShortestRound)) EndRound();
}

bool PingSocketManager::Candidate::IsBetterThan(const Candidate& other) const {
  // The type matters only at equal times: 40 beats 45 whatever the types. Candidates without an
  // answer all stand at kNoPing, so there the preferred type decides.
  if (Measured() != other.Measured()) return Measured() < other.Measured();
  return !type.empty() && type == sTypes.preferred;
}

void PingSocketManager::EndRound() {
  // The results are copied first, because both a new round and a choice destroy the sockets that
  // hold them.
  KeepMeasurements();
  const Candidate *fastest = nullptr, *backup = nullptr;
  for (const Candidate& candidate : sCandidates) {
    if (candidate.socket && (!fastest || candidate.IsBetterThan(*fastest))) fastest = &candidate;
    // The spare needs no socket: by default its type is not among the measured ones, so it is
    // taken without a time.
    if (!candidate.type.empty() && candidate.type == sTypes.spare) backup = &candidate;
  }
  if (fastest && fastest->Measured() < PingSocket::kNoPing) return Choose(fastest, true, "ping success");
  if (fastest && sRound < kRounds) return StartRound();
  if (backup) return Choose(backup, false, "Not passed for 5 seconds");
  if (fastest) return Choose(fastest, false, "Not passed for 5 seconds");
  // Reached when no socket was started at all. The list cannot be empty here, since a round begins
  // only with candidates.
  Choose(&sCandidates.front(), false, "backup IP is empty,use first one");
}

void PingSocketManager::KeepMeasurements() {
  sGatewayInfo.clear();
  for (const Candidate& candidate : sCandidates)
    sGatewayInfo.push_back(PROTO_ACTION::TGatewayInfo{
        .gateway_ip = candidate.address,
        .gateway_port = static_cast<std::uint32_t>(candidate.port),
        .gateway_type = ParseOrZero<std::uint32_t>(candidate.type),
        .is_tested = candidate.socket != nullptr,
        .ping_value = static_cast<std::uint32_t>(candidate.Measured()),
        .SocketError = candidate.socket ? candidate.socket->Error() : "",
    });
}

void PingSocketManager::Choose(const Candidate* choice, bool isMeasured, const std::string& reason) {
  CacheAddress chosen;
  // A copy is needed because the choice points into sCandidates, which is cleared before the
  // address is used.
  if (choice) chosen = *choice;
  const auto port = static_cast<std::uint32_t>(chosen.port);
  Send(PROTO_MATCH::CM_PING_ARENA_RESULT, {isMeasured, chosen.address, port, chosen.socketType, reason});
  sCandidates.clear();
  sRound = 0;
  if (!choice) return;
  sIsConnecting = true;
  sConnectTime = 0;
  ConnectArenaServer(chosen.address, chosen.port, chosen.socketType);
}

void PingSocketManager::ConnectArenaServer(const std::string& ip, int port, std::uint32_t socketType) {
  NetSubSystem::SERVER_ARENA_IP = ip;
  NetSubSystem::SERVER_ARENA_PORT = port;
  NetSubSystem::SERVER_ARENA_SOCKET_TYPE = socketType;
  NetworkReconnect::ConnectArenaServer("ConnectArenaServer");
}

// Only until the session is up: the loading that follows may take its time.
void PingSocketManager::WatchConnection(float elapsed) {
  if (!sIsConnecting) return;
  // Connecting sessions count as connected, so both questions are needed. A missing session keeps
  // the watch going.
  sIsConnecting = !NetSubSystem::IsConnected(CON_Arena) || NetSubSystem::IsConnecting(CON_Arena);
  sConnectTime += elapsed;
  if (!sIsConnecting || sConnectTime < kConnectLimit) return;
  // Only the time is reset, not the flag, so the report and the new attempt repeat every 8 seconds
  // until the session is up or Clear is called.
  sConnectTime = 0;
  const std::string ip = NetSubSystem::SERVER_ARENA_IP;
  const auto port = static_cast<std::uint32_t>(NetSubSystem::SERVER_ARENA_PORT);
  const std::uint32_t socketType = NetSubSystem::SERVER_ARENA_SOCKET_TYPE;
  Send(PROTO_MATCH::CM_CONNECT_ARENA_RESULT, {false, ip, port, socketType, "Connected for 8 seconds"});
  NetworkReconnect::ConnectArenaServer("Depot Connect Arena timeout");
}

// The gathered gateway results stay, as the battle server is told them later; ClearGateWayInfo
// drops them.
void PingSocketManager::Clear() {
  sCandidates.clear();
  sRound = 0;
  sIsConnecting = false;
}
