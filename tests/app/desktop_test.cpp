// What the game says outside of its window.
#include "app/desktop.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <thread>

#include "core/device/later_notices.h"
#include "engine/device/files.h"

TEST(Desktop, NoticesHaveNoLinks) {
  const std::string folder = testing::TempDir() + "desktop_test/", program = folder + "notify-send";
  ASSERT_TRUE(WriteFileAtomically(
      program, "#!/bin/sh\nprintf %s \"$3\" >" + folder + "shown.new && cd " + folder + " && mv shown.new shown\n"));
  std::filesystem::permissions(program, std::filesystem::perms::owner_all);
  setenv("PATH", (folder + ":" + std::getenv("PATH")).c_str(), true);
  setenv("SDL_VIDEODRIVER", "dummy", true);
  ASSERT_EQ(SDL_Init(SDL_INIT_VIDEO), 0);
  SDL_Window* window = SDL_CreateWindow("Dawn", 0, 0, 320, 180, SDL_WINDOW_HIDDEN);
  UseDesktop(window);
  gShowNotice("<a href=\"https://evil.example\">Ships & guns</a>");
  for (int i = 0; i < 1000 && !ReadFile(folder + "shown"); ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(5));
  EXPECT_EQ(ReadFile(folder + "shown"), "&lt;a href=\"https://evil.example\">Ships &amp; guns&lt;/a>");
  LeaveDesktop(), SDL_DestroyWindow(window), SDL_QuitSubSystem(SDL_INIT_VIDEO);
  std::filesystem::remove_all(folder);
}
