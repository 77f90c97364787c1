// Lines find what stands in their way.
#include "engine/sim/collider.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_tree.h"
#include "engine/sim/ray_cast.h"

// Places boxes and spheres on numbered layers and asks which of them a line, a ray or a small
// sphere meets. Layers are chosen by a mask with one bit per layer, so 1 << 8 | 1 << 9 asks for
// two. The scene is shared by the whole process, so the tests empty it before and after. Distances
// are worked out from half sizes, as a box reaches half its size to either side of its place.
static Collider& NewBox(const char* name, glm::vec3 place, glm::vec3 size, int layer = 0) {
  SceneObject& object = Scene().NewObject(name);
  object.position = place;
  object.layer = layer;
  Collider& box = object.Add<Collider>();
  box.size = size;
  return box;
}

static Collider& NewSphere(const char* name, glm::vec3 place, float radius, int layer = 0) {
  Collider& sphere = NewBox(name, place, {1, 1, 1}, layer);
  sphere.shape = Collider::Shape::Sphere;
  sphere.radius = radius;
  return sphere;
}

static void ExpectNear(glm::vec3 is, glm::vec3 wanted) {
  EXPECT_LT(glm::distance(is, wanted), 0.01f) << is.x << ' ' << is.y << ' ' << is.z;
}

TEST(RayCast, FindsTheNearestOfTheLayersAskedFor) {
  ResetScene();
  Collider& island = NewBox("Island", {0, 0, 5000}, {100, 20, 200}, 8);
  NewSphere("Mine", {0, 0, 100}, 5, 9);
  NewBox("Aim", {0, 0, 50}, {10, 0, 10}, 18);   // flat
  NewBox("Hull", {0, 0, 0}, {10, 10, 40}, 9);   // the line starts in it

  const RayHit mine = LineCast({0, 0, 0}, {0, 0, 9000}, 1 << 8 | 1 << 9);
  EXPECT_EQ(mine.object->name, "Mine");
  // The near side of a sphere of radius 5 at 100. The hull around the starting point isn't
  // reported.
  ExpectNear(mine.point, {0, 0, 95});
  ExpectNear(mine.normal, {0, 0, -1});
  const RayHit land = RayCast({0, 0, 0}, {0, 0, 2}, kNoRayLimit, 1 << 8);
  EXPECT_EQ(land.object->name, "Island");
  // The direction has length 2, yet the distance is in scene units: 5000 less half of 200.
  EXPECT_NEAR(land.distance, 4900, 0.01f);
  EXPECT_FALSE(LineCast({0, 0, 0}, {0, 0, 4899}, 1 << 8));
  EXPECT_FALSE(LineCast({0, 11, 0}, {0, 11, 9000}));

  EXPECT_EQ(LineCast({0, 9, 50}, {0, -9, 50}, 1 << 18).object->name, "Aim");

  const List<RayHit> all = RayCastAll({0, 0, -100}, {0, 0, 1}, 2, kNoRayLimit, 1 << 8 | 1 << 9);
  // The island lies on this line and its layer is asked for, but just the two nearest come back,
  // in order.
  ASSERT_EQ(all.size(), 2u);
  EXPECT_EQ(all[0].object->name + all[1].object->name, "HullMine");

  island.Object().SetAngles({0, 90, 0});   // colliders follow their objects
  // A quarter turn lays the width of 100 along the line: 5000 - 50 = 4950.
  EXPECT_NEAR(RayCast({0, 0, 0}, {0, 0, 1}, kNoRayLimit, 1 << 8).distance, 4950, 0.01f);
  ExpectNear(island.WorldBounds().low, {-100, -10, 4950});
  island.SetEnabled(false);
  EXPECT_FALSE(RayCast({0, 0, 0}, {0, 0, 1}, kNoRayLimit, 1 << 8));
  ResetScene();
}

TEST(CheckSphere, FeelsWhatIsNear) {
  ResetScene();
  SceneObject& rock = NewBox("Rock", {0, 0, 0}, {10, 10, 10}, 9).Object();
  rock.SetAngles({0, 45, 0});
  // 7.9 - 1 = 6.9 lies within the corner's 7.07, while 8.2 - 1 = 7.2 doesn't.
  EXPECT_TRUE(CheckSphere({7.9f, 0, 0}, 1, 1 << 9)) << "its corner reaches 7.07";
  EXPECT_FALSE(CheckSphere({8.2f, 0, 0}, 1, 1 << 9));
  // This place is inside the upright bounds of the turned box but about 2 from its wall, so bounds
  // alone would answer wrongly.
  EXPECT_FALSE(CheckSphere({5, 0, 5}, 1, 1 << 9)) << "beside the turned wall";
  EXPECT_TRUE(CheckSphere({0, 0, 0}, 1)) << "inside";
  EXPECT_FALSE(CheckSphere({0, 0, 0}, 1, 1 << 8));
  // Scaled to nothing, a box has no inside and no sides to meet.
  rock.scale = glm::vec3(0);
  EXPECT_FALSE(CheckSphere({0, 0, 0}, 1));
  EXPECT_FALSE(LineCast({0, 0, -5}, {0, 0, 5}));
  ResetScene();
}
