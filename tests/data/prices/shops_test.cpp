/*
 * Puts in rows with simple numbers and compares the prices in one list. Shares count in
 * ten-thousandths, and rounding differs: half of 25 falls to 12, a fee of 1.05 on 21 rises to 2.
 */
#include "data/prices/shops.h"

#include <gtest/gtest.h>

#include "tables/StdBourseParam.h"
#include "tables/StdGoldRaise.h"
#include "tables/StdMemberRecruitGlobal.h"
#include "tables/StdSLGEscortParam.h"

TEST(ShopPrices, RiseFallAndAreRounded) {
  constexpr int kFee = 5;
  StdMemberRecruitGlobal recruits{.ID = 1};
  recruits.FreeRefreshTimes = 2;
  recruits.CurrencyDisCount = 5000;
  recruits.ResertCurrencyCnt1 = 25;
  recruits.ResertCurrencyType2 = -1;
  SetMetaData(recruits);
  SetMetaData(StdBourseParam{.ID = kFee, .Param = 500});
  // Four pieces cost 0 + 10 + 20 + 20 = 50.
  const StdGoldRaise gold{.consumeCount = 20, .discount1 = 0, .discount2 = 5000, .discount3 = -1};
  StdSLGEscortParam convoys{.DailyFreerRenovateTimes = 1};
  // After the free one the price is 2, then 2 more each time; at 9 that would be 18, so the most
  // counts.
  convoys.PlunderCurrencyNumFirst = convoys.PlunderCurrencyNumAdd = 2;
  convoys.PlunderCurrencyNumMax = 5;
  // The prices are worked out while this array is filled, so the rows must be in before.
  const struct {
    const char* what;
    std::int64_t price, expected;
  } prices[]{{"the last free recruits", PriceOfRecruitRefresh(1).money, 0},
             {"others for half the price", PriceOfRecruitRefresh(9).money, 12},
             {"gold: nothing, half, full, full", PriceOfGold(gold, 0, 4).price, 50},
             {"free prey", PriceOfPrey(convoys, 0).money, 0},
             {"then it rises", PriceOfPrey(convoys, 2).money, 4},
             {"up to the most", PriceOfPrey(convoys, 9).money, 5},
             {"a fee of a twentieth", MarketFee(21), 2}};
  for (const auto& [what, price, expected] : prices) EXPECT_EQ(price, expected) << what;
  ForgetSetMetaData();
}
