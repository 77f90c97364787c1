// Captains of different fleets in the fleets' cup.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/WARSHIP.h"
#include "tables/StdDDZMatchQueue.h"
#include "tools/standin/servers/battle/seat.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_CW_CUP;

// Here several captains send commands, so the room is given with each one.
template <class Body>
static void Ask(Room& room, ToServer<Body> command, const std::type_identity_t<Body>& body) {
  (*FindAnswer(command))(room, Encode(body));
}

namespace {
// Two fleets of players are brought into the cup, and each captain joins his team with a ship.
// Nothing runs by itself: the tests drive the cup through its phases with GoOnUntil, run the
// postponed steps from the two queues, and see from the noted calls who was sent into which
// battle.
struct CupOfPlayers : testing::Test {   // Ann and Cid are of one fleet, Ben of the other
  CupOfPlayers() {
    TakeIn(NewFleet(ben, "fleet-new", {.name = "Ben's", .max_member = 50}), CardOf(ben));
    TakeIn(FleetOf(ann), CardOf(cid));
    // With only these two entries, and Ben's fleet soon in place of the second, the players'
    // fleets have to meet in the first round.
    cup.Kept(SM_CWCUB_INFO_SIMPLE).fleetinfosimple = {TFleetInfoSimple{.fleetid = FleetOf(ann).role},
                                                      TFleetInfoSimple{.fleetid = "fleet-2"}};
    world.Pass();   // Ben's fleet comes in the place of one that nobody plays
    for (Room* captain : {&ann, &ben, &cid}) {
      (*FindAnswer(CM_CWCUB_ADDTEAM))(*captain, "");
      Ask(*captain, CM_CWCUB_CHANGESHIP, {.shipid = kBattleship});
    }
  }
  // Serves for the first arrival and for a return. Setting the world's hooks again does no harm,
  // as they are the same each time.
  Room Come(const char* login) {
    // Steps are only queued, whatever their delay: one of 10 seconds or more goes to later, a
    // shorter one to soon. A test can so let the short ones run while the long ones wait.
    world.common.after = [this](float seconds, std::function<void()> step) {
      (seconds >= 10 ? later : soon).push_back(step);
    };
    world.common.now = [this] { return now; };
    world.common.port = world.common.protocols = [](const std::string&) { return 1; };
    Captain& captain = world.OfAccount(login);
    world.Meet(captain);
    // Set after the meeting, so only calls from then on are noted. A new call replaces the
    // captain's earlier one, which is why tests that count new calls empty the map first.
    captain.send = [&](Command command, const std::string& body) {
      if (command == PROTO_MATCH::SM_ROOM_MATCH_START)
        calls[captain.role] = ToText(Decode<PROTO_MATCH::TSM_ROOM_MATCH_START>(body).check_code);
    };
    return world.RoomOf(captain);
  }
  // An end time long past makes the phase run out at the next second. At least one second is
  // played before the phase is compared, so asking for the present one does not return at once.
  void GoOnUntil(std::uint32_t phase) {
    do {
      cup.Kept(SM_CWCUB_INFO_SIMPLE).endtime = 1;
      Happen(SharedSecond, cup);
    } while (cup.Kept(SM_CWCUB_INFO_SIMPLE).tatus != phase);
  }
  // The seats are found through Ann's room for whichever captain is asked about. For one who was
  // never called, at() throws and the test fails.
  std::shared_ptr<SeaBattle> BattleOf(const Room& captain) {
    return ann.State<Seats>().byCode.at(calls.at(captain.role)).battle;
  }
  static constexpr std::uint32_t kBattleship = 13013;
  // The tables are opened before the scenario is read, and both before the world is built.
  const Scenario scenario = (OpenMetaData(), ReadScenario(SCENARIOS "/player.txt"));
  World world{scenario};
  double now = 0;
  List<std::function<void()>> later, soon;
  std::map<std::string, std::string> calls;   // into battle, by captain
  // Come fills in hooks that use the clock, the queues and the calls, so the rooms have to stay
  // declared below them.
  Room ann = Come("ann"), ben = Come("ben"), cid = Come("cid");
  Room cup = world.common.To("fleet-cup");
};
}

TEST_F(CupOfPlayers, MeetInOneBattle) {
  GoOnUntil(ECwCStatus_RoundVSing);
  ASSERT_EQ(calls.size(), 3u);
  EXPECT_TRUE(BattleOf(ann) == BattleOf(ben) && BattleOf(ben) == BattleOf(cid));

  // Reads the fleet's team at each call, so it shows the change after the kick.
  const auto isInTeam = [](Room fleet, const Room& he) {
    return bool(FindBy(fleet.Kept(SM_CWCUB_TEAM).member, &TTeamMember::roleid, he.role));
  };
  Room hers = FleetOf(ann);
  ASSERT_TRUE(isInTeam(hers, cid));
  Ask(ann, PROTO_CLIENT_FLEET::CM_KICK, {.roleid = cid.role});
  EXPECT_FALSE(isInTeam(hers, cid)) << "who leaves the fleet can sail for others";
}

TEST_F(CupOfPlayers, AreNotCalledAwayFromAnotherBattle) {
  BeginMission(cid, {.ship = kBattleship});
  // A copy, since a call from the cup would overwrite the entry that it is compared with.
  const std::string own = calls.at(cid.role);
  GoOnUntil(ECwCStatus_RoundVSing);
  EXPECT_EQ(calls.at(cid.role), own);
  EXPECT_TRUE(BattleOf(ann) == BattleOf(ben) && BattleOf(ann) != BattleOf(cid));
}

TEST_F(CupOfPlayers, FightAsSoonAsTheyAreBack) {
  // Without a way to send, a captain counts as away, and the round begins with nobody called.
  for (const char* login : {"ann", "ben", "cid"}) world.OfAccount(login).send = nullptr;
  GoOnUntil(ECwCStatus_RoundVSing);
  ASSERT_TRUE(calls.empty());
  for (const char* login : {"ann", "ben", "cid"}) {
    Room back = Come(login);
    Happen(EachLogin, back);
    // Ann alone is not enough for a battle, so the steps wait until Ben is there too. Cid returns
    // when it has begun.
    if (login != std::string("ben")) continue;
    // The queue is emptied before its steps run, because a step may postpone another one and so
    // change the list that is being walked through. New steps wait for the next time.
    for (const auto& step : std::exchange(later, {})) step();
    EXPECT_TRUE(BattleOf(ann) == BattleOf(ben));
  }
  for (const auto& step : std::exchange(later, {})) step();
  EXPECT_EQ(calls.size(), 2u) << "the computer sails for who comes later";
}

TEST_F(CupOfPlayers, FinishTheirHandsOfCards) {
  using namespace PROTO_SOCIAL_DDZ;
  for (Room* captain : {&ann, &ben, &cid}) {
    Ask(*captain, CSM_DDZ_MATCH_ENTER, {.StdMatchQueueID = std::uint32_t(EveryRow<StdDDZMatchQueue>()[0]->Id)});
    while (!PlaysCards(*captain))
      for (const auto& step : std::exchange(soon, {})) step();
  }
  GoOnUntil(ECwCStatus_RoundVSing);
  // Keeps the round open for as long as the hands take.
  cup.Kept(SM_CWCUB_INFO_SIMPLE).endtime = std::uint32_t(cup.time()) + 600;
  const auto pass = [&] {
    for (const auto& step : std::exchange(later, {})) step();
  };
  // The cup tries while they still play, and may call nobody.
  pass();
  EXPECT_TRUE(calls.empty());
  // Nothing else moves this clock, so it goes on by one second for each round of steps.
  for (; PlaysCards(ann) || PlaysCards(ben) || PlaysCards(cid); ++now)
    for (const auto& step : std::exchange(soon, {})) step();
  pass();
  EXPECT_EQ(calls.size(), 3u);
}

TEST_F(CupOfPlayers, FightAgainWhenAllLinesWereLostInTheirBattle) {
  GoOnUntil(ECwCStatus_RoundVSing);
  cup.Kept(SM_CWCUB_INFO_SIMPLE).endtime = std::uint32_t(cup.time()) + 600;
  // Holding the battle keeps it alive when the seats are cleared, so that its end can still be
  // told.
  const auto battle = BattleOf(ann);
  calls.clear();
  ann.State<Seats>().byCode.clear();
  for (const auto& tell : battle->onOver) tell();   // nobody came
  Happen(EachLogin, ann);
  for (const auto& step : std::exchange(later, {})) step();
  EXPECT_EQ(calls.size(), 3u);
}

// The battle of the first round ends only when the cup is already in the second. Its result has to
// be booked for the round it was fought in: the entries of round 2 must still have status 0.
TEST_F(CupOfPlayers, SettleTheRoundInWhichTheyFought) {
  cup.Kept(SM_CWCUB_INFO_SIMPLE).fleetinfosimple.push_back(TFleetInfoSimple{.fleetid = "fleet-3"});
  cup.Kept(SM_CWCUB_INFO_SIMPLE).fleetinfosimple.push_back(TFleetInfoSimple{.fleetid = "fleet-5"});
  cup.Kept(SM_CWCUB_INFO).roundsmax = 2;
  GoOnUntil(ECwCStatus_RoundVSing);
  const auto late = BattleOf(ann);
  GoOnUntil(ECwCStatus_RoundReady);   // of the second round
  for (const SeaCaptain& captain : late->Captains()) {
    // Captains() gives them for reading only, so each is fetched again by index to be changed.
    // They get a silent line and count as loaded, as if all had sailed.
    SeaCaptain& he = *late->CaptainOf(captain.index);
    he.say = [](Command, const std::string&) {};
    he.hasLoaded = true;
  }
  for (const auto& end : late->onEnd) end(1);
  for (const auto& fleet : AllBy(cup.Kept(SM_CWCUB_INFO).fleetinfo, &TFleetInfo::rounds, 2u))
    EXPECT_EQ(fleet->status, 0u);
}

TEST_F(CupOfPlayers, FightAgainWhenTheServersEndedMeanwhile) {
  GoOnUntil(ECwCStatus_RoundVSing);
  // Takes the old calls away, so the count at the end is of new ones only.
  const auto lost = std::exchange(calls, {});
  ann.State<Seats>().byCode.clear();
  for (Room* captain : {&ann, &ben, &cid}) Happen(EachStart, *captain);
  GoOnUntil(ECwCStatus_RoundVSing);
  // The round is repeated, not counted as a second one.
  EXPECT_EQ(cup.Kept(SM_CWCUB_INFO).currounds, 1u);
  EXPECT_EQ(calls.size(), lost.size());
}

TEST(CupOfFleets, CallsFleetsByTheirNewNamesAsTheSeasDo) {
  using namespace PROTO_FLEET_CLANWARS;
  OpenMetaData();
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world(scenario);
  world.common.after = [](float, std::function<void()>) {};
  Captain& captain = world.OfAccount("ann");
  world.Meet(captain);
  Room ann = world.RoomOf(captain), fleet = FleetOf(ann);
  world.Pass();
  const auto entry =
      FindBy(ann.To("fleet-cup").Kept(SM_CWCUB_INFO_SIMPLE).fleetinfosimple, &TFleetInfoSimple::fleetid, fleet.role);
  ASSERT_TRUE(entry);
  const auto& sea = ann.To("territorial-war").Kept(SM_CLANWARS_INFO).area[0];
  // Only the id is set, so the name checked at the end can come from nothing but the renaming.
  sea->ownerfleetid = fleet.role;
  Earn(ann, WARSHIP::ECurrencyType_Diamond, 10'000);
  Ask(ann, PROTO_CLIENT_FLEET::CM_ASK_CHANGE_NAME, {.name = "Petrels"});
  ASSERT_EQ(InfoOf(fleet).name, "Petrels");
  EXPECT_EQ(entry->fleetname, "Petrels");
  EXPECT_EQ(sea->ownerfleetname, "Petrels");
}

TEST(CupOfFleets, EachSideSailsTogether) {
  OpenMetaData();
  const SeaBattle sea("Dawnmist", {{.name = "Ann", .ship = 11012}, {.name = "Ben", .ship = 12010, .side = 1}},
                      {.friends = {{.name = "Cid", .ship = 11012}}, .enemies = {{.name = "Dan", .ship = 11012}}}, 2);
  std::string ships;
  for (const Ship& ship : sea.State().ships) ships += ship.name + std::to_string(ship.camp) + " ";
  // Side 0 is camp 1 and side 1 is camp 2, and each side's computer ships follow its captains.
  EXPECT_EQ(ships, "Ann1 Cid1 Ben2 Dan2 ");
  // Captains count from 0 and ships from 1: Cid's ship stands between, so Ben, captain 1, has the
  // third.
  EXPECT_EQ(sea.IndexOf(1), 3u);
}
