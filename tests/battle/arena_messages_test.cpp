// The battle server's messages as a whole: all are listed, and none can end the game.
#include <random>
#include <ranges>
#include <set>

#include "tests/fixtures/left_out.h"
#include "tests/fixtures/sea_battle.h"

// Compares the list of handlers with the command table in both directions, then feeds every
// handler empty, filled and random bodies, and at last bodies that lack one record. After each
// kind of damage the battle has to go on. The bodies are built from the description each command
// entry carries.
TEST(ArenaMessages, AllAreListed) {
  for (const NamedHandler& handler : kArenaHandlers) {
    EXPECT_TRUE(FindCommand(Direction::FromServer, handler.command)) << handler.name;
    EXPECT_FALSE(HandlersOf(handler.command).empty()) << handler.name << " isn't built";
  }
  // The other direction: a handled server command of modules 152 to 155 has to stand in the list
  // too, or the tests below would pass it by.
  for (const CommandEntry* entry : AllCommands())
    if (entry->direction == Direction::FromServer && entry->command.module >= 152 && entry->command.module <= 155 &&
        !HandlersOf(entry->command).empty()) {
      EXPECT_GE(std::ranges::count(kArenaHandlers, entry->command, &NamedHandler::command), 1)   // one has two
          << entry->name;
    }
}

TEST(ArenaMessages, EmptyFilledOrDamagedLeaveTheBattleRunning) {
  SeaBattle battle;
  // Without a seed of its own the generator gives the same numbers in each run, so a failure can
  // be repeated.
  std::mt19937 random;
  for (const NamedHandler& handler : kArenaHandlers) {
    const CommandEntry* entry = FindCommand(Direction::FromServer, handler.command);
    std::string noise;
    for (int i = 0; i < 16; ++i) noise += char(random());
    for (const std::string& body : {std::string(), entry && entry->body ? Filled(*entry->body, random) : "", noise})
      Dispatch(handler.command, body);
    battle.Frame();
  }
  battle.Pass(3);
  battle.EnterStage(StageType_Depot);
  battle.Frame();   // some of them end a battle, and the client leaves it
  battle.EnterStage(StageType_Arena);
  battle.ForgetFaults();
  // The battle still has to take a new start: 600 seconds less the one that passes below is 599.
  battle.Receive(TSM_START{.DurationTime = 600});
  battle.Pass(1);
  EXPECT_NEAR(Battle().GetGameTimeFloat(), 599, 0.2f);
  EXPECT_EQ(battle.Logged("no handler"), 0);
}

const SameNumber kBodies(1);   // of the own ship, say
// What fails once that message has had its own step.
static std::set<std::string> FaultsAfter(const CommandEntry& entry, const std::string& body) {
  // Static, so the handler below can fill it without capturing anything; the caller gets a copy,
  // which the next call's clear() doesn't touch.
  static std::set<std::string> faults;
  SeaBattle battle;
  Dispatch(entry.command, body);
  battle.Frame();
  faults.clear();
  gOnFault = [](const std::string& fault) { faults.insert(fault); };
  battle.AddShip(3, 1, "friend", 14010, {40, 0, 0});
  for (std::uint32_t unit = 1; unit <= 3; ++unit) {
    battle.Receive(TSM_REPORT_UPDATE{.RoleIndex = unit});
    battle.Receive(TSM_MOVE{.Index = unit, .position_z = 9, .Speed = 6});
  }
  battle.Receive(TSM_DIE{.Index = 2, .BeKilledIndex = 1});
  battle.Pass(0.2f);
  // The whole message follows the damaged one, so that state left half made shows itself here.
  Dispatch(entry.command, kBodies.Whole(*entry.body));
  battle.Pass(0.1f);
  battle.ForgetFaults();
  return faults;
}
TEST(ArenaMessages, ARecordLeftOutCostsAStepAndNotTheBattle) {
  for (const NamedHandler& handler : kArenaHandlers) {
    const CommandEntry* entry = FindCommand(Direction::FromServer, handler.command);
    const auto bodies = entry && entry->body ? kBodies.EachLeftOut(*entry->body) : std::vector<std::string>();
    if (bodies.empty()) continue;
    // Faults that the whole message brings as well don't count against the missing record.
    const auto usual = FaultsAfter(*entry, kBodies.Whole(*entry->body));
    for (std::size_t record = 0; record < bodies.size(); ++record)
      for (const std::string& fault : FaultsAfter(*entry, bodies[record]))
        EXPECT_TRUE(usual.contains(fault)) << fault << " after " << entry->name << " without its record " << record;
  }
}
