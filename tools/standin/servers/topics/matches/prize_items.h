// Items that a row of the rules lists in numbered columns, as reports list them:
// ItemsIn(award, "Personal{0}Reward", "Personal{0}RewardNum")
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang/format.h"
#include "messages/PROTO_MATCH.h"

namespace standin {
using PrizeItems = List<Ref<PROTO_MATCH::TItem>>;

template <class Record>
PrizeItems ItemsIn(const Row<Record>& row, const char* ids, const char* counts) {
  const auto value = [&](const char* column, int n) {
    const Any cell = GetProperty(row, Format(column, n));
    const auto* number = cell.TryGet<std::int32_t>();
    return std::uint32_t(number ? std::max(*number, 0) : 0);
  };
  PrizeItems items;
  for (int n = 1; const std::uint32_t id = value(ids, n); ++n)
    if (const std::uint32_t count = value(counts, n)) items.push_back(PROTO_MATCH::TItem{id, count});
  return items;
}
}
