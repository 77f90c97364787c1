// One row of the table of distances at a time.
#include "core/text/edit_distance.h"

#include <numeric>

#include "engine/lang/letters.h"
#include "engine/lang/list.h"

int EditDistance(std::string_view one, std::string_view other) {
  const std::u32string from = ToLetters(one), to = ToLetters(other);
  List<int> row(to.size() + 1);
  std::iota(row.begin(), row.end(), 0);
  for (std::size_t i = 1; i <= from.size(); ++i) {
    int before = std::exchange(row[0], int(i));   // of the row above, one letter less
    for (std::size_t j = 1; j <= to.size(); ++j) {
      const int exchanged = before + (from[i - 1] != to[j - 1]);
      before = row[j];
      row[j] = std::min({exchanged, row[j] + 1, row[j - 1] + 1});
    }
  }
  return row.back();
}
