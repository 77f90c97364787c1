// How far the servers are away, in milliseconds.
#pragma once
#include <optional>

#include "data/global/player/servers.h"

class ServerPings : public Tracked {
 public:
  void Update();   // in each frame: measures every server, and again after a while
  std::optional<int> Of(int serverId) const;
  int Nearest() const;   // -1: none is measured
  void Set(int serverId, int ping) { mPings[serverId] = ping; }

 private:
  void Start();
  void Take(int serverId, float ping);
  Dict<int, int> mPings;
  int mUnderWay = 0;
  double mNextRound = 0;
};
