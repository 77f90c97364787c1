// What those who make art lay into a scene.
#include <gtest/gtest.h>

#include "arttools/sector.h"
#include "core/console_command.h"
#include "engine/scene/scene_tree.h"
#include "engine/widgets/label.h"
#include "engine/world/model.h"
#include "tests/fixtures/sea_battle.h"

namespace {
// Runs the tools for laying out scenes: the corners of a sector, and console commands that change
// the weather, show a ship's angle and flash her decal. The commands work on the current scene, so
// their object must stand in it first. shipangle and flashdecal are switches: a second call takes
// away what the first began.
struct ArtTools : Lobby, testing::Test {};
}

TEST_F(ArtTools, ASectorHasItsMiddleAndARim) {
  const view::Outline corners = Sector{.radius = 2, .startAngleDegree = 0, .angleDegree = 90, .segments = 10}.Corners();
  // Ten segments need eleven points on the rim, and the middle makes twelve.
  ASSERT_EQ(corners.size(), 12u);
  EXPECT_EQ(corners[0], glm::vec2(0));
  EXPECT_LT(glm::distance(corners[1], {0, 2}), 1e-4f);
  EXPECT_LT(glm::distance(corners[11], {2, 0}), 1e-4f);
  // None is taken as one segment: the middle and two points of the rim.
  EXPECT_EQ(Sector{.segments = 0}.Corners().size(), 3u);
}

TEST_F(ArtTools, TwoLooksOfLightAndFogFollowTheScenesScale) {
  WeatherSetting& setting = Scene().NewObject("Sky").Add<WeatherSetting>();
  setting.metres = 10;
  RunConsoleCommand("weatherlook qing");
  const float clear = setting.weather.haze;
  RunConsoleCommand("WeatherLook yin");
  EXPECT_GT(setting.weather.haze, clear);
  EXPECT_LT(setting.weather.sunLight.r, view::Weather{}.sunLight.r);
}

TEST(ArtToolsAtSea, HerTargetLiesAbeamAndHerDecalFlashes) {
  SeaBattle battle;
  battle.Pass(0.2f);
  battle.Own().MeshComponent()->GetCachedShipHead()->SetAngles({0, -90, 0});
  battle.Pass(4);   // the sight locks her
  RunConsoleCommand("shipangle");
  battle.Frame();
  const std::string text = Scene().Find("ShipAngle")->GetBelow<Label>()[0]->text;
  EXPECT_NE(text.find("左 cross.y: -1.00\nangle : 90.0"), text.npos) << text;
  RunConsoleCommand("shipangle");
  battle.Frame();
  EXPECT_FALSE(Scene().Find("ShipAngle"));

  constexpr std::uint32_t kClover = 3001;
  battle.Own().Wear({kClover});
  const auto hull = battle.Own().GetActorBody()->Get<ModelRenderer>();
  const view::Model plain = hull->model;
  int changes = 0;
  RunConsoleCommand("flashdecal");
  // The comma runs a frame before the test; the limit on the clock ends the loop if the model
  // never changes.
  for (view::Model last = plain; battle.Frame(), changes < 4 && gClock.seconds < 1000; last = hull->model)
    changes += hull->model != last;
  RunConsoleCommand("flashdecal");
  battle.Frame();
  EXPECT_EQ(changes, 4);
  EXPECT_EQ(hull->model, plain);
}
