// Sprites, colours and names for grades: stars, ranks, stages and qualities of ships and what belongs to them. Six
// stars and more have signs of their own, in orange and red. A grade that has no sign gives "XXX", which shows nothing.
#pragma once
#include "core/lookups/ship_names.h"
#include "engine/lang/list.h"

struct StdSports;
struct StdWarshipMedal;

namespace PlayerShipHelper {
// Stars, 1 to 7
std::string GetShipGrayStar(int level);   // those that are still to be reached
std::string GetGrayHugeStar(int level);
std::string GetGrooveStar(int level);
std::string GetHugeStarNew(int level);

// Types of ships: EWarShipType
std::string GetShipType(int shipType);
std::string GetShipType(int shipType, int elite);   // 1: she is
std::string GetShipType_D(int shipType);
std::string GetNewShipType_D1(int shipType);
std::string GetShipLoadingName(int shipType);
std::string GetShipLoadOKName(int shipType, bool isElitShip);
std::string GetShipTypeName(int shipType);
std::string GetShipTypeNameMin(int shipType);

// Ranks, 0 to 10. Breakthroughs have colours in the rules; 0: none.
std::string GetShipRank(int rank);
std::string GetRankColor(int rank, int level, int breakThrogh);   // "[FFB52D]"
std::string GetRankRomanNumber(int rank);
int GetYeZiLevel(int rank, int shipLevel);   // leaves beside the colour
std::string GetRankStageName(int rank, int level);
std::string GetNewRankStageName(int rank, int level);
std::string GetRankStageAddName(int rank, int level);   // its "plus"

// Frames by stage, 1 to 10
std::string SetInfoTyStage(int stage, int level);
std::string SetInfoNewByStage(int stage, int level);
std::string SetPartsInfoTyStage(int stage, int level);
std::string SetShipAndWeaponStage(int stage, int level, int rank);
std::string SetReplaceWeaponStage(int stage, int level, int rank);

std::string GetPveDifficultyName(int difficulty);
std::string GetGoodsColor(int qulaty);
std::string GetPaintColorByQuality(int quality);
std::string GetExtraPartTypeName(int type);

// The ladder, by score; type: an ELadderType. Below 0: no rank.
Row<StdSports> GetSprots(int fraction, int type);
std::string GetSprotsName(int fraction, int type);
int GetSprotsLevelByScore(int socre, int type);
int GetSportsIdByScore(int socre, int type);
int GetSprotsStarLimitByScore(int socre, int type);
bool IsShipStarLimitByScore(int stdWarshipID, int socre, std::string& loc, int type);   // loc: what that rank allows
std::string GetSprotsIconName(int fraction, int type);
std::string GetLadderParagraphName(int fraction, int type);

List<int> GetSubShipType(int warshipId);   // types that she may stand in for
bool IsShipCanWeaponGroup(int warshipId, int weaponGroupId);
Row<StdWarshipMedal> MedalOfShip(const List<std::uint32_t>& worn, std::uint32_t ship);   // none: not for that ship
}
