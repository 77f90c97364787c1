// What the next step of a ship, a part or a weapon costs.
#pragma once
#include "data/global/items/cost.h"
#include "data/prices/steps.h"

class AWarship;

namespace ShipResearchUtil {
constexpr int WARSHIP_WEAPON_MAX_RANK = 10, WARSHIP_WEAPON_MAX_LEVEL = 10, WARSHIP_MAX_LEVEL = 10,
              WARSHIP_PART_MAX_LEVEL = 10;

// As players pay it
Cost CostOfRank(const AWarship& ship);   // the research itself, while she isn't theirs
Cost CostOfPart(const AWarship& ship, int part);
// Of ships of six stars: another property for a part, and the next level of the one that it has
Cost CostOfRemould(const AWarship& ship, const StdAmendPartsPlan& plan);
Cost CostOfTraining(const AWarship& ship, int part);

std::string GetWeaponSlotStr(int slotType);   // EShipWeaponSlotType
}
