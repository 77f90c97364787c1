// Ranks the ships of the guide.
#include "data/global/ships/win_rates.h"

#include "core/text/numbers.h"
#include "data/gains/AProperty.h"
#include "data/tables/queries.h"
#include "tables/StdPropShow.h"
#include "tables/StdWinningRate.h"

// Ranks the ships of a type by how often they win, and turns a property into the number, sign and
// text that the guide shows. GetWinningRateData picks from the list that GetWinningRateDataList
// sorts anew on each call. GetPropNumber and GetPropSymbol need the same detail and type, since
// together they decide whether a value reads as a percentage; GetPropText then joins their
// results.
List<Row<StdWinningRate>> GlobalDatas::GetWinningRateDataList(int type) {
  List<Row<StdWinningRate>> ships = RowsWhere(&StdWinningRate::ShipType, type);
  Sort(ships, [](auto& a, auto& b) { return a->WinningRate > b->WinningRate; });
  return ships;
}
Row<StdWinningRate> GlobalDatas::GetWinningRateData(int type, int ranking) {
  const auto ships = GetWinningRateDataList(type);
  // Rank 1 is index 0. A rank below 1 or past the end gives an empty row.
  return ranking >= 1 && ranking <= int(ships.size()) ? ships[ranking - 1] : Row<StdWinningRate>();
}

// Values are a base, a ratio, and what is added. Titles and paints have only one of them, others a base with its ratio.
static float ValueAt(const PropDetail& detail, std::size_t i) { return i < detail.mList.size() ? detail.mList[i] : 0; }
static bool HasOneValue(WinningRatePropertyType type) { return type == Property_RoleTitle || type == Property_Paint; }
static float OneValue(const PropDetail& detail, float factor) {
  // The base is tried first, then what is added; the ratio counts only when both are 0. It is
  // divided by 100 and skips the factor, so 250 becomes 2.5, to go with the percent sign from
  // GetPropSymbol.
  for (const std::size_t i : {0, 2})
    if (const float value = ValueAt(detail, i); value != 0) return value * factor;
  return ValueAt(detail, 1) / 100;
}
float GlobalDatas::GetPropNumber(const Ref<PropDetail>& detail, WinningRatePropertyType type) {
  if (!detail) return 0;
  // A missing or zero Conversion counts as 1, as multiplying by 0 would wipe out the value.
  const float shown = detail->mPropShow ? detail->mPropShow->Conversion : 0, factor = shown != 0 ? shown : 1;
  // For the other types a base of 200 with a ratio of 0.1 and a factor of 1 gives 220.
  return GameUtil::Round(
      HasOneValue(type) ? OneValue(*detail, factor) : ValueAt(*detail, 0) * (1 + ValueAt(*detail, 1)) * factor, 2);
}
std::string GlobalDatas::GetPropSymbol(const Ref<PropDetail>& detail, WinningRatePropertyType type) {
  if (!detail || !detail->mPropShow) return "";
  return HasOneValue(type) && ValueAt(*detail, 1) != 0 ? "%" : ToText(detail->mPropShow->Display);
}
std::string GlobalDatas::GetPropText(float number, const std::string& symbol) {
  // A negative number brings its own minus, and 0 gets no sign.
  return Format(number > 0 ? "+{0} {1}" : "{0} {1}", number, symbol);
}
