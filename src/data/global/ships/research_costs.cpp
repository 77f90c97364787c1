// Finds the rows of costs by their ids.
#include "data/global/ships/research_costs.h"

#include <climits>

#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "data/tables/have_type_ids.h"
#include "tables/StdAmendParts.h"
#include "tables/StdAmendPartsPlan.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdExpend.h"
#include "tables/StdExtraPart.h"
#include "tables/StdNPWarshipPromote.h"
#include "tables/StdWarship.h"
#include "tables/StdWeapon.h"

namespace ShipResearchUtil {
static Row<StdExpend> In(int series, int step) { return FindMetaData<StdExpend>(series * 10000 + step); }

constexpr int kWholeShip = 9900;   // behind the steps of her parts
Row<StdExpend> GetWarshipStdExpend(const StdWarship& ship, std::uint32_t rank) {
  return In(ship.warship_expend_logic_id, kWholeShip + int(rank));
}
Row<StdExpend> GetPromotionStdExpend(const StdNPWarshipPromote& promotion) {
  return In(promotion.warship_expend_logic_id, kWholeShip);
}
Row<StdExpend> GetWarshipPartStdExpend(const StdWarship& ship, int part, std::uint32_t rank) {
  return In(ship.base_part_expend_logic_id, part * 100 + int(rank));
}
Row<StdExpend> GetWarshipSubPartStdExpend(const StdExtraPart& part, std::uint32_t rank) {
  return In(part.recipe_id, int(rank));
}
Row<StdExpend> GetWarshipWeaponRankupStdExpend(const StdWeapon& weapon, std::uint32_t rank) {
  return In(weapon.rankup_expend_logic_id, int(rank) * 100);
}
Row<StdExpend> GetWarshipWeaponLevelupStdExpend(const StdWeapon& weapon, std::uint32_t rank) {
  return In(weapon.levelup_expend_logic_id, int(rank) * 101);
}

Cost CostOfRank(const AWarship& ship) {
  const auto row = ship.GetStdWarship();
  if (!row) return Cost();
  const bool isBought = ship.Rank() == 0 && row->have_type == HaveType::Bought;
  return Cost(GetWarshipStdExpend(*row, ship.Rank()), isBought ? 0 : row->expend_ratio);
}
Cost CostInPartsRow(Row<StdExpend> row, float ratio) {
  if (!row) return Cost();
  return Cost(row->moneytype, row->moneytype ? row->moneynum : 0, ItemsIn(*row, "item", "itemnum", INT_MIN), ratio);
}
Cost CostOfPart(const AWarship& ship, int part) {
  const auto row = ship.GetStdWarship();
  return row ? CostInPartsRow(GetWarshipPartStdExpend(*row, part, ship.GetWarshipPartLv(part)), row->expend_ratio)
             : Cost();
}

static float RatioOf(const AWarship& ship) { return ship.GetStdWarship() ? ship.GetStdWarship()->expend_ratio : 0; }
Cost CostOfRemould(const AWarship& ship, const StdAmendPartsPlan& plan) {
  return Cost(plan.moneyType, plan.moneyNum, ItemsIn(plan, "consume", "itemNum"), RatioOf(ship));
}
Cost CostOfTraining(const AWarship& ship, int part) {
  constexpr int kTraining = 1000;   // from here on in a part's series
  const int id = int(ship.StdWarshipID()) * 100 + part;
  const auto row = FindMetaData<StdAmendParts>(id);
  const auto now = Datas<ShipCollections>().GetSixShipAmendPartProp(std::uint32_t(id));
  if (!row || !now || now->level >= row->level_max) return Cost();
  return CostInPartsRow(In(row->expendID, part * 100 + now->level + kTraining), RatioOf(ship));
}

std::string GetWeaponSlotStr(int type) {
  const std::string name = PlayerShipHelper::GetWeaponTypeName(type);
  return name.empty() ? "Unkown" : name;
}
}
