/*
 * Shows what each range of places in a ranking wins. ReloadDatas takes the table rows of the
 * current ranking, and each becomes a Place, which gathers its rewards from numbered columns and
 * gives them to Award cells as policies or as items. SetRanking only stores the choice, so it has
 * to come before the fill.
 */
#include "world/country/AllianceAwardsShowUILogic.h"

#include "data/tables/queries.h"
#include "tables/StdSLGPolicy.h"
#include "tables/StdSLGRankingReward.h"

const TemplateOf<AllianceAwardsShowUILogic> kTemplate{"AllianceAwardsPanel"};

void AllianceAwardsShowUILogic::ReloadDatas() {
  const auto rows = SortedBy(&StdSLGRankingReward::id, RowsWhere(&StdSLGRankingReward::SLGRankingStdID, int(mRanking)));
  mPlaces.Fill(rows.size(), [&](Place& place, int i) { place.Show(rows[i], mRanking); });
}
// This panel is pushed onto another screen with PushUIBase, so it is that owner who has to take it
// off again.
void AllianceAwardsShowUILogic::OnClose() { GetOwner()->PopUIBase(); }

void AllianceAwardsShowUILogic::Place::Show(const Row<StdSLGRankingReward>& row, Ranking ranking) {
  struct Reward {
    int id, count, limit;
  };
  const bool isPolicy = ranking == Countries;
  List<Reward> rewards;
  for (int i = 1; i <= 10; ++i) {
    const int id = NumberedColumn(row, isPolicy ? "RewardPolicyId" : "RewardItem", i),
              count = NumberedColumn(row, isPolicy ? "PolicyCount" : "Count", i);
    // A reward needs both an id and a count above 0; gaps among the ten columns are skipped, not
    // shown as empty cells.
    if (id > 0 && count > 0) rewards.push_back({id, count, NumberedColumn(row, "LimitTimes", i)});
  }
  // A row for places 4 to 10 reads "4-10", one for the third place alone reads "3".
  mLabel->text = row->RankTop == row->RankLow ? ToText(row->RankTop) : Format("{0}-{1}", row->RankTop, row->RankLow);
  mTexture->spriteName = row->Icon;
  mAwards.Fill(rewards.size(), [&](Award& award, int i) {
    const Reward& reward = rewards[i];
    isPolicy ? award.SetRewardPolicy(reward.id, reward.limit) : award.SetItem(reward.id, reward.count);
  });
}

AllianceAwardsShowUILogic::Award::Award() : ItemCell({"Texture", "Name", "Num", "Star?", "Limit?", "Limit?"}) {}

// Sets every part that SetRewardPolicy may have switched, so a cell can change from one kind to
// the other.
void AllianceAwardsShowUILogic::Award::SetItem(int item, int count) {
  ShowItem(std::uint32_t(item), ToText(count));
  mName.SetActive(false);
  mLimitTimes.SetActive(false);
  mPolicyIcon.SetActive(false);
  mCount.SetActive(true);
  mIcon.SetActive(true);
}
void AllianceAwardsShowUILogic::Award::SetRewardPolicy(int policy, int limit) {
  ForgetItem();
  mCount.SetActive(false);
  mIcon.SetActive(false);
  mLimitTimes.SetActive(limit > 0);
  const auto row = FindMetaData<StdSLGPolicy>(policy);
  // A policy without a row shows neither icon nor name, so nothing of an earlier one remains.
  mPolicyIcon.SetActive(bool(row));
  mName.SetActive(bool(row));
  if (row) {
    mPolicyIcon->spriteName = row->SmallIcon;
    mName->text = ToText(row->PolicyNames);
  }
}
