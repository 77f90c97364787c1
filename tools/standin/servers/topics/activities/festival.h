// What the festival keeps of battles that others begin.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
void HeldOut(Room& room, std::uint32_t seconds);   // in the night watch, with his team
}
