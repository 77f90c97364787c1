// The battle server's messages as a whole: all are listed, and none can end the game.
#include <random>
#include <ranges>

#include "tests/fixtures/filled.h"
#include "tests/fixtures/sea_battle.h"

TEST(ArenaMessages, AllAreListed) {
  for (const NamedHandler& handler : kArenaHandlers) {
    EXPECT_TRUE(FindCommand(Direction::FromServer, handler.command)) << handler.name;
    EXPECT_FALSE(HandlersOf(handler.command).empty()) << handler.name << " isn't built";
  }
  for (const CommandEntry* entry : AllCommands())
    if (entry->direction == Direction::FromServer && entry->command.module >= 152 && entry->command.module <= 155 &&
        !HandlersOf(entry->command).empty()) {
      EXPECT_GE(std::ranges::count(kArenaHandlers, entry->command, &NamedHandler::command), 1)   // one has two
          << entry->name;
    }
}

TEST(ArenaMessages, EmptyFilledOrDamagedLeaveTheBattleRunning) {
  SeaBattle battle;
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
  battle.Receive(TSM_START{.DurationTime = 600});
  battle.Pass(1);
  EXPECT_NEAR(Battle().GetGameTimeFloat(), 599, 0.2f);
  EXPECT_EQ(battle.Logged("no handler"), 0);
}
