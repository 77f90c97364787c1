// Settings outlast the program, and other clients that share them.
#include "engine/device/preferences.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/device/files.h"

// Three objects stand for clients that share one file. Each keeps what it read when it opened the
// file, and saving merges only its own changes into what is there by then.
TEST(Preferences, EachClientWritesOnlyWhatItHasChanged) {
  const std::string folder = testing::TempDir() + "brackmoor_preferences", file = folder + "/preferences.json";
  Preferences one, other, later;
  one.Open(file);
  one.Set("quality", 3L);
  one.Set("old", 1L);
  one.Save();
  other.Open(file);
  one.Set("user", std::string("captain"));
  one.Remove("old");
  one.Save();
  // This client still holds the old entry and knows no user; neither may show in the file after it
  // saves.
  other.Set("quality", 1L);
  other.Save();
  later.Open(file);
  EXPECT_EQ(later.Get<std::string>("user", ""), "captain");
  EXPECT_EQ(later.Get<std::int64_t>("quality", 0), 1);
  EXPECT_FALSE(later.Has("old"));

  // Half a file, which is put aside under another name while the client starts empty.
  WriteFileAtomically(file, "{\"user\": \"capt");
  later.Open(file);
  EXPECT_FALSE(later.Has("user"));
  EXPECT_EQ(ReadFile(file + ".damaged"), "{\"user\": \"capt");
  std::filesystem::remove(file);
  one.Set("quality", 2L);
  one.Save();
  later.Open(file);
  EXPECT_EQ(later.Get<std::string>("user", ""), "captain") << "who is still there writes all";
  std::filesystem::remove_all(folder);
}
