// What the player sees through: his bridge, his aircraft, a torpedo; and what may not stand in the way.
#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/LookRound.h"
#include "battle/control/angles.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "data/tables/property_ids.h"
#include "engine/assets/templates.h"
#include "engine/world/model.h"
#include "tables/StdBullet.h"
#include "tests/fixtures/carrier_at_sea.h"

// Every test puts the player in a battle at sea, changes what he looks through, lets time run with
// Pass and then asks what can be seen or where the view points. Ranges travel as net properties in
// hundredths of a unit, so BridgeSees(60) sends 6000 for both the sight above water and the one
// below. The Trigger calls switch a view, and calling the aircraft one again leads back to the
// bridge.
static FightProps BridgeSees(int units) { return {{AtSea::Sight, units * 100}, {AtSea::UnderwaterSight, units * 100}}; }

TEST(Sight, WhoeverFliesSeesWhatHisBridgeCannot) {
  CarrierAtSea battle;
  battle.Ship(2)->SetPosition({-100, 0, 0});
  battle.Own().UpdateNetPropertys(BridgeSees(60));
  battle.Pass(0.2f);
  EXPECT_FALSE(battle.Ship(2)->IsUnderDetection()) << "she is 100 units away";
  battle.TakeOff();
  battle.Pass(4);
  ASSERT_TRUE(battle.Own().IsCameraAirforceView());
  EXPECT_TRUE(battle.Ship(2)->IsUnderDetection());
  battle.Own().TriggerCameraAirforceView();
  battle.Pass(0.2f);
  EXPECT_FALSE(battle.Ship(2)->IsUnderDetection()) << "back on the bridge she is gone";
}

TEST(Sight, ARangeThatNobodyHasToldBlindsNobody) {
  SeaBattle battle;
  ShipPlayer& stats = battle.Own().Player();
  battle.Own().UpdateNetPropertys(BridgeSees(60));
  SteeredTorpedo& torpedo = SteeredTorpedo::Of(battle.Own());
  torpedo.Launch({0, 0, 20}, {0, 0, 30}, GetMetaData<StdBullet>(2011));
  battle.Own().TriggerCameraOpenSkyTorpedoView();
  // Neither the bridge's 60 nor the 100 told below, so the view has already switched before the
  // torpedo has a range of its own.
  EXPECT_EQ(stats.DetectionRange(), 25);
  torpedo.UpdateNetPropertys({{19, 10000}});
  EXPECT_EQ(stats.DetectionRange(), 100);
  EXPECT_EQ(stats.UnderWaterDetectionRange(), 100);
  // Zero counts as not told, so the range falls back to the bridge's 60 instead of to nothing.
  torpedo.UpdateNetPropertys({{19, 0}});
  EXPECT_EQ(stats.DetectionRange(), 60);
  battle.Own().TriggerCameraOpenSkyTorpedoView();
  EXPECT_EQ(stats.DetectionRange(), 60);
}

TEST(Sight, OneSeesThroughAMountainInTheWay) {
  SeaBattle battle;
  const auto isGlass = [&](const char* place) {
    SceneObject& island = Scene().Adopt(NewFromTemplate("Models/Ships/HighModuleShips/16004/16004_posun"));
    island.scale *= 3.f;   // 8 units high, and ten times as wide
    island.position = std::string_view(place) == "between" ? glm::vec3(0, 0, -60) : glm::vec3(90, 0, -60);
    battle.Own().GetCamFollow()->UpdateCameraDamping(2, 120);
    battle.Pass(8);
    // Read before the camera setting changes again, because the island has to turn solid
    // afterwards.
    const bool isGlass = island.Get<ModelRenderer>()->material.Shared()->shader == ModelRenderer::kGlass;
    battle.Own().GetCamFollow()->UpdateCameraDamping(2, 5);
    battle.Pass(12);
    EXPECT_NE(island.Get<ModelRenderer>()->material.Shared()->shader, ModelRenderer::kGlass) << "solid again";
    // Each call brings its own island, so the one between must be gone before the one beside is
    // tried.
    Destroy(Weak<SceneObject>(&island));
    return isGlass;
  };
  EXPECT_TRUE(isGlass("between"));
  EXPECT_FALSE(isGlass("beside"));
}

TEST(Sight, TheViewFromATorpedoTurnsAndComesBack) {
  SeaBattle battle;
  SteeredTorpedo& torpedo = SteeredTorpedo::Of(battle.Own());
  torpedo.Launch({0, 0, 20}, {0, 0, 30}, GetMetaData<StdBullet>(2011));
  battle.Own().TriggerCameraOpenSkyTorpedoView();
  const float head = battle.Own().GetViewRotation().y;
  // Twenty turns 0.05 seconds apart make one second of steady dragging.
  for (int i = 0; i < 20; ++i) {
    battle.Own().FireRotate({20, 0});
    battle.Pass(0.05f);
  }
  const auto round = torpedo.CameraTarget()->Get<LookRound>();
  EXPECT_GT(round->Angle(), 30);
  EXPECT_EQ(battle.Own().GetViewRotation().y, head) << "her guns stay where they are";
  // Nobody drags any more, so the view swings back to within 3 degrees by itself.
  battle.Pass(8);
  EXPECT_NEAR(round->Angle(), 0, 3);
}
