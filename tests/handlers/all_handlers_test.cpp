// The lobby server's messages as a whole: which are handled, and that none of them can end the game.
#include <map>
#include <random>
#include <ranges>

#include "data/global/player/player.h"
#include "data/tables/meta_data.h"
#include "handlers/player/currencies.h"
#include "messages/PROTO_ROLE.h"
#include "net/session/net_subsystem.h"
#include "tests/fixtures/left_out.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/noise.h"

// Takes the table of all commands, keeps those from the lobby server that have handlers, and
// checks them in three ways: that the handlers match the list of names, that odd bodies leave the
// client working, and that a record left out of one message doesn't make later ones fail. Bodies
// are made from each command's own description, so a new handler is covered without a test of its
// own.
static std::size_t CountListed(Command command) {
  return std::ranges::count(kLobbyHandlers, command, &NamedHandler::command);
}

// The way in has handlers of its own, before the lobby's.
static bool IsWayIn(Command command) { return command == Command{10, 1} || command == Command{10, 9}; }

// Commands without a handler are dropped here, so the tests that use this list say nothing about
// them. The entries are pointers into the table itself.
static List<const CommandEntry*> Handled() {
  List<const CommandEntry*> handled;
  for (const CommandEntry* entry : AllCommands())
    if (entry->direction == Direction::FromServer && NetSubSystem::ServerOf(entry->command) == CON_Depot &&
        !IsWayIn(entry->command) && !HandlersOf(entry->command).empty())
      handled.push_back(entry);
  return handled;
}

TEST(AllHandlers, AreThereOnce) {
  // A command listed twice may have two handlers, and one that isn't listed may have one. Anything
  // beyond that was registered once too often.
  for (const CommandEntry* entry : Handled())
    EXPECT_LE(HandlersOf(entry->command).size(), std::max<std::size_t>(CountListed(entry->command), 1)) << entry->name;
  for (const NamedHandler& handler : kLobbyHandlers)
    EXPECT_FALSE(HandlersOf(handler.command).empty()) << handler.name << " isn't built";
}

namespace {
struct AnyMessages : Lobby, testing::Test {
  AnyMessages() {
    SetLocalText("ID_Info_GainMoney", "+{0}");
    Receive(PROTO_ROLE::SM_ROLE_INFO, {.RoleInfo = PROTO_ROLE::TcltRoleInfo{.Gold = 10}});
  }
};
}

TEST_F(AnyMessages, EmptyFilledRepeatedOrDamagedLeaveTheClientRunning) {
  // Without a seed the generator yields the same numbers in each run, so a body that fails can be
  // had again.
  std::mt19937 random;
  for (const CommandEntry* entry : Handled()) {
    if (EndsTheStay(entry->command)) continue;
    std::string noise;
    for (int i = 0; i < 16; ++i) noise += char(random());
    const std::string filled = entry->body ? Filled(*entry->body, random) : "";
    // The filled body comes twice because the second meets the records that the first one made.
    for (const std::string& body : {std::string(), filled, filled, noise}) Dispatch(entry->command, body);
  }
  // Work put off by the messages gets its time before their faults are forgotten.
  Pass(1);
  ForgetFaults();
  // The messages above may have left any setting and any sum. Both are set anew, and from a known
  // 100 the step to 130 must show "+30".
  Receive(PROTO_ROLE::SM_CURRENCY_CLOSE_TIPS, {.close_tips = 1});
  Receive(PROTO_ROLE::SM_GOLD, {.gold = 100});
  Receive(PROTO_ROLE::SM_GOLD, {.gold = 130});
  EXPECT_EQ(Toasts().back(), "+30");
  EXPECT_EQ(Logged("no handler"), 0);
}

namespace {
using Feature = List<const CommandEntry*>;   // what it hears
struct LeftOutRecords : Lobby, testing::TestWithParam<std::uint32_t> {
  LeftOutRecords() {
    OpenMetaData();
    gOnFault = [](const std::string&) { sHasFailed = true; };
  }
  // Those that fail when they come next.
  static std::set<const CommandEntry*> FailingAfter(Command command, const std::string& body, const Feature& feature) {
    // Each candidate starts from an emptied store that is filled by the whole feature. Otherwise a
    // fault could stem from what the candidate before it had left.
    std::set<const CommandEntry*> failing;
    for (const CommandEntry* next : feature) {
      ForgetPlayer();
      Datas<Player>().PlayerInfo = PROTO_ROLE::TcltRoleInfo{.Id = "me"};
      for (const CommandEntry* entry : feature) Dispatch(entry->command, Whole(*entry));
      Dispatch(command, body);
      // Faults of the filling and of the message under test don't count, only those of the one
      // that follows.
      sHasFailed = false;
      Dispatch(next->command, Whole(*next));
      if (sHasFailed) failing.insert(next);
    }
    return failing;
  }
  static std::string Whole(const CommandEntry& entry) {
    return entry.body ? SameNumber(GetParam()).Whole(*entry.body) : "";
  }
  static inline bool sHasFailed = false;
};
}

TEST_P(LeftOutRecords, CostTheirMessageAndNoLaterOne) {
  std::map<std::uint32_t, Feature> features;   // by module
  for (const CommandEntry* entry : Handled())
    if (!EndsTheStay(entry->command)) features[entry->command.module].push_back(entry);
  for (const auto& [module, feature] : features)
    for (const CommandEntry* entry : feature) {
      const auto bodies = entry->body ? SameNumber(GetParam()).EachLeftOut(*entry->body) : std::vector<std::string>();
      if (bodies.empty()) continue;
      // Some messages may fail even after the whole body. They are excused, and only failures that
      // the missing record adds are reported.
      const auto usual = FailingAfter(entry->command, Whole(*entry), feature);
      for (const std::string& body : bodies)
        for (const CommandEntry* later : FailingAfter(entry->command, body, feature))
          EXPECT_TRUE(usual.contains(later))
              << later->name << " fails once a record of " << entry->name << " is missing";
    }
}
INSTANTIATE_TEST_SUITE_P(, LeftOutRecords, testing::Values(1, 2));
