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
std::string GetGoodsQuality(int Quality, bool isGoodsBorder);
std::string GetCommanderEquipColor(int Quality, bool isGoodsBorder);
std::string GetWeaponGoodsQuality(int Quality, int Level, bool isGoodsBorder);
std::string GetExpMemberQuality(int Quality);
std::string GetPveQualityBg(int Quality);   // and of daily tasks, by their level
std::string GetDayTaskLevel(int Level);
std::string GetGoodsQualityCombat(int Quality);
std::string GetGoodsTextQuality(int Quality);   // opens a colour in a text
std::string GetCardGoodsQuality(int Quality);   // "effcff"
std::string GetSpecialDeviceQuality(int star);
std::string GetSLGEscortQualityBg(int Quality);
std::string GetSLGEscortQuality(int Quality);
std::string GetNew2025QualityName(int QualityTyp, bool largeOrsmall);
std::string GetNewQualityName(int QualityTyp);

std::string GetItemTexture2DPath(const StdItem_Stuff& stuff, bool IsTips = false);
std::string GetItemTexture2DPath(Row<StdItem_Stuff> stuff, bool IsTips = false);
std::string GetItemIcon(int itemId);   // the same, but crews show their item's own icon
std::string GetItemIcon(Row<StdItem_Stuff> item);
void GetTacticalBookIcon(Weak<Texture> texture, int itemId, int SkillID);   // the book with the skill that it teaches
std::string GetLuckyShootingButton(int type);
bool ItemIsExpMember(Row<StdItem_Stuff> item);
bool ItemIsExpMember(const StdItem_Stuff& item);   // a crew member who only gives experience
int GetTipsShowType(int itemId);
void GetTipsBoxItemList(int itemId);   // asks the server what is in the box; the answer opens a list
}
