// Every test begins with the preferences of a new player, whatever an earlier one or an earlier run left.
#include <gtest/gtest.h>

#include <filesystem>

#include "core/device/game_prefs.h"
#include "engine/device/files.h"

struct FreshPreferences : testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    std::filesystem::remove(PersistentFolder() + "preferences.json");
    GamePrefs::ClearPrefs();
  }
};
static const bool kListens = (testing::UnitTest::GetInstance()->listeners().Append(new FreshPreferences), true);
