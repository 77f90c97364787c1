// Reads the numbered columns of a rank; the first empty one ends the list.
#include "lobby/level_up/military_ranks.h"

#include "data/tables/meta_data.h"
#include "tables/StdRoleRank.h"

// Answers questions about ranks straight from the StdRoleRank table and keeps nothing between
// calls. A rank is the highest when the table has no row for the next number.
bool MilitaryRankHelper::GetIsMaxMilitaryRank(int rank) { return !GetMetaData<StdRoleRank>(rank + 1); }
int MilitaryRankHelper::GetMaxMilitaryRank() {
  // Counts up from 1, so a hole ends the search: rows 1 to 5 and 7 give 5.
  int rank = 1;
  while (!GetIsMaxMilitaryRank(rank)) ++rank;
  return rank;
}

List<MilitaryRankItem> MilitaryRankHelper::GetRewardItems(int rank) {
  List<MilitaryRankItem> items;
  const auto row = GetMetaData<StdRoleRank>(rank);
  if (!row) return items;
  const auto ids = GetPropertyList<int>(row, "itemid"), counts = GetPropertyList<int>(row, "count");
  // Ids 7, 8, 0, 9 with counts 2, 1, 0, 4 give two items.
  for (std::size_t i = 0; i < std::min(ids.size(), counts.size()) && ids[i] > 0 && counts[i] > 0; ++i)
    items.push_back({ids[i], counts[i]});
  return items;
}

List<MilitaryRankItem> MilitaryRankHelper::GetUnlockShipItems(int rank) {
  List<MilitaryRankItem> ships;
  const auto row = GetMetaData<StdRoleRank>(rank);
  if (!row) return ships;
  for (const int id : GetPropertyList<int>(row, "unlockitem")) {
    if (id <= 0) break;
    ships.push_back({id, 0});
  }
  return ships;
}
