// Training maps for a battle, and manuals.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
// Asks a captain who comes to a battle; nothing in modes (EMATCH_TYPE) without that choice.
void OfferTrainingMaps(Room& room, std::uint32_t kind, std::uint32_t shipType);
void AddManual(Room& room, std::uint32_t kind);   // an identified one
}
