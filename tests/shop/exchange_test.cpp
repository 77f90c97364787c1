// Several exchanges at once: what they take, and how many there may be.
#include "data/global/worldmap/nobility.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "shop/exchange/NationalWarShopComposeExchange.h"
#include "social/friends/presents/FriendGiftItemsInfoLogic.h"
#include "tables/StdSLGWarShop.h"
#include "tests/fixtures/captain_here.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_SOCIAL_SLG_WAR;

namespace {
// Loads the tables just when row kRow can't be found yet, so a test that runs after another one
// reuses what is loaded.
struct Exchange : Lobby, testing::Test {
  Exchange() {
    if (!FindMetaData<StdSLGWarShop>(kRow)) OpenMetaData();
  }
  static constexpr int kRow = 101;
};
}

TEST_F(Exchange, AsManyAsTheLimitLeaves) {
  const int limit = GetMetaData<StdSLGWarShop>(kRow)->SumCount;
  // With a limit of 1, the purchase recorded below would leave nothing to ask for.
  ASSERT_GT(limit, 1);
  // One was bought before the dialog opens, so of a limit of 5 the label must read 4/5, and the
  // biggest purchase is 4, not 5.
  Datas<WarShop>().AddSLGWarShop(TGoodsInfo{.StdShopBuyID = kRow, .BuyNum = 1});
  auto& dialog = Open<NationalWarShopComposeExchange>(int(kRow));
  Frame();
  Frame();
  EXPECT_EQ(TextOf(dialog, "lblLimitBuyCount"), Format("{0}/{1}", limit - 1, limit));
  Touch(dialog, "MaxNumButton");
  Touch(dialog, "btnCompose");
  EXPECT_EQ(Sent(CSM_SLGWAR_BUY).StdShopBuyID, std::uint32_t(kRow));
  EXPECT_EQ(Sent(CSM_SLGWAR_BUY).BuyNum, std::uint32_t(limit - 1));
}

TEST_F(CaptainHere, GalaTicketsBuyWhatTheGalaOffers) {
  constexpr std::uint32_t kTickets = 2119, kCrate = 1202003;
  standin::Happen(standin::EachLogin, room);
  standin::Give(room, kTickets, 50);
  const std::uint32_t before = Held(kCrate);
  const auto& gala = Open<FriendGiftItemsInfoLogic>();
  Frame();
  Frame();
  // Both rounds expect the same count: the first tap adds a crate, and the second, with the
  // tickets spent, must add none.
  for (const bool hasTickets : {true, false}) {
    TapCell(gala, "OfferGrid", 0, "BtnExchange");
    EXPECT_EQ(Held(kCrate), before + 1) << hasTickets;
  }
}
