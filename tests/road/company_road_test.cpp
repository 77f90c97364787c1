// Three captains of one fleet, each with the program itself, touch whatever there is, while she gets other names,
// members and officers, and days pass. In the end each one's purse is what the servers hold. By hand:
//   SEED=3 build/dev/tests/road_test --gtest_also_run_disabled_tests --gtest_filter='Company*'   (LOGS=folder keeps
//   logs)
#include <gtest/gtest.h>

#include <fstream>
#include <random>
#include <thread>

#include "engine/lang/parse.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tests/road/player.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_CLIENT_FLEET;

namespace {
// Lets three clients wander at random in one fleet while Disturb() upsets their lines, the clock
// and the fleet, then checks the purse that each one prints at the end. The programs start one by
// one, each after the one before has its role, so the index of a player is also that of his role.
// The main loop polls their outputs, hands each finished purse to Compare(), and stirs things up
// only until the first one is done.
constexpr const char* kRoles[] = {"1000042", "1001042", "1002042"};   // in the order of their first logins

struct Company : testing::Test {
  Company() {
    gOnLog = [](const LogLine&) {};
  }
  ~Company() override { gOnLog = nullptr; }
  bool IsThere(const char* role) {
    bool isThere = false;
    servers.Act(role, [&](Room& room) { isThere = room.isThere(); });
    return isThere;
  }
  // Two of the six cases hit the lines or the clock. The other four concern one captain: if he has
  // no fleet he is taken into this one whichever case was drawn, and a member is left in peace
  // when the case is 5.
  void Disturb() {
    const char* role = kRoles[mRandom() % 3];
    const unsigned what = mRandom() % 6;
    if (what == 0) return servers.Fault("lobby", mRandom() % 2 ? "cut" : "lose", 0);
    if (what == 1) return servers.Do(mRandom() % 2 ? "clock tomorrow" : "clock 3 weeks");
    servers.Act(role, [&](Room& room) {
      // The fleet is reached through the first captain's room, whoever was drawn.
      Room first = room.To(kRoles[0]), fleet = first.To("fleet-7");
      const auto self = MemberOf(fleet, room.role);
      if (!self && !IsInFleet(room)) return TakeIn(fleet, CardOf(room));
      // He is in another fleet, which is not touched.
      if (!self) return;
      if (what == 2) {
        // The new name is stored and announced in one expression, so both are the same. The cup
        // and the seas are then given it as well.
        TellFleet(fleet, SM_UPDATE_FLEET_NAME, {.name = InfoOf(fleet).name = Format("F{0}", mRandom() % 900)});
        NameInCup(fleet);
        return NameAtSeas(fleet);
      }
      if (what == 3) self->job = EFleetJob(1 + mRandom() % 3);
      if (what == 4 && self->job != EFleetJob_Captain) (*FindAnswer(CM_QUIT_FLEET))(room, "");
    });
  }
  // "item 1001: 3" loses its colon and splits into item, 1001 and 3; the word before the number
  // decides whether items or money are looked up. The leading "purse" is a single word and is
  // passed over.
  void Compare(const char* role, const std::string& purse) {   // fuel (0) comes back by itself
    servers.Act(role, [&](Room& room) {
      for (const std::string& entry : Split(std::string(Trim(purse)), ", ")) {
        const auto words = Split(Replace(entry, ":", ""), " ");
        if (words.size() != 3 || words[1] == "0") continue;
        const auto kind = ParseOrZero<std::uint32_t>(words[1]), held = ParseOrZero<std::uint32_t>(words[2]);
        EXPECT_EQ(held, words[0] == "item" ? HeldOf(room, kind) : AmountOf(room, kind)) << role << " " << entry;
      }
    });
  }
  Standin servers{Changed("match\n  seconds 30\n")};
  const std::uint32_t seed = std::getenv("SEED") ? ParseStrict<std::uint32_t>(std::getenv("SEED")) : 1u;
  double next = 0;   // disturbance

 private:
  // Members are set up in the order of their declaration, so this has to stay below seed.
  std::mt19937 mRandom{seed};
};
}

TEST_F(Company, DISABLED_OfAFleetSpendsAnEvening) {
  List<std::unique_ptr<PlayerProgram>> players;
  for (std::size_t i = 0; i < std::size(kRoles); ++i) {
    // SEED=3 gives the wanderers 30, 31 and 32, so neighbouring seeds share none of them.
    players.push_back(std::make_unique<PlayerProgram>(
        servers, "wait-for QuickLoginButton 60\nwait 3\nclick QuickLoginButton\nwait-for MainFrame 90\nwait 5\n" +
                     Format("wander 1500 {0}\nwait 8\npurse\nwait 5\n", seed * 10 + i)));
    ASSERT_TRUE(Until([&] { return IsThere(kRoles[i]); }, 90)) << players[i]->Log();
  }
  // Takes the last purse in the output, and nothing while the output does not end with a newline,
  // so that a half-written line is not compared.
  const auto purseOf = [&](std::size_t i) {
    const std::string output = players[i]->Output();
    const std::size_t purse = output.rfind("purse,");
    return purse == output.npos || output.back() != '\n' ? "" : output.substr(purse);
  };
  List<bool> isDone(players.size());
  while (std::ranges::count(isDone, false)) {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    for (std::size_t i = 0; i < players.size(); ++i)
      if (const std::string purse = purseOf(i); !isDone[i] && (!purse.empty() || !players[i]->IsRunning())) {
        // A program is done when it has printed its purse or has stopped running; without a purse
        // the check below fails and shows the end of its log.
        isDone[i] = true;
        constexpr std::size_t kLastWords = 3000;
        const std::string log = players[i]->Log();
        EXPECT_FALSE(purse.empty()) << log.substr(log.size() - std::min(log.size(), kLastWords));
        Compare(kRoles[i], purse);
      }
    // At most one disturbance in four seconds, and none once a purse has been read, so that the
    // others can finish undisturbed.
    if (std::ranges::count(isDone, true) == 0 && Seconds() > next) {
      next = Seconds() + 4;
      Disturb();
    }
  }
  for (std::size_t i = 0; i < players.size(); ++i) {
    if (const char* logs = std::getenv("LOGS"))
      std::ofstream(Format("{0}/client{1}.txt", logs, i)) << players[i]->Log();
    std::printf("%s\n", Split(players[i]->Output(), "\n")[0].c_str());
    for (const std::string& line : Split(players[i]->Log(), "\n"))
      if (line.find("ERROR: ") != line.npos || line.find("FAULT: ") != line.npos) std::printf("%s\n", line.c_str());
  }
}
