// Some rules end their list of items at the first place without one, whatever stands behind it.
#pragma once
#include "data/global/items/cost.h"

template <RecordType T>
List<CostItem> ItemsInARow(const T& row, const std::string& ids, const std::string& counts) {
  return ItemsIn(row, ids, counts, 1);
}
