// Looks up the signs of grades.
#include "core/lookups/ship_grades.h"

#include "core/lookups/battle_names.h"
#include "core/lookups/pick.h"
#include "data/tables/ladder_ids.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "tables/StdBreakthroughQuality.h"
#include "tables/StdSports.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipMedal.h"
#include "tables/StdWarshipWeaponGroup.h"

namespace PlayerShipHelper {
// Builds the sprite's name from family, numeral and ending: "s_y_" and 3 give "s_y_三颗星". Levels
// outside 1 to 7 show one star.
static std::string Stars(const char* family, int level) {
  return family + Pick(level, 1, {"一", "二", "三", "四", "五", "六", "七"}, "一") + "颗星";
}
std::string GetShipGrayStar(int level) { return Stars("s_y_", level); }
std::string GetGrayHugeStar(int level) { return Stars("s_d_", level); }
// This family is used up to 5 only. The name for other levels has two underscores, so it isn't
// what Stars would give for 1.
std::string GetGrooveStar(int level) { return level >= 1 && level <= 5 ? Stars("d_", level) : "d__一颗星"; }
std::string GetHugeStarNew(int level) { return Format("星小{0}", level >= 1 && level <= 6 ? level : 1); }

// Types
static std::string TypeWord(int type) { return Pick(type, 1, {"巡洋舰", "驱逐舰", "战列舰", "航母", "潜艇", "特殊"}); }
// A known type gives family, word and end: "匹配_", 2 and "2" make "匹配_驱逐舰2". An unknown one gives
// `other` if the caller has set it, else the cruiser of the same family with the same end.
static std::string TypeSprite(const char* family, int type, const char* end = "", const char* other = nullptr) {
  const std::string word = TypeWord(type);
  return word.empty() ? other ? other : std::string(family) + "巡洋舰" + end : family + word + end;
}
std::string GetShipType(int type) { return TypeSprite("J_", type); }
std::string GetShipType(int type, int elite) {
  // Types 50 to 54 have sprites of their own and are tried first, so elite makes no difference for
  // them. An unknown type shows the plain cruiser, even when elite is 1.
  const std::string special = Pick(type, 50, {"J_fu", "J_zhu", "J_fu", "J_运输攻", "J_运输防"});
  return special.empty() ? TypeSprite(elite == 1 ? "k_" : "J_", type, "", "J_巡洋舰") : special;
}
std::string GetShipType_D(int type) { return TypeSprite("D_", type, "", "J_巡洋舰"); }
std::string GetNewShipType_D1(int type) { return TypeSprite("X", type); }
std::string GetShipLoadingName(int type) { return TypeSprite("匹配_", type, "2"); }
std::string GetShipLoadOKName(int type, bool isElite) {
  // The ending tells elite ships from others, but an unknown type gets the sprite ending in 2 in
  // both cases.
  return TypeSprite("匹配_", type, isElite ? "3" : "1", "匹配_巡洋舰2");
}
std::string GetShipTypeName(int type) {
  return Localise(Pick(type, 0,
                       {"ID_ALL", "ID_Ship_XunYangJian", "ID_Ship_QuZhuJian", "ID_Ship_ZhanLieJian", "ID_Ship_HangMu",
                        "ID_Ship_QianTing", "ID_Ship_Special"},
                       "-"));
}
std::string GetShipTypeNameMin(int type) {
  return Localise(Pick(type, 1,
                       {"ID_Ship_XunYangJian_Min", "ID_Ship_QuZhuJian_Min", "ID_Ship_ZhanLieJian_Min", "ID_Ship_HangMu",
                        "ID_Ship_QianTing", "ID_Ship_Special"},
                       "-"));
}

// Ranks and stages change their colour in bands: 1, 2, 3 to 5, 6 to 9, 10.
static std::string Banded(int grade, std::initializer_list<const char*> names, const char* other) {
  // Grade 11 has a sixth band, for which only SetShipAndWeaponStage has a name; with five names
  // Pick gives `other`.
  static constexpr int bands[] = {1, 2, 3, 3, 3, 4, 4, 4, 4, 5, 6};   // of grade 1 and on
  // The range is checked first because the grade is an index into bands. Grade 7 reads band 4 and
  // so takes the fourth name.
  return grade >= 1 && grade <= 11 ? Pick(bands[grade - 1], 1, names, other) : other;
}
// The one limit for all methods here that look different after level 5.
static bool IsHigh(int level) { return level >= 6; }

std::string GetShipRank(int rank) {
  return rank <= 0 ? "S_grey" : Banded(rank, {"S_white", "S_green", "S_blue", "S_violet", "S_orange"}, "");
}
static Row<StdBreakthroughQuality> Breakthrough(int rank) {   // none: there was none
  // Row ids are one ahead of the rank: the first breakthrough is row 2. The null row for ranks
  // below 1 lets callers go on to their usual colours.
  return rank >= 1 ? GetMetaData<StdBreakthroughQuality>(rank + 1) : Row<StdBreakthroughQuality>();
}
std::string GetRankColor(int rank, int level, int breakthrough) {
  // A breakthrough outranks level and rank. After it the level counts, so rank 0 is dark grey only
  // below level 6.
  if (const auto row = Breakthrough(breakthrough)) return "[" + row->Quality + "]";
  if (IsHigh(level) && rank <= 9) return "[FFB52D]";
  if (rank == 0) return "[434343]";
  return Banded(rank, {"[C1C3C6]", "[089015]", "[307AE9]", "[B76EFC]", "[FFB52D]"}, "");
}
std::string GetRankRomanNumber(int rank) { return Pick(rank, 1, {"Ⅰ", "Ⅱ", "Ⅲ", "Ⅳ", "Ⅴ", "Ⅵ", "Ⅶ", "Ⅷ", "Ⅸ", "Ⅹ"}); }

int GetYeZiLevel(int rank, int level) {
  if (IsHigh(level)) return rank;
  // Below level 6 the count starts again within each colour: ranks 4 and 5 have 1 and 2, ranks 7
  // to 9 have 1 to 3. Others, 6 included, have none.
  return rank == 4 || rank == 7 ? 1 : rank == 5 || rank == 8 ? 2 : rank == 9 ? 3 : 0;
}
// blue, violet and orange are families of up to three sprites.
static std::string Leaves(int rank, int level, const char* blue, const char* violet, const char* orange) {
  // At high levels three ranks share a sprite: 1 to 3 give 1, 4 to 6 give 2, 7 to 9 give 3. Rank
  // 10 and above has none.
  if (IsHigh(level) && rank >= 1) return rank <= 9 ? orange + std::to_string((rank + 2) / 3) : "";
  // Level 1 is passed so that GetYeZiLevel counts leaves instead of returning the rank. Rank 5
  // gives the second blue sprite, rank 8 the second violet one.
  const int leaves = GetYeZiLevel(rank, 1);
  return leaves ? (rank < 6 ? blue : violet) + std::to_string(leaves) : "";
}
std::string GetRankStageName(int rank, int level) { return Leaves(rank, level, "配件_蓝_", "配件_紫_", "配件_6橙_"); }
std::string GetNewRankStageName(int rank, int level) { return Leaves(rank, level, "品阶b", "品阶c", "品阶e"); }
std::string GetRankStageAddName(int rank, int level) {
  if (IsHigh(level) && rank >= 1 && rank <= 9) return "p黄_加";
  // Follows the same ranks as Leaves, so the plus sign has the colour of its leaves; "XXX" stands
  // where there are none.
  return GetYeZiLevel(rank, 1) == 0 ? "XXX" : rank < 6 ? "p蓝_加" : "p紫_加";
}

static std::string OrangeOrRed(int stage, const char* orange, const char* red) {
  // Stages 0 to 9 are orange. Negative ones count as red, like 10 and above.
  return stage < 0 || stage >= 10 ? red : orange;
}
std::string SetInfoTyStage(int stage, int level) {
  if (IsHigh(level)) return OrangeOrRed(stage, "tupo_物品颜色_橙", "tupo_物品颜色_红");
  return Banded(stage, {"物品颜色_白", "物品颜色_绿", "物品颜色_蓝", "物品颜色_紫", "物品颜色_黄"}, "XXX");
}
std::string SetInfoNewByStage(int stage, int level) {
  if (IsHigh(level)) return OrangeOrRed(stage, "品质短-5", "品质短-6");
  // The first band has no sprite in this family, so stage 1 gives "XXX" just as an unknown stage
  // does.
  return Banded(stage, {"XXX", "品质短-1", "品质短-2", "品质短-3", "品质短-4"}, "XXX");
}
std::string SetPartsInfoTyStage(int stage, int level) {
  // Stricter than OrangeOrRed: only stage 10 is red, and above it comes "XXX". Stages below 1 go
  // on to Banded, which gives "XXX" too.
  if (IsHigh(level) && stage >= 1) return stage < 10 ? "tupo_配件颜色_橙" : stage == 10 ? "tupo_配件颜色_红" : "XXX";
  return Banded(stage, {"配件颜色_普通", "配件颜色_绿", "配件颜色_蓝", "配件颜色_紫", "配件颜色_黄"}, "XXX");
}
std::string SetShipAndWeaponStage(int stage, int level, int rank) {
  // The order matters: the breakthrough's own icon, then the look of high levels, then the bands.
  // SetReplaceWeaponStage keeps the same order with QualityIcon2.
  if (const auto row = Breakthrough(rank)) return row->QualityIcon1;
  if (IsHigh(level)) return OrangeOrRed(stage, "tupo_品阶颜色_橙", "tupo_品阶颜色_红");
  return Banded(stage, {"d_bai", "d_lv", "d_lan", "d_zi", "d_cheng", "d_hong"}, "d_bai");
}
std::string SetReplaceWeaponStage(int stage, int level, int rank) {
  if (const auto row = Breakthrough(rank)) return row->QualityIcon2;
  if (IsHigh(level)) return OrangeOrRed(stage, "tupo_X阶突破橙", "tupo_X阶突破红");
  return Banded(stage, {"X阶普通", "X阶绿", "X阶蓝", "X阶紫", "X阶黄"}, "X阶普通");
}

std::string GetPveDifficultyName(int difficulty) {
  return Pick(difficulty, 1, {"d_bai", "d_lv", "d_lan", "d_zi", "d_cheng", "tupo_品阶颜色_橙", "tupo_品阶颜色_红"});
}
std::string GetGoodsColor(int quality) {
  return Pick(quality, 1, {"[C1C3C6]", "[089015]", "[307AE9]", "[B76EFC]", "[F8B33A]", "[D08633]", "[BF3C2F]"});
}
std::string GetPaintColorByQuality(int quality) {
  // Only 1 to 4 and 10 have a colour. 5 to 9 give an empty text, and so do numbers below 1,
  // through GetGoodsColor.
  return quality == 10 ? "[F8B33A]" : quality <= 4 ? GetGoodsColor(quality) : "";
}
std::string GetExtraPartTypeName(int type) {
  return LocaliseAny(Pick(
      type, 1, {"ID_ViceEquip_GuanCeTa", "ID_ViceEquip_WoLun", "ID_ViceEquip_PeiDianHe", "ID_ViceEquip_BianPinJi"}));
}

// The ladder. Each rank reaches up to its mark; the first that fits counts.
static Row<StdSports> RankBelow(int score, int type, bool countsLeast = false) {
  if (score < 0) return Row<StdSports>();
  // The mark itself belongs to the next rank: with marks 1000 and 2000, a score of 1000 is in the
  // second. Rows of one type must therefore come with rising marks. With countsLeast a score below
  // the row's min doesn't fit either, so gaps between ranks give none.
  for (const auto& row : EveryRow<StdSports>())
    if (row->ranktype == type && score < row->mark && (!countsLeast || row->min <= score)) return row;
  return Row<StdSports>();
}
// Asks for the least score too, unlike GetSprotsLevelByScore and GetSportsIdByScore, which also
// accept a score below the rank's min.
Row<StdSports> GetSprots(int score, int type) { return RankBelow(score, type, true); }
std::string GetSprotsName(int score, int type) {
  const auto rank = GetSprots(score, type);
  return rank ? ToText(rank->name) : "";
}
int GetSprotsLevelByScore(int score, int type) {
  const auto rank = RankBelow(score, type);
  return rank ? rank->rewardid : 0;
}
int GetSportsIdByScore(int score, int type) {
  const auto rank = RankBelow(score, type);
  return rank ? rank->id : 0;
}
int GetSprotsStarLimitByScore(int score, int type) {
  const auto rank = GetSprots(score, type);
  return rank ? rank->starlimit : 0;
}
bool IsShipStarLimitByScore(int shipId, int score, std::string& text, int type) {
  const auto rank = GetSprots(score, type);
  // The text is filled whatever the answer, so the caller can explain a refusal; without a rank it
  // is emptied.
  text = rank ? ToText(rank->Describe) : "";
  const auto ship = rank ? GetMetaData<StdWarship>(shipId) : Row<StdWarship>();
  // Both limits are included: from 4 to 6, a ship of level 6 may take part. The ship is looked up
  // only if there is a rank, so testing it covers both rows.
  return ship && rank->starlimit <= ship->level && ship->level <= rank->Maxlimit;
}

static int LadderOf(int type) {
  // Only the single and team ladders have ranks of their own; any other type is looked up in the
  // common one.
  return type == ELadderType_Single || type == ELadderType_Team ? type : ELadderType_All;
}
std::string GetSprotsIconName(int score, int type) {
  if (score < 0) return "";
  const auto rank = RankBelow(score, LadderOf(type));
  if (rank) return GameUtil::GetSprotsIconName(ParseOrZero(rank->icon), LadderOf(type));
  // Reached when no mark lies above the score, as at the top of the ladder. The sprite goes by the
  // type as given, not by LadderOf, and is empty for types outside 0 to 3.
  return Pick(type, 0, {"old_1", "old_1", "G-1x", "Z-1x"});
}
std::string GetLadderParagraphName(int score, int type) {
  if (score < 0) return "";
  const auto rank = RankBelow(score, LadderOf(type));
  return rank ? GameUtil::GetLadderParagraphIconName(*rank) : Pick(type, 0, {"o1-1", "o1-1", "1-1", "1-1"});
}

// Ships
List<int> GetSubShipType(int shipId) {
  List<int> types;
  const auto ship = GetMetaData<StdWarship>(shipId);
  // The column holds numbers with bars between them: "3|7" gives 3 and 7. Pieces that aren't
  // numbers are left out, and the order stays.
  for (const std::string& piece : Split(ship ? ship->ReplaceShipType : "", "|"))
    if (int type = 0; TryParse(piece, type)) types.push_back(type);
  return types;
}
bool IsShipCanWeaponGroup(int shipId, int group) {
  // Group 0 is never looked up, so it fits no ship, even if one of the ten columns holds 0.
  const auto groups = group ? GetMetaData<StdWarshipWeaponGroup>(shipId) : Row<StdWarshipWeaponGroup>();
  for (int n = 1; groups && n <= 10; ++n)
    if (NumberedColumn(groups, "WeaponGroupId", n) == group) return true;
  return false;
}
Row<StdWarshipMedal> MedalOfShip(const List<std::uint32_t>& worn, std::uint32_t ship) {
  // Only the first of the worn medals counts; the others aren't looked at.
  const auto medal = worn.empty() ? Row<StdWarshipMedal>() : FindMetaData<StdWarshipMedal>(int(worn[0]));
  // The columns are read from 1 on until one gives -1, so a ship named behind such a column isn't
  // found.
  for (int n = 1, id; medal && (id = NumberedColumn(medal, "applyforwarship", n)) != -1; ++n)
    if (id == int(ship)) return medal;
  return Row<StdWarshipMedal>();
}
}
