// Cards that pay each day, and make some draws cheaper.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace PROTO_DIAMOND {
struct TCard;
}

namespace standin {
Ref<PROTO_DIAMOND::TCard> MonthCard(Room& room, std::uint32_t id);      // none: he hasn't got it, or it has ended
Ref<PROTO_DIAMOND::TCard> CardOfType(Room& room, std::uint32_t type);   // likewise
}
