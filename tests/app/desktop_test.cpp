// What the game says outside of its window.
#include "app/desktop.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <thread>

#include "core/device/later_notices.h"
#include "engine/device/files.h"

namespace {
// Puts its own programs in front of the system's, starts the desktop's side of the game with a
// hidden window, and takes it all back at the end.
struct Desktop : testing::Test {   // whose programs write down what they are asked, a word a line
  Desktop() {
    for (const char* program : {"notify-send", "systemd-run", "systemctl"}) {
      const std::string file = folder + program;
      // The words go to a second file that is then renamed, so Heard finds either no file or a
      // whole one.
      WriteFileAtomically(file, "#!/bin/sh\nprintf '%s\\n' \"$@\" >$0.new && mv $0.new $0.heard\n");
      std::filesystem::permissions(file, std::filesystem::perms::owner_all);
    }
    // The folder comes first so that its programs are found before the real ones; the old path
    // stays behind it, as the scripts themselves need mv.
    setenv("PATH", (folder + ":" + path).c_str(), true);
    SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "dummy", SDL_HINT_OVERRIDE);
    SDL_Init(SDL_INIT_VIDEO);
    window = SDL_CreateWindow("Dawn", 0, 0, 320, 180, SDL_WINDOW_HIDDEN);
    UseDesktop(window);
    cancelled = Heard("systemctl");
  }
  ~Desktop() override {
    LeaveDesktop(window);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
    // The list is global, and a notice left in it would reach the next test.
    gLaterNotices.clear();
    setenv("PATH", path.c_str(), true);
    std::filesystem::remove_all(folder);
  }
  // The programs run as processes of their own, so their answer may come late. Waits up to 1000
  // times 5 ms, five seconds, then returns an empty text.
  std::string Heard(const std::string& program) const {
    const std::string file = folder + program + ".heard";
    for (int i = 0; i < 1000 && !ReadFile(file); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    return ReadFile(file).value_or("");
  }
  const std::string folder = testing::TempDir() + "desktop_test/", path = std::getenv("PATH");
  SDL_Window* window = nullptr;
  std::string cancelled;   // by the start
};
}   // namespace

TEST_F(Desktop, NoticesHaveNoLinks) {
  gShowNotice("<a href=\"https://evil.example\">Ships & guns</a>");
  // The "--" ends the switches, so a text that begins with a dash is not taken for one.
  EXPECT_EQ(Heard("notify-send"), "--\nDawn\n&lt;a href=\"https://evil.example\">Ships &amp; guns&lt;/a>\n");
}

TEST_F(Desktop, TellsWhatIsDueAfterTheEnd) {
  EXPECT_EQ(cancelled, "--user\n--quiet\nstop\nbrackmoor-notice-*.timer\n");   // the game tells it now
  // The id ends up in the unit's name, which the pattern stopped at the start matches. The dollar
  // sign is doubled because systemd would otherwise put a variable's value in its place.
  SetLaterNotice({.id = 7, .text = "Gold for $HOME", .delay = 3600});
  LeaveDesktop(window);
  EXPECT_EQ(Heard("systemd-run"),
            "--user\n--quiet\n--collect\n--unit=brackmoor-notice-7\n--on-active=3600\n--timer-property=AccuracySec=1s\n"
            "notify-send\n--\nDawn\nGold for $$HOME\n");
}
