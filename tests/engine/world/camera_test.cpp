// Places on the screen and in the world lead to each other.
#include "engine/world/camera.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_tree.h"

// Takes screen points into the world and back, flat and in perspective, and checks the directions
// of the axes. The z of a screen point is its depth, so the allowed error grows with it: 0.01 at
// depth 5, but 4 at 2000.
TEST(Camera, ConversionsAreExactBothWays) {
  ResetScene();
  SceneObject& object = Scene().NewObject("Main Camera");
  object.tag = "MainCamera";
  object.position = {10, 20, -30};
  object.SetAngles({15, 40, 0});
  Camera& camera = object.Add<Camera>();
  EXPECT_EQ(Camera::Main().Get(), &camera);
  for (const bool flat : {false, true}) {
    camera.orthographic = flat;
    for (const glm::vec3 screen : {glm::vec3(0, 0, 5), glm::vec3(640, 360, 100), glm::vec3(1200, 100, 2000)}) {
      const glm::vec3 world = camera.ScreenToWorld(screen);
      EXPECT_LT(glm::length(camera.WorldToScreen(world) - screen), 0.01f * screen.z / 5);
      const Ray ray = camera.ScreenPointToRay(screen);
      // The cross product vanishes when the world point lies on the ray.
      EXPECT_LT(glm::length(glm::cross(ray.direction, world - ray.origin)), 0.02f * screen.z / 5);
    }
  }
  ResetScene();
}

TEST(Camera, RightIsRightAndUpIsUp) {
  ResetScene();
  Camera& camera = Scene().NewObject("camera").Add<Camera>();
  const glm::vec3 place = camera.WorldToViewport({1, 2, 10});
  EXPECT_GT(place.x, 0.5f);
  // The middle is 0.5, and the point is twice as far up as to the right.
  EXPECT_GT(place.y, place.x);
  EXPECT_LT(camera.WorldToViewport({0, 0, -10}).z, 0);   // behind
  ResetScene();
}
