// Projectiles of aircraft: how they fly, and who hears of their end.
#include "battle/projectiles/BulletManager.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "tables/StdBullet.h"
#include "tests/fixtures/sea_battle.h"

namespace {
struct Projectiles : SeaBattle, testing::Test {
  Projectiles() {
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
  for (const Case& one : {Case{1009, 1, 0}, {1034, 0, 1}, {1033, 0, 0}}) {
    ForgetSent();
    const auto shot = BulletManager::Spawn(GetMetaData<StdBullet>(one.bullet), -1);
    ASSERT_TRUE(shot) << one.bullet;
    shot->Fire(&Own(), 100, {0, 10, 40}, {0, 0.2f, 100});
    Pass(2);
    EXPECT_FALSE(shot->IsAlive()) << one.bullet;
    EXPECT_EQ(Sent<TCM_ATTACK_OK>().size(), one.hits) << one.bullet;
    EXPECT_EQ(Sent<PROTO_ARENA_SKILL::TCM_SKILL_CLUSTER_ROCKETS_ATTACK_OK>().size(), one.rockets) << one.bullet;
  }
}

TEST_F(Projectiles, SmallTorpedoesTellOfAMissToo) {
  for (const float side : {0.f, 60.f}) {
    ForgetSent();
    const auto torpedo = BulletManager::Spawn(GetMetaData<StdBullet>(1029), -1);
    torpedo->mMaxRadius = 120;
    torpedo->Fire(&Own(), 60, {side, 0, 30}, {side, 0, 200});
    Pass(4);
    ASSERT_EQ(Sent<TCM_ATTACK_OK>().size(), 1u) << side;
    EXPECT_EQ(Sent<TCM_ATTACK_OK>()[0].Targets.size(), side > 0 ? 0u : 1u) << side;
  }
}
