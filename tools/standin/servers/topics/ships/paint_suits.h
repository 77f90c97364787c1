// Another paint over an active suit has its price, once.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
bool PayForAnother(Room& room, std::uint32_t shipId, int paint, std::uint32_t expendType);   // false: he was told
}
