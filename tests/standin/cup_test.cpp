// Captains of different fleets in the fleets' cup.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/battle/seat.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_CW_CUP;

template <class Body>
static void Ask(Room& room, ToServer<Body> command, const std::type_identity_t<Body>& body) {
  (*FindAnswer(command))(room, Encode(body));
}

namespace {
struct CupOfCaptains : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  CupOfCaptains() {
    world.common.after = [](float, std::function<void()>) {};
    world.common.port = world.common.protocols = [](const std::string&) { return 1; };
    for (const char* login : {"ann", "ben", "cid"}) {
      Captain& captain = world.OfAccount(login);
      world.Meet(captain);
      captain.send = [&](Command command, const std::string& body) {
        if (command == PROTO_MATCH::SM_ROOM_MATCH_START)
          calls[captain.role] = ToText(Decode<PROTO_MATCH::TSM_ROOM_MATCH_START>(body).check_code);
      };
      captains.push_back(world.RoomOf(captain));
    }
    TakeIn(NewFleet(ben, "fleet-new", {.name = "Ben's", .max_member = 50}), CardOf(ben));
    TakeIn(FleetOf(ann), CardOf(cid));
    Room cup = ann.To("fleet-cup");
    cup.Kept(SM_CWCUB_INFO_SIMPLE).fleetinfosimple = {TFleetInfoSimple{.fleetid = FleetOf(ann).role},
                                                      TFleetInfoSimple{.fleetid = "fleet-2"}};
    world.Pass();   // Ben's fleet comes in the place of one that nobody plays
    for (Room& captain : captains) {
      (*FindAnswer(CM_CWCUB_ADDTEAM))(captain, "");
      Ask(captain, CM_CWCUB_CHANGESHIP, {.shipid = kBattleship});
    }
  }
  void PassPhases() {
    for (int phase = 0; phase < 5; ++phase) world.MoveClock("15 minutes");
  }
  std::shared_ptr<SeaBattle> BattleOf(const Room& captain) {
    return ann.State<Seats>().byCode.at(calls.at(captain.role)).battle;
  }
  static constexpr std::uint32_t kBattleship = 13013;
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  std::map<std::string, std::string> calls;   // into battle, by captain
  List<Room> captains;
  Room ann = world.RoomOf(world.OfAccount("ann")), ben = world.RoomOf(world.OfAccount("ben")),
       cid = world.RoomOf(world.OfAccount("cid"));
};
}

TEST_F(CupOfCaptains, PlayedFleetsMeetInOneBattle) {
  PassPhases();
  ASSERT_EQ(calls.size(), 3u);
  EXPECT_EQ(BattleOf(ann), BattleOf(ben));
  EXPECT_EQ(BattleOf(ann), BattleOf(cid));

  const auto isInTeam = [](Room fleet, const Room& he) {
    return bool(FindBy(fleet.Kept(SM_CWCUB_TEAM).member, &TTeamMember::roleid, he.role));
  };
  Room hers = FleetOf(ann);
  ASSERT_TRUE(isInTeam(hers, cid));
  Ask(ann, PROTO_CLIENT_FLEET::CM_KICK, {.roleid = cid.role});
  EXPECT_FALSE(isInTeam(hers, cid)) << "who leaves the fleet can sail for others";
}

TEST_F(CupOfCaptains, NobodyIsCalledOutOfAnotherBattle) {   // he couldn't follow, and would lose his ship for the cup
  Room his = world.RoomOf(world.Of(cid.role));
  BeginMission(his, {.ship = int(kBattleship)});
  const auto other = BattleOf(cid);
  PassPhases();
  EXPECT_EQ(BattleOf(ann), BattleOf(ben));
  EXPECT_EQ(BattleOf(cid), other);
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
  EXPECT_EQ(ships, "Ann1 Cid1 Ben2 Dan2 ");
  EXPECT_EQ(sea.IndexOf(1), 3u);
}
