// Sprites, colours and names for grades: stars, ranks, stages and qualities of ships and what belongs to them. Six
// stars and more have signs of their own, in orange and red. A grade that has no sign gives "XXX", which shows nothing.
#pragma once
#include "core/lookups/ship_names.h"
#include "engine/lang/list.h"

struct StdSports;

namespace PlayerShipHelper {
// Stars, 1 to 7
std::string GetShipGrayStar(int level);   // those that are still to be reached
std::string GetGrayHugeStar(int level);
std::string GetGrooveStar(int level);
std::string GetHugeStarNew(int Level);

// Types of ships: EWarShipType
std::string GetShipType(int ShipType);
std::string GetShipType(int ShipType, int Elite);   // 1: she is
std::string GetShipType_D(int ShipType);
std::string GetNewShipType_D1(int ShipType);
std::string GetShipLoadingName(int ShipType);
std::string GetShipLoadOKName(int ShipType, bool isElitShip);
std::string GetShipTypeName(int ShipType);
std::string GetShipTypeNameMin(int ShipType);

// Ranks, 0 to 10. Breakthroughs have colours in the rules; 0: none.
std::string GetShipRank(int Rank);
std::string GetRankColor(int Rank, int level, int breakThrogh);   // "[FFB52D]"
std::string GetRankRomanNumber(int Rank);
int GetYeZiLevel(int Rank, int shipLevel);   // leaves beside the colour
std::string GetRankStageName(int Rank, int level);
std::string GetNewRankStageName(int Rank, int level);
std::string GetRankStageAddName(int Rank, int level);   // its "plus"

// Frames by stage, 1 to 10
std::string SetInfoTyStage(int Stage, int level);
std::string SetInfoNewByStage(int Stage, int level);
std::string SetPartsInfoTyStage(int Stage, int level);
std::string SetShipAndWeaponStage(int Stage, int level, int rank);
std::string SetReplaceWeaponStage(int Stage, int level, int rank);

std::string GetPveDifficultyName(int difficulty);
std::string GetGoodsColor(int Qulaty);
std::string GetPaintColorByQuality(int Quality);
std::string GetExtraPartTypeName(int Type);

// The ladder, by score. Below 0: no rank.
Row<StdSports> GetSprots(int fraction, int type);
std::string GetSprotsName(int fraction, int type);
int GetSprotsLevelByScore(int socre, int type);
int GetSportsIdByScore(int socre, int type);
int GetSprotsStarLimitByScore(int socre, int type);
bool IsShipStarLimitByScore(int StdWarshipID, int socre, std::string& loc, int type);   // loc: what that rank allows
std::string GetSprotsIconName(int fraction, int type);
std::string GetLadderParagraphName(int fraction, int type);

List<int> GetSubShipType(int warshipId);   // types that she may stand in for
bool IsShipCanWeaponGroup(int warshipId, int weaponGroupId);
}
