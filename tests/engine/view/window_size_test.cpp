// The window's first size on desktops of all kinds.
#include "engine/view/window_size.h"

#include <gtest/gtest.h>

using namespace view;

// Checks the window's scale, sizes and place against desktops worked out by hand, among them an
// empty one, a 4:3 one and one with a panel on top.
TEST(WindowSize, FitsTheDesktop) {
  EXPECT_FLOAT_EQ(GetDPIScale({1920, 1080}, 96, {1280, 720}), 1);
  EXPECT_FLOAT_EQ(GetDPIScale({3840, 2160}, 96, {1920, 1080}), 3760 / 1920.f);
  EXPECT_FLOAT_EQ(GetDPIScale({2560, 1440}, 144, {1600, 900}), 1.5f);
  EXPECT_FLOAT_EQ(GetDPIScale({0, 0}, 96, {1280, 720}), 1);
  EXPECT_EQ(GetStandardSmallWindowSize({1920, 1000}, {1280, 720}), glm::ivec2(1280, 720));
  EXPECT_EQ(GetStandardSmallWindowSize({1920, 1000}, {2400, 1350}), glm::ivec2(1777, 1000));
  EXPECT_EQ(PictureSize({1366, 768}), glm::ivec2(1366, 768));
  EXPECT_EQ(PictureSize({1600, 720}), glm::ivec2(1600, 720));
  EXPECT_EQ(PictureSize({1024, 768}), glm::ivec2(1024, 576));
  EXPECT_EQ(CentrePlace({{0, 0}, {1920, 1040}}, {1296, 759}), glm::ivec2(312, 140));
  const ScreenArea panelOnTop{{0, 30}, {1366, 738}}, large = WindowOn(panelOnTop, {1920, 1080});
  // 698 is 40 less than the free height, and 698 * 16 / 9 is cut to 1240; half of the remaining
  // 126 is the 63 below.
  EXPECT_EQ(large.size, glm::ivec2(1240, 698));
  EXPECT_EQ(large.place, glm::ivec2(63, 30));
}
