// Luck, by the weights of the rules.
#pragma once
#include <random>

#include "data/tables/meta_data.h"

namespace standin {
inline std::mt19937 gChance{std::random_device{}()};   // tests give it a seed

// Of a list that may be empty, which throws.
template <class Items>
auto&& InTurn(Items&& items, std::size_t turn) {
  if (items.empty()) ThrowRange(0, 0);
  return items.begin()[turn % items.size()];
}
template <class Items>
auto&& Drawn(Items&& items) {
  return InTurn(items, gChance());
}

// Draw<StdLottery>("weight", [&](const StdLottery& row) { return row.library == 7; }); none when nothing weighs.
template <RecordType T>
Row<T> Draw(std::string_view weightColumn, const auto& fits) {
  List<Row<T>> rows;
  List<double> weights;
  for (const auto [id, row] : GetMetaDataMap<T>())
    if (fits(*row)) {
      rows.push_back(row);
      weights.push_back(std::max(0, GetProperty(row, weightColumn).template Get<std::int32_t>()));
    }
  if (std::ranges::none_of(weights, [](double weight) { return weight > 0; })) return Row<T>(nullptr);
  return rows[std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(gChance)];
}
}
