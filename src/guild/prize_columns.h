// Prizes that stand in numbered columns of a row, up to the first without an item:
//   PrizesIn(row, "Fleet{0}Reward", "Fleet{0}RewardNum");
#pragma once
#include "data/global/items/cost.h"

template <RecordType T>
List<CostItem> PrizesIn(const Row<T>& row, std::string_view ids, std::string_view counts) {
  const auto column = [&](std::string_view name, int number) {
    const Any value = GetProperty(row, Format(name, number));
    const std::int32_t* whole = value.TryGet<std::int32_t>();
    return whole ? *whole : -1;
  };
  List<CostItem> prizes;
  for (int n = 1; row; ++n) {
    const CostItem prize{column(ids, n), column(counts, n)};
    if (prize.itemId < 1) break;
    if (prize.mCount > 0) prizes.push_back(prize);
  }
  return prizes;
}
