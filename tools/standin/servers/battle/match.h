// How many captains a battle waits for. Tests want two.
#pragma once

namespace standin {
inline int gLeastCaptains = 1;
inline std::string gSea;   // where all battles are; empty: each is on another sea
}
