// Tables of what items look like.
#include "core/lookups/items.h"

#include "core/device/path_manager.h"
#include "core/lookups/pick.h"
#include "core/scenes/scene_objects.h"
#include "engine/lang/parse.h"
#include "engine/widgets/picture.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLaboratorySkill.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"

// Used for the two top qualities here; the names must match the sprites in the atlas letter by
// letter.
static constexpr const char *kOrange = "tupo_品阶颜色_橙", *kRed = "tupo_品阶颜色_红";

// Qualities 1 to 7 have a sprite each. Zero and below give grey or white, while numbers above 7
// fall back to orange, the fifth: 9 looks like 5.
std::string GameUtil::GetGoodsQuality(int quality, bool isBorder) {
  if (quality <= 0) return isBorder ? "S_grey" : "d_bai";
  return isBorder
             ? Pick(quality, 1, {"S_white", "S_green", "S_blue", "S_violet", "S_orange", "S_Tubeorange", "S_Tubered"},
                    "S_orange")
             : Pick(quality, 1, {"d_bai", "d_lv", "d_lan", "d_zi", "d_cheng", kOrange, kRed}, "d_cheng");
}
// Counts only three grades: 1 is violet, 2 orange, 3 red. Anything else, above 3 too, gets the
// plain look.
std::string GameUtil::GetCommanderEquipColor(int quality, bool isBorder) {
  return isBorder ? Pick(quality, 1, {"S_violet", "S_Tubeorange", "S_Tubered"}, "S_grey")
                  : Pick(quality, 1, {"d_zi", kOrange, kRed}, "d_bai");
}

// Weapons have ten qualities, and a look of their own once they have broken through at level 6.
std::string GameUtil::GetWeaponGoodsQuality(int quality, int level, bool isBorder) {
  // From level 6 on only quality 10 and above is red and every lower one orange, so this line has
  // to come before the next.
  if (level > 5 && quality >= 10) return isBorder ? "S_Tubered" : "tupo_物品颜色_红";
  if (level > 5) return isBorder ? "S_Tubeorange" : "tupo_物品颜色_橙";
  // Folds ten qualities into the grades of GetGoodsQuality: 1 and 2 stay, 3 to 5 become 3, 6 to 9
  // become 4, 10 becomes 5. Quality 7 at level 3 is thus grade 4, violet. Numbers outside 1 to 10
  // become 0, the grey frame.
  const int grade = quality < 1 || quality > 10 ? 0 : quality == 10 ? 5 : quality >= 6 ? 4 : quality >= 3 ? 3 : quality;
  return GetGoodsQuality(grade, isBorder);
}

std::string GameUtil::GetExpMemberQuality(int quality) {
  return Pick(quality, 1, {"d_bai", "d_lv", "d_lan", "d_zi"}, "d_cheng");
}
// Colours start at 3, green, and end at 7, red. 1 and 2 are white, and so is everything above 7.
std::string GameUtil::GetPveQualityBg(int quality) {
  return Pick(quality, 3, {"d_lv", "d_lan", "d_zi", "d_cheng", kRed}, "d_bai");
}
std::string GameUtil::GetDayTaskLevel(int level) { return GetPveQualityBg(level); }
// 1 to 7 go into the name as they are, 0 and below count as 1, and numbers above 7 count as 5: 8
// gives "iconBottomNewD_05".
std::string GameUtil::GetGoodsQualityCombat(int quality) {
  return Format("iconBottomNewD_0{0}", quality <= 0 ? 1 : quality > 7 ? 5 : quality);
}
std::string GameUtil::GetGoodsTextQuality(int quality) {
  return Pick(quality, 1, {"[C1C3C6]", "[089015]", "[307AE9]", "[B76EFC]", "[F8B33A]", "[D08633]", "[BF3C2F]"});
}
std::string GameUtil::GetCardGoodsQuality(int quality) {
  return Pick(quality, 1, {"effcff", "4ddcab", "43c6f7", "a887ed", "d1b364", "e49a63", "dd4b17"}, "effcff");
}
// Two stars are the first with a sprite of their own, blue; five are red. One star, or more than
// five, gives green.
std::string GameUtil::GetSpecialDeviceQuality(int star) {
  return Pick(star, 2, {"S_blue", "S_violet", "S_Tubeorange", "S_Tubered"}, "S_green");
}
std::string GameUtil::GetSLGEscortQualityBg(int quality) {
  return Pick(quality, 1, {"chuji", "chuji", "gaoji_bj", "gaoji_bj", "xiyou_bj", "xiyou_bj", "zhongji_bj"});
}
std::string GameUtil::GetSLGEscortQuality(int quality) {
  return Pick(quality, 1, {"lvse", "lvse", "zise", "zise", "chengse", "chengse", "hongse"});
}
std::string GameUtil::GetNew2025QualityName(int quality, bool isLarge) {
  return (isLarge ? "iconDi0" : "wuQiIteamDi0") + ToText(quality);
}
// These sprites count from 0, so quality 3 gives "品质短-2"; 0 and negative qualities share the
// sprite of quality 1.
std::string GameUtil::GetNewQualityName(int quality) { return Format("品质短-{0}", std::max(0, quality - 1)); }

// For crew items item_icon holds the id of a StdMember row as text, and the picture's name comes
// from that row. If the text is no number, that is logged; if no member is found, the text itself
// serves as the name.
static std::string MemberIcon(const StdItem_Stuff& stuff, bool isTip) {
  int id = 0;
  if (!stuff.item_icon.empty() && !TryParse(stuff.item_icon, id))
    LogError(Data, "item {0} names no crew member: {1}", stuff.id, stuff.item_icon);
  const auto member = FindMetaData<StdMember>(id);
  if (!member) return stuff.item_icon;
  return isTip ? member->Smallicon : member->icon;
}
std::string GameUtil::GetItemName(int itemId) {
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  return item ? ToText(item->item_name) : "";
}
// The item's type decides which folder the icon comes from; only crew items take the detour
// through MemberIcon, and only for them isTip matters.
std::string GameUtil::GetItemTexture2DPath(const StdItem_Stuff& stuff, bool isTip) {
  switch (stuff.item_type) {
    case EItemType_Member: return PathManager::GetIconHeadPath(MemberIcon(stuff, isTip));
    case EItemType_Pokemon: return PathManager::GetPokemonPath(stuff.item_icon);
    case EItemType_MemberEquip: return PathManager::GetCommanderEquipIconPath(stuff.item_icon);
    default: return PathManager::GetItemIconPath(stuff.item_icon);
  }
}
std::string GameUtil::GetItemTexture2DPath(Row<StdItem_Stuff> stuff, bool isTip) {
  return stuff ? GetItemTexture2DPath(*stuff, isTip) : "";
}

std::string GameUtil::GetItemIcon(int id) { return GetItemIcon(FindMetaData<StdItem_Stuff>(id)); }
std::string GameUtil::GetItemIcon(Row<StdItem_Stuff> item) {
  // Skips MemberIcon on purpose and takes item_icon as the name of an item picture. A null row
  // passes on to GetItemTexture2DPath, which gives an empty path.
  if (item && item->item_type == EItemType_Member) return PathManager::GetItemIconPath(item->item_icon);
  return GetItemTexture2DPath(item);
}
void GameUtil::GetTacticalBookIcon(Weak<Texture> texture, int itemId, int skillId) {
  const auto item = FindMetaData<StdItem_Stuff>(itemId);
  const auto skill = FindMetaData<StdLaboratorySkill>(skillId);
  // Everything is checked before the texture is touched, so an unknown item or skill leaves the
  // old picture in place.
  if (!texture || !item || !skill) return;
  texture->path = PathManager::GetItemIconPath(Format("item_xlsc100{0}", item->item_quality));
  // The skill's picture is a square with half the width of the book, cut to whole units: a width
  // of 75 gives 37.
  const int edge = int(texture->width / 2);
  CreateNewUITexture(PathManager::GetSkillIconPath(skill->IconChange), edge, edge, {5, 2}, texture->Object());
}
std::string GameUtil::GetLuckyShootingButton(int type) { return type == 2 ? "抽奖_按钮2" : "抽奖_按钮1"; }

bool GameUtil::ItemIsExpMember(Row<StdItem_Stuff> item) { return item && ItemIsExpMember(*item); }
bool GameUtil::ItemIsExpMember(const StdItem_Stuff& item) {
  // The type comes first because item_to_xxx_param1 is taken as an id of StdMemberProp for crew
  // items only.
  if (item.item_type != EItemType_Member) return false;
  const auto member = FindMetaData<StdMemberProp>(item.item_to_xxx_param1);
  return member && member->expmember > 0;
}
int GameUtil::GetTipsShowType(int id) {
  const auto item = FindMetaData<StdItem_Stuff>(id);
  return item ? item->tips_show_type : 0;
}
