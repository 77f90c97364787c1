// Whom captains see.
#include "tests/fixtures/encounter.h"
using namespace PROTO_ARENA_LOGIC;

namespace standin {
TEST(SeaSight, AConcealedShipIsGoneForOtherCaptainsUntilTheyComeNear) {
  constexpr std::uint32_t kBendingLight = 20509;   // sixty per cent
  Encounter battle(15022, {{.id = kBendingLight}});
  const auto told = [&](auto command) { return battle.Told(command, 1).size(); };
  battle.Meet(130);
  battle.After(1);
  EXPECT_EQ(told(SM_SHIP_DISAPPEAR), 0u);
  // The start may already have told Bob of some appearances, so the later checks count from this
  // number: one more when she comes near, two more once the skill has ended.
  const std::size_t appeared = told(SM_SHIP_APPEAR);
  battle.Press(0, kBendingLight);
  battle.Meet(130);
  battle.After(1);
  ASSERT_EQ(told(SM_SHIP_DISAPPEAR), 1u);
  EXPECT_EQ(battle.Told(SM_SHIP_DISAPPEAR, 1)[0].Index, battle.Ann().index);
  battle.Meet(40);
  battle.After(1);
  EXPECT_EQ(told(SM_SHIP_APPEAR), appeared + 1);
  // Back at 130 she vanishes a second time. The twelve seconds after that outlast the skill, so
  // she appears again without having come near.
  battle.Meet(130);
  battle.After(1);
  battle.Meet(130);
  battle.After(12);
  EXPECT_EQ(told(SM_SHIP_DISAPPEAR), 2u);
  EXPECT_EQ(told(SM_SHIP_APPEAR), appeared + 2) << "the light no longer bends";
}

TEST(SeaSight, WhoHasDivedIsFoundBySonarAlone) {
  constexpr int kSubmarine = 15022;
  // The two distances lie on either side of the 100 metres in the checks: at 60 the diver is still
  // found, at 130 she isn't.
  for (const float metres : {60.f, 130.f}) {
    Encounter battle(kSubmarine, {});
    battle.Meet(metres);
    battle.After(1);
    // She is seen at both distances before the dive, so only the dive can explain a difference
    // afterwards.
    EXPECT_TRUE(battle.sea.State().IsSeen(battle.Ann()));
    battle.Say(0, CM_DIVE, {.Dive = true});
    battle.Meet(metres);
    battle.After(1);
    EXPECT_EQ(battle.sea.State().IsSeen(battle.Ann()), metres < 100);
    EXPECT_EQ(battle.Told(SM_VISIBLE_CHANGE, 0).back().state, metres < 100);
  }
}

// Bob lies too far off to see the beast, whose place Ann reports.
TEST(SeaSight, FriendsFireAtWhomAShipReports) {
  constexpr int kBattleship = 13013, kBeast = 13018;
  for (const float reports : {100.f, 130.f}) {
    Battle battle({{.name = "Ann", .ship = kBattleship}},
                  {.friends = {{.name = "Bob", .ship = kBattleship}}, .enemies = {{.name = "beast", .ship = kBeast}}});
    Sea& sea = const_cast<Sea&>(battle.sea.State());
    Ship &ann = sea.ships[0], &bob = sea.ships[1], &beast = sea.ships[2];
    ann.figures.reports = reports;
    // The beast is 115 from Ann, between her two reporting ranges, and Bob stands 5 beyond his own
    // sight on the far side. The beast has to be placed first, as Bob's place is reckoned from it.
    beast.place = ann.place + glm::vec2(0, 115);
    bob.place = beast.place + glm::vec2(0, bob.figures.sight + 5);
    // Somebody sees the beast in both cases, so what Bob knows depends on Ann's reports alone.
    EXPECT_TRUE(sea.IsSeen(beast));
    EXPECT_EQ(sea.KnowsOf(bob, beast), reports > 115);
  }
}
}
