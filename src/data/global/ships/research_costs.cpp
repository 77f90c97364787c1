// Asks the price list about the player's ships.
#include "data/global/ships/research_costs.h"

#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "tables/StdAmendParts.h"
#include "tables/StdAmendPartsProp.h"

namespace ShipResearchUtil {
// Finds the player's present rank, part level or training level for a ship and asks the price list
// for the next step; if a needed row is missing, the cost stays unknown.
Cost CostOfRank(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  return row ? Cost(PriceOfRank(*row, int(ship.Rank()))) : Cost();
}
Cost CostOfPart(const AWarship& ship, int part) {
  const auto row = ship.GetStdWarship();
  return row ? Cost(PriceOfPart(*row, part, ship.GetWarshipPartLv(part))) : Cost();
}
Cost CostOfRemould(const AWarship& ship, const StdAmendPartsPlan& plan) {
  const auto row = ship.GetStdWarship();
  return row ? Cost(PriceOfRemould(*row, plan)) : Cost();
}
Cost CostOfTraining(const AWarship& ship, int part) {
  // Ship and part share one number: ship 1203 and part 4 give 120304. Both the rule and the
  // player's own part are found by it.
  const int id = int(ship.StdWarshipID()) * 100 + part;
  const auto row = FindMetaData<StdAmendParts>(id);
  const auto now = Datas<ShipCollections>().GetSixShipAmendPartProp(std::uint32_t(id));
  // The price depends on the present level, so a part without a current property has none.
  return row && now && ship.GetStdWarship() ? Cost(PriceOfTraining(*ship.GetStdWarship(), *row, now->level)) : Cost();
}

std::string GetWeaponSlotStr(int type) {
  const std::string name = PlayerShipHelper::GetWeaponTypeName(type);
  return name.empty() ? "Unkown" : name;
}
}
