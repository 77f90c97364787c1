// All against all, as its screen in the lobby tells it.
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/WARSHIP.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_DIAMOND_BATTLE;

namespace {
// One room, "ann", goes through the lobby and battle of the fixture. Hear passes each message to
// the base first, which keeps its own records, and then holds on to two of them, so a test acts
// with Ask or Pass and reads told or victories afterwards.
struct Melee : CaptainsAtSea {
  Melee() : CaptainsAtSea({"ann"}) {}
  void Hear(const std::string& role, Command command, const std::string& body) override {
    CaptainsAtSea::Hear(role, command, body);
    // The newest message replaces told as a whole and nothing is merged, so a list that the server
    // now leaves empty is empty here too.
    if (command == SM_DIAMOND_BATTLE_INFO) told = *Decode<TSM_DIAMOND_BATTLE_INFO>(body).DB_info;
    if (command == SM_DIAMOND_BATTLE_CHICKENCOUNT)
      victories = Decode<TSM_DIAMOND_BATTLE_CHICKENCOUNT>(body).ChickenCountAll;
  }
  // Takes ann from the ticket into the queue and no further: the caller must Pass time before
  // there is a battle. It returns void because ASSERT_EQ demands that, and a failed one leaves
  // Sail alone, not the test that called it.
  void Sail(int refreshes = 0) {
    constexpr std::uint32_t kLastShip = 801;
    Room ann = RoomOf("ann");
    Give(ann, kTicket, 1);
    Ask(ann, CM_DIAMOND_BATTLE_ENTER, {.DiamondBattleStdid = kLastShip});
    for (; refreshes > 0; --refreshes) Ask(ann, CM_DIAMOND_BATTLE_SHIP_REFRESH, {.DiamondBattleStdid = kLastShip});
    ASSERT_EQ(told.Select_Ship_list.size(), 3u);
    Ask(ann, CM_DIAMOND_BATTLE_SHIP_SELECT,
        {.DiamondBattleStdid = kLastShip, .WarshipStdid = told.Select_Ship_list[0]->WarshipStdid});
    Ask(ann, PROTO_MATCH::CM_DIAMOND_BATTLE_MATCH_ENTER, {.DiamondBattleStdid = kLastShip});
  }
  static constexpr std::uint32_t kTicket = 1300301;
  TDiamondBattle told;
  std::uint32_t victories = 0;
};
}

TEST_F(Melee, ShowsNoShipsOfTheLastBattleAndItsIncome) {
  Sail();
  EXPECT_TRUE(told.Select_Ship_list.empty());
  Pass(20);
  // Taken at sea, so that a later rise must come from the sinking and not from entering.
  const std::uint32_t before = told.IncomeValue;
  Ship &own = *Battle().AfloatShip(1), &enemy = *Battle().AfloatShip(2);
  // One blow isn't trusted to sink her, so it is repeated until she is down, with her wounds
  // cleared before each.
  while (enemy.IsAfloat()) {
    enemy.wounds.clear();
    Battle().Harm({.victim = enemy, .by = &own, .damage = 1e9f});
  }
  Battle().Harm({.victim = own, .damage = 1e9f});
  Pass(3);
  EXPECT_GT(told.IncomeValue, before);
}

TEST_F(Melee, WhoeverIsSunkComesRightBehindThoseWhoOutliveHim) {
  Sail();
  Pass(20);
  Ship& own = *Battle().AfloatShip(1);
  const auto sink = [&](Ship& ship, Ship* by) {
    while (ship.IsAfloat()) {
      ship.wounds.clear();
      Battle().Harm({.victim = ship, .by = by, .damage = 1e9f});
    }
  };
  // Five ships of twenty go down before his. When he sinks, 14 are still afloat, so his rank is 14
  // + 1 = 15.
  for (int place = 2; place <= 6; ++place) sink(*Battle().AfloatShip(place), Battle().AfloatShip(7));
  Pass(1);
  sink(own, nullptr);
  Pass(3);   // he has sunk nobody
  ASSERT_EQ(reports.size(), 1u);
  EXPECT_EQ(reports.begin()->second.Players[0]->Rank_index, 15u);
}

TEST_F(Melee, CountsTheBattlesThatHeOutlivedAll) {
  constexpr int kShips = 20;
  Sail();
  Pass(20);
  Ship& own = *Battle().AfloatShip(1);
  // AfloatShip gives null once that ship is down, which ends the inner loop.
  for (int place = 2; place <= kShips; ++place)
    while (const auto enemy = Battle().AfloatShip(place)) {
      enemy->wounds.clear();
      Battle().Harm({.victim = *enemy, .by = &own, .damage = 1e9f});
    }
  Pass(10);
  EXPECT_EQ(victories, 1u);
  Room ann = RoomOf("ann");
  // The same event hands back the ticket of an unfinished battle in the next test. After a
  // finished one it must give nothing.
  Happen(EachStart, ann);
  EXPECT_EQ(HeldOf(ann, kTicket), 0u) << "she has had her battle";
}

TEST_F(Melee, ReturnsWhatItHasCostWhenTheServersEndBeforeIt) {
  Room ann = RoomOf("ann");
  const auto diamonds = [&] { return AmountOf(ann, WARSHIP::ECurrencyType_Diamond); };
  for (const int seconds : {20, 0}) {   // at sea, and in the queue
    const std::uint32_t before = diamonds();
    Sail(3);
    Pass(seconds);
    EXPECT_EQ(HeldOf(ann, kTicket), 0u);
    EXPECT_LT(diamonds(), before) << "the second and third time cost something";
    // The second start shows that the debt is paid once: a repeated refund would make two tickets.
    for (int starts = 0; starts < 2; ++starts) {
      Happen(EachStart, ann);
      EXPECT_EQ(HeldOf(ann, kTicket), 1u);
      EXPECT_EQ(diamonds(), before);
    }
    // Takes the returned ticket away, so that the next round again starts with none and uses the
    // one that Sail gives.
    TakeAll(ann, {{kTicket, 1}});
  }
}

// A battle of his team's begins while he waits for this one. His client goes to no second one.
TEST_F(Melee, ATicketIsNotLostToAnotherBattle) {
  Room ann = RoomOf("ann");
  const auto diamonds = [&] { return AmountOf(ann, WARSHIP::ECurrencyType_Diamond); };
  const std::uint32_t before = diamonds();
  Sail(3);
  Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = 12013, .Mode = 1});
  ASSERT_TRUE(SeatAtSea(ann));
  Pass(3);
  // One seat means that the melee hasn't taken him as well; the ticket and the diamonds must then
  // come back without a restart.
  EXPECT_EQ(ann.State<Seats>().byCode.size(), 1u);
  EXPECT_EQ(HeldOf(ann, kTicket), 1u);
  EXPECT_EQ(diamonds(), before);
}

TEST_F(Melee, WhoSailsIsInNoOtherQueue) {
  Room ann = RoomOf("ann");
  world.common.clients = [](const std::string&) { return 2; };   // the other one is still in the lobby
  Sail();
  Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = 12013, .Mode = 1});
  Pass(3);
  // He has asked for two battles and must hold one seat.
  EXPECT_EQ(ann.State<Seats>().byCode.size(), 1u);
}
