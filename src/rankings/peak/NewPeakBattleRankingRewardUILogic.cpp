// As far as somebody holds a place that pays, and down to where the last band begins.
#include "rankings/peak/NewPeakBattleRankingRewardUILogic.h"

#include "core/lookups/player_names.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/records.h"
#include "messages/PROTO_RANKING.h"

// Draws one line for each place from 1 down and joins two sources by rank: the holder from the
// rows given at opening, and the prizes from RankRewards. OnOpen first drops the rows whose rank
// pays nothing, so the last row left tells how far paid places are held. A place without a holder
// still gets its line, with a dash for the name.
const TemplateOf<NewPeakBattleRankingRewardUILogic> kTemplate{"NewPeakBattle/NewPeakBattleRankingRewardFrame"};

void NewPeakBattleRankingRewardUILogic::OnOpen(const Any& param) {
  if (const auto* prizes = param.TryGet<PeakPrizes>()) mPrizes = *prizes;
  std::erase_if(mPrizes.rows,
                [this](const auto& row) { return !Datas<RankRewards>().GetStdRankReward(row->rank, mPrizes.type); });
}
void NewPeakBattleRankingRewardUILogic::ReloadDatas() {
  // Counts on rows in order of rank. With a last paid holder at 60 and a table maximum of 51, 60
  // lines are drawn.
  const int last = mPrizes.rows.empty() ? 0 : int(mPrizes.rows.back()->rank);
  mPlaces.Fill(std::size_t(std::max(last, Datas<RankRewards>().GetStdRankRewardRankMax(mPrizes.type))));
}
void NewPeakBattleRankingRewardUILogic::ShowPlace(PrefabRank& line, int row) {
  const std::uint32_t rank = std::uint32_t(row) + 1;
  const auto holder = FindBy(mPrizes.rows, &Ranking::Row::rank, rank);
  const auto band = Datas<RankRewards>().GetStdRankReward(rank, mPrizes.type);
  line.mRank->text = Format("{0}", rank);
  line.mName->text = holder ? ToText(holder->role_name) : "-";
  line.mHead->path = holder ? GameUtil::SmallHeadIcon(int(holder->head_icon)) : "";
  line.mItems.Fill(band ? band->Reward.size() : 0, [&](Common2023Item& cell, int i) {
    cell.UpdateData(band->Reward[i]->StdItemId, Format("{0}", band->Reward[i]->Count));
  });
}
