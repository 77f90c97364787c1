// Malls that a file names, for a client whose server tells none.
#include <gtest/gtest.h>

#include <filesystem>

#include "core/console_command.h"
#include "data/global/records.h"
#include "data/global/shops/web_shop.h"
#include "engine/device/files.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "tests/fixtures/lobby.h"

namespace {
// Writes small texts to a file, has the mallFile console command read them and looks at the shops
// and entrances that arrive in WebShop.
struct MallFiles : Lobby, testing::Test {};
}

TEST_F(MallFiles, AreReadUpToABadNumber) {
  const std::string file = testing::TempDir() + "Malls.txt";
  const auto read = [&](const std::string& text) {
    WriteFileAtomically(file, text);
    RunConsoleCommand("mallFile " + file);
  };
  const auto& malls = Datas<WebShop>();
  // The line without "=" is passed over, the third one has a second "=" in its address and is
  // dropped, and a field too many in the last one does no harm. Its third field is the shop, 7.
  read(
      "WebShopGood=2|app|test|https://mall.example\r\nnote\r\nWebShopGift=1|a|b|https://mall.example/"
      "?x=1\r\nEntranceGoodsMallID=1|101|7|more\r\n");
  ASSERT_EQ(malls.tWebShopInfo.size(), 1u) << "an address with a sign of its own is left out";
  EXPECT_EQ(malls.GetWebShopInfo(2)->WebShopGateWayURL, "https://mall.example");
  EXPECT_EQ(malls.GetWebShopEnterance(WebShopMain)->ShopID, 7);
  // Entrance 3 is read, "one" in 4 is a fault, and 5 isn't reached: with it there would be two.
  read("EntranceGiftMallID=3|1|2\r\nEntranceGiftMallID=4|one|2\r\nEntranceGiftMallID=5|1|2");
  ExpectFault("number");
  EXPECT_EQ(malls.WebShopEntranceList.size(), 1u) << "what came before stays, and nothing after it";
  EXPECT_EQ(malls.tWebShopInfo.size(), 1u);
  std::filesystem::remove(file);
}
