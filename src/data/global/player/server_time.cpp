// Goes on from the last time that a server told.
#include "data/global/player/server_time.h"

#include "data/global/store.h"
#include "engine/scene/clock.h"

namespace {
struct ServerClock : Facet {
  std::int64_t toldTime = 0;
  double toldAt = 0;   // the latest time
  double startedAt = 0;
};
}

// What ends at a moment of GameTime() must not move when the server tells the time again.
void SetServerTime(std::int64_t unixSeconds) {
  auto& clock = Datas<ServerClock>();
  if (!clock.toldTime) clock.startedAt = gClock.seconds;
  clock.toldTime = unixSeconds, clock.toldAt = gClock.seconds;
}
float GameTime() { return float(gClock.seconds - Datas<ServerClock>().startedAt); }
std::int64_t CurServerTime() {
  const auto& clock = Datas<ServerClock>();
  if (!clock.toldTime) return gClock.UnixMilliseconds() / 1000;
  return clock.toldTime + std::int64_t(gClock.seconds - clock.toldAt);
}
