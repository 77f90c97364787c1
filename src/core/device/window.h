// Windows, for game halls: they put the game's away at once and bring it back, and want theirs closed when it is there.
#pragma once
#include <cstdint>
#include <functional>

// True: it comes back, in front of all others. The client's window gives it; none: there is nothing to see.
inline std::function<void(bool isShown)> gShowWindow;
inline std::function<void(std::int32_t window)> gCloseWindow;   // another program's, by the desktop's number
inline std::function<bool()> gMayClose;   // the player closes the game's own: false keeps it open. None: it may close
