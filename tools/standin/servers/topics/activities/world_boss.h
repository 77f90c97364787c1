// The boss that a whole server fights, twice a day.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
std::int64_t& DamageToWorldBoss(Room& room);   // by him, since it last rose
}
