// What friends see of a captain's battles, and whose battle they look on at.
#include "core/lookups/match_modes.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "messages/PROTO_TEST_DRIVE.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_FRIEND;

namespace {
// Lets Ann look on while her friends Ben and Cid queue, fight and leave. Requests go through the
// rooms, and the answers to Ann end in seen, watched and error, which the tests compare with the
// seats and battles kept by the servers. SecondsPass moves the battles and the world in turn,
// since news of a friend's state comes with world.Pass(). One test needs no friend: there Ann pays
// with a ticket for a match of the fleet cup.
struct FriendsAtSea : CaptainsAtSea {
  FriendsAtSea() : CaptainsAtSea({"ann", "ben", "cid"}) { SecondsPass(1); }
  // Messages to Ann are taken here and don't reach the base fixture; those to the others go on to
  // it.
  void Hear(const std::string& role, Command command, const std::string& body) override {
    if (role != ann.role) return CaptainsAtSea::Hear(role, command, body);
    if (command == SM_FRIEND_UPDATE_FIGHT_FLAG) seen.push_back(Decode<TSM_FRIEND_UPDATE_FIGHT_FLAG>(body).fight_flag);
    if (command == PROTO_ROOM_WATCH::SM_ENTER_WATCH) watched = Decode<PROTO_ROOM_WATCH::TSM_ENTER_WATCH>(body);
    if (command == PROTO_ROOM_WATCH::SM_ERROR) error = Decode<PROTO_ROOM_WATCH::TSM_ERROR>(body).error_code;
  }
  void SecondsPass(int seconds) {
    for (; seconds > 0; --seconds) {
      Pass(1);
      world.Pass();
    }
  }
  static void Queue(Room& room) {
    const auto& ships = room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
    Ask(room, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = ships[0]->StdWarshipID, .Mode = emMatchMode_Normal});
  }
  // The last answer is wiped before the request, so an empty battle_info afterwards means that
  // this request brought no battle, not that an old one was left over.
  void Watch(const std::string& role) {
    watched = {};
    error = 0;
    Ask(ann, PROTO_ROOM_WATCH::CM_ASK_WATCH, {.watch_roleid = role, .tar_type = PROTO_ROOM_WATCH::EWatchType_Friend});
  }

  Room ann = RoomOf("ann"), ben = RoomOf("ben"), cid = RoomOf("cid");
  List<E_FIGHT_STATUS> seen;
  PROTO_ROOM_WATCH::TSM_ENTER_WATCH watched;
  std::uint32_t error = 0;
};
}

TEST_F(FriendsAtSea, AreSeenToQueueToFightAndToReturn) {
  // The wait keeps Ben in the queue during the first world.Pass(), so that Match is seen alone and
  // there is still something to cancel. The thirty seconds further down are enough to get him into
  // battle.
  gWishes.wait = 3;
  Queue(ben);
  world.Pass();
  EXPECT_EQ(seen, List<E_FIGHT_STATUS>{E_FIGHT_STATUS_Match});
  Ask(ben, PROTO_MATCH::CM_ROOM_MATCH_CANCEL);
  world.Pass();
  EXPECT_EQ(seen.back(), E_FIGHT_STATUS_NULL);
  Queue(ben);
  SecondsPass(30);
  EXPECT_EQ(seen.back(), E_FIGHT_STATUS_Fighting);
  // He doesn't quit, he just can't be reached any more; his battle must not keep him shown as
  // fighting.
  world.OfAccount("ben").send = nullptr;
  world.Pass();
  EXPECT_EQ(seen.back(), E_FIGHT_STATUS_NULL) << "his client is lost";
}

TEST_F(FriendsAtSea, ATrialThatIsAskedForTwiceBeginsOnce) {
  const auto ship = FirstRow<StdWarship>([](const StdWarship& row) { return row.drivetest > 0; });
  // Gives the number of seats in Ben's room after the request. The second request leaves it at 1;
  // after he quits, a new trial makes it 2, as the old seat stays in the map.
  const auto ask = [&] {
    Ask(ben, PROTO_TEST_DRIVE::CM_DRIVE, {.ship_std_id = std::uint32_t(ship->id)});
    return ben.State<Seats>().byCode.size();
  };
  EXPECT_EQ(ask(), 1u);
  EXPECT_EQ(ask(), 1u);
  Room sea = AtSea(ben.role);
  Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
  EXPECT_EQ(ask(), 2u) << "he wants another one";
}

TEST_F(FriendsAtSea, AreWatchedInTheirOwnBattles) {
  // Two battles run at once, so that an answer with the wrong one would be noticed.
  for (Room* room : {&ben, &cid}) {
    Queue(*room);
    SecondsPass(30);
  }
  for (const Room* room : {&ben, &cid}) {
    Watch(room->role);
    ASSERT_TRUE(watched.battle_info);
    // The code that Ann was given is looked up among the seats of the friend's own room; at()
    // throws if it isn't there. This ties her answer to his battle and not just to some battle.
    const Seat& seat = room->to(room->role).State<Seats>().byCode.at(watched.own_check_code);
    const auto& captain = seat.battle->Captains()[0];
    EXPECT_EQ(captain.home->role, room->role);
    EXPECT_EQ(watched.battle_info->role_id.Get(), seat.battle->RoleOf(captain.index));
  }
  Room sea = AtSea(ben.role);
  Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
  Watch(ben.role);
  EXPECT_FALSE(watched.battle_info);
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_Watch_Tar_Not_In_Battle));
}

TEST_F(FriendsAtSea, ATicketShowsTheMatchOfTheCupThatWasChosen) {
  using namespace PROTO_CW_CUP;
  constexpr std::uint32_t kTicket = 1600003;
  Room cup = ann.To("fleet-cup");
  cup.Kept(SM_CWCUB_INFO_SIMPLE) = {
      .tatus = ECwCStatus_RoundVSing, .endtime = std::uint32_t(ann.time()) + 700, .battlebegintime = 1};
  auto& rounds = cup.Kept(SM_CWCUB_INFO) = {.currounds = 1, .roundsmax = 2};
  // Fleets 1 to 4 get the groups 1, 1, 2, 2 and the places 1, 2, 1, 2 in them. Fleet 3, for one,
  // has (3 + 1) / 2 = 2 and 2 - 3 % 2 = 1. So "cup-1-2", the second group of round 1, is Fleet 3
  // against Fleet 4, and no group answers to "cup-1-9".
  for (const std::uint32_t fleet : {1, 2, 3, 4})
    rounds.fleetinfo.push_back(TFleetInfo{.fleetid = Format("cup-fleet-{0}", fleet),
                                          .fleetname = Format("Fleet {0}", fleet),
                                          .groupid = (fleet + 1) / 2,
                                          .groupindex = 2 - fleet % 2,
                                          .rounds = 1});
  // Returns the tickets that are left after the request, so each check shows at once whether it
  // was paid for.
  const auto watch = [&](const char* fight) {
    watched = {};
    error = 0;
    Ask(ann, PROTO_ROOM_WATCH::CM_ASK_WATCH_BATTLE, {.battleid = fight, .tar_type = PROTO_ROOM_WATCH::EWatchType_Item});
    return HeldOf(ann, kTicket);
  };
  Give(ann, kTicket, 2);
  const std::uint32_t held = HeldOf(ann, kTicket);
  EXPECT_EQ(watch("cup-1-9"), held) << "there is no such match";
  EXPECT_EQ(error, std::uint32_t(PROTO_ERROR::eError_Watch_Tar_Not_In_Battle));
  EXPECT_EQ(watch("cup-1-2"), held - 1);
  ASSERT_TRUE(watched.battle_info);
  const auto battle = ann.State<Seats>().byCode.at(watched.own_check_code).battle;
  for (const Ship& ship : battle->State().ships) EXPECT_EQ(ship.fleet, ship.camp == 1 ? "Fleet 3" : "Fleet 4");
  watch("cup-1-2");
  EXPECT_EQ(ann.State<Seats>().byCode.at(watched.own_check_code).battle, battle) << "others see the same one";
  EXPECT_EQ(HeldOf(ann, kTicket), held - 1) << "she has paid for this one, and her line was lost";
  // Without seats there is nothing to tell that she has watched before, so the payment must be
  // remembered elsewhere.
  ann.State<Seats>().byCode.clear();
  EXPECT_EQ(watch("cup-1-2"), held - 1) << "for a long time, or the servers ended";
  // The name of the fight stays the same and only the beginning of the cup differs; that is enough
  // for a second ticket to be taken.
  cup.Kept(SM_CWCUB_INFO_SIMPLE).battlebegintime = 2;
  EXPECT_EQ(watch("cup-1-2"), held - 2) << "that of the next cup is another one";
}

TEST_F(FriendsAtSea, ShowWhoTheyAre) {
  // Both records are changed in Ben's room before Ann asks, as her list is read as it was
  // answered. The score comes back as sports, the name of his fleet as team_name.
  ben.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->LadderScore = 1777;
  ben.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).name = "Dawn";
  Ask(ann, CM_FRIEND_LIST);
  const auto card = FindBy(ann.Kept(SM_FRIEND_LIST).friends, &TFriendData::role_id, ben.role);
  EXPECT_EQ(card->sports, 1777u);
  EXPECT_EQ(card->team_name.Get(), "Dawn");
  EXPECT_TRUE(card->IsPermitWatch);
}
