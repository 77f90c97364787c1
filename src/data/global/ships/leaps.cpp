// Reads the ladder of a ship.
#include "data/global/ships/leaps.h"

#include "core/lookups/global_variables.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/variable_ids.h"
#include "tables/StdZoom.h"
#include "tables/StdZoomConsume.h"

// Tells how far a ship can leap, what each leap costs, what undoing them returns and what they
// give her. All of it starts from the StdZoom row with her StdWarshipID; without one she has no
// leaps, costs or returns. CostOfLeap prices a single level, and ReturnsOfLeaps adds these prices
// up to the level that ShipAdvancement reports.
static Row<StdZoom> LadderOf(const AWarship& ship) { return FindMetaData<StdZoom>(int(ship.StdWarshipID())); }
int HighestLeap(const AWarship& ship) {
  const auto ladder = LadderOf(ship);
  return ladder ? ladder->LevelMax : 0;
}
bool CanUndoLeaps(const AWarship& ship) {
  const auto ladder = LadderOf(ship);
  return ladder && ladder->Allow > 0;
}

static List<CostItem> ItemsOf(const StdZoomConsume& cost) {   // the first empty place ends them
  List<CostItem> items;
  const List<int> kinds = GetPropertyList<int>(cost, "itemid"), counts = GetPropertyList<int>(cost, "num");
  // Kinds 5, 0, 7 give only the first item; the shorter list sets the limit, so no kind is read
  // without its number.
  for (std::size_t i = 0; i < std::min(kinds.size(), counts.size()) && kinds[i] > 0; ++i)
    items.push_back({kinds[i], counts[i]});
  return items;
}
Cost CostOfLeap(const AWarship& ship, int level) {
  const auto ladder = LadderOf(ship);
  const List<int> costs = ladder ? GetPropertyList<int>(ladder, "Consume") : List<int>();
  // Levels count from 1 and the list from 0, so level 1 reads the first entry; a level outside the
  // list has no cost.
  const int id = level >= 1 && level <= int(costs.size()) ? costs[level - 1] : 0;
  const auto row = id > 0 ? FindMetaData<StdZoomConsume>(id) : Row<StdZoomConsume>();
  return row ? Cost(0, 0, ItemsOf(*row)) : Cost();
}

List<CostItem> ReturnsOfLeaps(const AWarship& ship) {
  const std::int64_t rate = GameUtil::GetStdGlobalVariablesInt(Variable::LeapRefund);
  Dict<int, std::int64_t> paid;
  // Levels past the top of the ladder have no price, so they are cut off.
  const int last = std::min(ShipAdvancement::GetZoomLv(ship), HighestLeap(ship));
  for (int level = 1; level <= last; ++level)
    for (const CostItem& item : CostOfLeap(ship, level).items) paid[item.itemId] += item.mCount;
  List<CostItem> returned;
  // Rounds up once for each item, after adding up all levels: 3 and 5 paid at a rate of 50 return
  // 4, while rounding each level would return 5.
  for (const auto& [item, count] : paid) returned.push_back({item, int((count * rate + 99) / 100)});
  return returned;
}

List<PropertyData> GainsOfLeaps(AWarship& ship) {
  const auto ladder = LadderOf(ship);
  const int level = ShipAdvancement::GetZoomLv(ship);
  List<PropertyData> gains = GameUtil::GetZoomProperty(ladder, level, true, true);
  for (const PropertyData& gain : GameUtil::GetZoomProperty(ladder, level, false, true)) gains.push_back(gain);
  const Ref<AProperty> own = ship.GetWarShipProperty();
  // Turns a gain into a total by adding her own value, which is the first entry raised by the
  // second as a share: a gain of 50 with entries 200 and 0.1 becomes 50 + 220 = 270. Without
  // entries the gain stays as it is.
  for (PropertyData& gain : gains)
    if (const auto detail = own->GetPropDetailWithPropId(gain.ID); detail && !detail->mList.empty())
      gain.Value += detail->mList[0] * (1 + (detail->mList.size() > 1 ? detail->mList[1] : 0));
  return gains;
}
