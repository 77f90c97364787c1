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

static Row<StdExtraPart> RowOf(const Part& part) { return FindMetaData<StdExtraPart>(int(part.stdpartid)); }

Ref<Part> PartPlace::Part() const {
  for (const auto& part : Datas<ExtraParts>().GetExtraPartsSubListByShipId(shipId))
    if (const auto row = RowOf(*part); row && row->type == type) return part;
  return nullptr;
}
bool PartPlace::Suits(const StdExtraPart& part) const {
  const auto ship = FindMetaData<StdWarship>(int(shipId));
  return ship && part.WarshipMinStar <= ship->level && ship->level <= part.WarshipMaxStar;
}

List<Ref<Part>> PartsFor(const PartPlace& place) {
  if (!FindMetaData<StdWarship>(int(place.shipId))) return {};
  List<Ref<Part>> parts = Datas<ExtraParts>().GetExtrapartsSubListByType(place.type);
  std::ranges::stable_sort(parts, {}, [&](const Ref<Part>& part) {
    const auto row = RowOf(*part);
    return std::tuple(!place.Suits(*row), -row->level, -int(part->rank));
  });
  return parts;
}

Cost CostOfPartRank(const Part& part) {
  const auto row = RowOf(part);
  const bool isHighest = row && int(part.rank) >= row->qualitymax;
  if (!row || isHighest) return Cost();
  return ShipResearchUtil::CostInPartsRow(ShipResearchUtil::GetWarshipSubPartStdExpend(*row, part.rank));
}
static Cost CostOfRoll(int id, int locks) {
  const auto row = FindMetaData<StdExtraPartConsume>(id);
  if (!row) return Cost();
  const CostItem item{row->consume_id, row->consume_count + locks * row->lockaddcount};
  const List<CostItem> items = item.mCount > 0 ? List<CostItem>{item} : List<CostItem>();
  return Cost(row->consume_moneytype, row->consume_money_count, items);
}
static Cost InsteadOfRoll(int id, int locks) {
  const auto row = FindMetaData<StdExtraPartConsume>(id);
  if (!row || CostOfRoll(id, locks).HasItems()) return Cost();
  return Cost(row->consume_currencytype, row->consume_currency_count + locks * row->consume_currency_addcount);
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
  int times = 1;
  for (const auto& property : part.props)
    times += ShipUnitsUtil::QualityOf(*property, int(part.rank)) >= ShipUnitsUtil::Red;
  return Cost(0, 0, {{row->superconsume_id, row->superconsume_count * times}});
}
