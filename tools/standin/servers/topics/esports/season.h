// What the season's queue needs of the e-sports rooms.
#pragma once
#include "tools/standin/servers/world/room.h"

struct StdESportsSeason;
namespace PROTO_MATCH {
struct TReportPlayer;
}
namespace standin::duels {
void SeatInSeasonMatch(Room& room);   // with captains whom nobody plays; the server chooses the map
}
namespace standin::esports_season {
enum Phase { kEnds, kMatches = 100, kSettles = 200 };      // EActivityCycleStatus
std::int64_t NextSeasons(Phase phase, std::int64_t now);   // when it begins; 0: the rules know no more seasons
Row<StdESportsSeason> SeasonAt(std::int64_t now);          // or the next one; none: the rules know no more
void NoteSeasonMatch(Room& room, int ship, bool hasWon);
void ShowSeason(Room& room, PROTO_MATCH::TReportPlayer& entry, bool hasWon);   // before the match is noted
}
