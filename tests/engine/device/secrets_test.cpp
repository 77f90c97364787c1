// What opens a player's accounts is there at the next start, whatever happens to the files and to the program.
#include "engine/device/secrets.h"

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "engine/device/file_lock.h"
#include "engine/device/files.h"
#include "tests/fixtures/full_disk.h"
namespace fs = std::filesystem;

namespace {
// Gives each test an empty folder and the means to play several clients in it. The folder's name
// is declared last but is ready in the constructor's body, since members are initialised before
// that runs.
struct SecretsTest : testing::Test {
  SecretsTest() { fs::remove_all(mFolder); }
  ~SecretsTest() override { fs::remove_all(mFolder); }

  // Reads everything from the disk again, as a program does at its start.
  Secrets Opened() const {
    Secrets secrets;
    secrets.Open(mFolder);
    return secrets;
  }
  // Gives the guest that is kept, or the made one if there is none, so the result tells who came
  // first.
  static std::string Guest(Secrets secrets, const std::string& made = "new") {
    return secrets.GetOrMake("guest", [&] { return made; });
  }
  // Another client, which writes down whom it took for its guest.
  pid_t Start(const std::string& name, int stopAfter = -1) const {
    // The parent returns with the child's number. The child goes on below and must leave through
    // _exit, or it would run the remaining tests a second time.
    const pid_t child = fork();
    if (child != 0) return child;
    static int left;
    left = stopAfter;
    gOnFileStep = [](const char*) {
      // Counts down the steps of writing: with 0 the client ends at the first one, while -1 never
      // meets zero and lets it finish. _exit runs no destructors, much like being killed, and 7
      // tells this end from the others.
      if (left-- == 0) _exit(7);
    };
    const std::string guest = Guest(Opened(), name);
    // The note for the test is no part of what is being stopped.
    gOnFileStep = nullptr;
    _exit(WriteFileAtomically(mFolder + "/seen-by-" + name, guest) ? 0 : 1);
  }
  static int Ended(pid_t client) {
    int status = 0;
    waitpid(client, &status, 0);
    return WEXITSTATUS(status);
  }
  // Turns over a single bit in the middle and leaves the length as it was. The file has to exist.
  void Damage(const std::string& name) const {
    std::string bytes = ReadFile(mFolder + name).value();
    bytes[bytes.size() / 2] ^= 1;
    ASSERT_TRUE(WriteFileAtomically(mFolder + name, bytes));
  }
  const std::string mFolder = testing::TempDir() + "brackmoor_secrets";
};
}

TEST_F(SecretsTest, ClientsThatStartAtOnceHaveOneGuest) {
  for (int round = 0; round < 20; ++round) {
    fs::remove_all(mFolder);
    std::vector<pid_t> clients;
    // All are started before the first is waited for, so that they really compete. Each would make
    // a guest of its own name, and so a disagreement shows.
    for (const char* name : {"a", "b", "c"}) clients.push_back(Start(name));
    for (const pid_t client : clients) ASSERT_EQ(Ended(client), 0);
    const std::string guest = Guest(Opened());
    for (const std::string name : {"a", "b", "c"}) EXPECT_EQ(ReadFile(mFolder + "/seen-by-" + name), guest);
  }
}

TEST_F(SecretsTest, AClientThatIsKilledAtAnyStepLeavesTheGuestThatItHad) {
  int stopped = 7;
  // Stops the client one step later each time, until it gets through and ends with 0. The 100 only
  // keeps a failure from running for ever.
  for (int step = 0; stopped == 7 && step < 100; ++step) {
    fs::remove_all(mFolder);
    stopped = Ended(Start("first", step));
    const std::string guest = Guest(Opened());
    // A new guest is right only if the client was stopped before its own was kept.
    EXPECT_TRUE(guest == "first" || (guest == "new" && stopped == 7)) << "step " << step;
    // Whoever was given at this start must also be there at the next.
    EXPECT_EQ(Guest(Opened(), "newer"), guest) << "step " << step;
  }
  EXPECT_EQ(stopped, 0);
}

TEST_F(SecretsTest, EachChangesOnlyWhatItNames) {
  Secrets one = Opened(), other = Opened();
  EXPECT_TRUE(one.Set("password", "open sesame"));
  EXPECT_TRUE(other.Set("guest", "g"));
  EXPECT_TRUE(other.Set("password", "open door"));
  // This client read nothing of the other's changes. It has to remove the guest from the file
  // without writing its own older password back.
  EXPECT_TRUE(one.Remove("guest"));
  EXPECT_EQ(one.Get("password"), "open sesame") << "he plays on as who he is";
  EXPECT_EQ(Opened().Get("password"), "open door");
  EXPECT_FALSE(Opened().Get("guest"));
}

TEST_F(SecretsTest, OneDamagedFileCostsNothing) {
  // Four files, each damaged once and lost once. Opening must find the secret through the other
  // copy and make both pairs equal again, so that the next damage is survived too.
  for (const char* name : {"/secrets.bin", "/secrets.key", "/secrets.bin.copy", "/secrets.key.copy"})
    for (const bool isLost : {false, true}) {
      Opened().Set("guest", "old");
      if (isLost)
        fs::remove(mFolder + name);
      else
        Damage(name);
      EXPECT_EQ(Opened().Get("guest"), "old") << name;
      EXPECT_EQ(ReadFile(mFolder + "/secrets.bin"), ReadFile(mFolder + "/secrets.bin.copy")) << name;
      EXPECT_EQ(ReadFile(mFolder + "/secrets.key"), ReadFile(mFolder + "/secrets.key.copy")) << name;
    }
  Secrets secrets = Opened();
  secrets.Remove("guest");
  // Now only the copy can be read, so removing must have reached that as well.
  Damage("/secrets.bin");
  EXPECT_FALSE(Opened().Get("guest")) << "what was removed doesn't come back";
}

TEST_F(SecretsTest, WhatCantBeReadIsPutAside) {
  Opened().Set("guest", "old");
  Damage("/secrets.bin");
  Damage("/secrets.bin.copy");
  // Read before anything is opened, because what is put aside must be these very bytes, with the
  // key that belongs to them.
  const auto file = ReadFile(mFolder + "/secrets.bin"), key = ReadFile(mFolder + "/secrets.key");
  Secrets secrets = Opened();
  EXPECT_TRUE(secrets.HasLost());
  EXPECT_TRUE(secrets.Set("guest", "new"));
  EXPECT_EQ(ReadFile(mFolder + "/secrets.bin.damaged"), file);
  EXPECT_EQ(ReadFile(mFolder + "/secrets.key.damaged"), key);
  EXPECT_EQ(Opened().Get("guest"), "new");
  // The loss is remembered on the disk and outlasts both a new start and a new guest, until
  // ForgetLoss.
  EXPECT_TRUE(Opened().HasLost()) << "until he has read it";
  secrets.ForgetLoss();
  EXPECT_FALSE(Opened().HasLost());
  fs::remove_all(mFolder);
  EXPECT_TRUE(secrets.Save());
  EXPECT_EQ(Opened().Get("guest"), "new") << "who still knows it writes it anew";
}

TEST_F(SecretsTest, WhatAFullDiskRefusesIsWrittenLater) {
  Secrets secrets = Opened();
  {
    // The disk is full as long as this object lives.
    const FullDisk full;
    EXPECT_EQ(Guest(secrets, "mine"), "mine");
    EXPECT_FALSE(secrets.Set("guest", "mine"));
    // The secret can be used but isn't on the disk yet; Save does that once there is room.
    EXPECT_FALSE(secrets.IsKept("guest"));
  }
  EXPECT_TRUE(secrets.Save());
  EXPECT_TRUE(secrets.IsKept("guest"));
  EXPECT_EQ(Opened().Get("guest"), "mine");
}

TEST_F(SecretsTest, AFrozenClientStopsNobody) {
  Opened().Set("guest", "mine");
  Secrets secrets;
  {
    // Stands for a client that holds the lock and never lets go. Reading has to work without the
    // lock, while writing needs it and gives up.
    const FileLock frozen(mFolder + "/secrets.lock");
    // Shortens the wait for the lock and keeps the old value, which is put back below.
    const float patience = std::exchange(gLockPatience, 0.2f);
    secrets.Open(mFolder);
    EXPECT_TRUE(secrets.IsKept("guest")) << "he plays on as who he is";
    EXPECT_FALSE(secrets.Set("password", "open sesame"));
    gLockPatience = patience;
  }
  // The refused password was remembered, so it is written as soon as the lock is free.
  EXPECT_TRUE(secrets.Save());
  EXPECT_EQ(Opened().Get("password"), "open sesame");
}
