// Items that a row of the rules lists in numbered columns, as reports list them:
// ItemsIn(award, "Personal{0}Reward", "Personal{0}RewardNum")
#pragma once
#include <map>

#include "data/tables/queries.h"
#include "engine/lang/format.h"
#include "messages/PROTO_MATCH.h"
#include "tools/standin/servers/world/chance.h"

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

// What may be won, too: each by itself, and some of it likelier in hot hours.
template <class Record>
PrizeItems LuckyIn(const Row<Record>& award, bool isHot = false) {
  constexpr unsigned kChance = 20, kHotChance = 40;   // per cent
  PrizeItems won;
  for (int n = 1, item; (item = NumberedColumn(award, "AccessAwardId_", n)) > 0; ++n)
    if (gChance() % 100 < (isHot && NumberedColumn(award, "hotweight_", n) > 0 ? kHotChance : kChance))
      won.push_back(
          PROTO_MATCH::TItem{std::uint32_t(item), std::uint32_t(NumberedColumn(award, "AccessAwardCount_", n))});
  return won;
}

using PlacePrizes = std::map<std::uint32_t, std::uint32_t>;   // how many of each kind
inline void AddTo(PlacePrizes& sums, const PrizeItems& items) {
  for (const auto& item : items) sums[item->stdId] += item->num;
}
inline PlacePrizes Summed(const PrizeItems& items) {
  PlacePrizes sums;
  AddTo(sums, items);
  return sums;
}
// Of those rows that name the places which they are for: PrizesAt(place, rows, &StdX::RankTop, &StdX::RankLow, …)
// Where no last one stands, it is for all that follow.
template <class Record>
PlacePrizes PrizesAt(std::uint32_t place, const List<Row<Record>>& bands, std::int32_t Record::* first,
                     std::int32_t Record::* last, const char* ids, const char* counts) {
  PlacePrizes prizes;
  for (const auto& band : bands)
    if ((*band).*first <= int(place) && (int(place) <= (*band).*last || !((*band).*last)))
      AddTo(prizes, ItemsIn(band, ids, counts));
  return prizes;
}
}
