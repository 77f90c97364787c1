// Reads the rules of enhancements.
#include "data/global/ships/enhancements.h"

#include "core/device/path_manager.h"
#include "data/global/records.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/warship_increase.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_WARSHIP_INCREASE.h"
#include "tables/StdPropShow.h"
#include "tables/StdShipIncrease.h"
#include "tables/StdShipIncreaseConsume.h"
#include "tables/StdShipIncreaseMaster.h"
#include "tables/StdShipIncreaseRes.h"
#include "tables/StdSkill.h"
#include "tables/StdWarship.h"
using namespace PROTO_WARSHIP_INCREASE;

// Answers questions about a ship's enhancement from two sources: the rule tables, and the state of
// her present map in WarshipIncrease. Goals, cost and final skill start at her StdWarship row,
// whose ShipIncreaseID leads to her rules; chances start at the MasterID of her map instead.
// Nothing is changed here, and a broken link on the way gives an empty or zero answer. An id of 0
// means that she has no rules, so it isn't looked up.
static Row<StdShipIncrease> RulesOf(std::uint32_t ship) {
  const auto row = FindMetaData<StdWarship>(ship);
  return row && row->ShipIncreaseID ? FindMetaData<StdShipIncrease>(row->ShipIncreaseID) : Row<StdShipIncrease>();
}
// An empty name stays empty, so that a missing icon isn't turned into a path.
static std::string IconPath(const std::string& icon) {
  return icon.empty() ? "" : PathManager::GetIncresaeShipPropIconPath(icon);
}

std::string EnhancementGoal::Name() const {
  const auto row = FindMetaData<StdPropShow>(property);
  return row ? ToText(row->Name) : "";
}
std::string EnhancementGoal::Icon() const { return IconPath(icon); }
float EnhancementGoal::Shown(float value) const { return GameUtil::GetIncreasePropValue(property, mode, value); }
std::string EnhancementGoal::Unit() const {
  constexpr int kPercent = 2;
  // The mode goes before the property: in mode 2 the value is a percentage, whatever unit the
  // property has otherwise.
  return mode == kPercent ? "%" : GameUtil::PropUnit(property);
}
std::string EnhancementGoal::Text(float value) const { return Format("{0}{1}", Shown(value), Unit()); }

List<EnhancementGoal> EnhancementGoalsOf(std::uint32_t ship) {
  const auto row = RulesOf(ship);
  List<EnhancementGoal> goals;
  // A negative value ends the columns, while 0 is merely an empty place: 5, 0, 7 gives goals for 5
  // and 7. The same number i picks the mode, the maximum and the icon, so these must be read
  // before it moves on.
  for (int i = 1, property; row && (property = NumberedColumn(row, "PropID", i)) >= 0; ++i)
    if (property > 0)
      goals.push_back({property, NumberedColumn(row, "Mode", i), float(NumberedColumn(row, "MaxNum", i)),
                       GetProperty(row, Format("Icon{0}", i)).Get<std::string>()});
  return goals;
}
float GainedOf(std::uint32_t ship, const EnhancementGoal& goal) {
  const auto gain = Datas<WarshipIncrease>().GetWarshipIncreasePropertyByPropId(ship, std::uint32_t(goal.property));
  // Without an entry for this property, nothing has been gained yet.
  return gain ? gain->PropValue : 0;
}

Cost CostOfEnhancement(std::uint32_t ship) {
  const auto rules = RulesOf(ship);
  const auto row = rules ? FindMetaData<StdShipIncreaseConsume>(rules->DataConsumeID) : Row<StdShipIncreaseConsume>();
  if (!row) return {};
  const bool isLate = Datas<WarshipIncrease>().IncresaeItemStage(ship);
  List<CostItem> items;
  for (int i = 1, item; (item = NumberedColumn(row, "ItemID", i)) >= 0; ++i) {
    // The late number counts only if it is set: with ItemNum 10 and ChangeNum 15 the price goes
    // from 10 to 15, with ChangeNum 0 it stays at 10.
    const int late = isLate ? NumberedColumn(row, "ChangeNum", i) : 0;
    if (item > 0) items.push_back({item, late > 0 ? late : NumberedColumn(row, "ItemNum", i)});
  }
  // Without an amount the currency is dropped too, so that the cost names no money that isn't
  // asked for.
  return Cost(row->Num > 0 ? row->MoneyType : 0, row->Num, items);
}
Row<StdSkill> SkillOfEnhancement(std::uint32_t ship) {
  const auto rules = RulesOf(ship);
  return rules && rules->SkillID4 ? FindMetaData<StdSkill>(rules->SkillID4) : Row<StdSkill>();
}
bool IsEnhancing(std::uint32_t ship) {
  const auto& increases = Datas<WarshipIncrease>();
  const auto map = ValueAt(increases.WarshipIncreaseInfos, ship);
  // A ship without a map isn't enhancing, nor is one at the high layer, even if attempts remain.
  return map && !increases.IsIncreaseHightlayer(ship) && map->IncreaseCnt < map->IncreaseTotalCnt;
}

// Goes by the map that she has now, so without a map there are no weights, and the chances are 0.
static Row<StdShipIncreaseMaster> MasterOf(std::uint32_t ship) {
  const auto map = ValueAt(Datas<WarshipIncrease>().WarshipIncreaseInfos, ship);
  return map ? FindMetaData<StdShipIncreaseMaster>(int(map->MasterID)) : Row<StdShipIncreaseMaster>();
}
int ConsolationOf(std::uint32_t ship) {
  const auto master = MasterOf(ship);
  // Weights are hundredths of a per cent, and the division cuts off: 250 gives 2.
  return master ? master->MissWeightUP / 100 : 0;
}
int ChanceOf(std::uint32_t ship, const TIncreasePropIdx& node) {
  const auto master = MasterOf(ship);
  // Also keeps the index into weights within its four places.
  if (!master || node.Type < EIncreaseType_Green || node.Type > EIncreaseType_Red) return 0;
  // Must stand in the order of the enum from Green to Red, as the node's type picks the place.
  const int weights[] = {master->GreenWeight, master->BlueWeight, master->OrangeWeight, master->RedWeight};
  const int consolation = int(node.FailCnt) * master->MissWeightUP;   // rounded as a whole
  // The two parts are cut off separately: a weight of 1550 with 3 failures at 250 each gives 15 +
  // 7 = 22.
  return weights[node.Type - EIncreaseType_Green] / 100 + consolation / 100;
}
std::string IconOfNode(std::uint32_t ship, int layer, const TIncreasePropIdx& node) {
  // Nodes of the high layer share one icon, whatever they hold.
  if (Datas<WarshipIncrease>().IsIncreaseHightlayer(ship, layer)) return IconPath("jiagu_xiaotubiao5");
  // Only the first property of a node decides on its icon.
  const auto row = node.IncreaseProp.empty() ? Row<StdShipIncreaseRes>()
                                             : FindMetaData<StdShipIncreaseRes>(int(node.IncreaseProp[0]->PropID));
  if (!row) return "";
  const Any own = GetProperty(row, Format("Value1_{0}", node.Type));
  const auto* icon = own.TryGet<std::string>();
  // The icon for the node's type is preferred; the row's general one steps in when that column is
  // missing, empty or no text.
  return IconPath(icon && !icon->empty() ? *icon : row->Icon);
}
