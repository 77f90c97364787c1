// What the player says: a WAV file of plain samples.
#pragma once
#include <string>

namespace Microphone {
constexpr int kLongest = 60;                 // seconds
bool Start();                                // anew; false: there is none
std::string Stop();                          // empty: nothing was heard
inline std::string (*gSpoken)() = nullptr;   // for tests: what Stop gives
}
