// Some rules end their list of items at the first place without one, whatever stands behind it.
#pragma once
#include "data/global/items/cost.h"

template <RecordType T>
List<CostItem> ItemsInARow(const T& row, const std::string& ids, const std::string& counts) {
  List<CostItem> items;
  const List<std::int32_t> kinds = GetPropertyList<std::int32_t>(row, ids),
                           numbers = GetPropertyList<std::int32_t>(row, counts);
  for (std::size_t i = 0; i < std::min(kinds.size(), numbers.size()) && kinds[i] > 0; ++i)
    if (numbers[i] > 0) items.push_back({kinds[i], numbers[i]});
  return items;
}
