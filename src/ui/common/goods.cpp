// How goods and prices look.
#include "ui/common/goods.h"

#include "core/path_manager.h"
#include "data/global/currencies.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "engine/widgets/widget.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"

// What a list has for a number; numbers outside of it give the last entry.
template <std::size_t Size>
static std::string Entry(const char* const (&names)[Size], int number) {
  // The last entry doubles as the fallback, so a new name must go before it, or the fallback
  // changes.
  return names[number >= 0 && number < int(Size) ? number : Size - 1];
}

// Negative qualities are raised to 0 first, because Entry would give them the last name: -1 gives
// "S_grey", while 9 and above give "S_orange".
std::string GameUtil::GetGoodsQuality(int Quality, bool isGoodsBorder) {
  static constexpr const char* kBorders[] = {"S_grey",   "S_white",      "S_green",   "S_blue",  "S_violet",
                                             "S_orange", "S_Tubeorange", "S_Tubered", "S_orange"};
  static constexpr const char* kGrounds[] = {"d_bai",   "d_bai",              "d_lv",               "d_lan",  "d_zi",
                                             "d_cheng", "tupo_品阶颜色_橙", "tupo_品阶颜色_红", "d_cheng"};
  return isGoodsBorder ? Entry(kBorders, std::max(Quality, 0)) : Entry(kGrounds, std::max(Quality, 0));
}

// Stages 0 to 7 have their own names. Negative ones aren't raised here, so -1 gets the last name
// just as 8 does.
std::string GameUtil::GetUIWeaponStage(int Stage) {
  return Entry({"物品颜色_灰", "物品颜色_白", "物品颜色_绿", "物品颜色_蓝", "物品颜色_紫", "物品颜色_黄",
                "tupo_物品颜色_橙", "tupo_物品颜色_红"}, Stage);
}

// For crew members item_icon holds an id in StdMember, which has a small icon for tips and a
// larger set for the rest. If no member has that id, item_icon itself is taken as the name.
static std::string MemberIcon(const StdItem_Stuff& stuff, bool isTip) {
  const auto member = GetMetaData<StdMember>(ParseOrZero(stuff.item_icon));
  if (!member) return stuff.item_icon;
  return isTip ? member->Smallicon : member->icon;
}

// IsTips matters for crew members only. Types without a case of their own, currencies among them,
// use the common item path.
std::string GameUtil::GetItemTexture2DPath(const StdItem_Stuff& stuff, bool IsTips) {
  switch (stuff.item_type) {
    case EItemType_Member: return PathManager::GetIconHeadPath(MemberIcon(stuff, IsTips));
    case EItemType_Pokemon: return PathManager::GetPokemonPath(stuff.item_icon);
    case EItemType_MemberEquip: return PathManager::GetCommanderEquipIconPath(stuff.item_icon);
  }
  return PathManager::GetItemIconPath(stuff.item_icon);
}

// The type is checked first because item_item_to_xxx_param1 is read as a StdMemberProp id, which
// makes sense for crew members only.
bool GameUtil::ItemIsExpMember(const StdItem_Stuff& item) {
  if (item.item_type != EItemType_Member) return false;
  const auto member = GetMetaData<StdMemberProp>(item.item_to_xxx_param1);
  return member && member->expmember > 0;
}

struct CurrencyLook {
  const char *icon, *text;
};
// Types without an entry, such as 14, get an empty icon and text instead of failing. Some entries
// have only one of the two: 5 has an icon but no text, 0 a text but no icon.
static CurrencyLook LookOf(std::uint32_t currencyType) {
  static const Dict<std::uint32_t, CurrencyLook> looks{
      {0, {"", "ID_StdItem_Stuff_2106mingcheng"}},
      {1, {"钻石icon", "ID_Diamond"}},
      {2, {"钱币icon", "ID_Gold"}},
      {3, {"tuicon", "ID_StdItem_Stuff_2103mingcheng"}},
      {4, {"x积分", "ID_Rank_Intergral"}},
      {5, {"x积分", ""}},
      {6, {"徽章icon", "ID_Guild_FleetScore"}},
      {7, {"荣誉代币", "ID_RongYu"}},
      {8, {"竞技点数小", ""}},
      {9, {"赞誉代币", ""}},
      {10, {"星勋章", "ID_JinXingZhang"}},
      {11, {"宝石icon", "ID_Gemstone"}},
      {12, {"建材", "ID_BuildingMaterial"}},
      {13, {"亲密", ""}},
      {15, {"乱斗积分60", ""}},
      {19, {"xingc_icon", "ID_CurrencyStarsdust"}},
      {20, {"资产a", "ID_CurrencyStarsdust"}},
      {24, {"", "ID_StdItem_Stuff_2141mingcheng"}}};
  const CurrencyLook* look = looks.TryGet(currencyType);
  return look ? *look : CurrencyLook{"", ""};
}
std::string GameUtil::GetCurrencyIcon(std::uint32_t currencyType) { return LookOf(currencyType).icon; }
std::string GameUtil::GetCurrencyText(std::uint32_t currencyType) { return Localise(LookOf(currencyType).text); }

// Having exactly the price is enough: with 100 in hand a price of 100 stays yellow, and 101 turns
// red. Colour parts run from 0 to 1, hence the division by 255.
Colour4 GameUtil::GetPriceColor(int itemprice, int moneyType) {
  if (Datas<Currencies>().GetCurrencyNum(moneyType) < itemprice) return {200 / 255.f, 0, 0};
  return {253 / 255.f, 203 / 255.f, 46 / 255.f};
}

std::string GameUtil::SpiltMoney(std::uint32_t MoneyValue) {
  std::string text = std::to_string(MoneyValue);
  // Groups of four digits, set from the right so that a comma never shifts the places still to
  // come: 123456789 gets one at 5, then one at 1. Stopping above 0 keeps 1234 free of a leading
  // comma, and the signed index lets short numbers skip the loop.
  for (int at = int(text.size()) - 4; at > 0; at -= 4) text.insert(at, ",");
  return text;
}

// Level 3 with "s_x_" gives "s_x_三颗星". Levels outside 1 to 7 show one star, so the name always
// belongs to the range of numerals.
static std::string Stars(const char* size, int level) {
  static constexpr const char* kNumerals[] = {"一", "二", "三", "四", "五", "六", "七"};
  return Format("{0}{1}颗星", size, kNumerals[level >= 1 && level <= 7 ? level - 1 : 0]);
}
std::string PlayerShipHelper::GetShipStar(int Level) { return Stars("s_x_", Level); }
std::string PlayerShipHelper::GetHugeStar(int level) { return Stars("s_a_", level); }
