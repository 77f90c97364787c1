// How far away the battle's server is.
#pragma once

struct ArenaSynTime {
  static inline float DelayTime = 0;   // seconds of the last message there and back; 1000: it doesn't answer
};
