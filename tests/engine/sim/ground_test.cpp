// Ways lead round islands, over the areas asked for, and straight where nothing is known.
#include <cmath>

#include "engine/sim/ground.h"

#include <gtest/gtest.h>

#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"

// Lays flat pieces of ground and obstacles in the scene, then asks for paths over them and lets an
// agent walk one. The expected lengths come from plain geometry, with some slack for the search.
// Size is the full extent, so a piece reaches half of it to each side of its place. ScenePaths is
// asked again after each change to the ground, and the tests empty the shared scene at both ends.
static Ground& NewGround(glm::vec3 place, glm::vec3 size, int area = 0) {
  SceneObject& object = Scene().NewObject("Ground");
  object.position = place;
  Ground& ground = object.Add<Ground>();
  ground.size = size;
  ground.area = area;
  return ground;
}

static float Length(const Path& path) {
  float length = 0;
  for (std::size_t i = 1; i < path.corners.size(); ++i) length += glm::distance(path.corners[i - 1], path.corners[i]);
  return length;
}

TEST(ScenePaths, LeadRoundAnIsland) {
  ResetScene();
  EXPECT_EQ(ScenePaths().FindPath({0, 0, -400}, {0, 0, 400}).corners.size(), 2u) << "there is no ground";
  NewGround({0, 0, 0}, {2000, 0, 2000});
  Ground& island = NewGround({100, 0, 0}, {600, 50, 100}, GroundPiece::kObstacle);   // x from -200 to 400

  const Path path = ScenePaths(10).FindPath({0, 0, -400}, {0, 0, 400});
  EXPECT_EQ(path.status, Path::Status::Complete);
  // The shorter way is round the west end, kept 10 away from the island: its corners are (-210,
  // -60) and (-210, 60). Two slanted legs of about 400 and 120 between them make some 919.
  EXPECT_NEAR(Length(path), 2 * std::hypot(210, 340) + 120, 25);
  for (const glm::vec3& corner : path.corners) {
    EXPECT_NEAR(corner.y, 0, 0.1f);
    EXPECT_FALSE(corner.x > -205 && std::abs(corner.z) < 55) << corner.x << ' ' << corner.z;
  }
  const std::optional<GroundEdge> edge = ScenePaths(10).NearestEdge({100, 0, -200});
  ASSERT_TRUE(edge);
  // The edge lies at z = -60, the island's side at -50 plus the 10 kept free, so from -200 it is
  // 140 away. Its normal points back to the open ground.
  EXPECT_NEAR(edge->distance, 140, 10);
  EXPECT_LT(edge->normal.z, -0.9f);
  EXPECT_EQ(ScenePaths(10).FindPath({0, 0, -400}, {100, 0, 0}).status, Path::Status::None) << "amid the island";

  island.SetEnabled(false);
  EXPECT_NEAR(Length(ScenePaths(10).FindPath({0, 0, -400}, {0, 0, 400})), 800, 1);
  ResetScene();
}

TEST(ScenePaths, KeepToTheAreasAskedFor) {
  ResetScene();
  NewGround({0, 0, 0}, {20, 0, 20});
  // The middle strip, z from 10 to 20, is the sole link between the other two.
  NewGround({0, 0, 15}, {20, 0, 10}, 3);
  NewGround({0, 0, 30}, {20, 0, 20});
  const auto status = [](std::uint32_t areaMask) {
    return ScenePaths().FindPath({0, 0, 0}, {0, 0, 30}, areaMask).status;
  };
  EXPECT_EQ(status(kAllAreas), Path::Status::Complete);
  // Mask 1 allows area 0 alone, so the path stops at the strip. Area 5 has no ground at all, hence
  // None.
  EXPECT_EQ(status(1), Path::Status::Partial);
  EXPECT_EQ(status(1 << 5), Path::Status::None);
  ResetScene();
}

TEST(ScenePaths, TakeOddGround) {
  ResetScene();
  Ground& ground = NewGround({0, 0, 0}, {20, 10, 20}, GroundPiece::kObstacle);
  EXPECT_EQ(ScenePaths().FindPath({-30, 0, 0}, {30, 0, 0}).status, Path::Status::Complete) << "nothing but an obstacle";
  ground.SetEnabled(false);
  NewGround({0, 0, 0}, {0, 0, 0});
  EXPECT_EQ(ScenePaths().FindPath({0, 0, 0}, {1, 0, 0}).status, Path::Status::None) << "too small to stand on";
  EXPECT_FALSE(ScenePaths().NearestEdge({0, 0, 0}));
  ResetScene();
}

TEST(PathAgent, GoesAtItsSpeedAndStopsAtTheEnd) {
  ResetScene();
  PathAgent& agent = Scene().NewObject("Agent").Add<PathAgent>();
  agent.speed = 2;
  agent.Warp({1, 0, 0});
  ASSERT_TRUE(agent.SetDestination({1, 0, 5}));
  // Two units a second from z = 0: the third step is cut to 1 to end at 5, and the fourth stays
  // there. The clock has to advance before each frame.
  for (const float wanted : {2.f, 4.f, 5.f, 5.f}) {
    gClock.Advance(1);
    Scene().Frame();
    EXPECT_NEAR(agent.Object().position.z, wanted, 0.001f);
  }
  EXPECT_FALSE(agent.IsUnderWay());
  ResetScene();
}
