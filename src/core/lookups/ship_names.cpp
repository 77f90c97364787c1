// Tables of what ships and weapons look like in texts and lists.
#include "core/lookups/ship_names.h"

#include "core/lookups/pick.h"
#include "engine/lang.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"

// Turns the numbers and table rows of ships and weapons into sprite names, localised texts and
// colours. Many functions are a Pick over a list: its second argument is the number of the first
// entry, and a further one is the answer for numbers outside the list. Sprite names are returned
// as they are, while texts go through the localisation. The cutscene functions at the end fall
// back on the ship's type where her row sets no Timeline_type, and three of them share
// TimelineNumber, so that show, end and scale of one ship agree.
std::string GameUtil::GetUIShipType(int type, int elite) { return GetUIShipType(type, elite == 1 ? "k_" : "J_"); }
std::string GameUtil::GetUIShipType(int type, const std::string& prefix) {
  const std::string name = Pick(type, 1, {"巡洋舰", "驱逐舰", "战列舰", "航母", "潜艇", "特殊"});
  // Without this check an unknown type would give the bare prefix, such as "J_".
  return name.empty() ? "" : prefix + name;
}
std::string GameUtil::GetUIShipType_HJ(int type) { return GetUIShipType(type, "HJ_"); }
std::string GameUtil::GetUIShipType_HJOther(int type) {
  // Numbered apart from GetUIShipType: 特殊 is 7 here but 6 there, so the two lists can't be merged.
  return Pick(type, 1, {"J_巡洋舰", "J_驱逐舰", "J_战列舰", "J_航母", "J_潜艇", "J_梦魇", "J_特殊"});
}
std::string GameUtil::GetGuideUIShipType(int type) { return Pick(type, 1, {"xyj", "qzj", "zlj", "hm", "qt"}); }
std::string GameUtil::GetUIShipType_Bourse(int group, int type) {
  // Groups 4 to 6 choose the prefix and the type follows unchecked: group 5, type 2 gives
  // "jys_biaoshi5_2".
  return Pick(group, 4, {"jys_biaoshi4_", "jys_biaoshi5_", "jys_biaoshi6_"}) + ToText(type);
}

std::string GameUtil::GetShipTypeName(int type) {
  // The key is built from the number, so the range is checked first; otherwise a type of 9 would
  // ask for a text by a key outside the range.
  return type >= 1 && type <= 6 ? Localise(Format("ID_ShipTypeSimplifiedName{0}", type)) : "";
}
std::string GameUtil::GetShipTypeNameLong(int type) {
  return LocaliseAny(Pick(type, 1,
                          {"ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian", "ID_Ship_HangMu",
                           "ID_Ship_QianTing", "ID_Ship_Special"}));
}
std::string GameUtil::GetSkillGroupTypeName(int type, int group) {
  return LocaliseAny(group == 1
                         ? Pick(type, 1,
                                {"ID_SkillXunYangZhanShu", "ID_SkillQuZhuFengSuo", "ID_SkillZhanLieJuShou",
                                 "ID_SkillHangMuLingXiu", "ID_SkillQianTingYinNi", "ID_SkillSpecialSkillGroup1"})
                         : Pick(type, 1,
                                {"ID_SkillXunYangRaoLuan", "ID_SkillQuZhuTuJi", "ID_SkillZhanLieHuiMie",
                                 "ID_SkillHangMuZhanDou", "ID_SkillQianTingLieShan", "ID_SkillSpecialSkillGroup1"}));
}
std::string GameUtil::GetStarText(int star) {
  if (star >= 6) return Localise("ID_ShipFilter_Star5x");
  return star >= 1 && star <= 5 ? Localise("ID_LevelStar", star) : "";
}
std::string GameUtil::GetRomanNum(int stage) {
  // The list starts at 2, so 1 and whatever lies outside 2 to 10 give "Ⅰ".
  return Pick(stage, 2, {"Ⅱ", "Ⅲ", "Ⅳ", "Ⅴ", "Ⅵ", "Ⅶ", "Ⅷ", "Ⅸ", "Ⅹ"}, "Ⅰ");
}

// The prefix chooses the set of sprites: "s_a_" and 3 give "s_a_三颗星". Levels outside 1 to 7 give
// "xxx".
static std::string Stars(const char* prefix, int level) {
  const std::string name = Pick(level, 1, {"一", "二", "三", "四", "五", "六", "七"});
  return name.empty() ? "xxx" : prefix + name + "颗星";
}
std::string GameUtil::GetUIStarLevelName(int level, bool black) { return Stars(black ? "s_y_" : "s_x_", level); }
std::string GameUtil::GetUIBigStarLevelName(int level) { return Stars("s_a_", level); }

// Levels outside 1 to 7 become 1, not the nearest bound: 9 shows one star. So "xxx" can't come
// from here.
std::string PlayerShipHelper::GetShipStar(int level) { return Stars("s_x_", level >= 1 && level <= 7 ? level : 1); }
std::string PlayerShipHelper::GetHugeStar(int level) { return Stars("s_a_", level >= 1 && level <= 7 ? level : 1); }

std::string PlayerShipHelper::GetNewShipType_D(int type) {
  return Pick(type, 1, {"Y巡洋舰", "Y驱逐舰", "Y战列舰", "Y航母", "Y潜艇", "Y特殊"}, "Y巡洋舰");
}
std::string PlayerShipHelper::GetWeaponTypeName(int type) {
  const std::string slot = Pick(type, 1,
                                {"MainWeapon", "ViceWeapon", "Torpedo", "AircraftMachineGun", "AircraftGun",
                                 "TorpedoFly", "BomberFly", "BattleFly", "WaterBomb", "DeepBomb", "Missile"});
  return slot.empty() ? "" : Localise("ID_WeaponSlot_" + slot);
}
std::string PlayerShipHelper::GetWeaponTypeUnit(int type) { return Localise(Format("ID_WeaponType_Unit{0}", type)); }

std::string GameUtil::GetUIWeaponStage(int stage) {
  // Stages 0 to 6 have entries; 7 and above, but also negative ones, get the red sprite.
  return Pick(
      stage, 0,
      {"物品颜色_灰", "物品颜色_白", "物品颜色_绿", "物品颜色_蓝", "物品颜色_紫", "物品颜色_黄", "tupo_物品颜色_橙"},
      "tupo_物品颜色_红");
}
std::string GameUtil::GetWeaponRankSprite(int stage, int level) {
  // Above level 5 the stage moves to the series from 100: stage 3 gives "jinjie_3" at level 5 and
  // "jinjie_103" at level 6. The lower bound turns stage 0 into 1.
  return Format("jinjie_{0}", std::max(1, level > 5 ? stage + 100 : stage));
}
std::string GameUtil::GetSpecialDeviceRankSprite(int stage) { return Format("jinjie_{0}", stage + 100); }
std::string GameUtil::GetRunesUbscriptToString(int subscript) {
  return Pick(subscript, 1, {"jn_tba", "jn_tbb", "jn_tbc", "jn_tbd", "jn_tbe"});
}
std::string GameUtil::GetKeepsakeRankName(int rank) {
  if (rank == 0) return "";
  return rank == 10 ? "R_10阶" : Format("Y_{0}阶", rank);
}
std::string GameUtil::GetShipHonorTypeSprite(int honorType) {
  return Pick(honorType, 1, {"tong_c1", "yin_b1", "jin_a1"}, "-");
}
std::string GameUtil::GetWarShipEliteStatus(Row<StdWarship> ship, bool isElite) {
  if (!ship || !isElite) return "";
  return ship->type == Ship_Type_QianTing ? "精英3" : ship->type == Ship_Type_QuZhuJian ? "精英2" : "精英1";
}
std::string GameUtil::GetWarShipQualityItemBg(Row<StdWarship> ship) {
  // A missing ship counts as quality 0, which lies below the list and gets the plain default.
  return Pick(ship ? ship->Ship_Quality : 0, 2, {"eWaiJLDi02", "eWaiJLDi03", "eWaiJLDi03"}, "eWaiJLDi01");
}

Colour4 GameUtil::GetShipNameColor(int level) { return level == 6 ? ColourOf(255, 213, 122) : Colour4(); }
Colour4 GameUtil::GetShipNameColorByBousrse(int level) {
  return level == 6 ? BourseSearchYellowColor : BourseSearchNormalColor;
}
Colour4 GameUtil::GetShipNameEffectColor(int level) { return level == 6 ? ColourOf(111, 19, 0) : ColourOf(44, 52, 62); }

std::string GameUtil::GetTimelineChuanwuName(Row<StdWarship> ship) {
  // Reads the row without a check, so the caller must pass a ship that exists.
  return Pick(ship->Ship_Quality, 1, {"chuanwuP003", "chuanwuP002", "chuanwuP001", "chuanwuP001"}, "chuanwu_P003");
}

static std::string DefaultShowName(int type) {
  return Pick(type, 1,
              {"ShowTimeLineP06", "ShowTimeLineP04", "ShowTimeLineP08", "ShowTimeLineP10", "ShowTimeLineP02",
               "ShowTimeLineP06"},
              "ShowTimeLineP10");
}
std::string GameUtil::GetTimelineShipShowName(Row<StdWarship> ship) {
  if (!ship) return DefaultShowName(0);
  // The ship's own number goes before her type and is padded to two digits: 7 gives
  // "ShowTimeLineP07". This fallback has its own table, apart from GetTimelineDefaultName.
  return ship->Timeline_type >= 1 ? Format("ShowTimeLineP{0:00}", ship->Timeline_type) : DefaultShowName(ship->type);
}

int GameUtil::GetTimelineDefaultName(Row<StdWarship> ship) {
  // Indexed by EWarShipType from 0 to Ship_Type_Special, so a carrier (4) gets 22. The check below
  // keeps the types behind Special from reading past the end.
  static constexpr int byType[] = {1, 12, 8, 16, 22, 4, 12};
  return ship && ship->type >= 0 && ship->type <= Ship_Type_Special ? byType[ship->type] : 1;
}
static int TimelineNumber(Row<StdWarship> ship) {
  // The result is at least 1, since the defaults are too; GetTimelineShipEndScale relies on this
  // when it subtracts 1.
  return ship && ship->Timeline_type >= 1 ? ship->Timeline_type : GameUtil::GetTimelineDefaultName(ship);
}
std::string GameUtil::GetTimelineNewShipShowName(Row<StdWarship> ship) {
  return Format("TL_Show_{0}", TimelineNumber(ship));
}
std::string GameUtil::GetTimelineNewShipEndName(Row<StdWarship> ship) {
  return Format("TL_End_{0}", TimelineNumber(ship));
}
float GameUtil::GetTimelineShipEndScale(Row<StdWarship> ship) {
  // Entry 0 belongs to cutscene 1. A carrier without a number of her own gets 22 and so the last
  // entry, 1.08; higher numbers and a missing ship get 1.
  static constexpr float scales[] = {0.251f, 0.29f,  0.33f,  0.369f, 0.409f, 0.448f, 0.487f, 0.527f,
                                     0.566f, 0.606f, 0.645f, 0.685f, 0.724f, 0.763f, 0.803f, 0.842f,
                                     0.882f, 0.921f, 0.961f, 1.0f,   1.04f,  1.08f};
  const int number = TimelineNumber(ship);
  return ship && number <= int(std::size(scales)) ? scales[number - 1] : 1;
}
