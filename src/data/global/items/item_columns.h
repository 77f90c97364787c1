// The items in numbered columns of a row, for tables that `ItemsIn` (cost.h) reads too strictly or too kindly:
//   UntilGap(ItemColumns(*pack, "rewardid", "rewardnum"))
#pragma once
#include <algorithm>

#include "data/global/items/cost.h"
#include "data/global/records.h"

template <RecordType T>
List<CostItem> ItemColumns(const T& row, const std::string& ids, const std::string& counts) {   // as they stand
  const List<std::int32_t> kinds = GetPropertyList<std::int32_t>(row, ids),
                           numbers = GetPropertyList<std::int32_t>(row, counts);
  List<CostItem> columns;
  for (std::size_t i = 0; i < std::min(kinds.size(), numbers.size()); ++i) columns.push_back({kinds[i], numbers[i]});
  return columns;
}

// Those before the first column that has no item, or no count either. Items without a count are shown without a number.
inline List<CostItem> UntilNoItem(const List<CostItem>& columns) {
  return {columns.begin(), std::ranges::find_if(columns, [](auto& one) { return one.itemId < 1; })};
}
inline List<CostItem> UntilGap(const List<CostItem>& columns) {
  return {columns.begin(), std::ranges::find_if(columns, [](auto& one) { return one.itemId < 1 || one.mCount < 1; })};
}
inline List<CostItem> WithItem(const List<CostItem>& columns) {   // gaps or not
  return Where(columns, [](auto& one) { return one.itemId > 0; });
}
