// The window on a small desktop that nobody sees: see tests/CMakeLists.txt.
#include <SDL.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "app/client.h"
#include "core/device/game_quality.h"

#include <SDL_syswm.h>   // last: its words replace others'

namespace {

// As the desktop tells, which SDL may have wished for something else.
SDL_Rect PictureOf(SDL_Window* window) {
  // Asks the X server for the size, then turns the window's own corner 0, 0 into a place on the
  // root window. On another desktop or after a failure the rectangle is empty, which the check for
  // a width above 1000 catches.
  SDL_SysWMinfo about;
  // SDL reads the version to learn which layout of the structure the caller knows, and refuses the
  // call without it.
  SDL_VERSION(&about.version);
  if (!SDL_GetWindowWMInfo(window, &about) || about.subsystem != SDL_SYSWM_X11) return {};
  Display* display = about.info.x11.display;
  XWindowAttributes attributes{};
  XGetWindowAttributes(display, about.info.x11.window, &attributes);
  SDL_Rect picture{0, 0, attributes.width, attributes.height};
  Window child = 0;
  XTranslateCoordinates(display, about.info.x11.window, attributes.root, 0, 0, &picture.x, &picture.y, &child);
  return picture;
}

struct SmallDesktop : testing::Test {
  SmallDesktop() {   // clients of other tests had no window
    // The hint would keep the driver that draws nowhere. SDL counts each start of its video part,
    // so it has to be ended as often as it was started before another driver can be chosen.
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    while (SDL_WasInit(SDL_INIT_VIDEO)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
};

}

// GoogleTest passes over names that begin with DISABLED_ unless it is told to run them too. The
// data folder is emptied and no quality is given, so the client has to choose one by itself.
TEST_F(SmallDesktop, DISABLED_BeginsAtLowAsTheProcessorDrawsIt) {
  const std::string data = testing::TempDir() + "slow_desktop_test";
  std::filesystem::remove_all(data);
  const Client client({.data = data});
  EXPECT_EQ(GameQuality::Quality(), Quality_Low);
  EXPECT_TRUE(GameQuality::OldWaterConfig()) << "with all that belongs to it";
}

TEST_F(SmallDesktop, DISABLED_HoldsTheWholeWindowAtEachSize) {
  const std::string data = testing::TempDir() + "small_desktop_test";
  std::filesystem::remove_all(data);
  const Client client({.data = data, .quality = view::Quality::Lowest});
  SDL_Window* window = SDL_GL_GetCurrentWindow();
  SDL_Rect screen;
  ASSERT_EQ(SDL_GetDisplayBounds(0, &screen), 0);
  // What the window and the screen have in common equals the window only if no edge of it lies
  // outside.
  const auto expectInView = [&](const char* size) {
    const SDL_Rect picture = PictureOf(window);
    SDL_Rect seen;
    SDL_IntersectRect(&picture, &screen, &seen);
    EXPECT_GT(picture.w, 1000) << size;
    EXPECT_TRUE(SDL_RectEquals(&picture, &seen))
        << size << ": " << picture.w << "x" << picture.h << " at " << picture.x << "," << picture.y;
  };
  expectInView("at first");
  for (const auto& [view, name] : {std::pair(GameQuality::BigView, "Large"), {GameQuality::SmallView, "Small"}}) {
    GameQuality::SetPCViewSet(view);
    expectInView(name);
  }
  SDL_MaximizeWindow(window);
  // The small view is already the chosen one after the loop, so setting it again must still act:
  // it has to end the maximised state and bring the size back.
  GameQuality::SetPCViewSet(GameQuality::SmallView);
  expectInView("Small, after it was maximised");
  EXPECT_FALSE(SDL_GetWindowFlags(window) & SDL_WINDOW_MAXIMIZED);
}
