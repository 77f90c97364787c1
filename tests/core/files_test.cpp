// What the client keeps on disk, and what a damaged or hostile file does to it.
#include "core/device/files.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "core/device/game_prefs.h"
#include "core/device/path_manager.h"
#include "engine/device/files.h"
#include "engine/device/secrets.h"
#include "engine/lang.h"

namespace {
// Writes settings, sealed texts, packed data and plain files and reads them back, whole or
// damaged. Tests that touch the disk use a folder named after the process, which the fixture makes
// the persistent one. The settings are static, so after the old folder is set again they are
// loaded from it; in the other order the test's values would stay in memory.
struct FilesTest : testing::Test {
  FilesTest() : mBefore(PersistentFolder()) { SetPersistentFolder(mFolder); }
  ~FilesTest() override {
    SetPersistentFolder(mBefore);
    GamePrefs::LoadGamePrefs();
    std::filesystem::remove_all(mFolder);
  }
  const std::string mFolder = testing::TempDir() + "brackmoor_core_" + std::to_string(getpid()) + "/", mBefore;
};
}

TEST_F(FilesTest, PreferencesOutlastTheProgram) {
  GamePrefs::LoadGamePrefs();
  EXPECT_EQ(GamePrefs::GetIntValue(PrefsType_Last_ServerID, -1), -1);
  // Asking for a number stores the default: -1 is kept, saved and found after the reload, whatever
  // default comes later. A string's default is not stored, as UserName shows.
  EXPECT_EQ(GamePrefs::GetIntValue(PrefsType_Last_ServerID, 5), -1) << "the first default holds";
  EXPECT_EQ(GamePrefs::GetStringValue(PrefsType_UserName, "x"), "x");
  EXPECT_FALSE(GamePrefs::HasPrefsType(PrefsType_UserName));
  // The empty entry in the middle must survive saving, or "b" would move up.
  GamePrefs::SetArrayString(PrefsType_NPGuide, {"a", "", "b"});
  GamePrefs::SetFloatValue(PrefsType_GameCameraSpeed, 0.25f);
  GamePrefs::SetStringValue(PrefsType_Password, "open sesame");
  GamePrefs::SaveGamePrefs();

  GamePrefs::LoadGamePrefs();
  EXPECT_EQ(GamePrefs::GetIntValue(PrefsType_Last_ServerID, 5), -1);
  EXPECT_EQ(GamePrefs::GetArrayString(PrefsType_NPGuide), (List<std::string>{"a", "", "b"}));
  EXPECT_EQ(GamePrefs::GetFloatValue(PrefsType_GameCameraSpeed, 1), 0.25f);
  EXPECT_EQ(GamePrefs::GetStringValue(PrefsType_Password), "open sesame");
  // The password can be read back, but its words stand in no file of the folder, and the key file
  // is open to its owner alone.
  for (const auto& file : std::filesystem::directory_iterator(mFolder))
    EXPECT_EQ(ReadFile(file.path())->find("sesame"), std::string::npos) << file.path();
  EXPECT_EQ(std::filesystem::status(mFolder + "secrets.key").permissions(), std::filesystem::perms(0600));
}

TEST_F(FilesTest, APlainPasswordOfAnEarlierVersionIsMoved) {
  WriteFileAtomically(mFolder + "preferences.json", R"({"PrefsType_Password": "old"})");
  GamePrefs::LoadGamePrefs();
  EXPECT_EQ(GamePrefs::GetStringValue(PrefsType_Password), "old");
  // The plain password is read first and leaves the file at the next save.
  GamePrefs::SaveGamePrefs();
  EXPECT_EQ(ReadFile(mFolder + "preferences.json")->find("old"), std::string::npos);
}

TEST(Secrets, OneChangedByteIsNoticed) {
  const std::string key(32, 'k');
  std::string sealed = Encrypt(key, "text");
  EXPECT_EQ(Decrypt(key, sealed), "text");
  // A wrong key, a changed bit and a text too short to be sealed give an empty result, not wrong
  // text.
  EXPECT_FALSE(Decrypt(std::string(32, 'x'), sealed));
  sealed[14] ^= 1;
  EXPECT_FALSE(Decrypt(key, sealed));
  EXPECT_FALSE(Decrypt(key, "short"));
}

TEST_F(FilesTest, GzipKnowsItsOwnAndRefusesTheDamaged) {
  std::string text;
  for (int i = 0; i < 100000; ++i) text += char(i * i >> 7);
  for (const std::string& one : {std::string(), std::string("a"), text})
    EXPECT_EQ(GameUtil::GUnzipMemory(GameUtil::GZipMemory(one)), one);
  // What isn't gzip comes back as it is, but gzip that breaks off gives no result, so callers can
  // tell the two apart.
  EXPECT_EQ(GameUtil::GUnzipMemory("abc"), "abc");
  const std::string packed = GameUtil::GZipMemory(text);
  EXPECT_FALSE(GameUtil::GUnzipMemory(packed.substr(0, packed.size() / 2)));
}

TEST_F(FilesTest, DigestsAndNames) {
  EXPECT_EQ(GameUtil::GetMd5Hash(""), "D41D8CD98F00B204E9800998ECF8427E");
  // The missing folder "a" is made on the way. False writes the file anew and true appends, which
  // leaves "xy".
  GameUtil::SaveStringToFile(mFolder + "a/b.txt", "x", false);
  GameUtil::SaveStringToFile(mFolder + "a/b.txt", "y", true);
  std::filesystem::create_symlink(mFolder + "a/b.txt", mFolder + "a/log.txt");
  EXPECT_FALSE(GameUtil::SaveStringToFile(mFolder + "a/log.txt", "z", true)) << "it may be anybody's";
  // Quotation marks round a path are taken off before the file is opened.
  EXPECT_EQ(GameUtil::GetFileMd5Hash("\"" + mFolder + "a/b.txt\""), GameUtil::GetMd5Hash("xy"));
  EXPECT_EQ(GameUtil::SafeFileName("role_12-a"), "role_12-a");
  // A name with other characters is replaced by one of fixed length, so it can't lead out of its
  // folder.
  EXPECT_EQ(GameUtil::SafeFileName("../x").size(), 32u);
  EXPECT_EQ(PathManager::GetShipWeaponPath("b52"), "Models/Ships/Weapons/b52/b52");
  EXPECT_EQ(PathManager::GetCoinIconPath(3), "Gui/Icons/WebshopIcons/shangchnegdaibi_3");
}
