// How far the servers are away, in milliseconds.
#pragma once
#include <optional>

#include "data/global/player/servers.h"
#include "net/session/ping_socket.h"

class ServerPings : public Tracked {
 public:
  void Update();   // in each frame: measures every server, and again after a while
  static constexpr int kSilent = int(PingSocket::kNoPing);   // asked, without an answer: some measure nobody
  std::optional<int> Of(int serverId) const;                 // none: not measured yet
  int Nearest() const;                                       // -1: none has answered
  void Set(int serverId, int ping) { mPings[serverId] = ping; }

 private:
  void Start();
  void Take(int serverId, float ping);
  Dict<int, int> mPings;
  int mUnderWay = 0;
  double mNextRound = 0;
};
