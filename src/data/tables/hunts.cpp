// Each layer makes the beast a twentieth stronger. A raid's limits stand in numbered columns, by the type of ship.
#include "data/tables/hunts.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "tables/StdFleetBossRandom.h"
#include "tables/StdPVE.h"
#include "tables/StdPVECDClear.h"
#include "tables/StdPVEShipLimit.h"
#include "tables/StdWarship.h"

constexpr int kLists = 10000;   // ids of layers, by the list that they belong to

// List 3 and layer 12 make 30012, from which LayerOfBox() gets 12 back. Layers must stay below
// 10000, or they would run into the next list.
int BoxOfLayer(const StdFleetBossRandom& boss, int layer) { return boss.RewardList * kLists + layer; }
int LayerOfBox(int box) { return box % kLists; }
std::uint32_t BossPoints(const StdFleetBossRandom& boss, int layer) {
  constexpr float kGrowth = 1.05f;
  constexpr long kMost = std::numeric_limits<std::uint32_t>::max();   // that servers can tell
  // Only the growth factor is multiplied, the basic part is added as it is: with 1000 and 500,
  // layer 1 has 1050 + 500 = 1550 points.
  const float points = std::pow(kGrowth, float(layer)) * float(boss.GrowthFactor) + float(boss.BasicHeath);
  // Without the limit, a higher number would wrap round to a small one in 32 bits.
  return std::uint32_t(std::min(std::lround(points), kMost));
}

bool AlwaysTakesShip(const StdPVE& raid, const StdWarship& ship) {
  const auto limit = FindMetaData<StdPVEShipLimit>(raid.WarshipLimitPropId);
  if (!limit || ship.id == limit->ForbidShipId) return false;
  // A 0 in these columns means that there is no such exception. The forbidden ship was turned away
  // before, so she stays out even if her nation is allowed.
  return (limit->OnlyAllowShipId && ship.id == limit->OnlyAllowShipId) ||
         (limit->OnlyAllowNationality && ship.State == limit->OnlyAllowNationality);
}
bool TakesShip(const StdPVE& raid, const StdWarship& ship) {
  constexpr int kRules = 5;
  const auto limit = FindMetaData<StdPVEShipLimit>(raid.WarshipLimitPropId);
  if (!limit) return true;
  if (ship.id == limit->ForbidShipId) return false;
  if (AlwaysTakesShip(raid, ship)) return true;
  // The first rule for her type decides, and both ends of its levels count: 5 to 7 takes a ship of
  // 5 and one of 7. A type without a rule may come.
  for (int i = 1; i <= kRules; ++i)
    if (NumberedColumn(limit, "WarShipLimeit_", i) == ship.type)
      return !GetProperty(limit, Format("IsForbid_{0}", i)).Get<bool>() &&
             ship.level >= NumberedColumn(limit, "MinShipLevel_", i) &&
             ship.level <= NumberedColumn(limit, "MaxShipLevel_", i);
  return true;
}

std::optional<RestPrice> PriceOfRest(const StdPVE& raid, std::int64_t left) {
  for (const auto& band : RowsWhere(&StdPVECDClear::group, raid.ClearCDGroupId)) {
    const double from = ParseOrZero<double>(band->MinTime), to = ParseOrZero<double>(band->MaxTime),
                 time = double(left);
    // A band excludes its start and includes its end, so 3600 seconds belong to 0–3600 and not to
    // 3600–7200. What passes has an end above its start, so the division below is never by zero.
    if (time <= from || time > to) continue;
    const double part = (time - from) / (to - from);
    // Between the ends the price rises evenly: with 10 to 50 over 0 to 3600 seconds, 900 seconds
    // left cost 10 * 0.75 + 50 * 0.25 = 20.
    const double cost = band->IsFixCost == 1 ? band->MaxMoney : band->MinMoney * (1 - part) + band->MaxMoney * part;
    constexpr double kRounding = 1e-6;
    // Parts of a coin are rounded up. The small deduction keeps a 20 that came out a trace too
    // high from costing 21.
    return RestPrice{int(std::ceil(cost - kRounding)), band->CurrencyType};
  }
  return std::nullopt;
}
