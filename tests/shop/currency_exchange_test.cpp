// One currency for another, as the servers change it.
#include <gtest/gtest.h>

#include "messages/PROTO_DIAMOND.h"
#include "messages/WARSHIP.h"
#include "tests/fixtures/lobby.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/purse.h"
using namespace WARSHIP;

struct CurrencyExchange : Lobby, testing::Test {};
TEST_F(CurrencyExchange, GivesWhatTheRateSaysAndTakesWholeUnitsOnly) {
  constexpr struct {
    std::uint32_t row, asked, superDiamonds, diamonds, capsuleCoins;
  } kCases[] = {
      {1, 30, 20, 300, 0},    // ten diamonds for one
      {1, 51, 50, 0, 0},      // more than he has
      {3, 50, 50, 60, 2},     // twenty diamonds a coin; ten are too few for another one
      {3, 19, 50, 100, 0},    // less than a coin's price
      {99, 10, 50, 100, 0},   // no such exchange
  };
  for (const auto& one : kCases) {
    SCOPED_TRACE(one.row * 1000 + one.asked);
    OpenMetaData();
    standin::LobbyHere server;
    standin::Earn(server.room, ECurrencyType_SuperDiamond, 50);
    if (one.row != 1) standin::Earn(server.room, ECurrencyType_Diamond, 100);
    Send(PROTO_DIAMOND::CM_CURRENCY_EXCHAGE, {.stdCurrencyConver_id = one.row, .exchange_cnt = one.asked});
    EXPECT_EQ(standin::AmountOf(server.room, ECurrencyType_SuperDiamond), one.superDiamonds);
    EXPECT_EQ(standin::AmountOf(server.room, ECurrencyType_Diamond), one.diamonds);
    EXPECT_EQ(standin::AmountOf(server.room, ECurrencyType_GashaponCurrency), one.capsuleCoins);
  }
}
