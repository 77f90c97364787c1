// One connection to the first gateway of each server.
#include "login/overseas/server_pings.h"

#include "core/device/network.h"
#include "engine/scene/clock.h"

void ServerPings::Start() {
  for (const auto& server : Datas<Servers>().mFreshServerInfo)
    if (!server->gateways.empty() && GameUtil::IsIpFormat(server->gateways[0]->ip))
      mSockets[server->id] =
          std::make_unique<PingSocket>(Address{server->gateways[0]->ip, int(server->gateways[0]->port)});
}

void ServerPings::Update() {
  constexpr double kPause = 10;   // seconds
  if (mSockets.empty() && gClock.seconds >= mNextRound) Start(), mNextRound = gClock.seconds + kPause;
  for (auto socket = mSockets.begin(); socket != mSockets.end();) {
    if (!socket->second->IsOver()) {
      ++socket;
      continue;
    }
    if (const float ping = socket->second->ConnectTime(); ping < PingSocket::kNoPing) Set(socket->first, int(ping));
    socket = mSockets.erase(socket);
  }
}

std::optional<int> ServerPings::Of(int serverId) const {
  const int* ping = mPings.TryGet(serverId);
  return ping ? std::optional(*ping) : std::nullopt;
}
int ServerPings::Nearest() const {
  int nearest = -1, best = 99999;
  for (const auto& [server, ping] : mPings)
    if (ping < best) nearest = server, best = ping;
  return nearest;
}
