// Which address the launcher is asked at.
#include "platform/launcher_url.h"

#include <gtest/gtest.h>
#include <unistd.h>

#include "core/device/game_prefs.h"
#include "net/session/resolve_host.h"

TEST(LauncherUrl, AnotherLaunchersAddressIsNotAsked) {
  const std::string launcher = gLauncherUrl,
                    first = "http://" + std::string(64, 'x') + ":8000",   // no name is that long
      second = "http://" + std::string(64, 'y') + ":8000";
  GamePrefs::SetStringValue(PrefsType_ServerIP, first + "|10.1.1.1");
  for (const auto& [url, asked] : {std::pair(second, second), {first, std::string("http://10.1.1.1:8000")}}) {
    gLauncherUrl = url;
    FindLauncher();
    std::string found = LauncherUrl();
    // For second nothing changes, so all 500 turns pass, half a second at least.
    for (int i = 0; i < 500 && found == url; ++i) {
      usleep(1000);
      ResolveHost::Update();
      found = LauncherUrl();
    }
    EXPECT_EQ(found, asked);
  }
  gLauncherUrl = launcher;
}
