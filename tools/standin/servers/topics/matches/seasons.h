#pragma once
#include "messages/PROTO_RANKING.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
std::int64_t EndOfSeason(Room& room);
// What a captain's row in a ranking tells besides his place and his deed.
void ShowOwnDeeds(Room& captain, std::uint32_t type, PROTO_RANKING::TRankingResultRow& row);
}
