// The scene's units become the renderer's metres.
#include "engine/world/model.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_tree.h"
#include "engine/view/land.h"
#include "engine/world/StaticMeshBatcher.h"
#include "engine/world/camera.h"

// Builds small scenes and checks what the renderer gets from them: first a camera and a model that
// CollectWorld turns into metres, then models below one node that StaticMeshBatcher merges within
// a frame. Both tests share the one global scene, so each empties it before and after.
TEST(World, TheSceneMayBeSmallerThanTheSea) {
  ResetScene();
  view::World world;
  EXPECT_FALSE(CollectWorld(world));
  SceneObject& eye = Scene().NewObject("Main Camera");
  eye.tag = "MainCamera";
  eye.position = {1, 2.5f, -3};
  eye.Add<Camera>();
  WeatherSetting& setting = Scene().NewObject("Sea").Add<WeatherSetting>();
  setting.metres = 10;
  setting.seaLevel = 0.5f;
  SceneObject& quay = Scene().NewObject("Quay");
  quay.position = {2, 0.5f, 4};
  quay.scale = glm::vec3(0.1f);
  quay.Add<ModelRenderer>().model = view::BuildHarbour(0);
  ASSERT_TRUE(CollectWorld(world));
  // One unit is 10 metres, height counts from the sea and x changes its sign: {1, 2.5, -3} becomes
  // -1 * 10, (2.5 - 0.5) * 10 and -3 * 10.
  EXPECT_EQ(world.camera.eye, glm::vec3(-10, 20, -30));
  EXPECT_LT(glm::distance(glm::vec3(world.actors[0].pose[3]), {-20, 0, 40}), 0.001f);
  EXPECT_NEAR(glm::length(world.actors[0].pose[0]), 1, 0.001f);
  ResetScene();
}

TEST(World, SceneryOfManyModelsIsDrawnAtOnce) {
  ResetScene();
  SceneObject& root = Scene().NewObject("Scenery");
  root.position = {5, 0, 0};
  for (const float x : {0.f, 30.f, 60.f}) {
    SceneObject& part = root.NewChild("Part");
    part.position = {x, 0, 0};
    part.Add<ModelRenderer>().model = view::BuildHarbour(0);
    part.Get<ModelRenderer>()->castsShadows = x < 60;
  }
  const view::Model model = view::BuildHarbour(0);
  const view::Mesh& one = *model;
  root.Add<StaticMeshBatcher>();
  Scene().Frame();
  const auto drawn = root.GetBelow<ModelRenderer>();
  ASSERT_EQ(drawn.size(), 2u) << "what casts shadows, and what doesn't";
  const view::Mesh& both = *drawn[0]->model;
  EXPECT_EQ(both.indices.size(), one.indices.size() * 2);
  EXPECT_EQ(both.coarse, one.coarse * 2);
  // The second part stands 30 further along x, which is negated, so only the low side grows.
  EXPECT_NEAR(both.low.x, one.low.x - 30, 0.01f) << "pictures have x to port";
  EXPECT_NEAR(both.high.x, one.high.x, 0.01f);
  ResetScene();
}
