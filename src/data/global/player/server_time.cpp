// Goes on from the last time that a server told.
#include "data/global/player/server_time.h"

#include "engine/scene/clock.h"

static std::int64_t gToldTime = 0;
static double gToldAt = 0;

void SetServerTime(std::int64_t unixSeconds) { gToldTime = unixSeconds, gToldAt = gClock.seconds; }
float GameTime() { return float(gClock.seconds - gToldAt); }
std::int64_t CurServerTime() {
  return gToldTime ? gToldTime + std::int64_t(gClock.seconds - gToldAt) : gClock.UnixMilliseconds() / 1000;
}
