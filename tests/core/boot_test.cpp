// The first steps of a run: what earlier versions left, and what a run that was stopped left.
#include "stages/boot.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "core/device/files.h"
#include "core/device/game_prefs.h"
#include "core/device/path_manager.h"
#include "core/game_manager.h"
#include "core/log_subsystem.h"
#include "core/text/StringMessageLoc.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/scene/scene_tree.h"
#include "net/session/network_reconnect.h"
#include "tables/StdCannonBall.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/packer.h"

namespace fs = std::filesystem;

// Starts and ends the client in a folder of its own and checks what the next start makes of the
// files it finds there. Boot and Quit play one run each. Crashes and stops happen in a forked
// child, so the parent keeps its own memory and sees just the files the child left. OneBall makes
// an archive with a single row, so a count of 1 shows that these rules were read and not the
// shipped ones.
static Files OneBall(std::int32_t id) { return PackTables({{"StdCannonBall", {{id, Cells(id)}}}}); }

namespace {
struct BootTest : testing::Test {
  BootTest() : mBefore(PersistentFolder()) {
    fs::remove_all(mFolder);
    ResetScene();
  }
  // The hooks are global and would outlive the test. The old folder is set again before this one
  // is deleted, so that nothing later writes into a folder that is gone.
  ~BootTest() override {
    ResetScene();
    CloseMetaData();
    gOnLog = nullptr;
    gOnFileStep = nullptr;
    gReconnectHooks = {};
    SetPersistentFolder(mBefore);
    fs::remove_all(mFolder);
  }
  void Boot() { UpdateStateEntrance::Start({.dataFolder = mFolder}); }
  // The scene is emptied after the quit, so that the next Boot in this process begins like a fresh
  // one.
  void Quit() {
    GameManager::OnApplicationQuit();
    ResetScene();
  }
  // Each folder gets a file, so that removing it means removing contents too. ResourceMD5.txt is
  // written anew each time: whether it is still there tells if old resources were found.
  void Make(std::initializer_list<const char*> folders) {
    for (const char* name : folders) {
      fs::create_directories(mFolder + name);
      WriteFileAtomically(mFolder + name + "/x", "x");
    }
    WriteFileAtomically(mFolder + "ResourceMD5.txt", "x");
  }
  // Names without "Resources" in them, such as "precious", are not listed.
  std::string Left() const {
    std::string names;
    for (const std::string& name : GameUtil::FoldersIn(mFolder))
      if (name.find("Resources") != name.npos) names += name + " ";
    return names;
  }
  const std::string mFolder = testing::TempDir() + "brackmoor_boot_" + std::to_string(getpid()) + "/", mBefore;
};
}

TEST_F(BootTest, OldResourcesGoFromTheClientsOwnFolder) {
  // This run makes the folder the client's own. The next test fills its folder before the first
  // run, and there names without a number are kept.
  Boot();
  Quit();
  Make({"Resources1200010.1.1"});
  Boot();
  Quit();
  EXPECT_TRUE(fs::exists(mFolder + "ResourceMD5.txt")) << "nothing was old";
  Make({"Resources1100000.1.1", "OldResources"});
  fs::create_directories(mFolder + "precious");
  WriteFileAtomically(mFolder + "precious/x", "x");
  // One link has a name that is to go, the other lies inside a folder that is to go. Removing
  // either must not reach the file in "precious".
  fs::create_directory_symlink(mFolder + "precious", mFolder + "LinkedResources");
  fs::create_directory_symlink(mFolder + "precious", mFolder + "OldResources/link");
  Boot();
  Quit();
  EXPECT_EQ(Left(), "Resources1200010.1.1 ");
  EXPECT_FALSE(fs::exists(mFolder + "ResourceMD5.txt"));
  EXPECT_TRUE(fs::exists(mFolder + "precious/x")) << "links are not followed";
}

TEST_F(BootTest, AFolderOfSomebodyElseKeepsItsOwn) {
  Make({"MyResources", "Resources", "Resources1100000.1.1"});
  Boot();
  Quit();
  // The second run finds a folder the client has already used, and must still spare what was there
  // before it.
  Boot();
  Quit();
  EXPECT_EQ(Left(), "MyResources Resources ");
}

// Each call puts 1000 ints, about 4000 bytes, on the stack, so 8 MiB are used up after some two
// thousand calls. The addition after the inner call keeps its frame alive.
static int Dive(const volatile int* above) {
  volatile int here[1000] = {*above + 1};
  return here[0] < 0 ? 0 : Dive(here) + here[0];
}
TEST_F(BootTest, ACrashDeepInARecursionLeavesItsLine) {
  const pid_t child = fork();
  if (child == 0) {
    Boot();
    const int top = 0;
    _exit(Dive(&top) == 0);
  }
  int status = 0;
  waitpid(child, &status, 0);
  // The child must die of the signal and not exit with a code, though its line is already in the
  // log. With the stack used up, whatever writes that line needs a stack of its own.
  EXPECT_TRUE(WIFSIGNALED(status));
  const std::string log = ReadFile(mFolder + "log.txt").value_or("");
  EXPECT_NE(log.find("\nended by signal 11\nbuild "), log.npos) << log;
}

// What a run writes: the settings, the log, the language and the rules.
static void WriteAll() {
  // Server 1 becomes 2, and the rules change from ball 1 to ball 2. After a stop either the old or
  // the new state is right, but a mixture would show as two balls.
  GamePrefs::SetIntValue(PrefsType_Last_ServerID, 2);
  GamePrefs::SaveGamePrefs();
  LogSubsystem::WriteLOG("a fault");
  StringMessageLoc::LangType = Language_English;
  StringMessageLoc::ReloadLanguageByte();
  WriteArchive(MetaDataSerializer::GetHotUpdateMetaDataPath(), OneBall(2));
  OpenMetaData();
}

// In a process of its own, which ends for good at that step. False: there are no more steps.
static bool StopAt(int step, const std::function<void()>& run) {
  // Static, because the hook is a plain function pointer and its lambda can't capture anything.
  static int left;
  left = step;
  const pid_t child = fork();
  if (child == 0) {
    gOnFileStep = [](const char*) {
      // With step 2 the hook lets two steps pass and ends the process at the third. _exit runs no
      // destructors and flushes no streams, as in a sudden stop.
      if (left-- == 0) _exit(7);
    };
    _exit(Guard("a run", run) ? 0 : 1);
  }
  int status = 0;
  waitpid(child, &status, 0);
  // 7 means stopped and 0 means finished; 1 is a run that failed by itself, and a signal is a
  // crash.
  EXPECT_TRUE(WIFEXITED(status) && WEXITSTATUS(status) != 1) << "step " << step;
  return WEXITSTATUS(status) == 7;
}

TEST_F(BootTest, AStopAtAnyStepCostsAtMostTheLastChange) {
  SetPersistentFolder(mFolder);
  int step = 0;
  for (bool isStopped = true; isStopped && step < 100; ++step) {
    WriteArchive(MetaDataSerializer::GetHotUpdateMetaDataPath(), OneBall(1));   // few rules, for speed
    Boot();
    GamePrefs::SetIntValue(PrefsType_FPS, 60);
    GamePrefs::SetIntValue(PrefsType_Last_ServerID, 1);
    Quit();
    // Without this file the run to be stopped has to unpack the English texts again, which adds
    // steps to stop at.
    fs::remove(StringMessageLoc::GetLanguageDataPath(Language_English));
    isStopped = StopAt(step, [&] {
      Boot();
      WriteAll();
    });
    Boot();
    // The defaults -1 and 30 differ from the stored values, so lost settings can't pass for kept
    // ones.
    const int server = GamePrefs::GetIntValue(PrefsType_Last_ServerID, -1);
    EXPECT_TRUE(server == 1 || server == 2) << "step " << step;
    EXPECT_EQ(GamePrefs::GetIntValue(PrefsType_FPS, 30), 60) << "step " << step;
    EXPECT_EQ(Localise("ID_OK"), "确定") << "step " << step;
    EXPECT_EQ(GetMetaDataMap<StdCannonBall>().Count(), 1u) << "step " << step;
    Quit();
  }
  // If the hook were never called, the first run would finish and the loop would end with step at
  // 1, having tested nothing.
  EXPECT_GT(step, 15);
}

TEST_F(BootTest, AFirstRunThatWasStoppedIsFinishedByTheNext) {
  for (int step = 1; StopAt(step, [&] { Boot(); }); step += 3) {   // in each file once
    Boot();
    EXPECT_EQ(Localise("ID_OK"), "确定") << step;
    // No archive was downloaded here, so the count is that of the shipped rules.
    EXPECT_EQ(GetMetaDataMap<StdWarship>().Count(), 107u) << step;
    Quit();
    fs::remove_all(mFolder);
  }
}
