// Who stands where in a ranking, captains whom nobody plays among them.
#pragma once
#include "messages/PROTO_RANKING.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
std::uint32_t PlaceIn(Room& room, std::uint32_t type, std::uint32_t event = 0);                // 0: he has none
PROTO_RANKING::TRankingResultRow RowAt(Room& room, std::uint32_t type, std::uint32_t place);   // who has that place
List<Ref<PROTO_RANKING::TRankingResultRow>> RowsFrom(Room& room, std::uint32_t type, std::uint32_t first,
                                                     std::uint32_t count);   // fewer where the ranking ends
}
