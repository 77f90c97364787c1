// The window that the game runs in, for halls that put it away at once and bring it back.
#pragma once
#include <functional>

// True: it comes back, in front of all others. The client's window gives it; none: there is nothing to see.
inline std::function<void(bool isShown)> gShowWindow;
