// The lobby server's messages as a whole: which are handled, and that none of them can end the game.
#include <random>
#include <ranges>

#include "handlers/player/currencies.h"
#include "messages/PROTO_ROLE.h"
#include "net/session/net_subsystem.h"
#include "tests/fixtures/lobby.h"
#include "tests/fixtures/noise.h"

static std::size_t CountListed(Command command) {
  return std::ranges::count(kLobbyHandlers, command, &NamedHandler::command);
}

// The way in has handlers of its own, before the lobby's.
static bool IsWayIn(Command command) { return command == Command{10, 1} || command == Command{10, 9}; }

TEST(AllHandlers, StandInTheList) {
  int built = 0;
  for (const CommandEntry* entry : AllCommands()) {
    const bool isLobbys =
        entry->direction == Direction::FromServer && NetSubSystem::ServerOf(entry->command) == CON_Depot;
    const std::size_t count = isLobbys && !IsWayIn(entry->command) ? HandlersOf(entry->command).size() : 0;
    EXPECT_LE(count, CountListed(entry->command)) << entry->name;
    built += int(count);
  }
  std::printf("%d of %zu lobby handlers are built\n", built, kLobbyHandlers.size());
  EXPECT_EQ(kLobbyHandlers.size(), 1433u);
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
  std::mt19937 random;
  for (const NamedHandler& handler : kLobbyHandlers) {
    if (EndsTheStay(handler.command)) continue;
    const CommandEntry* entry = FindCommand(Direction::FromServer, handler.command);
    std::string noise;
    for (int i = 0; i < 16; ++i) noise += char(random());
    const std::string filled = entry && entry->body ? Filled(*entry->body, random) : "";
    for (const std::string& body : {std::string(), filled, filled, noise})
      Dispatch(handler.command, body);
  }
  Pass(1);
  ForgetFaults();
  Receive(PROTO_ROLE::SM_CURRENCY_CLOSE_TIPS, {.close_tips = 1});
  Receive(PROTO_ROLE::SM_GOLD, {.gold = 100});
  Receive(PROTO_ROLE::SM_GOLD, {.gold = 130});
  EXPECT_EQ(Toasts().back(), "+30");
  EXPECT_EQ(Logged("no handler"), 0);
}
