// A scene's template says what stops shots and where ships may go.
#include "core/scenes/geometry.h"

#include <gtest/gtest.h>

#include "engine/assets/templates.h"
#include "engine/scene/scene_tree.h"
#include "engine/sim/ground.h"
#include "engine/world/camera.h"

// Builds a small strait from a template, then sends rays through it and looks for a way across.
// Layer masks decide which bodies a ray can hit, and obstacles decide where a path may run. Scene
// and templates are global and are reset at the end.
TEST(SceneBodies, StopShotsAndShips) {
  ResetScene();
  AddTemplates(
      "@ Scene/Strait\n"
      "  MainCamera View(from=0,100,0 to=0,0,100)\n"
      "  Sea        Ground(size=2000,0,2000) Box(size=2000,0,2000) layer=4\n"
      "  Island     Box(size=100,40,100) Obstacle(size=100,40,100) at=0,0,300 layer=8\n"
      "  Mine       Sphere(radius=3) at=200,0,0 layer=9\n"
      "  Zone       Box(size=50,50,50 trigger=1) at=0,0,150 layer=18\n",
      "test.ui");
  Scene().Adopt(NewFromTemplate("Scene/Strait"));

  glm::vec3 place;
  // The island is 100 deep round z 300, so its near side is at 250.
  EXPECT_TRUE(GameUtil::RayCast({0, 5, 0}, {0, 5, 500}, place, 1 << 8 | 1 << 9));
  EXPECT_LT(glm::distance(place, {0, 5, 250}), 0.01f);
  EXPECT_FALSE(GameUtil::RayCast({0, 5, 0}, {0, 5, 500}, place, 1 << 9));
  // A miss sets the place to zero and doesn't leave the last hit in it.
  EXPECT_EQ(place, glm::vec3(0));
  EXPECT_TRUE(GameUtil::RayCast({100, 0, 0}, {300, 0, 0}, 1 << 9));

  const Camera& camera = *Camera::Main();
  EXPECT_TRUE(GameUtil::RayCast(camera, gScreenSize / 2.f, place, 1 << 4));
  EXPECT_LT(glm::distance(place, {0, 0, 100}), 0.1f);
  EXPECT_FALSE(GameUtil::RayCast(camera, {640, 719}, 1 << 9)) << "sky";

  const Path path = ScenePaths(10).FindPath({0, 0, 0}, {0, 0, 600});
  EXPECT_EQ(path.status, Path::Status::Complete);
  // The straight line would cross the island, so a path needs a corner between its two ends.
  EXPECT_GT(path.corners.size(), 2u) << "round the island";
  ResetTemplates();
  ResetScene();
}
