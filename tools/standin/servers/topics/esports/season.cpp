// The e-sports season: a captain's record, and the queue for his next match.
#include "tools/standin/servers/topics/esports/season.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tables/StdESportsSeason.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/rankings.h"
#include "tools/standin/servers/world/clock.h"

namespace standin::esports_season {
using namespace PROTO_ESPORTS_SEASON;
using namespace PROTO_SOCIAL_ESPORTS;
using namespace PROTO_RANKING;

// Keeps a captain's record for the e-sports season, gives points for his matches and finds him the
// next one. The dates in StdESportsSeason decide when the queue is open and when the record begins
// anew. Follow compares them with the dates last noted each second. After a search, StartSearch
// hands the captain to the e-sports rooms. ShowSeason then fills his report and NoteSeasonMatch
// counts the match, in this order, since the report reckons with numbers from before it.
constexpr float kSearch = 6;   // seconds

// What the rules say of the seasons

std::int64_t NextSeasons(Phase phase, std::int64_t now) {
  // Takes the first row whose time is still to come, so the table must be in order of time. A
  // moment that is just now counts as past.
  for (const auto& season : EveryRow<StdESportsSeason>()) {
    const std::string& time = phase == kMatches   ? season->startTime
                              : phase == kSettles ? season->SettlementTime
                                                  : season->EndTime;
    if (const std::int64_t begins = TimeIn(time); begins > now) return begins;
  }
  return 0;
}
Row<StdESportsSeason> SeasonAt(std::int64_t now) {
  return FirstRow<StdESportsSeason>([=](const StdESportsSeason& row) { return TimeIn(row.EndTime) > now; });
}
static std::int64_t Settlement(Room& room) { return NextSeasons(kSettles, room.time()); }
// A season is on if its settlement comes before the next start. With a start at 100, a settlement
// at 200 and the next start at 300, it is open at 150 (200 is before 300), but at 250 the next
// settlement lies after 300 and it is closed. In the last season there is no further start, and
// the settlement alone decides.
static bool IsOpen(Room& room) {
  const std::int64_t next = NextSeasons(kMatches, room.time());
  return Settlement(room) && (!next || Settlement(room) < next);
}

// Its rankings: of all, and of each type of ship

const NumberName kLastPoints{"points in ranking {0} of the last season"};
static List<Contest> Rankings() {
  constexpr std::uint32_t kTypes = 5, kLetter = 25;
  List<Contest> all;
  // Type 0 is the ranking of all ships, and 1 to 5 are those of single types. Each gets a pair:
  // the running season and the one before.
  for (std::uint32_t type = 0; type <= kTypes; ++type) {
    const std::uint32_t now = eRankingType_ESports_Season + type, last = eRankingType_ESports_Season_pre + type,
                        best = type ? 900 : 3112;
    // When the season is over, the points are put away under the number of the running ranking.
    // The ranking of the last season, below, reads them from there, so both must use the same key.
    all.push_back(
        {.type = now, .best = best, .end = Settlement, .letter = type ? 0 : kLetter, .whenOver = [=](Room& room) {
           room.Number(kLastPoints, now) = std::int64_t(DeedIn(room, *FindContest(now)));
         }});
    all.push_back({.type = last,
                   .deed = [=](Room& room, std::uint32_t) { return std::uint64_t(room.Number(kLastPoints, now)); },
                   .best = best});
  }
  return all;
}
const Contests kRankings{Rankings};

// A captain's record

constexpr std::int64_t kCounted = 100;   // battles of a season
const NumberName kPeakSeason{"season of his peak battles"}, kPeakSeasonEnds{"end of the peak season that he knows"},
    kPeakBattles{"peak battles"}, kPeakWins{"peak battles won"}, kPeakShip{"ship of his last peak battle"};
static void TellSeason(Room& room) {
  const auto battles = std::uint32_t(room.Number(kPeakBattles)), wins = std::uint32_t(room.Number(kPeakWins));
  const auto season = SeasonAt(room.time());
  // The rate is in whole percent, rounded down: 7 wins in 9 battles give 77. Without battles it is
  // 0, which also avoids dividing by zero.
  room.Send(SCM_ESPORTS_SEASON_INFO,
            {.CurrentFightCnt = battles,
             .FightCnt = battles,
             .CurSeasonScore = std::uint32_t(DeedIn(room, *FindContest(eRankingType_ESports_Season))),
             .BattleWinRate = battles ? wins * 100 / battles : 0,
             .Warship = std::uint32_t(room.Number(kPeakShip)),
             .ScoreRank = PlaceIn(room, eRankingType_ESports_Season),
             .PreESportsRoleName = RowAt(room, eRankingType_ESports_Season_pre, 1).role_name,
             .StdESportsSeasonID = season ? std::uint32_t(season->ID) : 0,
             .AddScoreBattleCnt = kCounted});
}
static void Follow(Room& room) {   // who looks at his record sees it begin anew
  const std::int64_t season = Settlement(room), end = NextSeasons(kEnds, room.time());
  // An earlier settlement than the one noted must not count as a new season, or his battles would
  // be wiped out.
  if (season && season < room.Number(kPeakSeason)) return;   // a clock was set back
  // Each exchange notes the new date and tells whether it differs from the old. They are kept
  // apart because the record begins anew at the settlement, while the season's number changes only
  // at its end.
  const bool isOver = std::exchange(room.Number(kPeakSeason), season) != season,
             hasNewName = std::exchange(room.Number(kPeakSeasonEnds), end) != end;
  if (isOver) room.Number(kPeakBattles) = room.Number(kPeakWins) = 0;
  if (isOver || hasNewName) TellSeason(room);
}
// One win makes up for four defeats: 40 - 4 * 10 = 0.
static std::int64_t GainOf(bool hasWon) { return hasWon ? 40 : -10; }   // points
void ShowSeason(Room& room, PROTO_MATCH::TReportPlayer& entry, bool hasWon) {
  // This match isn't counted yet, hence the + 1. As the 100th it still brings points; as the 101st
  // its gain is 0.
  const std::int64_t battles = room.Number(kPeakBattles) + 1, gain = battles <= kCounted ? GainOf(hasWon) : 0,
                     before = std::int64_t(DeedIn(room, *FindContest(eRankingType_ESports_Season)));
  entry.DropItems.clear();   // he reads of the season where others have them
  // The score never goes below 0, but CurScore shows the plain gain: a defeat at 0 points reads as
  // score 0 and -10.
  entry.esports_season =
      PROTO_MATCH::TEsportsSeasonReport{.SeasonScore = std::uint32_t(std::max<std::int64_t>(before + gain, 0)),
                                        .BattleCnt = std::uint32_t(battles),
                                        .CurBattleCnt = std::uint32_t(battles),
                                        .CurScore = std::int32_t(gain),
                                        .AddScoreBattleCnt = kCounted};
}
void NoteSeasonMatch(Room& room, int ship, bool hasWon) {
  // Counted first, so that the test against kCounted below sees the same number as ShowSeason did.
  ++room.Number(kPeakBattles);
  room.Number(kPeakWins) += hasWon;
  room.Number(kPeakShip) = ship;
  // The ship must be in StdWarship, as its type is read without a check. A type that has no
  // ranking is passed over.
  for (const int type : {0, GetMetaData<StdWarship>(ship)->type})   // each type of ship has a list of its own
    if (const std::uint32_t list = eRankingType_ESports_Season + std::uint32_t(type);
        FindContest(list) && room.Number(kPeakBattles) <= kCounted)
      AddPoints(room, list, GainOf(hasWon));
  TellSeason(room);
}

// The queue

const NumberName kPeakSearch{"peak search"};   // 0: he looks for nobody
static void TellMatch(Room& room) {
  room.Send(SCM_ESPORTS_MATCH_INFO,
            {.match_status = room.Number(kPeakSearch) ? 1u : 0u, .time = std::uint32_t(room.Number(kPeakSearch))});
}
static void StartSearch(Room& room) {
  if (!IsOpen(room)) return room.Send(SCM_ESPORTS_ERROR, {.Error = PROTO_ERROR::eError_ESports_ESSeasonMatchNotOpen});
  // The time of the start is both what the client shows and the mark by which the callback knows
  // its own search.
  const std::int64_t began = room.Number(kPeakSearch) = room.time();
  room.Send(SCM_ESPORTS_MATCH_START, {.match_status = 1, .time = std::uint32_t(began)});
  room.after(kSearch, [room, began]() mutable {
    // Cancelling sets the number to 0 and a later search sets another time; in both cases this
    // callback has nothing more to do.
    if (room.Number(kPeakSearch) != began) return;
    // Cleared before TellMatch, which would otherwise report that he is still looking.
    room.Number(kPeakSearch) = 0;
    duels::SeatInSeasonMatch(room);
    TellMatch(room);
  });
}
static void Forget(Room& room) { room.Number(kPeakSearch) = 0; }
static void CancelSearch(Room& room) {
  Forget(room);
  room.Send(SCM_ESPORTS_MATCH_CANCEL);
}

const Answers kEsportsSeason{{CSM_ESPORTS_SEASON_INFO, TellSeason},
                             {CSM_ESPORTS_MATCH_INFO, TellMatch},
                             {CSM_ESPORTS_MATCH_START, StartSearch},
                             {CSM_ESPORTS_MATCH_CANCEL, CancelSearch}};
// Forget drops a search that is still noted at a start. Follow runs each second, so that a new
// season is noticed without any message from the client.
const Events kDays{{EachStart, Forget}, {EachSecond, Follow}};
}
