// A fleet's team for the peak battle, when its round begins.
#include "data/global/records.h"
#include "messages/PROTO_SOCIAL_ESPORTS.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/guild/fleets.h"
using namespace standin;
using namespace PROTO_SOCIAL_ESPORTS;

// Puts captains into a fleet's team for a round and moves the clock by half an hour to let it
// begin. Enter sends the requests in order: into the event, a look at its state, into the team
// and, if wanted, the word that he is ready. Hear keeps the latest state and the latest farewell
// of each role after the base fixture has had its turn, and the tests compare these with the seats
// taken.
struct FleetMatches : CaptainsAtSea {
  FleetMatches() { world.MoveClock("12:10"); }
  void Hear(const std::string& role, Command command, const std::string& body) override {
    CaptainsAtSea::Hear(role, command, body);
    if (command == SCM_ESPORT_FLEET_INFO) seen[role] = Decode<TSCM_ESPORT_FLEET_INFO>(body);
    if (command == SCM_ESPORT_FLEET_BYE) told[role] = Decode<TSCM_ESPORT_FLEET_BYE>(body);
  }
  void Enter(Room& captain, bool isReady) {
    Ask(captain, CSM_ESPORT_FLEET_JOIN);
    Ask(captain, CSM_ESPORT_FLEET_INFO);
    Ask(captain, CSM_ESPORT_FLEET_TEAM_JOIN);
    if (isReady) Ask(captain, CSM_ESPORT_FLEET_TEAM_READY);
  }
  // Counts the seats of all captains, since Seats is shared between rooms. It hides any other
  // AtSea within this fixture.
  std::size_t AtSea() { return ann.State<Seats>().byCode.size(); }
  Room ann = RoomOf("ann"), ben = RoomOf("ben");
  std::map<std::string, TSCM_ESPORT_FLEET_INFO> seen;   // by role
  std::map<std::string, TSCM_ESPORT_FLEET_BYE> told;
};

TEST_F(FleetMatches, WhoIsReadySailsWhenTheRoundBegins) {
  gWishes.ends = "won";
  gWishes.seconds = 20;
  TakeIn(FleetOf(ann), CardOf(ben));
  Enter(ann, true);
  Enter(ben, false);
  world.Pass();
  EXPECT_EQ(AtSea(), 0u);
  // A copy, because Hear overwrites the entry when the next state arrives.
  const auto first = seen[ben.role];
  world.MoveClock("30 minutes");
  ASSERT_EQ(AtSea(), 1u) << "Ben isn't ready";
  // The next round is announced as the old one starts, 30 minutes or 1800 seconds later.
  EXPECT_EQ(std::int64_t(seen[ben.role].Rounds[0]->StartTime), std::int64_t(first.Rounds[0]->StartTime) + 1800);
  const auto& ships = Battle().State().ships;
  EXPECT_EQ(std::ranges::count(ships, 1, &Ship::camp), std::ranges::count(ships, 2, &Ship::camp));
  EXPECT_NE(ships.front().fleet, ships.back().fleet);
  Pass(60);
  EXPECT_EQ(reports.size(), 1u);
  // Ben stayed ashore, yet the victory's 30 points are told to him too and added to his score.
  EXPECT_EQ(told[ben.role].AddScore, 30u);
  EXPECT_EQ(seen[ben.role].Score, first.Score + 30);
  world.MoveClock("30 minutes");
  EXPECT_EQ(AtSea(), 0u) << "for the next one nobody has got ready";
}

TEST_F(FleetMatches, FleetsThatArePlayedMeet) {
  TakeIn(NewFleet(ben, "fleet-new", {.name = "Ben's", .max_member = 50}), CardOf(ben));
  Enter(ann, true);
  Enter(ben, true);
  world.MoveClock("30 minutes");
  ASSERT_EQ(AtSea(), 2u);
  // Sets drop duplicates: two seats in one battle leave one pointer, and captains on opposite
  // sides leave two camps.
  std::set<SeaBattle*> battles;
  std::set<int> camps;
  for (const auto& [code, seat] : ann.State<Seats>().byCode) {
    battles.insert(seat.battle.get());
    camps.insert(seat.battle->CampOf(*seat.battle->CaptainOf(seat.ship)));
  }
  EXPECT_EQ(battles.size(), 1u);
  EXPECT_EQ(camps.size(), 2u);
}
