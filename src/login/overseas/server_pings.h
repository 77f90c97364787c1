// How far the servers are away, in milliseconds.
#pragma once
#include <map>
#include <memory>
#include <optional>

#include "data/global/player/servers.h"
#include "net/session/ping_socket.h"

class ServerPings {
 public:
  void Update();   // in each frame: measures every server, and again after a while
  std::optional<int> Of(int serverId) const;
  int Nearest() const;   // -1: none is measured
  void Set(int serverId, int ping) { mPings[serverId] = ping; }

 private:
  void Start();
  Dict<int, int> mPings;
  std::map<int, std::unique_ptr<PingSocket>> mSockets;   // under way
  double mNextRound = 0;
};
