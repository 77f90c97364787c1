// What each kind of battle is about.
#include "messages/PROTO_ARENA_SKILL.h"
#include "messages/WARSHIP.h"
#include "tests/fixtures/battle_at_sea.h"
#include "tools/standin/servers/battle/parts/waves.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;
using namespace standin;
using namespace WARSHIP;

namespace {
// Plays each mode of battle from its start to a turning point or its end. A test puts its mode
// into the global gWishes before it builds a Battle, because the battle is set up from it, then
// moves the clock on with Pass and sinks ships with Sink or Harm. Results are read from the ships'
// state and from the messages a captain was told. Camp 1 is Ann's, and camp 2 is the other side.
struct KindsOfBattle : testing::Test {
  // gWishes outlives a test, so it is emptied here; otherwise the next test would start with this
  // one's mode, map and time.
  ~KindsOfBattle() override { gWishes = {}; }
  static void Sink(Battle& battle, auto which) {
    // Walks a copy, as sinking may change the list, and looks up the living ship by index for each
    // entry. One that has gone down meanwhile gives null and is passed over, and the choice is
    // made on the ship as she is now.
    for (const Ship& ship : List<Ship>(battle.sea.State().ships))
      if (Ship* afloat = battle.sea.AfloatShip(ship.index); afloat && which(*afloat))
        battle.sea.Harm({.victim = *afloat, .damage = 1e9f});
  }
  static int Afloat(const Battle& battle, int camp) {
    return int(std::ranges::count_if(battle.sea.State().ships,
                                     [=](const Ship& ship) { return ship.camp == camp && ship.IsAfloat(); }));
  }
  // Repeats in a row count once: 1, 1, 2, 2, 1 becomes 1, 2, 1. The list is empty if that type was
  // never told, so back() needs at least one.
  static List<std::uint32_t> Values(const Battle& battle,
                                    std::uint32_t type) {   // as they were told, one after the other
    List<std::uint32_t> values;
    for (const auto& news : battle.Told(SM_ADJUST_ENV_VALUE))
      if (news.type == type && (values.empty() || values.back() != news.id)) values.push_back(news.id);
    return values;
  }
};
const auto kEnemies = [](const Ship& ship) { return ship.camp == 2; };
}

TEST_F(KindsOfBattle, ARaidHasThreeWavesAndItsBossComesWithTheLast) {
  constexpr int kRaid = 1011, kBoss = 13002;
  gWishes = {.mode = emBattleType_PVE, .map = kRaid};
  Battle battle({{.name = "Ann", .ship = 13013}, {.name = "Bob", .ship = 13013, .side = 0}}, Fleets{});
  battle.sea.Pass(12);
  float strength = 0;
  for (std::uint32_t wave = 1; wave <= 3; ++wave) {
    EXPECT_EQ(Values(battle, EnemyRound).back(), wave);
    EXPECT_GT(Afloat(battle, 2), 0);
    const Ship& last = battle.sea.State().ships.back();
    // Compares two truths, so it fails both when the boss is missing from the third wave and when
    // she ends an earlier one.
    EXPECT_EQ(last.figures.id == kBoss, wave == 3);
    // Her strength in this battle against the plain figures for the same ship and rank, so that
    // waves of different ships can be compared.
    const float share = last.whole.hitPoints / FiguresOf(last.figures.id, last.figures.rank).hitPoints;
    // exchange stores the new share and hands back the old one. Starting from 0, each wave must
    // therefore be strictly stronger than the one before.
    EXPECT_GT(share, std::exchange(strength, share));
    const std::size_t before = battle.Told(SM_INIT_WARSHIP).size();
    Sink(battle, kEnemies);
    battle.sea.Pass(battle.sea.State().now + 10);
    // The old wave is sunk, so the enemies now afloat are all new, and each must have been
    // announced exactly once. After the third wave none follows.
    if (wave < 3) EXPECT_EQ(battle.Told(SM_INIT_WARSHIP).size(), before + std::size_t(Afloat(battle, 2)));
  }
  battle.sea.Pass(battle.sea.State().now + 60);   // its loot is rolled for
  ASSERT_TRUE(battle.sea.IsOver());
  EXPECT_EQ(battle.Told(SM_SEND_VICTORY_CAMP)[0].camp_id, 1u);
}

TEST_F(KindsOfBattle, MatesGoAfterEnemiesWhoStayAway) {
  gWishes.mode = emBattleType_PVE;
  Battle battle({{.name = "Ann", .ship = 13013, .side = 0}, {.name = "Bob", .ship = 13013, .side = 1}},
                Fleets{.friends = {{.name = "mate", .ship = 12010}}});
  // ShipOf(1) is Bob, the second captain, while ships[1] is taken as the mate. Places are read
  // anew at each call.
  const auto isClose = [&] { return glm::distance(battle.sea.State().ships[1].place, battle.ShipOf(1).place) < 130; };
  // Bob reports the same far place every second, so the distance can only shrink if the mate comes
  // to him. The loop ends early once she is within 130.
  for (double time = 0; time < 240 && !isClose(); battle.sea.Pass(++time))
    battle.Say(1, CM_MOVE, {.current_x = 330, .current_z = 330, .Index = battle.sea.IndexOf(1)});
  EXPECT_TRUE(isClose());
}

TEST_F(KindsOfBattle, ATrialIsClimbedStoreyByStorey) {
  gWishes = {.mode = emBattleType_ClimbingTower, .map = 5011};
  Battle battle({{.name = "Ann", .ship = 13013}}, Fleets{});
  battle.sea.Pass(14);
  for (std::uint32_t storey = 1; storey <= 12; ++storey) {
    // One message for each storey, neither missing nor sent twice. It also makes sure that back()
    // has something to return.
    ASSERT_EQ(battle.Told(SM_TOWER_CLIMBING_DATA).size(), storey);
    const auto above = battle.Told(SM_TOWER_CLIMBING_DATA).back();
    EXPECT_EQ(above.Stage, storey);
    EXPECT_FALSE(above.SkillId.empty());
    EXPECT_EQ(Afloat(battle, 2), 0) << "they rest";
    // Ann is the only captain, so her word alone makes all ready.
    battle.Say(0, CM_TOWER_CLIMBIN_STAND,
               {.State = TTOWERPlayerState{.role_index = battle.sea.IndexOf(0), .state = 1}});
    battle.sea.Pass(battle.sea.State().now + 8);   // all are ready: it begins soon
    EXPECT_EQ(battle.Told(SM_TOWER_CLIMBING_BATTLE_STATE).back().state, 3u);
    // The ship that appears is the one announced while they rested.
    EXPECT_EQ(battle.sea.State().ships.back().figures.id, int(above.WarshipID));
    Sink(battle, kEnemies);
    // Three seconds are enough for the next storey to be announced, or after the twelfth for the
    // victory.
    battle.sea.Pass(battle.sea.State().now + 3);
  }
  EXPECT_EQ(battle.Told(SM_SEND_VICTORY_CAMP).at(0).camp_id, 1u);
}

TEST_F(KindsOfBattle, TheEndlessRouteGoesOnUntilAllAreSunk) {
  gWishes = {.mode = emBattleType_PVE, .map = 2011};
  Battle battle({{.name = "Ann", .ship = 13013}}, Fleets{.friends = {{.name = "Bob", .ship = 12010}}});
  battle.sea.Pass(12);
  for (int wave = 0; wave < 20; ++wave) {
    Sink(battle, kEnemies);
    battle.sea.Pass(battle.sea.State().now + 10);
  }
  // The first wave is there at 12 seconds, and each of the twenty sunk brings the next: 1 + 20 =
  // 21.
  EXPECT_EQ(battle.sea.The<Waves>().Number(), 21);
  EXPECT_FALSE(battle.sea.IsOver());
  // Camp 1 is Ann and Bob; with both gone the route ends, and camp 2 has won.
  Sink(battle, [](const Ship& ship) { return ship.camp == 1; });
  battle.sea.Pass(battle.sea.State().now + 2);
  EXPECT_EQ(battle.Told(SM_SEND_VICTORY_CAMP)[0].camp_id, 2u);
}

TEST_F(KindsOfBattle, TowersAreHeldAgainstWavesByTheClock) {
  gWishes = {.mode = emBattleType_MobaPVE, .seconds = 120, .map = 3011};
  Battle battle({{.name = "Ann", .ship = 13013}}, Fleets{});
  battle.sea.Pass(70);
  EXPECT_EQ(battle.sea.The<Waves>().Number(), 2) << "though the first ones are afloat";
  // Only one value after repeats are dropped: the time is told as 45 throughout.
  EXPECT_EQ(Values(battle, NextEnemyTime), (List<std::uint32_t>{45}));
  const auto towers = std::ranges::count_if(battle.sea.State().ships, &Ship::IsTower);
  EXPECT_EQ(towers, 3);
  Sink(battle, kEnemies);
  battle.sea.Pass(100);
  EXPECT_GE(battle.sea.The<Waves>().Number(), 3);
  // Sinks whatever has come, second by second, so the battle ends by its clock of 120 seconds and
  // not by the loss of the towers.
  for (double time = 100; time < 140; battle.sea.Pass(++time)) Sink(battle, kEnemies);
  EXPECT_EQ(battle.Told(SM_SEND_VICTORY_CAMP)[0].camp_id, 1u) << "they held out";
}

TEST_F(KindsOfBattle, BeaconsAreHeldUntilTimeIsUpHoweverManyAreSunk) {
  gWishes.mode = emBattleType_FlagDefine;
  Battle battle;
  // Ship 7 sinks 2 to 6 again whenever they are afloat. Either side may be down at a given second,
  // hence the check of both pointers.
  for (double time = 12; time < 240; battle.sea.Pass(++time))
    for (std::uint32_t attacker = 2; attacker <= 6; ++attacker)
      if (Ship* afloat = battle.sea.AfloatShip(attacker), *by = battle.sea.AfloatShip(7); afloat && by)
        battle.sea.Harm({.victim = *afloat, .by = by, .damage = 1e9f});
  // Enough points to win elsewhere don't end this mode before its time.
  EXPECT_GE(battle.sea.Points()[2], kPointsToWin);
  EXPECT_FALSE(battle.sea.IsOver());
}

TEST_F(KindsOfBattle, TheSounderTowersWinWhenTimeIsUp) {
  gWishes = {.mode = emBattleType_Moba, .seconds = 15};
  Battle battle;
  battle.sea.Pass(12);
  // Picks a lesser tower and leaves the main one alone, so the outcome rests on which side's
  // towers are sounder when the time is up.
  const auto hisTower = std::ranges::find_if(battle.sea.State().ships, [](const Ship& ship) {
    return ship.camp == 2 && ship.IsTower() && !ship.IsMainTower();
  });
  battle.sea.Harm({.victim = *battle.sea.AfloatShip(hisTower->index), .damage = 1e9f});
  // Gives camp 2 the only sinking credited to a ship in this test, so a count of sunk ships would
  // favour the side that must lose.
  battle.sea.Harm({.victim = *battle.sea.AfloatShip(2), .by = battle.sea.AfloatShip(7), .damage = 1e9f});
  battle.sea.Pass(40);
  ASSERT_TRUE(battle.sea.IsOver());
  EXPECT_EQ(battle.Told(SM_SEND_VICTORY_CAMP)[0].camp_id, 1u) << "though the others sank more ships";
}

TEST_F(KindsOfBattle, LosingTheFlagshipLosesTheBattle) {
  gWishes.mode = emBattleType_Head;
  Battle battle;
  battle.sea.Pass(12);
  // Ship 8 belongs to the same side as the flagship, 7. Sinking her first shows that not just any
  // loss decides the battle.
  Sink(battle, [](const Ship& ship) { return ship.index == 8; });
  battle.sea.Pass(14);
  EXPECT_FALSE(battle.sea.IsOver());
  Sink(battle, [](const Ship& ship) { return ship.index == 7; });
  battle.sea.Pass(16);
  EXPECT_EQ(battle.Told(SM_SEND_VICTORY_CAMP)[0].camp_id, 1u);
}

namespace {
Fleets Rivals() {   // nineteen, all against all
  Fleets rivals{.areRivals = true};
  for (int i = 0; i < 19; ++i) rivals.enemies.push_back({.name = "rival", .ship = 11012});
  return rivals;
}
}

TEST_F(KindsOfBattle, TheRingClosesOnTheLastShip) {
  gWishes.mode = emBattleType_DiamondBattle;
  Battle battle({{.name = "Ann", .ship = 13013}}, Rivals());
  battle.sea.OnLookOn("cid", [] { return true; }, [](Command, const std::string&) {});   // from its start
  battle.sea.Pass(60);
  EXPECT_TRUE(battle.Told(SM_DRUGCIRCLE).empty());
  battle.sea.Pass(80);
  // Exactly one circle between 60 and 80 seconds; the loop below then runs until the battle is
  // over.
  ASSERT_EQ(battle.Told(SM_DRUGCIRCLE).size(), 1u);
  EXPECT_EQ(Values(battle, PubgState), List<std::uint32_t>{1});
  while (!battle.sea.IsOver()) battle.sea.Pass(battle.sea.State().now + 1);
  EXPECT_LT(battle.sea.Lasted(), 600);
  glm::vec2 centre{0};
  // The first circle has to fit into this one, around the middle of the sea.
  float radius = 400;
  for (const auto& told : battle.Told(SM_DRUGCIRCLE)) {
    const glm::vec2 next{told.position_x_safe, told.position_z_safe};
    // A circle lies inside another if the distance of the centres plus the smaller radius is no
    // more than the larger one. Within 400, a circle of 240 may lie up to 160 off, or 164 with the
    // 1% allowed for rounding. Ranges are told in hundredths, hence the division.
    EXPECT_LE(glm::distance(centre, next) + told.range_safe / 100, radius * 1.01f) << "inside the last one";
    centre = next;
    radius = told.range_safe / 100;
  }
  // None afloat passes too.
  EXPECT_LE(Afloat(battle, 1), 1);
}

TEST_F(KindsOfBattle, WhoStaysOutsideTheRingLosesStrengthAndWhoComesLateHearsOfIt) {
  gWishes.mode = emBattleType_DiamondBattle;
  Battle battle({{.name = "Ann", .ship = 13013}}, Rivals());
  battle.sea.Pass(12);
  // The corner is about 552 from the middle (390 times the root of 2), so it lies outside even a
  // ring of 400 around it. The place is reported every half second to hold her there.
  const auto stay = [&](double until) {   // in the corner, where nobody shoots
    while (battle.sea.State().now < until && !battle.sea.IsOver()) {
      battle.Say(0, CM_MOVE, {.current_x = 390, .current_z = -390, .Index = battle.sea.IndexOf(0)});
      battle.sea.Pass(battle.sea.State().now + 0.5);
    }
  };
  stay(150);
  EXPECT_LT(battle.ShipOf(0).hitPoints, battle.ShipOf(0).whole.hitPoints);
  // What she heard before would still be counted by Told, so it goes first; all that follows comes
  // from logging in anew.
  battle.heard[0].clear();
  battle.LogIn(0);
  // She gets one circle, not all that were told so far.
  EXPECT_EQ(battle.Told(SM_DRUGCIRCLE).size(), 1u);
  EXPECT_FALSE(Values(battle, PubgStateTime).empty());
  EXPECT_FALSE(battle.Told(SM_INIT_SKILLBAG).empty());
}

TEST_F(KindsOfBattle, WhatWorksAllTheTimeDoesSoFromTheCrateOn) {
  constexpr std::uint32_t kOldSalt = 72091;   // +5% speed
  gWishes.mode = emBattleType_DiamondBattle;
  Battle battle({{.name = "Ann", .ship = 13013}}, Rivals());
  const Ship& ship = battle.ShipOf(0);
  battle.sea.Pass(12);
  // Kept as a number, because ship is a reference and its speed is about to change.
  const float before = ship.figures.speed;
  for (const auto& crate : battle.Told(SM_INIT_SKILLBAG))
    if (crate.skill_id[0] == kOldSalt) battle.Say(0, CM_GET_SKILL_PUBG, {crate.unitindex, kOldSalt});
  // 4% leaves room for rounding below the 5% expected.
  EXPECT_GT(ship.figures.speed, before * 1.04f);
  for (const std::uint32_t id : {kOldSalt, kOldSalt + 1}) battle.Say(0, CM_REMOVE_SKILL_PUBG, {id});
  // Exactly the old speed, so giving the skill up must leave no remainder behind.
  EXPECT_EQ(ship.figures.speed, before);
}

TEST_F(KindsOfBattle, AnAircraftBringsACrateThatCanBeOpenedOnce) {
  gWishes.mode = emBattleType_DiamondBattle;
  Battle battle({{.name = "Ann", .ship = 13013}, {.name = "Bob", .ship = 13013}}, Rivals());
  battle.sea.Pass(150);
  const auto flight = battle.Told(SM_INIT_AIRDROP).at(0);
  const auto crate = battle.Told(SM_INIT_SKILLBAG).back();
  // The crate lies where the aircraft's flight ends.
  EXPECT_EQ(crate.position_x, flight.position_x_end);
  const std::uint32_t skill = crate.skill_id[0];
  // Both captains ask for the same skill from the same crate, Ann first. Only one request may
  // create a skill.
  for (const std::size_t captain : {0, 1}) battle.Say(captain, CM_GET_SKILL_PUBG, {crate.unitindex, skill});
  EXPECT_EQ(battle.Told(SM_CREATE_SKILL).size(), 1u);
}

TEST_F(KindsOfBattle, SpecialWatersGiveOneOfThreeSkillsToWhoeverCanHearThem) {
  constexpr std::uint32_t kGift = 70041;
  EXPECT_TRUE(Battle().Told(SM_INIT_GRASS).empty());
  Battle battle({{.name = "Ann", .ship = 13013, .skills = {{.id = kGift}}}});
  battle.sea.Pass(12);
  const auto waters = battle.Told(SM_INIT_GRASS);
  ASSERT_EQ(waters.size(), 2u);
  const TCM_SKILL_RAND_REQUEST_INFO enters{.skill_stdid = kGift, .skill_param = 1, .bag_index = waters[0].unitindex};
  // Refused from afar, and the refusal must not use up the water, as the same request is answered
  // once she is there.
  battle.Say(0, CM_SKILL_RAND_REQUEST_INFO, enters);
  EXPECT_TRUE(battle.Told(SM_SKILL_RAND_REQUEST_INFO).empty()) << "she isn't there";
  battle.Say(0, CM_MOVE, {.current_x = waters[0].position_x, .current_z = waters[0].position_z, .Index = 1});
  for (int times = 0; times < 2; ++times) battle.Say(0, CM_SKILL_RAND_REQUEST_INFO, enters);
  ASSERT_EQ(battle.Told(SM_SKILL_RAND_REQUEST_INFO).size(), 1u) << "once";
  const auto offered = battle.Told(SM_SKILL_RAND_REQUEST_INFO)[0].skill_ids;
  EXPECT_EQ(offered.size(), 3u);
  // Selects all three in turn, but only the first choice may be granted, which is why offered[0]
  // is the one pressed below.
  for (const std::uint32_t skill : offered)
    battle.Say(0, CM_SKILL_RAND_SELECT, {.skill_stdid = kGift, .select_id = skill});
  ASSERT_EQ(battle.Told(SM_CREATE_SKILL).size(), 1u);
  // Weather sends the same message, so only the growth from here on counts. Two presses in a row
  // must add just one.
  const std::size_t before = battle.Told(SM_ADDBUFF).size();   // of the weather
  battle.Press(0, offered[0]);
  battle.Press(0, offered[0]);
  EXPECT_EQ(battle.Told(SM_ADDBUFF).size(), before + 1);
}

TEST_F(KindsOfBattle, WhomGhostsSinkJoinsThemUntilDawnOrTheLastSurvivor) {
  gWishes = {.mode = emBattleType_Zombie, .seconds = 300};
  Battle battle({{.name = "Ann", .ship = 13013}}, "PolarSea");
  battle.sea.Pass(34);
  EXPECT_EQ(Afloat(battle, 1), 12) << "nobody has turned";
  battle.sea.Pass(42);
  EXPECT_EQ(Afloat(battle, 2), 2);
  EXPECT_EQ(battle.Told(SM_UPDATE_ZOMBIE).size(), 2u);
  // Keeps the index and not the ship, since her camp changes below and a later search would find
  // somebody else.
  const auto living = std::ranges::find(battle.sea.State().ships, 1, &Ship::camp)->index;
  Sink(battle, [=](const Ship& ship) { return ship.index == living; });
  EXPECT_EQ(battle.Told(SM_ZOMBIE_DOWN_CD).back().RoleIndex, living);
  battle.sea.Pass(51);
  // Indexes start at 1 and places in the list at 0, hence the minus one. Nine seconds after 42 she
  // is on the ghosts' side.
  EXPECT_EQ(battle.sea.State().ships[living - 1].camp, 2);
  // Sinking every ghost doesn't win the battle for the living, while sinking the last of the
  // living below does end it for camp 2.
  Sink(battle, kEnemies);
  battle.sea.Pass(53);
  EXPECT_FALSE(battle.sea.IsOver()) << "ghosts only rest";
  Sink(battle, [](const Ship& ship) { return ship.camp == 1; });
  battle.sea.Pass(65);
  EXPECT_EQ(battle.Told(SM_SEND_VICTORY_CAMP).at(0).camp_id, 2u);
}
