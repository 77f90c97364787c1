// Every test begins with a new player's preferences and without texts, whatever an earlier one or an earlier run left.
#include <gtest/gtest.h>

#include <filesystem>

#include "core/device/game_prefs.h"
#include "engine/device/files.h"
#include "engine/lang/localise.h"

struct FreshPreferences : testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo&) override {
    std::filesystem::remove(PersistentFolder() + "preferences.json");
    GamePrefs::ClearPrefs();
    SetLocalTexts({});
  }
};
static const bool kListens = (testing::UnitTest::GetInstance()->listeners().Append(new FreshPreferences), true);
