// How many captains a battle waits for. Tests want two.
#pragma once

namespace standin {
inline int gLeastCaptains = 1;
}
