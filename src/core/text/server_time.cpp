// Goes on from the last time that a server told, by the real clock: frames that are cut short leave none of it out.
#include "core/text/server_time.h"

#include "engine/scene/clock.h"

namespace {
struct Moment {
  double seconds = 0;
  std::int64_t startUnixMilliseconds = 0;   // grows by what frames leave out
};
struct ServerClock {
  std::int64_t toldTime = 0;
  Moment toldAt;   // the latest time
  Moment startedAt;
};
}
static ServerClock gServerClock;

static Moment ThisMoment() { return {gClock.seconds, gClock.startUnixMilliseconds}; }
static double SecondsSince(const Moment& then) {
  return gClock.seconds - then.seconds + double(gClock.startUnixMilliseconds - then.startUnixMilliseconds) / 1000;
}

void ForgetServerTime() { gServerClock = {}; }

// What ends at a moment of GameTime() must not move when the server tells the time again.
void SetServerTime(std::int64_t unixSeconds) {
  if (!gServerClock.toldTime) gServerClock.startedAt = ThisMoment();
  gServerClock.toldTime = unixSeconds;
  gServerClock.toldAt = ThisMoment();
}
float GameTime() { return float(SecondsSince(gServerClock.startedAt)); }
std::int64_t CurServerTime() {
  if (!gServerClock.toldTime) return gClock.UnixMilliseconds() / 1000;
  return gServerClock.toldTime + std::int64_t(SecondsSince(gServerClock.toldAt));
}
double ServerSeconds() {
  if (!gServerClock.toldTime) return double(gClock.UnixMilliseconds()) / 1000;
  return double(gServerClock.toldTime) + SecondsSince(gServerClock.toldAt);
}
