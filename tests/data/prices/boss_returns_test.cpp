/*
 * Opens the tables and compares prices with one another instead of with fixed amounts, so new
 * numbers in the rules don't break it as long as the order of the prices holds.
 */
#include "data/prices/boss_returns.h"

#include <gtest/gtest.h>

#include "data/tables/meta_data.h"

TEST(BossReturns, BecomeDearer) {
  OpenMetaData();
  const auto nothing = [](int) { return 0; };
  const BossReturns own{.sunk = 1, .left = 2}, one{.sunk = 1, .left = 5}, two{.sunk = 2, .left = 5};
  const int first = PriceOfHelpers(one, nothing).money;
  EXPECT_GT(PriceOfHelpers(two, nothing).money, first);
  EXPECT_GT(PriceOfOwnShip(own, two, nothing).money, PriceOfHelpers(two, nothing).money) << "the helpers come with her";
  EXPECT_FALSE(PriceOfOwnShip({.sunk = 1}, two, nothing).isSold);
  EXPECT_GT(PriceOfHelpers(one, [](int) { return 9; }).item, 0) << "he may pay in kind";
}
