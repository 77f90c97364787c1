// What screens show of ships and weapons: names of sprites, texts and colours. Unknown values give a default, never an
// error.
#pragma once
#include <string>

#include "core/text/colours.h"
#include "data/tables/meta_data.h"

struct StdWarship;

enum EWarShipType {
  Ship_Type_ALL,
  Ship_Type_XunYangJian,   // cruiser
  Ship_Type_QuZhuJian,     // destroyer
  Ship_Type_ZhanLieJian,   // battleship
  Ship_Type_HangMu,        // carrier
  Ship_Type_QianTing,      // submarine
  Ship_Type_Special,
  Ship_Type_Torpedo_Airforce,
  Ship_Type_Bomb_Airforce,
  Ship_Type_Limit,
  Ship_Type_ShipGroup,
  Ship_Type_TongYong,
};

namespace GameUtil {
// Sprites of a ship's type
std::string GetUIShipType(int type, int elite);   // 1: elite
std::string GetUIShipType(int type, const std::string& prefix);
std::string GetUIShipType_HJ(int type);
std::string GetUIShipType_HJOther(int type);
std::string GetGuideUIShipType(int type);
std::string GetUIShipType_Bourse(int group, int type);

// Texts
std::string GetShipTypeName(int type);
std::string GetShipTypeNameLong(int type);
std::string GetSkillGroupTypeName(int currentWarShip, int groupIndex);
std::string GetStarText(int star);
std::string GetRomanNum(int stage);   // 1 to 10

// Sprites of stars, stages and ranks
std::string GetUIStarLevelName(int level, bool black);
inline std::string StarsName(int level) { return GetUIStarLevelName(level, false); }
inline std::string StarSlotsName(int level) { return GetUIStarLevelName(level, true); }   // dark ones, below them
std::string GetUIBigStarLevelName(int level);
std::string GetUIWeaponStage(int stage);
std::string GetWeaponRankSprite(int stage, int level);
std::string GetSpecialDeviceRankSprite(int stage);
std::string GetRunesUbscriptToString(int subscript);
std::string GetKeepsakeRankName(int rank);
std::string GetShipHonorTypeSprite(int honorType);
std::string GetWarShipEliteStatus(Row<StdWarship> ship, bool isJingYing);   // empty: no elite
std::string GetWarShipQualityItemBg(Row<StdWarship> ship);

// Colours of a ship's name
Colour4 GetShipNameColor(int level);
Colour4 GetShipNameColorByBousrse(int level);
Colour4 GetShipNameEffectColor(int level);   // of its outline

// Cutscenes that reveal a ship
std::string GetTimelineChuanwuName(Row<StdWarship> warship);
int GetTimelineDefaultName(Row<StdWarship> warship);   // a number, by her type
std::string GetTimelineShipShowName(Row<StdWarship> warship);
std::string GetTimelineNewShipShowName(Row<StdWarship> warship);
std::string GetTimelineNewShipEndName(Row<StdWarship> warship);
float GetTimelineShipEndScale(Row<StdWarship> warship);
}

namespace PlayerShipHelper {
std::string GetShipStar(int level);   // a small strip of 1 to 7 stars
std::string GetHugeStar(int level);
std::string GetNewShipType_D(int shipType);   // EWarShipType
std::string GetWeaponTypeName(int type);      // of its slot, as a text; what it is counted in: "barrels"
std::string GetWeaponTypeUnit(int type);
}
