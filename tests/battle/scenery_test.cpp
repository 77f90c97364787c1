// What stands about on a map.
#include "tests/fixtures/interface.h"

#include "battle/surroundings/scenery.h"
#include "core/device/game_quality.h"
#include "core/scenes/quality_parts.h"
#include "engine/sim/collider.h"

namespace {
// Puts bare objects into a scene and checks path nodes, things that ships knock over and parts
// that depend on picture quality.
struct Scenery : Interface, testing::Test {};
}   // namespace

TEST_F(Scenery, APointIsHeldByThreeAtMost) {
  EXPECT_FALSE(PathNode::GetRandomNode());
  PathNode& first = Scene().NewObject("a").Add<PathNode>();
  PathNode& second = Scene().NewObject("b").Add<PathNode>();
  // Two nodes with three places each serve six calls, and the seventh finds none. Freeing one
  // place on the second leaves it as the sole choice.
  for (int i = 0; i < 6; ++i) EXPECT_TRUE(PathNode::GetRandomNode());
  EXPECT_FALSE(PathNode::GetRandomNode());
  second.DecalWeight();
  EXPECT_EQ(PathNode::GetRandomNode().Get(), &second);
  EXPECT_EQ(first.Weight(), 3);
}

TEST_F(Scenery, AStruckThingFallsAwayAndStaysThere) {
  SceneObject &tree = Scene().NewObject("tree"), &ship = Scene().NewObject("ship");
  tree.position = {5, 0, 0};
  Collider& trunk = tree.Add<Collider>();
  ObjManager::AddFalldownObj(trunk, ship);
  Pass(5);
  // The ship lies at the origin and the tree at x = 5, so it must fall towards +x; 0.95 means
  // within about 18 degrees of level.
  const glm::vec3 top = tree.rotation * glm::vec3(0, 1, 0);
  EXPECT_GT(top.x, 0.95f);
  EXPECT_FALSE(trunk.IsEnabled());
}

TEST_F(Scenery, AQualityLevelLeavesThingsOutAndBringsThemBack) {
  GameQuality::SetQuality(Quality_Low);
  SceneObject& object = Scene().NewObject("birds");
  object.Add<ObjectOptimized>().Low = false;
  // Leaving the low level and returning makes the change reach the part just added.
  GameQuality::SetQuality(Quality_Middle);
  GameQuality::SetQuality(Quality_Low);
  EXPECT_FALSE(object.IsActive());
  GameQuality::SetQuality(Quality_Ultra);
  EXPECT_TRUE(object.IsActive());
}
