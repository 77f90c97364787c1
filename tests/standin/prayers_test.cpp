// Prayers for star cards keep what stands above them.
#include <gtest/gtest.h>

#include "data/tables/meta_data.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_STARMAP.h"
#include "tables/StdStarCardsuits.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_STARMAP;

TEST(Prayers, BringCardsWithCriticalHitsMoreOften) {
  constexpr int kCriticalHits = 203;
  OpenMetaData();
  const Scenario nothing;
  World world{nothing};
  Room room = world.RoomOf(world.OfUser(""));
  // Enough to pay for all the prayers below.
  room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond = 1'000'000;
  // Twenty prayers of ten cards each make the 200 that are counted below.
  for (int i = 0; i < 20; ++i)
    (*FindAnswer(CM_STARMAP_STARCARD_LOTTERY))(room,
                                               Encode(TCM_STARMAP_STARCARD_LOTTERY{.LotteryType = ELotteryWay_ten}));
  const auto& cards = room.Kept(SM_STARMAP_STARCARD_INFO).StarCardData;
  ASSERT_EQ(cards.size(), 200u);
  const auto count = std::ranges::count_if(cards, [](auto& card) {
    return GetMetaData<StdStarCardsuits>(int(card->CardSuit))->cardSuitsProperty == kCriticalHits;
  });
  // Cards are drawn by chance, so the test asks for a bound, not a number: 200 / 12 is about 17,
  // and 25 lies well above what equal odds would usually bring.
  EXPECT_GT(count, 25) << "of twelve properties that were equally likely it would be about 17";
}
