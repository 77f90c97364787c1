// The one clock of the client: timers, tweens and delays read it, so that tests and scripts never wait.
#pragma once
#include <cstdint>

struct Clock {
  double seconds = 0;   // since the start, whatever the time scale
  double scaledSeconds = 0;
  float delta = 0, unscaledDelta = 0;   // of this frame
  float smoothDelta = 1 / 30.f;
  float timeScale = 1;
  std::int64_t startUnixMilliseconds = 0;   // of the wall clock when the program began

  void Advance(float elapsed);   // one frame
  std::int64_t UnixMilliseconds() const { return startUnixMilliseconds + std::int64_t(seconds * 1000); }
  std::uint32_t UnixSeconds() const { return std::uint32_t(UnixMilliseconds() / 1000); }
};
inline Clock gClock;
