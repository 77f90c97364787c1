// What hits leave on a ship and on the screen of her player.
#include "battle/hud/BattleUILogic.h"
#include "battle/surroundings/CameraBattleEffect.h"
#include "engine/world/model.h"
#include "engine/world/particle_effect.h"
#include "messages/WARSHIP.h"
#include "tables/StdBuffer.h"
#include "tests/fixtures/sea_battle.h"
#include "ui/framework/lookup.h"

namespace {
// Sends hits, sinkings, repairs and sightings to a battle and reads what they leave to be seen:
// numbers on the hull's material, smoke, the visibility of ships and effects over the player's
// screen. OnHull gives -1 for a property that nobody has set yet, which is different from one set
// back to 0. Fades and pauses need time, so most checks follow a Pass whose length is part of what
// is tested. Unit 1 is the player's ship and unit 2 the enemy.
float OnHull(ShipController& ship, const char* property) {
  const float* value = ship.GetActorBody()->Get<ModelRenderer>()->material.Shared()->numbers.TryGet(property);
  return value ? *value : -1;
}
// Anything that isn't exhaust counts, whichever look it has.
bool Smokes(ShipController& ship) {   // more than her funnels do
  const auto effects = ship.GetActorBody()->GetBelow<ParticleEffect>();
  return std::any_of(effects.begin(), effects.end(),
                     [](auto& effect) { return effect->look != ParticleEffect::Look::Exhaust; });
}
}

TEST(Damage, HerHullDarkensTwiceAndClearsWithRepairs) {
  SeaBattle battle;
  ShipController& ship = *battle.Ship(2);
  const int most = ship.Player().MaxHp();
  // The steps build on each other. Soot comes at half and at a quarter of her hit points, the
  // bounds included, and 49 changes nothing after 50. At 60 it is set back to 0, while at 100 it
  // was never set and reads -1. The last step shows that it can go straight to the darker stage.
  const struct {
    int percent;
    float soot;
    bool smokes;
  } steps[] = {{100, -1, false}, {50, 0.3f, true}, {49, 0.3f, true},
               {25, 0.5f, true}, {60, 0, false},   {10, 0.5f, true}};
  for (auto& step : steps) {
    // Whole numbers round down, so 50 percent of an odd figure still lies below the half.
    battle.Receive(TSM_DAMAGE{.Index = 2, .hp = std::uint32_t(most * step.percent / 100), .Damage = 1});
    EXPECT_FLOAT_EQ(OnHull(ship, "_DamageAlpha"), step.soot) << step.percent;
    EXPECT_EQ(Smokes(ship), step.smokes) << step.percent;
  }
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 1});
  EXPECT_FLOAT_EQ(OnHull(ship, "_Darkness"), 0.75f);
  // The hit points come before the return, and both the wreck's darkness and the soot must be gone
  // after it.
  battle.Receive(TSM_INC_HP{.Index = 2, .hp = std::uint32_t(most)});
  battle.Receive(TSM_RELIVE{.Index = 2});
  EXPECT_FLOAT_EQ(OnHull(ship, "_Darkness"), 1);
  EXPECT_FLOAT_EQ(OnHull(ship, "_DamageAlpha"), 0);
}

TEST(Damage, HerHullShowsHitPointsThatCameWithoutAHit) {
  SeaBattle battle;
  battle.Receive(TSM_DAMAGE{.Index = 1, .hp = 0, .Damage = 20000});
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Pass(12);
  // Tells no hit points. The smoke from the hit that sank her must go by the return alone.
  battle.Receive(TSM_RELIVE{.Index = 1});
  EXPECT_FALSE(Smokes(battle.Own())) << "she is whole again";
  TSM_INIT_WARSHIP news = ShipMessage(2, 11010);
  // Few enough for smoke, though no TSM_DAMAGE was ever received for this ship.
  news.hp = 1000;
  battle.Receive(news);   // after a reconnection
  EXPECT_TRUE(Smokes(*battle.Ship(2)));
}

TEST(Damage, ALostEnemyDissolvesWithinASecond) {
  SeaBattle battle;
  ShipController& ship = *battle.Ship(2);
  battle.Pass(0.5f);
  ASSERT_TRUE(ship.IsVisible());
  battle.Receive(TSM_SHIP_DISAPPEAR{.Index = 2});
  battle.Pass(0.5f);
  EXPECT_TRUE(ship.IsVisible());
  // Half a second into a fade of one second, so about half is left. At 0.5 + 0.7 = 1.2 s she is
  // gone.
  EXPECT_NEAR(OnHull(ship, "_Alpha"), 0.5f, 0.1f);
  battle.Pass(0.7f);
  EXPECT_FALSE(ship.IsVisible());
  battle.Receive(TSM_SHIP_APPEAR{.Index = 2, .Position = PROTO_ARENA_LOGIC::Coordinate3D{}});
  battle.Pass(0.5f);
  EXPECT_TRUE(ship.IsVisible());
  // Coming back must set this to 1 again, or she would count as visible and still be drawn faint.
  EXPECT_FLOAT_EQ(OnHull(ship, "_Alpha"), 1);
}

TEST(Damage, CampaignsDrawWhoCantBeAimedAt) {
  SeaBattle battle;
  Datas<Arena>().ArenaLoadingInfo->map_type = WARSHIP::emBattleType_PVE;
  ShipController& ship = *battle.Ship(2);
  // Far enough away that she is no longer detected, as the check below confirms, yet a campaign
  // goes on drawing her.
  ship.SetPosition({-390, 0, 0});
  battle.Pass(1.5f);
  EXPECT_TRUE(ship.IsVisible());
  EXPECT_FALSE(ship.IsUnderDetection());
  battle.Receive(TSM_PROP_CHANGE{.UnitIndex = 2, .flags = {TFightFlag{.id = kHidden, .value = true}}});
  // Much shorter than the second a lost ship takes to dissolve: the flag hides her without a fade.
  battle.Pass(0.1f);
  EXPECT_FALSE(ship.IsVisible()) << "at once";
}

TEST(Damage, WhoIsSunkSeesOthersUntilHeReturns) {
  SeaBattle battle;
  Datas<Arena>().ArenaLoadingInfo->map_type = WARSHIP::emBattleType_Die;
  battle.Pass(0.5f);
  battle.Receive(TSM_DIE{.Index = 1, .BeKilledIndex = 2});
  battle.Receive(TSM_SHIP_DISAPPEAR{.Index = 2});
  // Longer than the fade, so she isn't seen merely because it is still going on.
  battle.Pass(2);
  EXPECT_TRUE(battle.Ship(2)->IsVisible());
  // The server doesn't repeat that the enemy has disappeared. What it said while he was sunk must
  // take effect now.
  battle.Receive(TSM_RELIVE{.Index = 1});
  battle.Pass(2);
  EXPECT_FALSE(battle.Ship(2)->IsVisible());
}

TEST(Damage, AHitReddensTheScreenAndPointsAtWhoFired) {
  SeaBattle battle;
  battle.Pass(0.5f);
  const auto node = [](const char* name) { return GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), name); };
  // Sourceindex names the enemy, without whom the arrow would have nothing to point at.
  battle.Receive(TSM_DAMAGE{.Index = 1, .hp = 9000, .Damage = 100, .Sourceindex = 2, .ShellUID = 5});
  battle.Pass(0.3f);
  EXPECT_TRUE(node("BloodEffect")->IsActive());
  EXPECT_TRUE(node("HitArrow")->IsActive());
  battle.Pass(6);
  EXPECT_FALSE(node("BloodEffect")->IsActive());
  EXPECT_FALSE(node("HitArrow")->IsActive());
}

TEST(Damage, CracksStayAndRainComesAndGoes) {
  SeaBattle battle;
  battle.Pass(0.5f);
  CameraBattleEffect::ShowBrokenFullScreen();
  battle.Pass(1);
  EXPECT_EQ(CameraBattleEffect::Broken(), 3);
  const auto glass = GetUIGameObject(*GetUI<BattleUILogic>().GetGameObject(), "BrokenGlass");
  EXPECT_TRUE(glass->IsActive());
  battle.Own().TriggerCameraTopViewMode();
  battle.Pass(0.1f);
  EXPECT_FALSE(glass->IsActive()) << "they would be lines on the sea";
  battle.Pass(1);
  // -1 stands for no cracks. Under the view from above they are hidden at once and given up a
  // little later.
  EXPECT_EQ(CameraBattleEffect::Broken(), -1);

  int ended = 0;
  // Counts its calls, so an end told twice would show as well as one never told.
  CameraBattleEffect::ShowBattleRain([&] { ++ended; });
  battle.Pass(12);
  EXPECT_EQ(CameraBattleEffect::RainOnLens(), glm::vec3(1));
  battle.Pass(50);   // half a minute after the lens is wet it stops by itself
  EXPECT_EQ(CameraBattleEffect::GetBattleRainStatus(), BattleRain::None);
  EXPECT_EQ(ended, 1);
}

TEST(Damage, AHeavyHitMayFeignASinkingOnceInTenSeconds) {
  SeaBattle battle;
  // The row needs nothing but its number; the feigned sinking goes by which buff she has.
  SetMetaData(StdBuffer{.id = 115});
  SeaBattle::Ear kills(MsgCmd_PlayerKillInfo);
  // She keeps 40 hit points, so any kill heard of is a feigned one. Setting the count back to 0
  // lets each hit be judged by itself.
  const auto hit = [&] {
    battle.Receive(TSM_DAMAGE{.Index = 2, .hp = 40, .Damage = 60, .Sourceindex = 1});
    return std::exchange(kills.count, 0);
  };
  EXPECT_EQ(hit(), 0);   // without the buff for it
  battle.Receive(TSM_ADDBUFF{.UnitIndex = 2, .buff = TBuffInfo{.id = 9, .stdid = 115, .dura = 60000}});
  EXPECT_EQ(hit(), 1);
  EXPECT_EQ(hit(), 0);
  // 11 s are past the pause of ten, and the buff with its 60000 ms is still on her.
  battle.Pass(11);
  EXPECT_EQ(hit(), 1);
}

TEST(Damage, AWreckThatWasEatenIsGone) {
  SeaBattle battle;
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 1});
  battle.Pass(0.2f);
  // Sinking alone leaves the body in place, so it is the flag that takes it away afterwards.
  EXPECT_TRUE(battle.Ship(2)->GetActorBody()->IsActive());
  battle.Receive(TSM_PROP_CHANGE{.UnitIndex = 2, .flags = {TFightFlag{.id = kBeanEaten, .value = true}}});
  battle.Pass(0.2f);
  EXPECT_FALSE(battle.Ship(2)->GetActorBody()->IsActive());
}
