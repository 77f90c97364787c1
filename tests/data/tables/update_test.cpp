// New rules arrive whole or not at all.
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <sys/resource.h>
#include <sys/stat.h>

#include <csignal>
#include <fstream>
#include <thread>

#include "data/tables/meta_data.h"
#include "data/tables/unpack.h"
#include "tables/StdCannonBall.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/packer.h"

namespace fs = std::filesystem;

static Files OneBall(std::int32_t id) { return PackTables({{"StdCannonBall", {{id, Cells(id)}}}}); }
static bool HasBall(std::int32_t id) { return bool(FindMetaData<StdCannonBall>(id)); }

TEST(Update, TheDownloadWinsOverTheShippedRules) {
  Device device;
  // The folder with a version in its name is cleared away by OpenMetaData, while saves beside it
  // has to stay.
  fs::create_directories(device.folder + "3.9.0_DABASE/data0");
  fs::create_directories(device.folder + "saves");
  OpenMetaData();
  EXPECT_EQ(GetMetaDataMap<StdWarship>().Count(), 107u);
  EXPECT_FALSE(fs::exists(device.folder + "3.9.0_DABASE"));
  EXPECT_TRUE(fs::exists(device.folder + "saves"));

  const std::string rows = MetaDataSerializer::GetDestMetaDataRoot() + "Brackmoor.bytes";
  // The same time after the second OpenMetaData shows that nothing was unpacked again.
  const auto unpacked = fs::last_write_time(rows);
  OpenMetaData();
  EXPECT_EQ(fs::last_write_time(rows), unpacked);

  device.Download(OneBall(5));
  OpenMetaData();
  EXPECT_TRUE(HasBall(5));
  // Beside the tables lies the digest of the archive they came from, behind a byte order mark.
  EXPECT_EQ(ReadFile(MetaDataSerializer::GetDestMetaDataRoot() + "MetaDataMd5.bytes"),
            "\uFEFF" + Md5OfFile(MetaDataSerializer::GetHotUpdateMetaDataPath()));

  fs::remove(MetaDataSerializer::GetHotUpdateMetaDataPath());
  OpenMetaData();
  EXPECT_EQ(GetMetaDataMap<StdWarship>().Count(), 107u);
}

TEST(Update, NobodyReplacesTheRulesWhileTheirTablesAreRead) {
  Device device;
  device.Download(OneBall(1));
  OpenMetaData();
  const std::string index = MetaDataSerializer::GetDestMetaDataRoot() + "StdCannonBall.bytes", bytes = *ReadFile(index);
  fs::remove(index);
  // Opening a pipe waits for the other end, so OpenMetaData is held in the middle of reading until
  // the thread lets it go on.
  mkfifo(index.c_str(), 0600);   // whoever reads it has to wait
  bool isLocked = false;
  std::thread other([&] {
    // This returns once the reader has opened its end, so the lock is tried while the tables are
    // being read.
    std::ofstream reader(index, std::ios::binary);
    // A flock belongs to the open file, not to the process, so a second open meets the lock as
    // another client would. LOCK_NB makes it fail at once instead of waiting.
    const int lock = open((device.folder + kDataVersion + "/lock").c_str(), O_RDWR);
    isLocked = flock(lock, LOCK_EX | LOCK_NB) != 0;
    close(lock);
    // The bytes come only after the lock was tried; the stream then closes and the reader finds
    // the end.
    reader << bytes;
  });
  OpenMetaData();
  other.join();
  EXPECT_TRUE(isLocked);
  EXPECT_TRUE(HasBall(1));
}

TEST(Update, ADamagedArchiveLeavesTheRulesInUse) {
  Device device;
  device.Download(OneBall(1));
  OpenMetaData();
  device.Download(OneBall(2));
  const std::string path = MetaDataSerializer::GetHotUpdateMetaDataPath(), whole = *ReadFile(path);
  std::string changed = whole;
  changed[46] ^= 1;
  Files lying = OneBall(2);
  // This archive is intact in itself, but its index promises 1000 rows and holds none.
  lying["StdCannonBall.bytes"] = Cell(1000);
  WriteArchive(path + "2", lying);
  for (const std::string& damaged :
       {whole.substr(0, whole.size() - 30), std::string("no archive"), changed, *ReadFile(path + "2")}) {
    // Each damaged download takes the place of the one before, while the rules with ball 1 have to
    // stay in use.
    ASSERT_TRUE(WriteFileAtomically(path, damaged));
    OpenMetaData();
    EXPECT_TRUE(HasBall(1));
  }
}

TEST(Update, AStopAtAnyStepOrAFullDiskLeavesWholeRules) {
  // Thrown out of the file step to leave OpenMetaData right there. Unlike a real kill it still
  // runs destructors on the way.
  struct Killed {};
  for (const std::string stop : {"opened", "written", "renamed", "new rules unpacked", "old rules moved away"}) {
    Device device;
    device.Download(OneBall(1));
    OpenMetaData();
    device.Download(OneBall(2));
    static std::string at;
    at = stop;
    gOnFileStep = [](const char* step) {
      if (step == at) throw Killed();
    };
    EXPECT_THROW(OpenMetaData(), Killed);
    gOnFileStep = nullptr;
    // With a damaged download the rules can't come from there, so they must be found among what
    // the stop left on disk, old or new.
    ASSERT_TRUE(WriteFileAtomically(MetaDataSerializer::GetHotUpdateMetaDataPath(), "damaged: what is there must do"));
    OpenMetaData();
    EXPECT_TRUE(HasBall(1) || HasBall(2)) << stop;
  }

  Device device;
  device.Download(OneBall(1));
  OpenMetaData();
  // This row alone is longer than the limit of 50,000 bytes set below, so unpacking must fail on
  // the way.
  device.Download(PackTables({{"StdCannonBall", {{2, Cells(2, std::string(100'000, 'x'))}}}}));
  // Going over the limit would otherwise end the process; with the signal ignored the write just
  // fails, as on a full disk. The hard limit stays open so that the soft one can be raised again.
  std::signal(SIGXFSZ, SIG_IGN);
  const rlimit full{50'000, RLIM_INFINITY}, free{RLIM_INFINITY, RLIM_INFINITY};
  setrlimit(RLIMIT_FSIZE, &full);
  OpenMetaData();
  setrlimit(RLIMIT_FSIZE, &free);
  EXPECT_TRUE(HasBall(1));
  // A failed update isn't given up: with room again the same download gets in.
  OpenMetaData();
  EXPECT_TRUE(HasBall(2));
}

TEST(Update, AnArchiveThatLeadsOutsideItsFolderIsRefused) {
  Device device;
  device.Download(OneBall(1));
  OpenMetaData();
  for (const char* name : {"../../../out", "/tmp/brackmoor_out", "a/../../../../out", "..\\..\\out", "C:/out"}) {
    Files files = OneBall(2);
    files[name] = "x";
    device.Download(files);
    OpenMetaData();
    EXPECT_TRUE(HasBall(1)) << name;
  }
  EXPECT_FALSE(fs::exists("/tmp/brackmoor_out"));
  // The search starts one level above the device's folder and looks at whole paths, so no folder
  // on the way there may have these letters in its name.
  for (const auto& entry : fs::recursive_directory_iterator(device.folder + ".."))
    EXPECT_EQ(entry.path().string().find("out"), std::string::npos) << entry.path();
}

TEST(Update, DamagedFilesAreUnpackedOnceMore) {
  Device device;
  device.Download(OneBall(1));
  OpenMetaData();
  // The download is still the same, so only reading the index can show the damage.
  ASSERT_TRUE(WriteFileAtomically(MetaDataSerializer::GetDestMetaDataRoot() + "StdCannonBall.bytes", "?"));
  OpenMetaData();
  EXPECT_TRUE(HasBall(1));
}

TEST(Update, AnotherClientsUpdateDoesNotMixWithTheRulesInUse) {
  Device device;
  device.Download(OneBall(1));
  OpenMetaData();
  // No OpenMetaData follows, so the row must come from the file as it was when the rules were
  // opened.
  ASSERT_TRUE(WriteFileAtomically(MetaDataSerializer::GetDestMetaDataRoot() + "Brackmoor.bytes", ""));
  EXPECT_TRUE(HasBall(1));
}
