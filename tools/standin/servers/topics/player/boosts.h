// Boosts run for a while, and change what battles pay and burn.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
enum class Boost { Experience = 1, Gold, Honour, Fuel };   // value_type of StdItem_Buff

std::uint32_t PercentOf(Room& room, Boost kind);   // of all that run
void StartBoost(Room& room, std::uint32_t stdItemId, std::uint32_t count);
std::int64_t BoostEnd(Room& room, std::uint32_t stdItemId);   // in the past: it doesn't run
}
