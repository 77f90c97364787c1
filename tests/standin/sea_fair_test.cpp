// What a hit takes, and who is as strong as whom.
#include "battle/control/angles.h"
#include "messages/WARSHIP.h"
#include "tests/fixtures/battle_at_sea.h"
#include "tools/standin/servers/world/world.h"
using namespace PROTO_ARENA_LOGIC;
using namespace standin;

namespace {
// Fights battles through the messages that captains send and compares the ships' hit points or
// what the captains are told. Pass takes the moment to reach, not a span to add. Duel sets two
// captains with the same ship and rank against each other, and the salvo tests build on its Strike
// and Left. The other tests give Battle fleets of their own; its ships start in the order captain,
// friends, enemies, so back() is then an enemy.
struct Duel : Battle {   // of equal ships
  Duel(int ship, int rank)
      : Battle({{.name = "Ann", .ship = ship, .rank = rank}, {.name = "Bob", .ship = ship, .rank = rank}}) {
    sea.Pass(12);
  }
  // Each barrel sends a shell of its own: CM_ATTACK announces a new UID, and CM_ATTACK_OK reports
  // that same UID as a hit on Bob. The clock stands still meanwhile, so three barrels report three
  // hits at one moment.
  void Strike(int kind) {   // with all shells that Ann's weapons of that kind fire at once
    // The loop walks a copy of the weapons, so nothing that Say changes in the ship can upset it.
    for (const Weapon& weapon : List<Weapon>(ShipOf(0).figures.weapons))
      for (int i = 0; weapon.kind == kind && i < weapon.barrels; ++i) {
        Say(0, CM_ATTACK, {.EquipSlot = std::uint32_t(weapon.slot), .Shells = {ShellInfo{.UID = ++mShell}}});
        Say(0, CM_ATTACK_OK,
            {.UID = mShell,
             .AttackPos = Coordinate3D{},
             .Targets = {TargetInfo{.Index = sea.IndexOf(1)}},
             .Index = sea.IndexOf(0)});
      }
  }
  // 1 is a whole ship and 0 a sunk one, so the same bounds fit ships of different strength.
  float Left() const { return ShipOf(1).hitPoints / ShipOf(1).figures.hitPoints; }   // of Bob's ship

 private:
  // Raised before use, so the first shell is 1 and no UID comes twice within a Duel, however often
  // Strike is called.
  std::uint32_t mShell = 0;
};
}

TEST(SeaFair, ASalvoHurtsAnEqualShipAndSinksNone) {
  for (const int ship : {11001, 11005, 11012, 11016, 12001, 12010, 13001, 13005, 13013, 13016})
    for (const int rank : {1, 10}) {
      SCOPED_TRACE(Format("{0}, rank {1}", ship, rank));
      // Each pair gets a new duel, so the salvo meets a fresh ship. It must cost her more than 6%
      // and less than 55% of her hit points.
      Duel duel(ship, rank);
      duel.Strike(kMainGun);
      EXPECT_LT(duel.Left(), 0.94f);
      EXPECT_GT(duel.Left(), 0.45f);
    }
}

TEST(SeaFair, ASoundShipOutlivesTwoSecondsOfAnything) {
  Duel duel(12010, 10);
  // Fires twenty rounds at one moment. If each gun salvo took the 6% that the test above demands
  // at least, the guns alone would add up to 120%, so a ship still afloat shows a limit and not a
  // lack of shells.
  const auto strike = [&] {
    for (int round = 0; round < 20; ++round) {
      duel.Strike(kTorpedo);
      duel.Strike(kMainGun);
    }
  };
  strike();
  duel.sea.Pass(13.5);
  strike();
  // The bursts at 12 and 13.5 seconds lie within two seconds and together take about 60%. The
  // third, at 14.5, is 2.5 seconds after the first and sinks her.
  EXPECT_NEAR(duel.Left(), 0.4f, 0.02f);
  duel.sea.Pass(14.5);
  strike();
  EXPECT_EQ(duel.Left(), 0);
}

TEST(SeaFair, OnlyWhoIsMoreIsWeakened) {
  constexpr int kShip = 11012;
  const auto fleet = [](int count) {
    return List<Sailor>(std::size_t(count), {.name = "x", .ship = kShip, .rank = 1});
  };
  // Ann counts as one more friend. 1 against 4 gives each enemy 1/4 of Ann's hit points and 2
  // against 5 gives 2/5, but 4 against 2 leaves them equal. Only the lone enemy of five gets 5
  // times as much.
  for (const auto& [friends, enemies, share] :
       {std::tuple(0, 1, 1.f), {3, 4, 1.f}, {3, 2, 1.f}, {0, 4, 0.25f}, {1, 5, 0.4f}, {4, 1, 5.f}}) {
    SCOPED_TRACE(Format("{0} against {1}", friends + 1, enemies));
    const Battle battle({{.name = "Ann", .ship = kShip}}, {.friends = fleet(friends), .enemies = fleet(enemies)});
    EXPECT_NEAR(battle.sea.State().ships.back().hitPoints / battle.ShipOf(0).hitPoints, share, 0.01f);
  }
}

TEST(SeaFair, EnemiesOfAMissionAreNotMended) {   // or its time would run out
  Battle battle({{.name = "Ann", .ship = 13013, .rank = 10}}, {.enemies = {{.name = "x", .ship = 13013, .rank = 1}}});
  // Read again after each Pass, so it relies on the ships staying where they are in memory.
  const Ship& enemy = battle.sea.State().ships.back();
  battle.sea.Pass(12);
  const int gun = battle.ShipOf(0).figures.weapons[0].slot;
  // One shell a second, until half her strength is gone or 199 shells are spent, which would be at
  // 211 seconds.
  for (std::uint32_t shell = 1; enemy.hitPoints > 0.5f * enemy.figures.hitPoints && shell < 200; ++shell) {
    battle.Say(0, CM_ATTACK, {.EquipSlot = std::uint32_t(gun), .Shells = {ShellInfo{.UID = shell}}});
    battle.Say(0, CM_ATTACK_OK,
               {.UID = shell, .AttackPos = Coordinate3D{}, .Targets = {TargetInfo{.Index = enemy.index}}, .Index = 1});
    battle.sea.Pass(12 + shell);
  }
  const float left = enemy.hitPoints;
  // Stops here if the shells ran out too early, since the last check would then prove little about
  // a damaged ship.
  ASSERT_LT(left, 0.6f * enemy.figures.hitPoints);
  battle.sea.Pass(300);
  // She may lose more in the meantime, but must not gain.
  EXPECT_LE(enemy.hitPoints, left);
}

namespace {
struct Mission : Battle {   // a player and a mate of the computer against one
  explicit Mission(Order order)
      : Battle({{.name = "Ann", .ship = 11001}},
               {.friends = {{.name = "mate", .ship = 12002, .rank = 1, .order = order}},
                .enemies = {{.name = "x", .ship = 12002, .rank = 1}}}) {
    sea.Pass(13);
  }
  // Bound before the constructor's body runs, so they must still hold after its Pass(13) and every
  // later one. Ann's ship is at 0.
  const Ship &mate = sea.State().ships[1], &enemy = sea.State().ships[2];
};
}
TEST(SeaFair, AMateFightsBesideAPlayer) {
  for (const Order order : {kFreeHand, kSameTarget, kEscorts, kSkirmishes}) {
    Mission mission(order);
    // The test sends nothing for Ann, so the enemy has to be hurt without any shot of hers.
    mission.sea.Pass(400);
    EXPECT_LT(mission.enemy.hitPoints, mission.enemy.figures.hitPoints) << order;
  }
}
TEST(SeaFair, WhoIsSunkForGoodNeedNotWatchForLong) {
  Mission mission(kSameTarget);
  mission.sea.OnLookOn("eve", [] { return true; }, [](Command, const std::string&) {});   // she has no ship
  mission.sea.Harm({const_cast<Ship&>(mission.ShipOf(0)), nullptr, 1e6f});
  mission.sea.Pass(240);
  // Either of the two may win; what matters is that they don't both last until 240 seconds.
  EXPECT_FALSE(mission.mate.IsAfloat() && mission.enemy.IsAfloat());
}

TEST(SeaFair, AHuntedBossIsAsStrongAsThoseWhoPlay) {
  constexpr int kShip = 11012, kOwn = 2, kPlayed = 5;   // times that ship's strength
  Scenario nothing;
  World world{nothing};
  const Battle battle({{.name = "Ann", .ship = kShip, .home = world.RoomOf(world.OfUser(""))}},
                      {.friends = {{.name = "x", .ship = kShip, .rank = 1}},
                       .enemies = {{.name = "boss", .ship = kShip, .rank = 1}},
                       .isHunt = true});
  // The boss has 2 + 5 = 7 times Ann's hit points.
  EXPECT_NEAR(battle.sea.State().ships.back().hitPoints / battle.ShipOf(0).hitPoints, kOwn + kPlayed, 0.01f);
}

TEST(SeaFair, RivalsAreEqualAndLookRoundBeforeTheyFire) {
  constexpr int kShip = 11012;
  Battle battle({{.name = "Ann", .ship = kShip}},
                {.enemies = List<Sailor>(19, {.name = "x", .ship = kShip, .rank = 1}), .areRivals = true});
  battle.sea.wishes.mode = WARSHIP::emBattleType_DiamondBattle;
  // Exactly equal, although it is one against nineteen: areRivals keeps numbers from weakening
  // anybody.
  for (const Ship& ship : battle.sea.State().ships) EXPECT_EQ(ship.hitPoints, battle.ShipOf(0).hitPoints);
  battle.sea.Pass(5 + 24.5);
  EXPECT_TRUE(battle.Told(SM_ATTACK).empty());
  battle.sea.Pass(90);
  // Without this, the silence until 29.5 seconds would also pass if nobody ever fired.
  EXPECT_FALSE(battle.Told(SM_ATTACK).empty());
}

TEST(SeaFair, NeitherSideOfCaptainsGrows) {
  for (const int ship : {12012, 13013, 14013, 14007})
    for (std::uint32_t seed = 1; seed <= 4; ++seed) {
      Battle battle({{.name = "Ann", .ship = ship, .rank = 10}}, "Dawnmist", seed);
      // Counts ships whether afloat or sunk, so losses don't hide a newcomer.
      const std::size_t ships = battle.sea.State().ships.size();
      battle.sea.Pass(240);
      EXPECT_EQ(battle.sea.State().ships.size(), ships) << ship << " " << seed;
    }
}

TEST(SeaFair, ABossUsesHerSkillsAndHerGuardsComeAsShips) {
  constexpr int kBoss = 14018;
  Battle battle({{.name = "Ann", .ship = 13013, .rank = 10}},
                {.friends = List<Sailor>(4, {.name = "x", .ship = 13013, .rank = 10}),
                 .enemies = {{.name = "boss", .ship = kBoss, .rank = 10}}});
  battle.sea.Pass(240);
  // A set, so one skill fired many times counts once. Ann is 1 and her friends are 2 to 5, which
  // makes the boss 6.
  std::set<std::uint32_t> used;
  for (const auto& press : battle.Told(PROTO_ARENA_SKILL::SM_SKILL_FIRE))
    if (press.UnitIndex == 6) used.insert(press.skill_stdid);
  EXPECT_GT(used.size(), 1u);
  // Six ships started, so two guards have joined.
  EXPECT_EQ(battle.sea.State().ships.size(), 8u);
}

TEST(SeaFair, AMateComesOffTheShoreThoughAPlayerLiesBehindHer) {
  constexpr int kLong = 25;   // seconds
  for (const char* scene : {"Dawnmist", "CoralRing", "TwinLantern"}) {
    SCOPED_TRACE(scene);
    Battle battle({{.name = "Ann", .ship = 11001}},
                  {.friends = {{.name = "mate", .ship = 13002, .rank = 3, .order = kSameTarget}},
                   .enemies = {{.name = "x", .ship = 14001, .rank = 3}}},
                  scene);
    Ship &own = const_cast<Ship&>(battle.ShipOf(0)), &mate = const_cast<Ship&>(battle.sea.State().ships[1]);
    glm::vec2 place{0};
    int since = 13, longest = 0;
    for (int second = 13; second < 400; ++second) {
      battle.sea.Pass(second);
      own.heading = mate.heading;
      own.speed = 0;
      // Half of both lengths behind the mate's centre puts Ann's bow at her stern. This is done
      // again after each Pass, so the mate can't leave Ann behind.
      own.place = mate.place - Ahead2(mate.heading) * (own.figures.length + mate.figures.length) / 2.f;
      // The count starts anew when she has no way to follow or is more than 5 from where it last
      // began. Stuck from second 40 to 60, she scores 20, which is still allowed.
      if (mate.mind.way.empty() || glm::distance(place, mate.place) > 5) {
        place = mate.place;
        since = second;
      }
      longest = std::max(longest, second - since);
    }
    EXPECT_LT(longest, kLong);
  }
}
