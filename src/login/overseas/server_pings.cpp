// One connection to the first gateway of each server, a few at a time.
#include "login/overseas/server_pings.h"

#include "engine/scene/clock.h"
#include "net/session/room_ping.h"

// The current one may be the launcher's, which stands in no list.
static List<Ref<PROTO_SVRLIST::TRoomSvrInfo>> ServersOnOffer() {
  const Servers& all = Datas<Servers>();
  auto servers = all.mFreshServerInfo;
  if (const auto current = all.DepotServerInfo; current && !all.GetRoomSvrInfo(current->id)) servers.push_back(current);
  return servers;
}

void ServerPings::Start() {
  for (const auto& server : ServersOnOffer()) {
    ++mUnderWay;
    if (server->gateways.empty()) {
      Take(server->id, PingSocket::kNoPing);
      continue;
    }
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
  if (ping < PingSocket::kNoPing || !Of(server)) Set(server, int(ping));   // one silence doesn't make it far
}

std::optional<int> ServerPings::Of(int serverId) const {
  const int* ping = mPings.TryGet(serverId);
  return ping ? std::optional(*ping) : std::nullopt;
}
int ServerPings::Nearest() const {
  int nearest = -1, best = kSilent;
  for (const auto& [server, ping] : mPings)
    if (ping < best) {
      nearest = server;
      best = ping;
    }
  return nearest;
}
