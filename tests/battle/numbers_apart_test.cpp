// Where players and their ships are numbered apart, news of a ship reach her own captain, also before she has come.
#include "battle/control/NetPlayerInfo.h"
#include "battle/handlers/combat.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tests/fixtures/sea_battle.h"

namespace {
// Two numberings run here: a captain's role and her ship's unit. The tests join role 5 with unit 9
// and role 9 with unit 5, so a lookup that confuses the two finds the wrong captain instead of
// nobody.
struct NumbersApart : SeaBattle, testing::Test {
  void Join(std::uint32_t role, int unit) {
    const std::string name = Format("captain {0}", role);
    Receive(TSM_INIT_ROLE{.Index = role, .Camp = 2, .Name = name, .RoleID = name});
    // The ship is bound to her captain by RoleIndex alone; the unit number just sets her apart and
    // spaces the ships 20 per number along z.
    TSM_INIT_WARSHIP ship = ShipMessage(unit, 11010, {-100, 0, 20 * float(unit)});
    ship.RoleIndex = role;
    Receive(ship);
  }
};
}

TEST_F(NumbersApart, BountiesAndTitlesGoToTheShipsCaptain) {
  Join(5, 9);
  Join(9, 5);
  Receive(TSM_BOUNTY{.Index = 9, .ContinuousKill = 3, .BountyValue = 250});
  Receive(TSM_UPDATE_SHOW_TITLE{.Index = 9, .ShowTitle = 8});
  // Index 9 in both messages is a unit, and role 5 sails unit 9. Role 9 exists too and has to keep
  // zeros.
  for (const auto& [role, bounty, title] : {std::tuple(5, 250, 8u), {9, 0, 0u}}) {
    const auto captain = Battle().GetNetPlayerInfo(role);
    EXPECT_EQ(captain->mBounty, bounty) << role;
    EXPECT_EQ(captain->Role->RoleTitleStdID, title) << role;
  }
}

TEST_F(NumbersApart, AnEaglesHitsWaitForTheShipThatTheyStruck) {
  // Ship 9 is still unknown here, so the 3 hits must be kept under her unit number until she
  // joins.
  Receive(PROTO_ARENA_SKILL::TSM_SKILL_EAGLEPET_HIT_INFO{.atk_index = 1, .be_atk_index = 9, .hit_num = 3});
  Join(5, 9);
  Join(9, 5);
  EXPECT_EQ(EagleHits(Own(), *Ship(9)), 3u);
  EXPECT_EQ(EagleHits(Own(), *Ship(5)), 0u);
  Battle().Clear();
  // The battle is set up again with the same numbers, so hits kept from the last one would show on
  // the new ship 9.
  Receive(TSM_SELF_HERO{.SelfRoleIndex = 1});
  AddShip(1, 1, "me", 11012, {});
  Join(5, 9);
  EXPECT_EQ(EagleHits(Own(), *Ship(9)), 0u) << "in the next battle";
}
