// Items as lists show them: frames by quality, icons, what kind they are. Frames and grounds are names of sprites,
// icons are paths of textures. Unknown values give a default, never an error.
#pragma once
#include <string>

#include "data/tables/meta_data.h"
#include "engine/lang.h"

class Texture;
struct StdItem_Stuff;

enum EItemType {   // item_type of StdItem_Stuff, as far as code asks for it
  EItemType_Currency = 1,
  EItemType_Warship = 2,
  EItemType_Weapon = 3,
  EItemType_Skin = 4,
  EItemType_Member = 5,
  EItemType_Stamina = 6,
  EItemType_Select = 12,
  EItemType_Condition = 14,
  EItemType_ExtraPart = 17,
  EItemType_Pokemon = 39,
  EItemType_MemberEquip = 73,
  EItemType_SupportOfficer = 85,
};

namespace GameUtil {
// By quality; `isGoodsBorder` false: the ground inside the frame.
std::string GetGoodsQuality(int quality, bool isGoodsBorder);
inline std::string GoodsFrame(int quality) { return GetGoodsQuality(quality, true); }
inline std::string GoodsGround(int quality) { return GetGoodsQuality(quality, false); }
std::string GetCommanderEquipColor(int quality, bool isGoodsBorder);
std::string GetWeaponGoodsQuality(int quality, int level, bool isGoodsBorder);
std::string GetExpMemberQuality(int quality);
std::string GetPveQualityBg(int quality);   // and of daily tasks, by their level
std::string GetDayTaskLevel(int level);
std::string GetGoodsQualityCombat(int quality);
std::string GetGoodsTextQuality(int quality);   // opens a colour in a text
std::string GetCardGoodsQuality(int quality);   // "effcff"
std::string GetSpecialDeviceQuality(int star);
std::string GetSLGEscortQualityBg(int quality);
std::string GetSLGEscortQuality(int quality);
std::string GetNew2025QualityName(int qualityTyp, bool largeOrsmall);
std::string GetNewQualityName(int qualityTyp);

std::string GetItemName(int itemId);   // empty: the rules don't know it
std::string GetItemTexture2DPath(const StdItem_Stuff& stuff, bool isTips = false);
std::string GetItemTexture2DPath(Row<StdItem_Stuff> stuff, bool isTips = false);
std::string GetItemIcon(int itemId);   // the same, but crews show their item's own icon
std::string GetItemIcon(Row<StdItem_Stuff> item);
void GetTacticalBookIcon(Weak<Texture> texture, int itemId, int skillID);   // the book with the skill that it teaches
std::string GetLuckyShootingButton(int type);
bool ItemIsExpMember(Row<StdItem_Stuff> item);
bool ItemIsExpMember(const StdItem_Stuff& item);   // a crew member who only gives experience
int GetTipsShowType(int itemId);
void GetTipsBoxItemList(int itemId);   // asks the server what is in the box; the answer opens a list
}
