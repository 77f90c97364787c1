// How prices are rounded, and which items of a row count.
#include "data/prices/price_tag.h"

#include <gtest/gtest.h>

#include "tables/StdExpend.h"

TEST(Prices, ScaledOnesAreRoundedUpAndNeverNothing) {
  // 10 x 0.05 = 0.5 becomes 1 and 12.5 becomes 13. As a float 1.00000001 is exactly 1, so 10 isn't
  // pushed up to 11.
  for (const auto& [base, factor, cost] : {std::tuple(10, 0.05f, 1), {10, 1.25f, 13}, {10, 1.00000001f, 10}})
    EXPECT_EQ(GameUtil::CalcRealCount(base, factor), cost);
}

TEST(Prices, AStepOfAPartGoesOnBehindAFreePlace) {
  SetMetaData(StdExpend{.stdexpendid = 1,
                        .moneytype = 2,
                        .moneynum = 3,
                        .item1 = 7,
                        .itemnum1 = 2,
                        .item2 = -1,
                        .item3 = 8,
                        .itemnum3 = 1});
  const auto row = GetMetaData<StdExpend>(1);
  // PriceIn stops at the -1 of item2 and has only item 7; the other one goes on and finds item 8
  // too.
  EXPECT_EQ(PriceIn(row).items.size(), 1u);
  EXPECT_EQ(PriceInPartsRow(row).items.size(), 2u);
  // Without a row the price is unknown, not free.
  EXPECT_FALSE(PriceIn(FindMetaData<StdExpend>(2)).isKnown);
  ForgetSetMetaData();
}
