// Numbers on their way up.
#include "engine/widgets/counting.h"

#include <gtest/gtest.h>

#include "engine/widgets/presence.h"

// Tries the counting text halfway between two values, then its start and end as frames pass. A
// text that cannot be counted appears in its final form at once.
TEST(Counting, RunsOnlyWhereOneNumberGrows) {
  struct {
    const char *from, *to, *half;
  } cases[] = {
      {"0", "100", "50"},
      {"128,5600", "128,5800", "128,5700"},
      {"9000", "1,1000", "1,0000"},
      {"", "+1200 EXP", "+600 EXP"},
      {"Gold 10", "Gold 20", "Gold 15"},
      {"200", "100", "100"},
      {"1.5", "2.5", "2.5"},
      {"1/5", "3/5", "3/5"},
      {"Lv. 1", "10", "10"},
      {"5", "Full", "Full"},
  };
  // For example, 9000 and 1,1000 meet at 10000, written 1,0000 since commas part groups of four
  // digits.
  for (const auto& one : cases) EXPECT_EQ(CountedBetween(one.from, one.to, 0.5f), one.half) << one.to;
  EXPECT_EQ(CountedBetween("1", "99999999999999999999999999", 1).empty(), false);
}

TEST(Counting, IsThroughInAPictureThatIsTakenAtOnce) {
  Counting counting;
  counting.way = Counting::Way::FromZero;
  Presence::Pass(0);
  EXPECT_EQ(counting.Show("500"), "0");
  Presence::Settle();
  EXPECT_EQ(counting.Show("500"), "500");
  // Ten frames pass without Show, so the next call begins anew.
  for (int i = 0; i < 10; ++i) Presence::Pass(0.04f);
  EXPECT_EQ(counting.Show("500"), "0");   // it was out of view
}
