/*
 * Fills the ranking list with the prizes a fleet can win in one sea. The area row names reward
 * groups in numbered columns, each group leads to a reward row, and each reward row becomes one
 * cell with its own prize grid.
 */
#include "guild/war/TerritorialWarGuildRewardUILogic.h"

#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "guild/prize_columns.h"
#include "tables/StdClanWarReward.h"
#include "tables/StdClanWarsArea.h"
#include "ui/cells/prizes.h"

const TemplateOf<TerritorialWarGuildRewardUILogic> kTemplate{"TerritorialWarGuildRewardPreview"};

void TerritorialWarGuildRewardUILogic::ShowPrizesOf(const StdClanWarsArea& area) {
  constexpr int kColumns = 9;
  List<Row<StdClanWarReward>> rewards;
  const auto row = GetMetaData<StdClanWarsArea>(area.Id);
  for (int n = 1; n <= kColumns; ++n) {
    const int id = NumberedColumn(row, "FleetRewardGroupID", n);
    // The first column below 1 ends the list, so later columns are not read: ids 5, 6, 0, 7 give
    // only 5 and 6.
    if (id < 1) break;
    if (const auto reward = FindMetaData<StdClanWarReward>(id)) rewards.push_back(reward);
  }
  mRanks.Fill(rewards.size(), [&](GuildRankItem& cell, int i) {
    cell.mRank->text = Localise("ID_Territorial_GuildAwards_Rank", rewards[i]->ScoreMin);
    ShowPrizes(cell.mPrizes, PrizesIn(rewards[i], "ItemId{0}", "ItemCount{0}"));
  });
}
