// Plays in the lobby at random.
#pragma once
#include "engine/lang.h"

struct TouchReport {
  std::string played;         // how much of it was seen
  List<std::string> faults;   // each with the touch before
};
// Now calmly, now in haste, while answers take their time and news comes in.
TouchReport TouchAtRandom(int touches, std::uint32_t seed);
