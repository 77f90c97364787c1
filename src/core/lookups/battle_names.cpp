// Tables of modes and statistics.
#include "core/lookups/battle_names.h"

#include "core/lookups/match_modes.h"
#include "core/lookups/pick.h"
#include "core/lookups/report_fields.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "messages/WARSHIP.h"
#include "tables/StdBattleMode.h"
#include "tables/StdGlobalTypeAll.h"
#include "tables/StdSports.h"

namespace {
// Turns numbers from battles, rooms and the ladder into sprite names and localised texts. The four
// getters of report lines share one path: LineOf finds the row in kLines and each getter takes one
// column of it, so a new statistic needs a row there and no new code. The other functions stand
// alone: they build a key or a name from the number, or read it from a row of the rules. Nothing
// here keeps state, so the order of calls doesn't matter.
struct ReportLine {
  int field;
  const char *sprite = "", *text = "", *icon = "", *text1 = "";
};
}
// Columns go by position: field, sprite, text, icon, text1. What a row leaves out at its end stays
// empty, but a gap before a later column must be written as "", or the text moves into the wrong
// column. The search takes the first row with a field, so a second row for the same field would
// never be seen.
static constexpr ReportLine kLines[] = {
    {EReportField_AtkHit, "", "", "", "ID_BattleJiShangNum"},
    {EReportField_AtkKill, "击杀", "ID_BattleKill", "", "ID_BattleJiHuiNum"},
    {EReportField_KillFirst, "统计提示一血", "ID_BattleFirstBlood"},
    {EReportField_KillDouble, "统计提示双杀", "ID_BattleDoubleKill"},
    {EReportField_KillThird, "统计提示三杀", "ID_BattleThirdKill"},
    {EReportField_BuffFire, "造成起火提示", "ID_BattleBurn"},
    {EReportField_BuffWater, "命中漏水提示", "ID_BattleLeak"},
    {EReportField_BreakWeapon, "造成主炮损毁提示", "ID_BattleWeaponBreak"},
    {EReportField_BreakPlane, "", "", "", "ID_BattleJiLuoNum"},
    {EReportField_ArtilleryAtk, "", "", "", "ID_BattleZhuPaoJiShaTJ"},
    {EReportField_ArtilleryHit, "炮击命中提示", "ID_BattleGanHit", "", "ID_BattleZhuPaoJiShaTJ"},
    {EReportField_TorpedoFishAtk_Warship, "", "", "", "ID_BattleYuLeiJiShaTJ"},
    {EReportField_TorpedoFishHit_Warship, "鱼雷命中提示", "ID_BattleTorpedoHit", "", "ID_BattleYuLeiJiShaTJ"},
    {EReportField_TorpedoFishAtk_Plane, "", "", "", "ID_BattleYuLeiJiTongJi"},
    {EReportField_TorpedoFishHit_Plane, "造成鱼雷机命中", "ID_Battle_Report_YuLeiJiMingZhong", "",
     "ID_BattleYuLeiJiTongJi"},
    {EReportField_MineAtk, "", "", "", "ID_BattleShuiLeiJiShaTJ"},
    {EReportField_MineHit, "水雷命中提示", "ID_BattleMineHit", "", "ID_BattleShuiLeiJiShaTJ"},
    {EReportField_BomberAtk, "", "", "", "ID_BattleHongZhaJiTongJi"},
    {EReportField_BomberHit, "造成轰炸机命中", "ID_Battle_Report_HongZhaJiMingZhong", "", "ID_BattleHongZhaJiTongJi"},
    {EReportField_BreakParts, "造成舵机损毁提示", "ID_BattlePartBreak"},
    {EReportField_GetFlag, "统计提示占旗", "ID_BattleGetFlag"},
    {EReportField_SubCannosAtk, "", "", "", "ID_BattleFuPaoJiShaTJ"},
    {EReportField_SubCannosHit, "", "", "", "ID_BattleFuPaoJiShaTJ"},
    {EReportField_ArtilleryDamage, "", "", "统计_主炮", "ID_WeaponSlot_MainWeapon"},
    {EReportField_TorpedoDamage, "", "", "统计_鱼雷", "ID_WeaponSlot_Torpedo"},
    {EReportField_MineDamage, "", "", "统计_水雷", "ID_WeaponSlot_WaterBomb"},
    {EReportField_SubCannosDamage, "", "", "统计_副炮", "ID_WeaponSlot_ViceWeapon"},
    {EReportField_BomberPlaneDamage, "", "", "统计_轰炸机", "ID_WeaponSlot_BomberFly"},
    {EReportField_TorpedePlaneDamage, "", "", "统计_鱼雷机", "ID_WeaponSlot_TorpedoFly"},
    {EReportField_FireDamage, "", "", "统计_起火", "ID_BattleZhaoHuo"},
    {EReportField_WaterDamage, "", "", "统计_漏水", "ID_BattleLouShui"},
    {EReportField_Scabbing, "统计提示穿甲", "ID_BattleArmourPiercing"},
    {EReportField_BreakArmor, "造成破甲损毁提示", "ID_BattleSmash"},
    {EReportField_Crit, "统计提示暴击", "ID_BattleCrit"},
    {EReportField_Lighting, "统计提示点灯", "ID_BattleDianDeng"},
    {EReportField_Assist, "统计提示助攻", "ID_BattleZhuGong"},
    {EReportField_HelpGetFlag, "统计提示协占", "ID_BattleXieZhuZhanDian"},
    {EReportField_DefenseFlag, "统计提示防御", "ID_BattleFangYu"},
    {EReportField_BeBreakPlane, "", "", "统计_战机损毁", "ID_BattleZhanJiBeiHui"},
    {EReportField_KillUntilDie3, "累杀3提示", "ID_Sundrel_CumulativeKill_3"},
    {EReportField_KillUntilDie4, "累杀4提示", "ID_Sundrel_CumulativeKill_4"},
    {EReportField_KillUntilDie5, "累杀5提示", "ID_Sundrel_CumulativeKill_5"},
    {EReportField_KillUntilDie6, "累杀6提示", "ID_Sundrel_CumulativeKill_6"},
    {EReportField_KillUntilDie7, "累杀7提示", "ID_Sundrel_CumulativeKill_7"},
    {EReportField_MissileDamage, "", "", "统计_导弹", "ID_WeaponSlot_MissileWeapon"},
};
static const ReportLine& LineOf(int field) {
  // Static, because the function returns a reference: it has to outlive the call. Its columns are
  // all empty, so the getters need no test for an unknown field.
  static constexpr ReportLine none{0};
  // 47 becomes 35 and 54 becomes 42, so these eight fields borrow the rows of 35 to 42. It has to
  // happen before the search, and rows in kLines for 47 to 54 themselves would have no effect.
  if (field >= 47 && field <= 54) field -= 12;   // damage taken looks like damage done
  for (const ReportLine& line : kLines)
    if (line.field == field) return line;
  return none;
}
std::string GameUtil::GetBattleReportFieldSprite(int field) { return LineOf(field).sprite; }
std::string GameUtil::GetBattleReportFieldText(int field) { return LocaliseAny(LineOf(field).text); }
std::string GameUtil::GetBattleReportFieldIcon(int field) { return LineOf(field).icon; }
std::string GameUtil::GetBattleReportFieldText1(int field) { return LocaliseAny(LineOf(field).text1); }

std::string GameUtil::GetBattleModeName(int type) {
  // The number is part of the key, so 3 reads "ID_Battle_Mode3". A fifth mode needs both its text
  // and a higher limit here.
  return type >= 1 && type <= 4 ? Localise("ID_Battle_Mode" + ToText(type)) : "";
}
std::string GameUtil::GetBattleModeDesc(int type, int camp) {
  const auto mode = FindMetaData<StdBattleMode>(type);
  if (!mode) return "";
  // Camps 0 and 1 read the common text, and so does a caller who names no camp, since the default
  // is 0. Any other camp counts as the defender, but in this one mode only.
  const bool isDefender = type == WARSHIP::emBattleType_FlagDefine && camp != 0 && camp != 1;
  const std::string defenders = isDefender ? Localise(mode->condition2) : "";
  // A defender whose own text is empty gets the common one. The rules mark line breaks with "|",
  // which become real ones only after the text is localised.
  return Replace(defenders.empty() ? Localise(mode->condition) : defenders, "|", "\n");
}

std::string GameUtil::GetPveDifficultyName(int difficulty) {
  if (difficulty == 0) return "";
  // Everything outside 0 to 3, negative numbers too, shares this one name, which comes without a
  // colour.
  if (difficulty < 0 || difficulty > 3) return Localise("ID_PVE_Difficulty4");
  // The brackets are colour marks around the name: 2 gives "[FFF281]", its text and "[-]", while 1
  // and 3 are white.
  return Format("[{0}]{1}[-]", difficulty == 2 ? "FFF281" : "FFFFFF",
                Localise("ID_checkpointtypedescribe" + ToText(difficulty)));
}
// Goes the other way round: finds which of the group's three difficulties has this id and gives
// the name from the column beside it. If an id stands in several columns, the first wins; an id in
// none of them gives an empty text.
std::string GameUtil::GetPveDifficultyName(Row<StdGlobalTypeAll> group, int pveId) {
  if (!group) return "";
  if (group->Pveld_1 == pveId) return group->difficulty_1;
  if (group->Pveld_2 == pveId) return group->difficulty_2;
  return group->Pveld_3 == pveId ? ToText(group->difficulty_3) : "";
}
std::string GameUtil::GetPveDifficultyBg(int difficulty) { return Pick(difficulty, 1, {"大师普通底", "大师底"}); }

std::string GameUtil::GetPlayTypeName(int type) {
  // The place in the list is the type, counted from 1, so repeated names have to stay: 1, 5 and 7
  // are all "Zhanling", as is the fallback. Type 2 gives "ID_Room_Jianmie_PlayType".
  const std::string name = Pick(
      type, 1, {"Zhanling", "Jianmie", "Shoulie", "Jingji", "Zhanling", "Gongfang", "Zhanling", "ShouWei", "ShangJin"},
      "Zhanling");
  return Localise("ID_Room_" + name + "_PlayType");
}
std::string GameUtil::GetRoomBattleModeName(int type) {
  // Only athletics is told apart; any other number, even an unknown one, gets the second name.
  // GetRoomConveRoomMode makes the same choice with other keys, so a new kind of room has to be
  // added in both.
  return Localise(type == emMatchMode_Athletics ? "ID_Room_Jingji_Mode" : "ID_Room_Changui_Mode");
}
std::string GameUtil::GetRoomConveRoomMode(int type) {
  return Localise(type == emMatchMode_Athletics ? "ID_RoomCreate_RoomMode2" : "ID_RoomCreate_RoomMode1");
}

std::string GameUtil::GetSprotsIconName(int rank, int type) {
  // Types count from 0 here, and the first two share a pattern. Rank 5 of type 2 gives "G-5x".
  const std::string pattern = Pick(type, 0, {"old_{0}", "old_{0}", "G-{0}x", "Z-{0}x"});
  return Format(pattern, rank);
}
std::string GameUtil::GetLadderParagraphIconName(const StdSports& rank) {
  // Zero, or a text that is no number, means that the rank has no steps to show.
  if (ParseOrZero(rank.paragraphIcon) == 0) return "";
  // Types 0 and 1 have sprites with an "o" in front: icon 3 with step 2 is "o3-2" there, and "3-2"
  // for types 2 and 3.
  return Format(Pick(rank.ranktype, 0, {"o{0}-{1}", "o{0}-{1}", "{0}-{1}", "{0}-{1}"}), rank.icon, rank.paragraphIcon);
}
std::string GameUtil::GetBountyNumSprite(int number) { return Format("shangjin_n{0}", number); }
