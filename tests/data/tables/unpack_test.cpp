// What was packed comes out again.
#include "data/tables/unpack.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/device/files.h"

TEST(Archives, HoldWhatAFolderHeld) {
  const std::string root = testing::TempDir() + "archives/", folder = root + "in", archive = root + "a.zip";
  std::filesystem::remove_all(root);
  std::filesystem::create_directories(folder + "/below");
  // Each file contains its own path, so a mix-up of names and contents shows.
  for (const std::string name : {"a.txt", "a.txt.meta", "below/ü.txt"}) WriteFileAtomically(folder + "/" + name, name);

  ASSERT_TRUE(Pack(folder, archive));
  // In a zip the content directly follows the name only if it is stored without compression and
  // without an extra field.
  EXPECT_NE(ReadFile(archive)->find("below/ü.txtbelow/ü.txt"), std::string::npos) << "a name, then its plain content";
  ASSERT_TRUE(Unpack(archive, root + "out"));
  EXPECT_EQ(ReadFile(root + "out/a.txt"), "a.txt");
  EXPECT_EQ(ReadFile(root + "out/below/ü.txt"), "below/ü.txt");
  EXPECT_FALSE(std::filesystem::exists(root + "out/a.txt.meta"));

  // With false the folders below are left out.
  ASSERT_TRUE(Pack(folder, archive, false));   // replaces the other one
  ASSERT_TRUE(Unpack(archive, root + "flat"));
  EXPECT_FALSE(std::filesystem::exists(root + "flat/below"));
  // A single file is packed under its bare name, without the folder it lay in.
  ASSERT_TRUE(Pack(folder + "/below/ü.txt", archive));
  ASSERT_TRUE(Unpack(archive, root + "one"));
  EXPECT_EQ(ReadFile(root + "one/ü.txt"), "below/ü.txt");
  EXPECT_FALSE(Pack(root + "nothing", archive));
}

TEST(Archives, FromWindowsHaveTheirFoldersToo) {
  const std::string root = testing::TempDir() + "windows_archives/", archive = root + "a.zip";
  std::filesystem::remove_all(root);
  std::filesystem::create_directories(root);
  // On Linux a backslash is a plain character in a file name, so this makes archives with names
  // like those from Windows. The target lies one level deeper than root/out, so a name that climbs
  // up by one would land in root/out, where the last check looks.
  const auto unpacks = [&](const std::string& name) {
    return WriteFileAtomically(root + name, "text") && Pack(root + name, archive) && Unpack(archive, root + "out/in");
  };
  EXPECT_TRUE(unpacks("one\\two\\c.txt"));
  EXPECT_EQ(ReadFile(root + "out/in/one/two/c.txt"), "text");
  EXPECT_FALSE(unpacks("..\\c.txt"));
  EXPECT_FALSE(std::filesystem::exists(root + "out/c.txt"));
}
