// One connection to the first gateway of each server, a few at a time.
#include "login/overseas/server_pings.h"

#include "core/device/network.h"
#include "engine/scene/clock.h"
#include "net/session/room_ping.h"

void ServerPings::Start() {
  for (const auto& server : Datas<Servers>().mFreshServerInfo) {
    if (server->gateways.empty() || !GameUtil::IsIpFormat(server->gateways[0]->ip)) continue;
    ++mUnderWay;
    RoomPingSocketManager::Ping({server->gateways[0]->ip, int(server->gateways[0]->port)},
                                [self = Weak<ServerPings>(this), id = int(server->id)](const Address&, float ping) {
                                  if (self) self->Take(id, ping);
                                });
  }
}

void ServerPings::Update() {
  constexpr double kPause = 10;   // seconds
  if (mUnderWay == 0 && gClock.seconds >= mNextRound) {
    Start();
    mNextRound = gClock.seconds + kPause;
  }
}
void ServerPings::Take(int server, float ping) {
  --mUnderWay;
  if (ping < PingSocket::kNoPing) Set(server, int(ping));
}

std::optional<int> ServerPings::Of(int serverId) const {
  const int* ping = mPings.TryGet(serverId);
  return ping ? std::optional(*ping) : std::nullopt;
}
int ServerPings::Nearest() const {
  int nearest = -1, best = 99999;
  for (const auto& [server, ping] : mPings)
    if (ping < best) {
      nearest = server;
      best = ping;
    }
  return nearest;
}
