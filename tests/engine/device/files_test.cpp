// A crash or a full disk never costs a file.
#include "engine/device/files.h"

#include <gtest/gtest.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <string>
#include <thread>
#include <vector>

// Tests the file functions against crashes, foreign folders and rival writers. Writing atomically
// reports its steps to gOnFileStep, and throwing this type from there ends a write in the middle,
// as a crash would. The hook is global and has to be taken away again before the next write that
// should succeed.
struct Crash {};

TEST(Files, AWriteThatStopsHalfWayLeavesTheOldFileOrTheNewOne) {
  const std::string path = testing::TempDir() + "brackmoor_files/settings.txt";
  for (const std::string stop : {"opened", "written", "renamed"}) {
    ASSERT_TRUE(WriteFileAtomically(path, "old"));
    // Static, so that a lambda that captures nothing can still read it.
    static std::string at;
    at = stop;
    gOnFileStep = [](const char* step) {
      if (step == at) throw Crash();
    };
    EXPECT_THROW(WriteFileAtomically(path, "new"), Crash);
    gOnFileStep = nullptr;
    // Only the renaming puts the new text in place; before it, readers must still find the old
    // one.
    EXPECT_EQ(ReadFile(path), stop == "renamed" ? "new" : "old") << stop;
  }
  // A device is no folder, so nothing can be made below it. A folder in turn can't be read as a
  // file.
  EXPECT_FALSE(WriteFileAtomically("/dev/full/x", "new"));
  EXPECT_FALSE(ReadFile(testing::TempDir()));
  std::filesystem::remove_all(testing::TempDir() + "brackmoor_files");
}

TEST(Files, AFolderOfOthersIsNotTaken) {
  constexpr uid_t kNobody = 65534;
  const std::string folder = testing::TempDir() + "brackmoor_claimed/own",
                    link = testing::TempDir() + "brackmoor_claimed/link";
  EXPECT_TRUE(ClaimFolder(folder + "/"));
  std::filesystem::permissions(folder, std::filesystem::perms::all);
  EXPECT_FALSE(ClaimFolder(folder)) << "anybody may write there";
  std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
  std::filesystem::create_directory_symlink(folder, link);
  // A link is accepted as long as the link and the folder behind it are both one's own.
  EXPECT_TRUE(ClaimFolder(link));
  if (getuid() == 0) {   // only root can give files away
    // lchown changes the link itself and not its target. The folder is still one's own here, so
    // the refusal comes from the link's owner alone, even with a slash at the end.
    ASSERT_EQ(lchown(link.c_str(), kNobody, kNobody), 0);
    EXPECT_FALSE(ClaimFolder(link + "/"));
    ASSERT_EQ(chown(folder.c_str(), kNobody, kNobody), 0);
    EXPECT_FALSE(ClaimFolder(folder));
    EXPECT_FALSE(ClaimFolder(folder + "/inside")) << "he can put another one in its place";
  }
  std::filesystem::remove_all(testing::TempDir() + "brackmoor_claimed");
}

TEST(Files, WorkersMayWriteTheSameFile) {
  const std::string path = testing::TempDir() + "brackmoor_poster";
  std::atomic<int> written = 0;
  {
    std::vector<std::jthread> workers;
    for (int i = 0; i < 4; ++i)
      workers.emplace_back([&] {
        // Adds one for each write that succeeds: 4 workers with 25 rounds make 100. The block
        // around the threads joins them before the sum is read.
        for (int round = 0; round < 25; ++round) written += WriteFileAtomically(path, "poster");
      });
  }
  EXPECT_EQ(written, 100);
  std::filesystem::remove(path);
}

TEST(Files, WhatLiesInTheWayIsNeitherFollowedNorKept) {
  const std::string folder = testing::TempDir() + "brackmoor_links/", diary = folder + "diary";
  ASSERT_TRUE(WriteFileAtomically(diary, "dear diary"));
  // The name under which a write prepares its text. If the link were followed, the diary would be
  // overwritten.
  std::filesystem::create_symlink(diary, folder + "settings.new");
  EXPECT_TRUE(WriteFileAtomically(folder + "settings", "new"));
  EXPECT_EQ(ReadFile(diary), "dear diary");
  std::ofstream(folder + "key.new") << "left by a crash, for all to read";
  // With true the file is for its owner only. A leftover that was merely reused would keep its
  // wider rights.
  EXPECT_TRUE(WriteFileAtomically(folder + "key", "new", true));
  EXPECT_EQ(std::filesystem::status(folder + "key").permissions(), std::filesystem::perms(0600));
  std::filesystem::remove_all(folder);
}
