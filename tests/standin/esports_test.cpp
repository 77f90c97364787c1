// E-sports rooms that somebody else owns, and matches of the season.
#include "data/global/records.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/reports.h"
using namespace standin;
using namespace PROTO_SOCIAL_ESPORTS;

// Plays matches from the request to the end by handing messages to a captain's room with Ask and
// letting seconds go by with Pass. A battle has begun for her when Seats has an entry, so the
// loops go on second by second up to a limit until one appears. Season points are read from her
// deed in the contest that belongs to the season's ranking type, before and after, or held against
// what the report says.
TEST_F(CaptainsAtSea, AnOwnerWhomNobodyPlaysStartsOnceAllAreReady) {
  Room ann = RoomOf("ann");
  Ask(ann, CSM_ESPORTS_ENTER_QUICK);
  Ask(ann, CSM_ESPORTS_CAMP_POS_GOTO, {.CampID = ESportsCamp_Blue});
  Pass(30);
  EXPECT_TRUE(ann.State<Seats>().byCode.empty()) << "she isn't ready";
  Ask(ann, CSM_ESPORTS_READY, {.Is_Ready = true});
  for (int second = 0; second < 120 && ann.State<Seats>().byCode.empty(); ++second) Pass(1);   // bans and picks
  ASSERT_FALSE(ann.State<Seats>().byCode.empty());
  EXPECT_EQ(Battle().State().ships.size() % 2, 0u);
}

TEST_F(CaptainsAtSea, ALostLineCostsNoPointsOfTheSeason) {
  world.MoveClock("12:10");
  Room ann = RoomOf("ann");
  constexpr auto kList = PROTO_RANKING::eRankingType_ESports_Season;
  const auto points = [&] { return int(DeedIn(ann, *FindContest(kList))); };
  Pass(1);
  AddPoints(ann, kList, 100);
  auto& line = world.OfAccount("ann").send;
  // Clearing this callback is how her connection breaks, and line refers to the account's own. The
  // copy puts it back at the end of each round, so that the next way starts connected.
  const auto send = line;
  enum Way { LostBefore, LostAmid, Elsewhere, Left };
  for (const Way way : {LostBefore, LostAmid, Elsewhere, Left}) {
    const int before = points();
    Ask(ann, CSM_ESPORTS_MATCH_START);
    Pass(10);
    if (way == Elsewhere) BeginMission(ann, {.ship = 11012});   // somebody has called her meanwhile
    if (way == LostBefore) line = nullptr;
    for (int second = 0; second < 600 && ann.State<Seats>().byCode.empty(); ++second) Pass(1);
    Pass(20);
    Room sea = AtSea(ann.role);
    if (way == LostAmid) line = nullptr;
    if (way == Left) Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
    // The mission gets 1500 seconds to end, the others 200, because no seat may be left at the
    // check below.
    Pass(way == Elsewhere ? 1500 : 200);
    line = send;
    EXPECT_TRUE(ann.State<Seats>().byCode.empty()) << way;
    // Measured from the start of the same round: the first three ways leave the sum as it was, and
    // only CM_QUIT takes 10 off.
    EXPECT_EQ(points() - before, way == Left ? -10 : 0) << way;
  }
}

TEST_F(CaptainsAtSea, AReportSaysWhatAMatchWasWorthToTheSeason) {
  world.MoveClock("12:10");   // matches are on
  gWishes.ends = "won";
  gWishes.seconds = 20;
  Room ann = RoomOf("ann");
  Ask(ann, CSM_ESPORTS_MATCH_START);
  for (int second = 0; second < 300 && reports.empty(); ++second) Pass(1);
  ASSERT_FALSE(reports.empty());
  const auto& players = reports[ann.role].Players;
  const auto own = FindBy(players, &PROTO_MATCH::TReportPlayer::RoleID, ann.role);
  ASSERT_TRUE(own && own->esports_season);
  // The victory is worth 40, and the total must equal the deed, so the report has to be written
  // with the points already booked.
  EXPECT_EQ(own->esports_season->CurScore, 40);
  EXPECT_EQ(own->esports_season->SeasonScore,
            std::uint32_t(DeedIn(ann, *FindContest(PROTO_RANKING::eRankingType_ESports_Season))));
}
