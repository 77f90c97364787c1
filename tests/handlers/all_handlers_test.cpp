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

static List<const CommandEntry*> Handled() {
  List<const CommandEntry*> handled;
  for (const CommandEntry* entry : AllCommands())
    if (entry->direction == Direction::FromServer && NetSubSystem::ServerOf(entry->command) == CON_Depot &&
        !IsWayIn(entry->command) && !HandlersOf(entry->command).empty())
      handled.push_back(entry);
  return handled;
}

TEST(AllHandlers, AreThereOnce) {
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
  std::mt19937 random;
  for (const CommandEntry* entry : Handled()) {
    if (EndsTheStay(entry->command)) continue;
    std::string noise;
    for (int i = 0; i < 16; ++i) noise += char(random());
    const std::string filled = entry->body ? Filled(*entry->body, random) : "";
    for (const std::string& body : {std::string(), filled, filled, noise}) Dispatch(entry->command, body);
  }
  Pass(1);
  ForgetFaults();
  Receive(PROTO_ROLE::SM_CURRENCY_CLOSE_TIPS, {.close_tips = 1});
  Receive(PROTO_ROLE::SM_GOLD, {.gold = 100});
  Receive(PROTO_ROLE::SM_GOLD, {.gold = 130});
  EXPECT_EQ(Toasts().back(), "+30");
  EXPECT_EQ(Logged("no handler"), 0);
}
