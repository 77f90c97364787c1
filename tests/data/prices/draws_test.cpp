/*
 * Prices draws from a row made by hand, then offers each a voucher: the first, at 8 tenths
 * already, stays at 100, while the next one falls from 100 to 50.
 */
#include "data/prices/draws.h"

#include <gtest/gtest.h>

#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCoreConsume.h"

// Its tier has that price already.
TEST(DrawPrices, AFirstDrawWithARebateOfItsOwnTakesNoVoucher) {
  constexpr int kHalf = 7;
  SetMetaData(StdItem_Stuff{.id = kHalf, .item_to_xxx_param1 = 5});
  StdLotteryCoreConsume row{.ConsumeType = 1, .ShowDisCount = 80, .LotteryConsume1 = 1};
  row.ConsumeMoneyType1 = 1;
  row.ConsumeMoneyCnt1 = 100;
  for (const auto& [drawn, tenths, count] : {std::tuple(0, 8.f, 100), {1, 10.f, 50}}) {
    PricedDraw price = PriceOfLottery(row, DrawRule::Office, drawn, false, [](int) { return 0; });
    UseVoucher(price, kHalf, DrawRule::Office);
    EXPECT_EQ(price.tenths, tenths) << drawn;
    EXPECT_EQ(price.parts[0].count, count) << drawn;
    EXPECT_EQ(price.voucher, drawn ? kHalf : 0u);
  }
  // Rows put in by hand would otherwise still be found by later tests.
  ForgetSetMetaData();
}
