// What sits on ships, and how it shows.
#include "battle/projectiles/Attached.h"
#include "battle/skills/BufferEffectManager.h"
#include "core/device/game_quality.h"
#include "engine/world/particle_effect.h"
#include "tables/StdBuffer.h"
#include "tests/fixtures/sea_battle.h"

namespace {
// Tells a ship of buffs as the server would and looks at what they leave on her: entries in the
// buffer manager, particle effects, a screen effect and an icon. The fixture's Add and Remove send
// their messages through Receive for unit 1, and the tests then compare counts of effects with one
// taken beforehand. The quality setting lies outside the fixture, so tests that switch effects off
// switch them on again at their end.
constexpr int kFire = 1, kCorrosion = 22, kSmoke = 13;   // StdBuffer; the second one replaces itself

// A buff carries two numbers: guid names the single one, id its row in StdBuffer. Removal goes by
// guid alone, so two buffs of one kind can leave one after the other.
struct Buffs : SeaBattle, testing::Test {
  void Add(int guid, int id) {
    Receive(TSM_ADDBUFF{.UnitIndex = 1,
                        .buff = TBuffInfo{.id = std::uint32_t(guid), .stdid = std::uint32_t(id), .dura = 9000}});
  }
  void Remove(int guid) { Receive(TSM_DELBUFF{.UnitIndex = 1, .id = std::uint32_t(guid)}); }
  // Counts whatever hangs below the ship, her funnels' exhaust too, so a result means something
  // only beside an earlier one.
  int Effects() { return int(Own().GetTransform()->GetBelow<ParticleEffect>().size()); }
  const List<BufferEffect>& OnShip() { return Own().ABufferManager().GetBuffers(); }
};
}

TEST_F(Buffs, TwoOfAKindShareOneEffect) {
  const int before = Effects();
  Add(1, kFire);
  const int burning = Effects();
  EXPECT_GT(burning, before);
  Add(2, kFire);
  EXPECT_EQ(Effects(), burning);
  EXPECT_TRUE(Own().ABufferManager().HasScreenEffect(1));
  // The second buff still needs the shared effect, so it may go only when the last of its kind
  // does.
  Remove(1);
  EXPECT_EQ(Effects(), burning);
  Remove(2);
  EXPECT_EQ(Effects(), before);
  EXPECT_FALSE(Own().ABufferManager().HasScreenEffect(1));
}

TEST_F(Buffs, WithoutParticlesNothingElseOfThemIsShown) {
  StdBuffer fire = *GetMetaData<StdBuffer>(kFire);
  // A copy under a number of its own leaves the row of kFire as it was for the second half.
  fire.id = 999999;
  fire.particle_res = {};
  SetMetaData(fire);
  Add(1, fire.id);
  EXPECT_FALSE(Own().ABufferManager().HasScreenEffect(1));
  EXPECT_EQ(Own().ABufferManager().GetMapIcon(), "");
  Add(2, kFire);
  EXPECT_NE(Own().ABufferManager().GetMapIcon(), "");
  // The buff is already on her, so the icon must follow the setting whenever it is asked for, not
  // just when a buff arrives.
  GameQuality::GameOpenEffect.Set(false);
  EXPECT_EQ(Own().ABufferManager().GetMapIcon(), "");
  GameQuality::GameOpenEffect.Set(true);
}

TEST_F(Buffs, TheyShowOnlyWhereTheirRowSays) {
  StdBuffer buff = *GetMetaData<StdBuffer>(kFire);
  buff.id = 999998;
  // Writes the row anew, puts the buff on the ship or her first gun, compares the counts and takes
  // it off again, so that number 7 is free for the next call.
  const auto changes = [&](int display, const char* node, bool isOnGun) {   // in the number of effects
    buff.weapon_display = display;
    buff.bind_node_name = node;
    SetMetaData(buff);
    const std::uint32_t slot = ShipMessage(1, 11012).Weapons.at(0)->EquipSlot;
    const int before = Effects();
    const Ref<TBuffInfo> told = TBuffInfo{.id = 7, .stdid = std::uint32_t(buff.id), .dura = 9000};
    if (isOnGun)
      Receive(TSM_SUB_ADDBUFF{.UnitIndex = 1, .EquipSlot = slot, .buff = told});
    else
      Add(7, buff.id);
    const int more = Effects() - before;
    isOnGun ? Receive(TSM_SUB_DELBUFF{.UnitIndex = 1, .EquipSlot = slot, .id = 7}) : Remove(7);
    return more > 0;
  };
  EXPECT_TRUE(changes(0, "", false));
  EXPECT_FALSE(changes(6, "", false)) << "no such place";
  EXPECT_FALSE(changes(0, "Nowhere", false));
  EXPECT_FALSE(changes(0, "DeckParticlePos002", true)) << "a gun has none";
  EXPECT_TRUE(changes(0, "ShipBody", true));
  ForgetSetMetaData();
}

// The second buff removes the first from the list but has to own its effects as well. No message
// ever removes buff 1, so an effect left with it would still be counted after Remove(2).
TEST_F(Buffs, WhatReplacesAnotherTakesOverItsLooks) {
  const int before = Effects();
  Add(1, kCorrosion);
  Add(2, kCorrosion);
  EXPECT_EQ(OnShip().size(), 1u);
  EXPECT_EQ(OnShip()[0].mGUID, 2);
  Remove(2);
  EXPECT_EQ(Effects(), before);
}

TEST_F(Buffs, LayersAreToldOfAKindOrOfASingleOne) {
  Add(901, kFire);
  for (const std::uint32_t id : {std::uint32_t(kFire), 901u}) {
    // The count equals the number sent: first 1 by kind, then 901 by guid. The second check
    // therefore can't pass on what the first round left.
    Receive(TSM_UPDATEPILE{.UnitIndex = 1, .id = id, .pilecount = id});
    EXPECT_EQ(OnShip()[0].LayerCount, id);
  }
}

TEST_F(Buffs, EffectsGoThoughTheyHaveBeenSwitchedOffMeanwhile) {
  const int before = Effects();
  Add(1, kFire);
  Add(2, kSmoke);
  GameQuality::GameOpenEffect.Set(false);
  // Removal must not ask the setting, or effects begun before the switch would stay on the ship
  // for good.
  Remove(1);
  Remove(2);
  EXPECT_EQ(Effects(), before);
  Add(3, kFire);
  EXPECT_EQ(Effects(), before) << "not shown";
  Add(4, kSmoke);
  EXPECT_GT(Effects(), before) << "some always are";
  GameQuality::GameOpenEffect.Set(true);
}

TEST_F(Buffs, OnlyNoticesEndByTheClock) {
  Add(1, kFire);
  Own().ABufferManager().AddLocBuffer({.mLocMsg = "hit"}, 3);
  EXPECT_EQ(OnShip().size(), 2u);
  // Ten seconds outlast both. The notice goes, while the server's buff stays with its clock at 0
  // until a TSM_DELBUFF takes it away.
  Pass(10);
  ASSERT_EQ(OnShip().size(), 1u);
  EXPECT_EQ(OnShip()[0].CDTime, 0);
}

TEST_F(Buffs, EffectsAreUsedAgain) {
  const auto first = ParticleManager::Spawn("burst_shell", {0, 0, 5});
  ASSERT_TRUE(first);
  const auto second = ParticleManager::Spawn("Particles/ParticlesCommon/burst_shell", {0, 0, 6});
  EXPECT_TRUE(second && second != first);
  Pass(2.5f);
  EXPECT_FALSE(first->IsActive()) << "over by itself";
  auto again = ParticleManager::Spawn("burst_shell", {0, 0, 7});
  EXPECT_EQ(again, first);
  // Given back twice on purpose: the second time must do no harm to what is spawned afterwards.
  ParticleManager::RecycleParticle(again);
  ParticleManager::RecycleParticle(again);
  Attached former;
  former.ShowAt("burst_shell", {0, 0, 8}, Play_NotLoop);
  const auto shared = former.Effect();
  Pass(2.5f);
  Weak<SceneObject> others;
  while (others != shared) others = ParticleManager::Spawn("burst_shell", {0, 0, 9});
  // The Attached still knows the object, though its own showing is over. Hiding must notice that
  // and leave the new user's effect alone.
  former.Hide();
  EXPECT_TRUE(others->IsActive()) << "it shows for somebody else now";
  Own().GetTransform()->SetActive(false);
  EXPECT_FALSE(ParticleManager::SpawnOn("burst_shell", *Own().GetActorBody())) << "on what is hidden";
}

TEST_F(Buffs, AfterAReconnectionOnlyThoseCountThatTheServerStillTells) {
  TSM_INIT_WARSHIP news = ShipMessage(1, 11012);
  const std::uint32_t slot = news.Weapons.at(0)->EquipSlot;
  Receive(TSM_SUB_ADDBUFF{.UnitIndex = 1, .EquipSlot = slot, .buff = TBuffInfo{.id = 5, .stdid = kFire}});
  news.Weapons[0]->buffs.push_back(TBuffInfo{.id = 6, .stdid = kSmoke, .dura = 9000, .pilecount = 3});
  // The same news comes twice. Buff 5 isn't in it and must go, and buff 6 must not be listed a
  // second time. The ship lists her gun's buff too, with its three layers.
  for (int time = 0; time < 2; ++time) {
    Receive(news);
    const auto& onGun = Own().GetWeaponBySlot(int(slot))->ABufferManager().GetBuffers();
    ASSERT_EQ(onGun.size(), 1u);
    EXPECT_EQ(onGun[0].mGUID, 6);
    EXPECT_TRUE(onGun[0].ShowEffect);
    ASSERT_EQ(OnShip().size(), 1u);
    EXPECT_EQ(OnShip()[0].LayerCount, 3u);
  }
}
