// Goes on from the last time that a server told.
#include "core/text/server_time.h"

#include "core/text/server_seconds.h"
#include "engine/scene/clock.h"

namespace {
struct ServerClock {
  std::int64_t toldTime = 0;
  double toldAt = 0;   // the latest time
  double startedAt = 0;
};
}
static ServerClock gServerClock;

void ForgetServerTime() { gServerClock = {}; }

// What ends at a moment of GameTime() must not move when the server tells the time again.
void SetServerTime(std::int64_t unixSeconds) {
  if (!gServerClock.toldTime) gServerClock.startedAt = gClock.seconds;
  gServerClock.toldTime = unixSeconds, gServerClock.toldAt = gClock.seconds;
}
float GameTime() { return float(gClock.seconds - gServerClock.startedAt); }
std::int64_t CurServerTime() {
  if (!gServerClock.toldTime) return gClock.UnixMilliseconds() / 1000;
  return gServerClock.toldTime + std::int64_t(gClock.seconds - gServerClock.toldAt);
}
double ServerSeconds() {
  if (!gServerClock.toldTime) return double(gClock.UnixMilliseconds()) / 1000;
  return double(gServerClock.toldTime) + gClock.seconds - gServerClock.toldAt;
}
