// A crash or a full disk never costs a file.
#include "engine/device/files.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <string>

struct Crash {};

TEST(Files, AWriteThatStopsHalfWayLeavesTheOldFileOrTheNewOne) {
  const std::string path = testing::TempDir() + "brackmoor_files/settings.txt";
  for (const std::string stop : {"opened", "written", "renamed"}) {
    ASSERT_TRUE(WriteFileAtomically(path, "old"));
    static std::string at;
    at = stop;
    gOnFileStep = [](const char* step) {
      if (step == at) throw Crash();
    };
    EXPECT_THROW(WriteFileAtomically(path, "new"), Crash);
    gOnFileStep = nullptr;
    EXPECT_EQ(ReadFile(path), stop == "renamed" ? "new" : "old") << stop;
  }
  EXPECT_FALSE(WriteFileAtomically("/dev/full/x", "new"));
  EXPECT_FALSE(ReadFile(testing::TempDir()));
  std::filesystem::remove_all(testing::TempDir() + "brackmoor_files");
}
