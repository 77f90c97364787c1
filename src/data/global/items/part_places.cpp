// Finds parts for places, and rows of costs.
#include "data/global/items/part_places.h"

#include <ranges>

#include "data/global/items/extra_parts.h"
#include "data/global/items/part_properties.h"
#include "data/global/ships/research_costs.h"
#include "messages/PROTO_EXTRAPART.h"
#include "tables/StdExpend.h"
#include "tables/StdExtraPart.h"
#include "tables/StdExtraPartConsume.h"
#include "tables/StdWarship.h"
using Part = PROTO_EXTRAPART::ExtraPartUnit;

// Matches the player's parts with places aboard ships, and prices the work on a part. Part looks
// among those fitted to the ship, PartsFor among the free ones. Prices start from the part's own
// row, where consume leads to the cost of a reform and material_id to that of a refine. When a row
// is missing the result is an empty Cost, which tests as false, so callers should test it before
// they read CanPay.
static Row<StdExtraPart> RowOf(const Part& part) { return FindMetaData<StdExtraPart>(int(part.stdpartid)); }

Ref<Part> PartPlace::Part() const {
  for (const auto& part : Datas<ExtraParts>().GetExtraPartsSubListByShipId(shipId))
    if (const auto row = RowOf(*part); row && row->type == type) return part;
  return nullptr;
}
bool PartPlace::Suits(const StdExtraPart& part) const {
  const auto ship = FindMetaData<StdWarship>(int(shipId));
  // Both ends belong to the range: with 3 and 5, ships of level 3, 4 and 5 suit. An unknown ship
  // suits no part.
  return ship && part.WarshipMinStar <= ship->level && ship->level <= part.WarshipMaxStar;
}

List<Ref<Part>> PartsFor(const PartPlace& place) {
  if (!FindMetaData<StdWarship>(int(place.shipId))) return {};
  List<Ref<Part>> parts = Datas<ExtraParts>().GetExtrapartsSubListByType(place.type);
  // Equal parts keep their order of arrival because the sort is stable.
  std::ranges::stable_sort(parts, {}, [&](const Ref<Part>& part) {
    const auto row = RowOf(*part);
    // False sorts before true, hence the negation to bring suitable parts to the front; the minus
    // signs put higher levels, then higher ranks, first. The row needs no test, since
    // GetExtrapartsSubListByType has dropped the parts without one.
    return std::tuple(!place.Suits(*row), -row->level, -int(part->rank));
  });
  return parts;
}

Cost CostOfPartRank(const Part& part) {
  const auto row = RowOf(part);
  return row ? Cost(PriceOfExtraPart(*row, int(part.rank))) : Cost();
}
static Cost CostOfRoll(int id, int locks) { return PriceOfPartRoll(id, locks); }
static Cost InsteadOfRoll(int id, int locks) {
  // The other currency is looked up only while material is lacking. A roll that names no items
  // lacks none, so it gives the unknown Cost too.
  return CostOfRoll(id, locks).HasItems() ? Cost() : InsteadOfPartRoll(id, locks);
}
Cost CostOfReform(const Part& part, int locks) {
  return RowOf(part) ? CostOfRoll(RowOf(part)->consume, locks) : Cost();
}
Cost CostOfRefine(const Part& part, int locks) {
  return RowOf(part) ? CostOfRoll(RowOf(part)->material_id, locks) : Cost();
}
Cost InsteadOfReform(const Part& part, int locks) {
  return RowOf(part) ? InsteadOfRoll(RowOf(part)->consume, locks) : Cost();
}
Cost InsteadOfRefine(const Part& part, int locks) {
  return RowOf(part) ? InsteadOfRoll(RowOf(part)->material_id, locks) : Cost();
}
Cost CostOfSuperRefine(const Part& part) {
  const auto row =
      RowOf(part) ? FindMetaData<StdExtraPartConsume>(RowOf(part)->material_id) : Row<StdExtraPartConsume>();
  if (!row) return Cost();
  // One share is always due and each red property adds another: with two red ones and a count of
  // 10, the cost is 30.
  int times = 1;
  for (const auto& property : part.props)
    times += ShipUnitsUtil::QualityOf(*property, int(part.rank)) >= ShipUnitsUtil::Red;
  return Cost(0, 0, {{row->superconsume_id, row->superconsume_count * times}});
}
