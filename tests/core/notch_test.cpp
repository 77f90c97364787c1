// What stands at the side of the notch moves inwards, and back.
#include "core/device/notch.h"

#include <gtest/gtest.h>

#include "engine/scene/scene_tree.h"
#include "engine/widgets/interface.h"
#include "engine/widgets/layout.h"

using namespace AndroidDeviceMatchManager;

TEST(Notch, AnchorsKeepClearOfIt) {
  ResetScene();
  SceneObject& camera = Scene().NewObject("Camera");
  camera.layer = 5;
  camera.Add<UICamera>();
  SceneObject& screen = camera.NewChild("screen");
  screen.scale = glm::vec3(0.5f);   // a layout 1440 units high
  const auto put = [&](Pivot side) -> const float& {
    SceneObject& object = screen.NewChild("part");
    object.Add<Anchor>().side = side;
    return object.position.x;
  };
  const float &left = put(Pivot::TopLeft), &middle = put(Pivot::Top), &right = put(Pivot::Right);
  UpdateUIAnchor();
  EXPECT_EQ(left, 0) << "this device has none";

  gDeviceVersion = [] { return Device_Version::HUAWEI; };
  UpdateUIAnchor();
  EXPECT_FLOAT_EQ(left, 100.5f);
  EXPECT_EQ(middle, 0);
  int turns = 0;
  const auto turn = [&](const char* degrees) {
    OnChangeRotate(degrees, [&] {
      ++turns;
      UpdateUIAnchor();
    });
  };
  for (int i = 0; i < 10; ++i) {
    turn("270");
    turn("270");
    EXPECT_FLOAT_EQ(right, -100.5f);
    turn("90");
  }
  EXPECT_EQ(turns, 20);
  EXPECT_FLOAT_EQ(left, 100.5f);
  turn("180");
  EXPECT_NEAR(left, 0, 0.001f);
  EXPECT_NEAR(right, 0, 0.001f);

  gDeviceVersion = [] {
    throw GameError("no answer");
    return Device_Version::NONE;
  };
  gOnFault = [](const std::string&) {};
  EXPECT_FALSE(IsNeedMatch());
  gOnFault = nullptr;
  gDeviceVersion = nullptr;
  OnChangeRotate("90");
  UpdateUIAnchor();
  ResetScene();
}
