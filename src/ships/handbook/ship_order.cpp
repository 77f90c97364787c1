// Weighs ships against each other.
#include "ships/handbook/ship_order.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_collections.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"

// Sorts ships by a tuple of keys, the first being how many entries of the report log name the
// ship; without collection info that is 0 for all.
static int GetShipBattleNum(const AWarship& ship) {
  const auto& info = Datas<ShipCollections>().CollectionInfo;
  if (!info) return 0;
  return int(std::count_if(info->WarshipReportLog.begin(), info->WarshipReportLog.end(),
                           [&](auto& log) { return log->WarshipStdId == ship.StdWarshipID(); }));
}
static auto OrderOf(const Ref<AWarship>& ship) {   // the smallest comes first
  const auto row = ship->GetStdWarship();
  // Keys are compared from the left, and a minus puts larger numbers first: 5 reports (-5) come
  // before 3 (-3). On a tie, false sorts before true, so ships with a rank lead.
  return std::tuple(-GetShipBattleNum(*ship), ship->Rank() == 0, -row->Ship_Quality,
                    -std::int64_t(ship->GetServerShipCapacity()), row->type);
}
void SortByUse(List<Ref<AWarship>>& ships) {
  std::stable_sort(ships.begin(), ships.end(), [](auto& a, auto& b) { return OrderOf(a) < OrderOf(b); });
}
