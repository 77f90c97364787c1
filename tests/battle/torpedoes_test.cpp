// Torpedoes: armed first, launched by the server's word, and what they strike.
#include "battle/projectiles/BulletManager.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "data/tables/queries.h"
#include "tables/StdBullet.h"
#include "tests/fixtures/sea_battle.h"

namespace {
// Torpedoes are fired through the skill, as a player does, or spawned directly, and then judged by
// what was sent or by whether they are still alive. The first test goes the whole way: a press to
// arm, a press that sends the request, the server's answer and the report of a hit. The others put
// a single torpedo in front of another torpedo or a submarine.
struct Torpedoes : SeaBattle, testing::Test {
  Torpedoes() : SeaBattle(12010) {   // a destroyer; the enemy lies to port
    // The current and the aimed heading are both turned to port, and six seconds pass before a
    // test begins.
    Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, -90, 0});
    Own().MeshComponent()->GetCachedAimedShipHead()->SetAngles({0, -90, 0});
    Pass(6);
  }
  bool Press() { return Own().ASkillManager().GetSkillByID(1003)->OnTriggerSkill(false); }
  // Returns the slot and shells of the request unchanged under the given unit, so the launch
  // matches what was asked.
  void Answer(int unit, const TCM_ATTACK& ask) {   // as the server does, to everyone
    Receive(TSM_ATTACK{.UnitIndex = std::uint32_t(unit), .EquipSlot = ask.EquipSlot, .Shells = ask.Shells});
  }
};
}

TEST_F(Torpedoes, TheFirstPressShowsTheSecondLaunches) {
  ASSERT_FALSE(Own().Torpedos().empty());
  EXPECT_TRUE(Press());
  EXPECT_TRUE(Sent<TCM_ATTACK>().empty());
  EXPECT_FALSE(Press()) << "not with the same push of the finger";
  Pass(0.1f);
  EXPECT_TRUE(Press());
  ASSERT_EQ(Sent<TCM_ATTACK>().size(), 1u);
  Pass(1);
  EXPECT_TRUE(Sent<TCM_ATTACK_OK>().empty()) << "nothing runs before the server's answer";
  Answer(1, Sent<TCM_ATTACK>()[0]);
  Pass(12);
  const auto hits = Sent<TCM_ATTACK_OK>();
  ASSERT_FALSE(hits.empty());
  EXPECT_EQ(hits[0].Targets[0]->Index, 2u);
}

TEST_F(Torpedoes, OnlyThoseOfSkillsPassSteeredOnes) {
  const auto kindOf = [](int type) {
    for (const auto& row : EveryRow<StdBullet>())
      if (row->type == type) return row;
    return Row<StdBullet>();
  };
  AddShip(3, 1, "mate", 12010, {0, 0, -200});
  // Each row gives the kind fired, the owner of the steered torpedo ahead of it, and whether they
  // burst. The plain kind bursts on a mate's or an enemy's but passes our own; the other two kinds
  // pass even an enemy's.
  for (const auto& [type, owner, bursts] : {std::tuple(int(BT_TorpedoBullet), 3, true),
                                            {BT_TorpedoBullet, 2, true},
                                            {BT_TorpedoBullet, 1, false},
                                            {BT_HETorpedoBullet, 2, false},
                                            {BT_ZSXIBullet, 2, false}}) {
    SteeredTorpedo::Of(*Ship(owner)).Launch({0, 0, 60}, {0, 0, 300}, kindOf(BT_TorpedoBullet));
    const auto torpedo = BulletManager::Spawn(kindOf(type), -1);
    ASSERT_TRUE(torpedo) << type;
    torpedo->bRemote = true;
    torpedo->Fire(&Own(), 60, {0, 0, 30}, {0, 0, 300});
    Pass(2.5f);
    EXPECT_EQ(torpedo->IsAlive(), !bursts) << type << " " << owner;
    torpedo->Destroy();
    SteeredTorpedo::Of(*Ship(owner)).End();
    // Both torpedoes are ended and a moment passes, so that the next row meets no remains of this
    // one.
    Pass(0.1f);
  }
}

TEST_F(Torpedoes, PassUnderTheSternOfASubmarineOnlyOnceSheIsDeep) {
  AddShip(3, 2, "deep", 15012, {-60, 0, 100});
  ShipController& boat = *Ship(3);
  Receive(TSM_DIVE{.UnitIndex = 3, .Dive = true});
  boat.SetDeepDivingDown(true);
  // Slightly less than half her size from her middle at z 100, so still under the hull: for a size
  // of 40 this is 82, where the hull would end at 80.
  const float stern = 100 - 0.45f * boat.GetBodySize();
  for (const bool isUnder : {false, true}) {
    // The first shot comes just after the order to dive and must strike; the second waits twelve
    // seconds more, until she is really down.
    Pass(isUnder ? 12 : 0.1f);
    ASSERT_EQ(boat.GetIsRealDivingDown(), isUnder);
    const auto torpedo = BulletManager::Spawn(GetMetaData<StdBullet>(1002), -1);
    torpedo->mMaxRadius = 100;
    torpedo->Fire(&Own(), 60, {-40, 0, stern}, {-90, 0, stern});
    Pass(0.7f);
    EXPECT_EQ(torpedo->IsAlive(), isUnder);
    torpedo->Destroy();
  }
}
