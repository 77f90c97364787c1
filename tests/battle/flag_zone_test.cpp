// The stand-in's rules over the zones that both sides fight over.
#include <gtest/gtest.h>

#include "tools/standin/servers/battle/flag_zone.h"
using standin::FlagZone;

TEST(FlagZone, FallsToWhoeverIsAloneInItForLongEnough) {
  FlagZone flag{.name = "A", .owner = 2};
  const auto steps = [&](const std::set<int>& camps, int count) {
    int changes = 0;
    while (count--) changes += flag.Pass(camps, 2);
    return changes;
  };
  EXPECT_EQ(steps({2}, 20), 0);   // its owner takes nothing
  EXPECT_EQ(steps({1}, 5), 0);
  EXPECT_EQ(steps({1, 2}, 20), 0);   // time stands still
  EXPECT_FLOAT_EQ(flag.taken, 8);    // he had to arrive first
  EXPECT_EQ(steps({1}, 2), 1);
  EXPECT_EQ(flag.owner, 1);
  EXPECT_EQ(steps({2}, 5) + steps({}, 1) + steps({2}, 5), 0);   // who leaves begins anew
  EXPECT_EQ(flag.owner, 1);
}

TEST(FlagZone, MayHaveSeveralStages) {
  FlagZone flag{.name = "A", .owner = 2, .stages = 2};
  EXPECT_FALSE(flag.Pass({1}, FlagZone::kTime) || flag.Pass({1}, FlagZone::kTime));   // he arrives first
  EXPECT_EQ(flag.stage, 1);
  EXPECT_EQ(flag.owner, 2);
  EXPECT_TRUE(flag.Pass({1}, FlagZone::kTime));
  EXPECT_EQ(flag.owner, 1);
}
