// Signs of grades, where their families begin and end.
#include "core/lookups/ship_grades.h"

#include <gtest/gtest.h>
using namespace PlayerShipHelper;

// Compares signs that PlayerShipHelper gives for grades with the expected ones, chosen at the
// edges where one family ends and the next begins. What has no sign is answered in different ways:
// GetRankColor(11, 1, 0) gives an empty text, GetRankStageAddName(10, 6) gives XXX.
TEST(ShipGrades, EachGradeHasItsSign) {
  // Building the table makes the calls, so one that throws ends the test before a sign is
  // compared.
  const std::pair<std::string, std::string> cases[] = {
      {GetHugeStarNew(7), "星小1"},
      {GetGrooveStar(0), "d__一颗星"},
      {GetShipType(7), "J_巡洋舰"},
      {GetShipType(52, 1), "J_fu"},
      {GetShipType(2, 1), "k_驱逐舰"},
      {GetShipType_D(0), "J_巡洋舰"},
      {GetShipLoadOKName(3, true), "匹配_战列舰3"},
      {GetRankColor(5, 6, 0), "[FFB52D]"},
      {GetRankColor(10, 7, 0), "[FFB52D]"},
      {GetRankColor(11, 1, 0), ""},
      {GetRankStageName(6, 1), ""},
      {GetRankStageName(8, 1), "配件_紫_2"},
      {GetNewRankStageName(7, 6), "品阶e3"},
      {GetRankStageAddName(6, 1), "XXX"},
      {GetRankStageAddName(6, 6), "p黄_加"},
      {GetRankStageAddName(10, 6), "XXX"},
      {SetInfoNewByStage(1, 1), "XXX"},
      {SetShipAndWeaponStage(1, 1, 0), "d_bai"},
      {SetShipAndWeaponStage(11, 1, 0), "d_hong"},
      {SetInfoTyStage(7, 6), "tupo_物品颜色_橙"},
      {GetPaintColorByQuality(5), ""},
      {GetGoodsColor(5), "[F8B33A]"},
  };
  for (const auto& [sign, expected] : cases) EXPECT_EQ(sign, expected);
  EXPECT_EQ(GetYeZiLevel(6, 1), 0);
  EXPECT_EQ(GetYeZiLevel(6, 6), 6);
}
