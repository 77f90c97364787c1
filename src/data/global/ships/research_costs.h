// What the next step of a ship, a part or a weapon costs.
#pragma once
#include "data/global/items/cost.h"

class AWarship;
struct StdAmendPartsPlan;
struct StdExtraPart;
struct StdNPWarshipPromote;
struct StdWarship;
struct StdWeapon;

namespace ShipResearchUtil {
constexpr int WARSHIP_WEAPON_MAX_RANK = 10, WARSHIP_WEAPON_MAX_LEVEL = 10, WARSHIP_MAX_LEVEL = 10,
              WARSHIP_PART_MAX_LEVEL = 10;

// As players pay it
Cost CostOfRank(const AWarship& ship);   // the research itself, while she isn't theirs
Cost CostOfPart(const AWarship& ship, int part);
// Of ships of six stars: another property for a part, and the next level of the one that it has
Cost CostOfRemould(const AWarship& ship, const StdAmendPartsPlan& plan);
Cost CostOfTraining(const AWarship& ship, int part);
// Any step of a part: places that its row leaves free between the materials don't end them.
Cost CostInPartsRow(Row<StdExpend> row, float ratio = 0);

// The rows of the rules; none: there is no next step. Parts go by EWarshipPartIndex.
Row<StdExpend> GetWarshipStdExpend(const StdWarship& ship, std::uint32_t rank);
Row<StdExpend> GetPromotionStdExpend(const StdNPWarshipPromote& promotion);   // of the shipyard, to six stars
Row<StdExpend> GetWarshipPartStdExpend(const StdWarship& ship, int partIndex, std::uint32_t partRank);
Row<StdExpend> GetWarshipSubPartStdExpend(const StdExtraPart& subPart, std::uint32_t partRank);
Row<StdExpend> GetWarshipWeaponRankupStdExpend(const StdWeapon& weapon, std::uint32_t weaponRank);
Row<StdExpend> GetWarshipWeaponLevelupStdExpend(const StdWeapon& weapon, std::uint32_t weaponRank);   // of each level

std::string GetWeaponSlotStr(int slotType);   // EShipWeaponSlotType
}
