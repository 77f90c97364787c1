// What something costs by the rules: for the page that shows it and for the servers that take it. What the captain has
// is handed in.
#pragma once
#include <functional>

#include "data/tables/meta_data.h"

struct StdExpend;

struct PriceTag {
  struct Item {
    int id = 0, count = 0;   // of StdItem_Stuff
  };
  int currency = 0, money = 0;   // ECurrencyType; 0: it takes none
  List<Item> items;
  bool isKnown = false;   // false: the rules have no such step

  void Scale(float ratio);   // 0: it stays as it stands
};
using HeldItems = std::function<int(int item)>;   // how many of that thing he has

PriceTag PriceIn(const Row<StdExpend>& row, float ratio = 0);           // a negative id ends the items,
PriceTag PriceInPartsRow(const Row<StdExpend>& row, float ratio = 0);   // but not those of a part's step

// The items in numbered columns of a row: PricedItems(zoom, "itemid", "num"). An id below `least` ends them.
template <RecordType T>
List<PriceTag::Item> PricedItems(const T& row, const std::string& ids, const std::string& counts, int least = 0) {
  List<PriceTag::Item> items;
  const List<std::int32_t> kinds = GetPropertyList<std::int32_t>(row, ids),
                           numbers = GetPropertyList<std::int32_t>(row, counts);
  for (std::size_t i = 0; i < std::min(kinds.size(), numbers.size()) && kinds[i] >= least; ++i)
    if (kinds[i] > 0 && numbers[i] > 0) items.push_back({kinds[i], numbers[i]});
  return items;
}

namespace GameUtil {
int CalcRealCount(int baseValue, float param);   // a cost: rounded up, at least 1
}
