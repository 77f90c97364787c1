// The e-sports season: a captain's record, and the queue for his next match.
#include "data/global/records.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/esports.h"
#include "tools/standin/servers/world/strangers.h"

namespace standin::esports_season {
using namespace PROTO_ESPORTS_SEASON;
using namespace PROTO_SOCIAL_ESPORTS;

// The wait between StartSearch and the battle. CancelSearch can still stop the search within it.
constexpr float kSearch = 6;   // seconds

using PROTO_RANKING::eRankingType_ESports_Season;
// Only battles up to this number bring points. Later ones still raise the counters and the win
// rate.
constexpr std::int64_t kCounted = 100;   // battles of a season
const NumberName kPeakSeason{"season of his peak battles"}, kPeakBattles{"peak battles"}, kPeakWins{"peak battles won"},
    kPeakShip{"ship of his last peak battle"};
// Whoever reads or raises the counters must call this first. It stores the end of the running
// season and compares it with the one stored before; when they differ, both counters start again
// from 0. The ship of his last battle stays.
static void Renew(Room& room) {
  const std::int64_t season = EndOfSeason(room);
  if (std::exchange(room.Number(kPeakSeason), season) != season) room.Number(kPeakBattles) = room.Number(kPeakWins) = 0;
}
// The win rate is a whole percentage, rounded down: 2 wins in 3 battles give 66. Without battles
// it is 0, which also avoids a division by zero.
static void TellSeason(Room& room) {
  Renew(room);
  const auto battles = std::uint32_t(room.Number(kPeakBattles)), wins = std::uint32_t(room.Number(kPeakWins));
  room.Send(SCM_ESPORTS_SEASON_INFO,
            {.CurrentFightCnt = battles,
             .FightCnt = battles,
             .CurSeasonScore = std::uint32_t(DeedIn(room, *FindContest(eRankingType_ESports_Season))),
             .BattleWinRate = battles ? wins * 100 / battles : 0,
             .Warship = std::uint32_t(room.Number(kPeakShip)),
             .ScoreRank = PlaceIn(room, eRankingType_ESports_Season),
             .PreESportsRoleName = Stranger(7).name,
             .StdESportsSeasonID = 4,
             .AddScoreBattleCnt = kCounted});
}
void NoteSeasonMatch(Room& room, int ship, bool hasWon) {
  constexpr std::int64_t kWon = 40, kLost = -10;   // points
  // Before counting, or else the first battle of a new season would be added to the old total and
  // wiped by the Renew in TellSeason.
  Renew(room);
  ++room.Number(kPeakBattles), room.Number(kPeakWins) += hasWon, room.Number(kPeakShip) = ship;
  // Type 0 stands for the list of all ships. A list that FindContest doesn't know is passed over.
  // The battle has been counted already, so the 100th still brings points and the 101st doesn't.
  for (const int type : {0, GetMetaData<StdWarship>(ship)->type})   // each type of ship has a list of its own
    if (const std::uint32_t list = eRankingType_ESports_Season + std::uint32_t(type);
        FindContest(list) && room.Number(kPeakBattles) <= kCounted)
      AddPoints(room, list, hasWon ? kWon : kLost);
  TellSeason(room);
}

// The queue

const NumberName kPeakSearch{"peak search"};   // 0: he looks for nobody
static void TellMatch(Room& room) {
  room.Send(SCM_ESPORTS_MATCH_INFO,
            {.match_status = room.Number(kPeakSearch) ? 1u : 0u, .time = std::uint32_t(room.Number(kPeakSearch))});
}
static void StartSearch(Room& room) {
  // The starting time also serves as the mark of this search, by which the timer below knows its
  // own.
  const std::int64_t began = room.Number(kPeakSearch) = room.time();
  room.Send(SCM_ESPORTS_MATCH_START, {.match_status = 1, .time = std::uint32_t(began)});
  room.after(kSearch, [room, began]() mutable {
    // A cancelled search has left 0 here and a newer one another time, so an outdated timer ends
    // without seating him.
    if (room.Number(kPeakSearch) != began) return;
    // Cleared before TellMatch, which then reports that he no longer searches.
    room.Number(kPeakSearch) = 0;
    SeatInSeasonMatch(room);
    TellMatch(room);
  });
}
// Sends nothing, unlike CancelSearch, so it suits a start, when no client has asked.
static void Forget(Room& room) { room.Number(kPeakSearch) = 0; }
static void CancelSearch(Room& room) {
  Forget(room);
  room.Send(SCM_ESPORTS_MATCH_CANCEL);
}

const Answers kEsportsSeason{{CSM_ESPORTS_SEASON_INFO, TellSeason},
                             {CSM_ESPORTS_MATCH_INFO, TellMatch},
                             {CSM_ESPORTS_MATCH_START, StartSearch},
                             {CSM_ESPORTS_MATCH_CANCEL, CancelSearch}};
const Event kSearchesEnd{EachStart, Forget};
}
