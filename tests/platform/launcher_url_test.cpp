// Which address the launcher is asked at.
#include "platform/launcher_url.h"

#include <gtest/gtest.h>

#include "core/device/game_prefs.h"

TEST(LauncherUrl, AnotherLaunchersAddressIsNotAsked) {
  const std::string launcher = gLauncherUrl;
  GamePrefs::SetStringValue(PrefsType_ServerIP, "http://first.example:8000|10.1.1.1");
  for (const auto& [url, asked] : {std::pair("http://first.example:8000", "http://10.1.1.1:8000"),
                                   {"http://second.example:8000", "http://second.example:8000"}}) {
    gLauncherUrl = url;
    FindLauncher();
    EXPECT_EQ(LauncherUrl(), asked);
  }
  gLauncherUrl = launcher;
}
