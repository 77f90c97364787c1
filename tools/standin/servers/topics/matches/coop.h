// Where a captain stands in battles of a team against the computer, and what they bring him.
#pragma once
#include "tables/StdGlobalPVE.h"
#include "tools/standin/servers/world/room.h"

namespace PROTO_GLOBAL_PVE {
struct TChallengeCount;
struct TINSTANCE;
}
namespace PROTO_MATCH {
struct TReportPlayer;
}
namespace PROTO_SOCIAL_TEAM {
struct stTeam;
}

namespace standin {
class SeaBattle;
enum CoopKind { kRoutes = 2, kFestivals = 6, kWeekly, kCharts, kMasters };   // PVEType, where it matters

PROTO_GLOBAL_PVE::TINSTANCE& StandingIn(Room& captain, const StdGlobalPVE& battle);
PROTO_GLOBAL_PVE::TChallengeCount& AttemptsAt(Room& captain, int kind);
bool HasPassed(Room& captain, const StdGlobalPVE& battle);
extern const NumberName kPaidAttempts;               // by kind
extern const NumberName kFreeBefore, kHelpsBefore;   // left as the day began: by kind, by battle

// Sealed charts: who has opened one keeps it until he has won there.
bool HasChart(Room& captain, const StdGlobalPVE& battle);
bool OpenChart(Room& captain, const StdGlobalPVE& battle);   // false: he was told what he lacks

// coop_prizes.cpp
struct Sortie {
  Row<StdGlobalPVE> battle;
  std::int64_t began = 0;
  List<std::string> newcomers;   // whose first victory it would be
};
bool HasPrize(Room& captain, const StdGlobalPVE& battle);   // else he comes along for nothing
void PaySortie(Room& captain, const Sortie& sortie, PROTO_MATCH::TReportPlayer& entry, bool hasWon);

// leaders_of_the_week.cpp: a ship, a commander and a pet fight only one of them each week
std::uint32_t WhoIsSpent(Room& captain, const PROTO_SOCIAL_TEAM::stTeam& team);   // PROTO_ERROR; 0: all may sail
void NoteLeaderFought(Room& room, const PROTO_SOCIAL_TEAM::stTeam& team, SeaBattle& battle);
bool HasWeeklyPrize(Room& captain, std::uint32_t battle);
void NoteLeaderBeaten(Room& captain, std::uint32_t battle);
}
