// What a server, another player or somebody with a stopwatch notices of a battle.
#include "battle/control/angles.h"
#include "battle/projectiles/ArcBullet.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/shells.h"
#include "battle/weapons/ShipBattery.h"
#include "core/random.h"
#include "engine/widgets/picture.h"
#include "tables/StdBullet.h"
#include "tests/fixtures/battle_screen.h"

// Runs battles through the fixtures and checks what can be noticed without looking inside: places,
// messages sent, flight times and labels. The usual path is a message or a held stick, then Pass
// to let time go by, then a look at the result. Two tests do without guns and fire shells straight
// from Towards, so that flight alone is measured.
TEST(FromOutside, TwelveShipsLieAsTheyWereSentAndEnemiesHideUntilTheyAreReported) {
  SeaBattle battle;
  struct Sent {
    glm::vec3 place;
    int heading;
  };
  std::map<int, Sent> sent;
  for (int unit = 3; unit <= 12; ++unit) {
    // Rows lie 15 apart, from -75 for unit 3 to 60 for unit 12, so a random x can't put two of
    // these ships in one place.
    sent[unit] = {{RandomRange(-90.f, 90.f), 0, float(unit - 8) * 15}, RandomRange(0, 360)};
    battle.AddShip(unit, 1 + unit % 2, Format("r{0}", unit), 11010, sent[unit].place, sent[unit].heading);
  }
  battle.Pass(1.5f);
  for (const auto& [unit, one] : sent) {
    const ShipController& ship = *battle.Ship(unit);
    EXPECT_LT(glm::distance(ship.GetPosition(), one.place), 0.1f);
    // Headings near 0 or 360 may read a whole turn apart, so the angle is brought near the sent
    // one before the two are compared.
    EXPECT_NEAR(Near(ship.GetBodyRotation().y, float(one.heading)), one.heading, 2);
    EXPECT_EQ(ship.IsVisible(), ship.IsTeam()) << unit;
  }
}

TEST(FromOutside, ReportsSayAheadAsternAndStopped) {
  SeaBattle battle;
  battle.Steer({0, 1});
  battle.Pass(20);
  battle.LetGo();
  battle.Pass(15);
  battle.Steer({0, -1});
  battle.Pass(15);
  battle.LetGo();
  battle.Pass(15);
  List<int> ways;
  // The way she goes is the byte in bits 16 to 23. Equal neighbours are dropped, so many reports
  // of one way count once.
  for (const TCM_MOVE& move : battle.Sent<TCM_MOVE>())
    if (const int way = int(move.Orientation >> 16 & 255); ways.empty() || ways.back() != way) ways.push_back(way);
  // A report from before she gathers way would put a 0 in front, depending on when it was sent.
  if (!ways.empty() && ways[0] == 0) ways.erase(ways.begin());
  EXPECT_EQ(ways, (List<int>{1, 0, 64, 0}));
}

TEST(FromOutside, SecondaryGunsFireOnceForEachOrderAndOnlyWithinRange) {
  SeaBattle battle;
  const auto order = [&] {
    // Forgetting first makes the result hold the salvos of this order alone.
    battle.ForgetSent();
    for (const auto& weapon : battle.Own().GetAllWeapons())
      if (weapon->WeaponType == Ship_Weapon_ViceWeapon)
        battle.Receive(
            TSM_AUTO_FIRE{.UnitIndex = 1, .EquipSlot = std::uint32_t(weapon->RemoteIndex), .TargetIndex = 2});
    battle.Pass(2);
    return battle.Sent<TCM_ATTACK>();
  };
  const auto salvos = order();
  ASSERT_EQ(salvos.size(), 1u);
  EXPECT_GT(salvos[0].Shells.size(), 3u) << "one for each muzzle";
  for (const auto& shell : salvos[0].Shells) EXPECT_NEAR(shell->StartPosition->py, 0.5f, 0.01f);
  // The enemy is put 390 away, and a moment passes so that she is there before the next order
  // comes.
  battle.Receive(TSM_MOVE{.Index = 2, .position_x = -390, .current_x = -390});
  battle.Pass(0.2f);
  EXPECT_TRUE(order().empty());
}

static Shot Towards(SeaBattle& battle, glm::vec3 aim, float speed) {
  return {.bullet = GetMetaData<StdBullet>(1000),
          .owner = &battle.Own(),
          .slot = 1,
          .from = {0, 2, 0},
          .aim = aim,
          .speed = speed,
          .isRemote = false,
          .hasSound = false};
}

TEST(FromOutside, AShellTakesAsLongAtAnyFrameRate) {
  for (const float frame : {1 / 30.f, 1 / 60.f}) {
    SeaBattle battle;
    battle.Own().Player().mMaxFiringRange = 500;
    const auto id = int(FireShell(Towards(battle, {0, 0, 500}, 100)));
    float seconds = 0;
    // The frame is also the step, so the battle really runs at that rate. The limit of ten seconds
    // ends the loop if a shell stays up.
    for (; seconds < 10 && BulletManager::GetBulletByGuid(id); seconds += frame) battle.Pass(frame, frame);
    EXPECT_NEAR(seconds, 4.6f, 0.15f) << frame;
  }
}

TEST(FromOutside, ShellsLandHoweverManyThereAre) {
  SeaBattle battle;
  std::size_t objects = 0, most = 0;
  const auto count = [] {
    std::size_t all = 0;
    Scene().Top().Walk([&](const SceneObject&) {
      ++all;
      return true;
    });
    return all;
  };
  List<int> last;
  for (int round = 0; round < 3; ++round) {
    last.clear();
    // Ten shells each tenth of a second for 20 seconds make 2000 a round.
    for (int tenth = 0; tenth < 200; ++tenth, battle.Pass(0.1f, 0.05f))
      for (int i = 0; i < 10; ++i)
        last.push_back(int(FireShell(Towards(battle, {RandomRange(-50.f, 50.f), 0, RandomRange(50.f, 200.f)}, 60))));
    // The farthest aim is about 206 away, which at a speed of 60 takes some 3.5 seconds, so 12 are
    // plenty.
    battle.Pass(12);
    for (const int id : last) EXPECT_FALSE(BulletManager::GetBulletByGuid(id));
    (round == 0 ? objects : most) = count();
  }
  // The first round's count is the measure for the last one's. Objects made anew for each shell
  // would pass the tenth allowed here.
  EXPECT_LT(most, objects * 11 / 10) << "they are used again";
}

TEST(FromOutside, TheClockTurnsRedForTheLastHalfMinute) {
  Screened battle;
  battle.Receive(TSM_START{.DurationTime = 33});
  const auto colour = [&] { return battle.Node("Score/Time").Get<Label>()->color; };
  // Of 33 seconds 30.5 are left here, and 29 after the next step, so the two colours lie on both
  // sides of the half minute.
  battle.Pass(2.5f);
  const auto usual = colour();
  battle.Pass(1.5f);
  EXPECT_FALSE(colour() == usual);
}

TEST(FromOutside, TheSunkWaitForTheirReturnAndSteerAgain) {
  Screened battle;
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Receive(TSM_RELIVE_CD{.time = 5, .ForceTime = 15});
  battle.Pass(0.3f);
  EXPECT_TRUE(battle.Node("Relive").IsActiveInHierarchy());
  // The label counts down ForceTime, not time, and rounds up: 14.7 seconds read 15, and three
  // seconds later 11.7 read 12.
  EXPECT_EQ(battle.Text("ReliveTime"), "15");
  battle.Pass(3);
  EXPECT_EQ(battle.Text("ReliveTime"), "12");
  battle.Receive(TSM_RELIVE{.Index = 1});
  battle.Pass(0.3f);
  EXPECT_FALSE(battle.Node("Relive").IsActiveInHierarchy());
  gHeldKeys = {'w'};
  battle.Pass(5);
  EXPECT_GT(battle.Own().GetShipMoveSpeed(), 1);
}
