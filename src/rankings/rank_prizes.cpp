// The rules know the prizes for ships and launches; the servers tell all others.
#include "rankings/rank_prizes.h"

#include "data/global/matches/rank_rewards.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "tables/StdCastRankReward.h"
#include "tables/StdStrongWarshipRank.h"

// Gathers what the places of a ranking list pay, as bands of places with their items. PrizesOf
// picks the source by the list's family: ship score and cast ship lists read rule tables through
// BandsIn, which reaches numbered columns with NumberIn. The other lists convert what
// Datas<RankRewards> holds for their type and activity.
template <RecordType T>
static int NumberIn(const Row<T>& row, const char* column, int n) {   // -1: there is no such column
  const Any value = GetProperty(row, Format(column, n));
  const std::int32_t* number = value.TryGet<std::int32_t>();
  return number ? *number : -1;
}
// Columns count from 1, and the first number without a positive item and a positive count ends the
// row, even if a later one is filled: with 1 and 2 filled, 3 at zero and 4 filled, the band gets
// two items. The -1 for a column that doesn't exist ends it too, so the width of the table needn't
// be known here.
template <RecordType T>
static List<RankRewardStruct> BandsIn(const List<Row<T>>& rows, const char* items, const char* counts) {
  List<RankRewardStruct> bands;
  for (const auto& row : rows) {
    bands.push_back({row->RankTop, row->RankLow, {}});
    for (int n = 1; NumberIn(row, items, n) > 0 && NumberIn(row, counts, n) > 0; ++n)
      bands.back().myItems.push_back({NumberIn(row, items, n), NumberIn(row, counts, n)});
  }
  return bands;
}

static const char* TitleOf(const RankList& list) {
  if (IsOfTerritories(list.family))
    return list.traits.isOfGuilds ? "ID_Rank_Territorial_GuildReward" : "ID_Rank_Territorial_PersonReward";
  return list.family == T_Ladder_ID ? "ID_Rank_LadderReward" : "ID_Rank_Rewards";
}
RankPrizes PrizesOf(const RankList& list) {
  if (list.family == T_ShipScore_ID)
    return {Localise("ID_WarshipRank014"), "",
            BandsIn(RowsWhere(&StdStrongWarshipRank::Type, ShipTypeOf(list)), "RewardItem{0}", "Count{0}"), true};
  if (list.family == T_CastShip_ID)
    return {Localise("ID_Rank_CastshipRankReward"), "",
            BandsIn(RowsWhere(&StdCastRankReward::CastshipStdID, int(list.traits.param)), "reward_item_{0}_id",
                    "reward_item_{0}_count"),
            true};
  RankPrizes prizes{Localise(TitleOf(list)), Localise(list.caption), {}};
  // Here an item with no id or no count is skipped and the rest still follow, unlike in BandsIn. A
  // band left without items stays in the list.
  for (const auto& band : Datas<RankRewards>().GetStdRankRewardsByType(list.type, list.traits.activity)) {
    prizes.bands.push_back({int(band->RankMax), int(band->RankMin), {}});
    for (const auto& item : band->Reward)
      if (item->StdItemId && item->Count)
        prizes.bands.back().myItems.push_back({int(item->StdItemId), int(item->Count)});
  }
  return prizes;
}
