// What tests and scenarios may settle beforehand.
#pragma once

namespace standin {
inline int gLeastCaptains = 1;    // that a battle waits for
inline std::string gSea;          // where all battles are; empty: each is on another sea
inline std::uint32_t gSeed = 0;   // of the servers' first battle, for runs that repeat; 0: each is drawn afresh
}
