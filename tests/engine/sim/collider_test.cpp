// Lines find what stands in their way; triggers report each meeting once.
#include "engine/sim/collider.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_tree.h"
#include "engine/sim/ray_cast.h"

static Collider& NewBox(const char* name, glm::vec3 place, glm::vec3 size, int layer = 0) {
  SceneObject& object = Scene().NewObject(name);
  object.position = place, object.layer = layer;
  Collider& box = object.Add<Collider>();
  box.size = size;
  return box;
}

static Collider& NewSphere(const char* name, glm::vec3 place, float radius, int layer = 0) {
  Collider& sphere = NewBox(name, place, {1, 1, 1}, layer);
  sphere.shape = Collider::Shape::Sphere, sphere.radius = radius;
  return sphere;
}

static void ExpectNear(glm::vec3 is, glm::vec3 wanted) {
  EXPECT_LT(glm::distance(is, wanted), 0.01f) << is.x << ' ' << is.y << ' ' << is.z;
}

TEST(RayCast, FindsTheNearestOfTheLayersAskedFor) {
  ResetScene();
  Collider& island = NewBox("Island", {0, 0, 5000}, {100, 20, 200}, 8);
  NewSphere("Mine", {0, 0, 100}, 5, 9);
  NewBox("Aim", {0, 0, 50}, {10, 0, 10}, 18).isTrigger = true;   // flat
  NewBox("Hull", {0, 0, 0}, {10, 10, 40}, 9);                    // the line starts in it

  const RayHit mine = LineCast({0, 0, 0}, {0, 0, 9000}, 1 << 8 | 1 << 9);
  EXPECT_EQ(mine.object->name, "Mine");
  ExpectNear(mine.point, {0, 0, 95});
  ExpectNear(mine.normal, {0, 0, -1});
  const RayHit land = RayCast({0, 0, 0}, {0, 0, 2}, kNoRayLimit, 1 << 8);
  EXPECT_EQ(land.object->name, "Island");
  EXPECT_NEAR(land.distance, 4900, 0.01f);
  EXPECT_FALSE(LineCast({0, 0, 0}, {0, 0, 4899}, 1 << 8));
  EXPECT_FALSE(LineCast({0, 11, 0}, {0, 11, 9000}));

  EXPECT_EQ(LineCast({0, 9, 50}, {0, -9, 50}, 1 << 18).object->name, "Aim");

  const List<RayHit> all = RayCastAll({0, 0, -100}, {0, 0, 1}, 2, kNoRayLimit, 1 << 8 | 1 << 9);
  ASSERT_EQ(all.size(), 2u);
  EXPECT_EQ(all[0].object->name + all[1].object->name, "HullMine");

  island.Object().SetAngles({0, 90, 0});   // colliders follow their objects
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
  EXPECT_TRUE(CheckSphere({7.9f, 0, 0}, 1, 1 << 9)) << "its corner reaches 7.07";
  EXPECT_FALSE(CheckSphere({8.2f, 0, 0}, 1, 1 << 9));
  EXPECT_FALSE(CheckSphere({5, 0, 5}, 1, 1 << 9)) << "beside the turned wall";
  EXPECT_TRUE(CheckSphere({0, 0, 0}, 1)) << "inside";
  EXPECT_FALSE(CheckSphere({0, 0, 0}, 1, 1 << 8));
  rock.scale = glm::vec3(0);
  EXPECT_FALSE(CheckSphere({0, 0, 0}, 1));
  EXPECT_FALSE(LineCast({0, 0, -5}, {0, 0, 5}));
  ResetScene();
}

struct Bullet : Component {
  std::string log;
  bool isSpentByHit = false;
  void OnEnable() override {
    Collider& trigger = *Object().Get<Collider>();
    trigger.OnTriggerEnter += {this, &Bullet::Enter};
    trigger.OnTriggerExit += {this, &Bullet::Exit};
  }
  void Enter(Collider& other) {
    log += "+" + other.Object().name;
    if (isSpentByHit) Object().Get<Collider>()->SetEnabled(false);
  }
  void Exit(Collider& other) { log += "-" + other.Object().name; }
};

TEST(Collider, ATriggerReportsEachMeetingOnce) {
  ResetScene();
  Collider& trigger = NewSphere("Bullet", {-10, 0, 0}, 1);
  trigger.isTrigger = true;
  Bullet& bullet = trigger.Object().Add<Bullet>();
  NewBox("Fish", {0, 0, 0}, {2, 2, 2}).Object().SetAngles({0, 45, 0});
  Collider& whale = NewBox("Whale", {10, 0, 0}, {2, 2, 2});
  NewBox("Glass", {0, 0, 0}, {50, 50, 50}, 3);
  gLayerCollisions.Ignore(3, 0);

  const auto moveTo = [&](glm::vec3 place) {
    bullet.log.clear();
    trigger.Object().position = place;
    Scene().Frame(), Scene().Frame();
    return bullet.log;
  };
  EXPECT_EQ(moveTo({-3, 0, 0}), "");
  EXPECT_EQ(moveTo({-1.6f, 0, -1.6f}), "") << "their bounds overlap, they don't";
  EXPECT_EQ(moveTo({-2.3f, 0, 0}), "+Fish") << "a corner of the turned box";
  EXPECT_EQ(moveTo({10, 0, 0}), "-Fish+Whale");
  whale.SetEnabled(false);
  EXPECT_EQ(moveTo({10, 0, 0}), "-Whale");
  gLayerCollisions = {};
  EXPECT_EQ(moveTo({10, 0, 0}), "+Glass");
  EXPECT_EQ(moveTo({100, 0, 0}), "-Glass");
  bullet.isSpentByHit = true;
  EXPECT_EQ(moveTo({0, 0, 0}), "+Fish-Fish") << "it hits one of the two";
  ResetScene();
}
