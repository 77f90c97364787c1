// Projectiles of aircraft: how they fly, and who hears of their end.
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/SeaMine.h"
#include "battle/ships/effect_notices.h"
#include "core/device/game_quality.h"
#include "core/event_points.h"
#include "core/scenes/scene_objects.h"
#include "engine/assets/templates.h"
#include "engine/world/audio_source.h"
#include "engine/world/model.h"
#include "engine/world/particle_effect.h"
#include "engine/world/trail.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBullet.h"
#include "tables/StdPainting.h"
#include "tests/fixtures/sea_battle.h"

namespace {
struct Projectiles : SeaBattle, testing::Test {
  Projectiles() {
    // The enemy is put straight ahead of the player, so shots along x 0 meet her and those at x 60
    // pass her by.
    Ship(2)->SetPosition({0, 0, 100});
    Pass(0.2f);
  }
};
}

TEST_F(Projectiles, GunsRocketsAndFirebombsFlyStraight) {
  struct Case {
    int bullet;
    std::size_t hits, rockets;   // messages that tell of it
  };
  // Each kind reports in its own way: the gun by an ordinary hit, the rocket by the message for
  // rockets, and the firebomb by neither, though it too must be gone after the flight.
  for (const Case& one : {Case{1009, 1, 0}, {1034, 0, 1}, {1033, 0, 0}}) {
    ForgetSent();
    const auto shot = BulletManager::Spawn(GetMetaData<StdBullet>(one.bullet), -1);
    ASSERT_TRUE(shot) << one.bullet;
    // The way is about 60 units at a speed of 100, so the 2 seconds that follow are ample.
    shot->Fire(&Own(), 100, {0, 10, 40}, {0, 0.2f, 100});
    Pass(2);
    EXPECT_FALSE(shot->IsAlive()) << one.bullet;
    EXPECT_EQ(Sent<TCM_ATTACK_OK>().size(), one.hits) << one.bullet;
    EXPECT_EQ(Sent<PROTO_ARENA_SKILL::TCM_SKILL_CLUSTER_ROCKETS_ATTACK_OK>().size(), one.rockets) << one.bullet;
  }
}

TEST_F(Projectiles, RocketsTellWhereTheyStruckTheShore) {
  constexpr float kShore = 170;
  // The target at x 200 lies behind the shore, so the rocket must end at 170 and report that
  // place, not the one it was aimed at.
  BulletManager::Spawn(GetMetaData<StdBullet>(1034), -1)->Fire(&Own(), 150, {100, 10, 0}, {200, 5, 0});
  Pass(1);
  const auto told = Sent<PROTO_ARENA_SKILL::TCM_SKILL_CLUSTER_ROCKETS_ATTACK_OK>();
  ASSERT_EQ(told.size(), 1u);
  EXPECT_NEAR(told[0].AttackPos->px, kShore, 0.1);
}

static int Seen(const std::string& effect) {   // such effects at the moment
  int count = 0;
  // The name is searched and not compared whole, so an effect whose name holds more than the
  // resource's is counted too.
  for (auto& one : Scene().Top().GetBelow<ParticleEffect>())
    count += one->Object().name.find(effect) != std::string::npos;
  return count;
}

TEST_F(Projectiles, FirebombsBurstInTheSea) {
  constexpr int kFirebomb = 1033;
  const std::string burst = GetMetaData<StdBullet>(kFirebomb)->res_explode_particle;
  const auto bomb = BulletManager::Spawn(GetMetaData<StdBullet>(kFirebomb), -1);
  bomb->Fire(&Own(), 100, {0, 10, 30}, {0, 0, 50});
  // The loop ends with the frame in which the bomb dies, while its burst can still be seen. The
  // way is about 22 units at 100 a second; the limit of 20 frames keeps a bomb that never bursts
  // from hanging the test.
  for (int frame = 0; frame < 20 && bomb->IsAlive(); ++frame) Frame();
  EXPECT_EQ(Seen(burst), 1) << burst;
}

TEST_F(Projectiles, NoColumnOfWaterBetraysAHiddenTorpedo) {
  const auto heavy = GetMetaData<StdBullet>(1006);
  const int before = Seen(heavy->res_explode_particle);
  // The far torpedo goes first and must leave the count as it was. The other way round, the near
  // one's column might still stand and be counted against it.
  for (const float away : {150.f, 30.f}) {
    const auto torpedo = BulletManager::Spawn(heavy, -1);
    torpedo->bRemote = true;
    // At a speed of 20 the 10 units are used up in half a second, so both torpedoes end within the
    // 0.7 seconds below without reaching their target.
    torpedo->mMaxRadius = 10;
    torpedo->Fire(Ship(2), 20, {-20, 0, away}, {-20, 0, 300});
    Pass(0.7f);
    EXPECT_FALSE(torpedo->IsAlive());
    EXPECT_EQ(Seen(heavy->res_explode_particle) > before, away < 100) << away;
  }
}

TEST_F(Projectiles, EnemysMinesThatSailWarnOnlyNearby) {
  constexpr int kMagnetic = 9021, kSailing = 1030;
  for (const int kind : {kMagnetic, kSailing})
    for (const float distance : {25.f, 35.f}) {
      const auto mine = BulletManager::Spawn(GetMetaData<StdBullet>(kind), -1);
      ASSERT_TRUE(mine) << kind;
      mine->bRemote = true;
      const glm::vec3 place = Own().GetPosition() + glm::vec3(0, 0, distance);
      mine->Fire(Ship(2), 1, place, place);
      const auto warning = Own().AddLocEffectNotify(kMineNotice);
      // The notice is silenced after Fire, so if it plays at the check, it was AppearBullet that
      // started it. The limit lies between the two distances tried, 25 and 35.
      warning->Stop();
      dynamic_cast<SeaMine&>(*mine).AppearBullet(place);
      EXPECT_EQ(warning->IsPlaying(), distance < 30) << kind;
      // The mine is removed so that it can't disturb the next round.
      mine->Destroy();
    }
}

TEST_F(Projectiles, WhoRunsTheGameHearsOfNumbersThatFlyTwiceAndOfTorpedoesWithoutSpeed) {
  std::string told;
  // The recorder writes into a local string, so the old one must be back in place before the test
  // returns.
  const auto before = std::exchange(
      gRecordAction, [&](const std::string&, const std::string& id, const PointTable&) { told += id + " "; });
  const auto torpedo = GetMetaData<StdBullet>(1002);
  const auto first = BulletManager::Spawn(torpedo, 5);
  first->Fire(&Own(), 10, {0, 0, 20}, {0, 0, 90});
  EXPECT_EQ(told, "");
  // Number 5 is still in flight, so a second torpedo with it is refused and reported as 30009. The
  // one with speed 0 is made under a free number and reported as 30010 when it is fired.
  EXPECT_FALSE(BulletManager::Spawn(torpedo, 5));
  BulletManager::Spawn(torpedo, 6)->Fire(&Own(), 0, {0, 0, 20}, {0, 0, 90});
  EXPECT_EQ(told, "30009 30010 ");
  gRecordAction = before;
}

TEST_F(Projectiles, SmallTorpedoesTellOfAMissToo) {
  for (const float side : {0.f, 60.f}) {
    ForgetSent();
    const auto torpedo = BulletManager::Spawn(GetMetaData<StdBullet>(1029), -1);
    // At a speed of 60 the 120 units take 2 seconds and lead past the enemy at z 100, so the run
    // at x 60 ends as a miss well within the 4 seconds.
    torpedo->mMaxRadius = 120;
    torpedo->Fire(&Own(), 60, {side, 0, 30}, {side, 0, 200});
    Pass(4);
    ASSERT_EQ(Sent<TCM_ATTACK_OK>().size(), 1u) << side;
    // A miss is told by the same message as a hit, only with an empty list of targets.
    EXPECT_EQ(Sent<TCM_ATTACK_OK>()[0].Targets.size(), side > 0 ? 0u : 1u) << side;
  }
}

TEST_F(Projectiles, ShotsWhoseModelsNobodyHasDrawnStrikeAllTheSame) {
  int id = 5000;
  const auto spawn = [&](int type, const char* model = "Models/Foreign/Shot") {
    // Each call writes a row of its own under a new id, from 5001 on, with the same model path in
    // both fields.
    SetMetaData(StdBullet{.id = ++id, .type = type, .bullet_res = model, .Default = model});
    return BulletManager::Spawn(GetMetaData<StdBullet>(id), -1);
  };
  for (const int type : {BT_GunBullet, BT_TorpedoBullet}) {
    ForgetSent();
    const auto shot = spawn(type);
    ASSERT_TRUE(shot) << type;
    shot->Fire(&Own(), 100, {0, 1, 40}, {0, 0, 100});
    Pass(2);
    EXPECT_EQ(Sent<TCM_ATTACK_OK>().size(), 1u) << type;
  }
  for (const char* model : {"Models/Foreign/Mine", "Models/Bullets/Foreign"}) {
    const auto mine = dynamic_cast<SeaMine*>(spawn(BT_WaterBombBullet, model).Get());
    mine->Fire(Ship(2), 0, {0, 0, 50}, {0, 0, 50});
    // Firing a mine doesn't show it yet; it comes into sight only with AppearBullet, and that must
    // hold for either path.
    EXPECT_FALSE(mine->IsShown()) << model;
    mine->AppearBullet({0, 0, 50});
    EXPECT_TRUE(mine->IsShown()) << model;
  }
}

static std::string LookOf(const SceneObject& shot) {   // its colours and its body
  std::string look;
  const auto add = [&](glm::vec4 colour) {
    look += Format("{0},{1},{2},{3} ", colour.r, colour.g, colour.b, colour.a);
  };
  for (auto& effect : shot.GetBelow<ParticleEffect>(true)) add(effect->colour);
  for (auto& trail : shot.GetBelow<Trail>(true)) add(trail->colour);
  // The body goes in as the address of its model, so two shots that share a model and have the
  // same colours get the same look.
  for (auto& body : shot.GetBelow<ModelRenderer>(true)) look += Format("{0} ", std::size_t(body->model.get()));
  return look;
}
TEST_F(Projectiles, EachPaintHasAColourOfItsOwnAndAPaintedMineStaysOne) {
  std::map<std::string, std::string> models;   // by their looks
  int paints = 0;
  for (auto [id, paint] : GetMetaDataMap<StdPainting>()) {
    // A paint with battery_id 0 has no projectile of its own to compare.
    if (paint->battery_id == 0) continue;
    ++paints;
    const auto bullet = GetMetaData<StdBullet>(paint->battery_id);
    for (const std::string& path : {bullet->Default, bullet->bullet_res}) {
      const auto shot = NewFromTemplate(path);
      // The first path with a given look is kept. A second path with the same look gets the first
      // one back and fails, while a path that comes up twice matches itself.
      EXPECT_EQ(models.try_emplace(LookOf(*shot), path).first->second, path);
      // Both nodes must be there in a mine and missing from any other kind.
      for (const char* node : {"Circle", "Bullet"})
        EXPECT_EQ(bool(GameUtil::FindSubGameObject(shot.get(), node)), bullet->type == BT_WaterBombBullet) << path;
    }
  }
  // With an empty table the loop would check nothing and pass, so a fair number of paints is asked
  // for.
  EXPECT_GT(paints, 20);
}

TEST_F(Projectiles, ADisguisedMineIsACrateAlsoWithoutEffects) {
  constexpr int kDisguised = 1028;
  GameQuality::GameOpenEffect.Set(false);
  const auto mine = BulletManager::Spawn(GetMetaData<StdBullet>(kDisguised), -1);
  // Effects are off only while the mine is made. They come back on before the check, as the
  // setting would last into other tests.
  GameQuality::GameOpenEffect.Set(true);
  EXPECT_TRUE(GameUtil::FindSubGameObject(mine->GetGameObject(), "SupplyCrate02"));
}

TEST_F(Projectiles, ThePlayersSailingMineStopsWhenTheServerSaysSo) {
  constexpr int kSailing = 1030, kUnit = 501;
  const auto mine =
      dynamic_cast<MoveWaterBombBullet*>(BulletManager::Spawn(GetMetaData<StdBullet>(kSailing), -1).Get());
  // The server's message names the mine by this number, so it has to match UnitIndex below.
  mine->mSlotID = kUnit;
  mine->Fire(&Own(), 200, {60, 0, 0}, {60, 0, 90});
  mine->SetMoveStop(false);
  for (const bool isStop : {false, true}) {
    Pass(1);
    const float before = mine->GetGameObject()->position.z;
    // The message mustn't shift the mine by itself. With isstop false it sails on, 10 units in the
    // next second; with true it stays where it is.
    Receive(TSM_MINE_MOVE{.WarshipIndex = 1, .UnitIndex = kUnit, .isstop = isStop});
    EXPECT_EQ(mine->GetGameObject()->position.z, before) << "it is where its own client sails it";
    Pass(1);
    EXPECT_NEAR(mine->GetGameObject()->position.z, before + (isStop ? 0 : 10), 1);
  }
}

TEST_F(Projectiles, NothingOfTheLastShotIsLeftOnTheNext) {
  const auto row = GetMetaData<StdBullet>(1001);
  const auto shot = BulletManager::Spawn(row, -1);
  shot->bEnableAudio = false;
  shot->bRemote = true;
  // With a reach of 1 the shot is over long before the second has passed, which frees it to be
  // used again.
  shot->mMaxRadius = 1;
  shot->Fire(&Own(), 50, {60, 0, 0}, {60, 0, 90});
  Pass(1);
  const auto next = BulletManager::Spawn(row, -1);
  // The check below means something only if this is the very same object, so the test stops here
  // otherwise.
  ASSERT_EQ(next.Get(), shot.Get()) << "it flies again";
  EXPECT_TRUE(next->bEnableAudio && !next->bRemote && next->mMaxRadius > 100);
}
