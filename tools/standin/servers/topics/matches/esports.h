// What the season's queue needs of the e-sports rooms.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace standin {
void SeatInSeasonMatch(Room& room);   // with captains whom nobody plays; the server chooses the map
}
namespace standin::esports_season {
void NoteSeasonMatch(Room& room, int ship, bool hasWon);
}
