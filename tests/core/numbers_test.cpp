// Numbers, lists and places in texts; curves.
#include "core/text/numbers.h"

#include <gtest/gtest.h>

#include <cmath>

#include "core/random.h"
#include "core/scenes/geometry.h"
#include "core/text/colours.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ARENA_LOGIC.h"

using namespace GameUtil;
using glm::vec3;

TEST(Numbers, RoundHalfToEven) {
  EXPECT_EQ(Round(2.675f, 1), 2.67f) << "always two decimals";
  EXPECT_EQ(Round(0.125f, 2, false), 0.12f);
  EXPECT_EQ(Round(2.5f, 0, false), 2.f);
  EXPECT_EQ(Round(NAN, 2), 0.f);
  EXPECT_EQ(RoundEx(2.789f, 2), 2.78f);
  EXPECT_EQ(RoundEx(-1.256f, 2), -1.25f);
  EXPECT_EQ(RoundEx(7, 2), 7.f);
  for (int hundredths = -20000; hundredths <= 20000; ++hundredths)
    ASSERT_EQ(RoundEx(float(hundredths) * 0.01f, 2), float(hundredths) / 100) << "nothing to cut";
}

TEST(Numbers, InTenThousands) {
  SetLocalTexts({{"ID_UtilityW_1", "{0}万"}});
  EXPECT_EQ(ConvertUnit(1000000), "1000000");
  EXPECT_EQ(ConvertUnit(1234567), "123万");
  EXPECT_EQ(ConvertUnit(1225000.f), "122万");
  EXPECT_EQ(ConvertUnit(1235000.f), "124万");
  SetLocalTexts({});
}

TEST(Numbers, ListsInTexts) {
  EXPECT_EQ(StringToIntList(',', " (1f,2f,x)"), (List<int>{1, 2, 0}));
  EXPECT_EQ(StringToIntList(',', ""), List<int>());
  EXPECT_EQ(ConvertStr2List("1,2,x"), (List<int>{1, 2}));
  EXPECT_EQ(ConvertList2Str({3, 5}), "3,5");
  EXPECT_EQ(GetParam("7|4000000000"), (List<std::uint32_t>{7, 4000000000u}));
  for (auto [number, name] : {std::pair(9, 9), {10, 910}, {99, 999}, {100, 9100}})
    EXPECT_EQ(GetNameSubIndex(number), name);
}

TEST(Numbers, Colours) {
  EXPECT_EQ(StringToColor("10|20|abc", '|'), ColourOf(10, 20, 0));
  EXPECT_EQ(StringToColor("10|20", '|'), Colour4());
  EXPECT_EQ(StringToColor("255,128,0,51", ','), ColourOf(255, 128, 0, 51));
}

TEST(Geometry, PlacesInTexts) {
  EXPECT_EQ(ConvertVector("(1.5f, 2, -3)"), vec3(1.5f, 2, -3));
  EXPECT_EQ(ConvertVector("1,x,3"), vec3(1, 0, 3));
  EXPECT_EQ(ConvertVector("1,2"), vec3(0));
  EXPECT_EQ(StringToVector(';', "1;2;3;4"), vec3(1, 2, 3));
  EXPECT_EQ(ToEngineVec3(ToServerVec3({12.5f, 0, -340})), vec3(12.5f, 0, -340));
}

TEST(Geometry, Curves) {
  EXPECT_EQ(CalculateCubicBezierPoint(0.5f, {0, 0, 0}, {1, 2, 0}, {2, 0, 0}), vec3(1, 1, 0));
  EXPECT_EQ(Bezier({0, 0, 0}, {0, 0, 0}, {8, 0, 0}, {8, 0, 0}, 0.5f), vec3(4, 0, 0));
  EXPECT_EQ(Bezier(0.4f, {}), vec3(0));
  EXPECT_EQ(CreateVirtualPoint({0, 0, 0}, {10, 0, 0}), vec3(5, 5, 0));
  EXPECT_EQ(CalculateCenter({{0, 1, 0}, {2, 7, 4}}), vec3(1, 1, 2));
  EXPECT_LT(glm::length(RotateAroundAxis({1, 0, 0}, 90, {0, 2, 0}) - vec3(0, 0, -1)), 1e-6f);
}

TEST(Chance, EveryOrderComesUp) {
  SeedRandom(1);
  std::map<std::vector<int>, int> orders;
  for (int i = 0; i < 6000; ++i) {
    List<int> list{1, 2, 3};
    Shuffle(list);
    ++orders[list];
  }
  EXPECT_EQ(orders.size(), 6u);
  for (const auto& [order, count] : orders) EXPECT_NEAR(count, 1000, 150);
}
