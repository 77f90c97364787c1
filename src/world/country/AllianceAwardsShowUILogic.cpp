#include "world/country/AllianceAwardsShowUILogic.h"

#include "data/tables/queries.h"
#include "tables/StdSLGPolicy.h"
#include "tables/StdSLGRankingReward.h"

const TemplateOf<AllianceAwardsShowUILogic> kTemplate{"AllianceAwardsPanel"};

void AllianceAwardsShowUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  const auto rows = RowsWhere(&StdSLGRankingReward::SLGRankingStdID, int(mRanking));
  mPlaces.Fill(rows.size(), [&](Place& place, int i) { place.Show(rows[i]); });
}
void AllianceAwardsShowUILogic::OnClose() { GetOwner()->PopUIBase(); }

// A row fills the columns of one kind only.
void AllianceAwardsShowUILogic::Place::Show(const Row<StdSLGRankingReward>& row) {
  struct Reward {
    int item, policy, count, limit;
  };
  List<Reward> rewards;
  const auto number = [&](const char* column, int i) { return std::max(NumberedColumn(row, column, i), 0); };
  for (int i = 1; i <= 10; ++i) {
    const int item = number("RewardItem", i), policy = number("RewardPolicyId", i);
    const int count = number(item ? "Count" : "PolicyCount", i);
    if ((item || policy) && count) rewards.push_back({item, policy, count, number("LimitTimes", i)});
  }
  mLabel->text = row->RankTop == row->RankLow ? ToText(row->RankTop) : Format("{0}-{1}", row->RankTop, row->RankLow);
  mTexture->spriteName = row->Icon;
  mAwards.Fill(rewards.size(), [&](Award& award, int i) {
    const Reward& reward = rewards[i];
    reward.item ? award.SetItem(reward.item, reward.count) : award.SetRewardPolicy(reward.policy, reward.limit);
  });
}

AllianceAwardsShowUILogic::Award::Award() : ItemCell({"Texture", "Name", "Num", "Star?", "Limit?", "Limit?"}) {}

void AllianceAwardsShowUILogic::Award::SetItem(int item, int count) {
  ShowItem(std::uint32_t(item), ToText(count));
  mName.SetActive(false), mLimitTimes.SetActive(false), mPolicyIcon.SetActive(false);
  mCount.SetActive(true), mIcon.SetActive(true);
}
void AllianceAwardsShowUILogic::Award::SetRewardPolicy(int policy, int limit) {
  ForgetItem();
  mCount.SetActive(false), mIcon.SetActive(false);
  mLimitTimes.SetActive(limit > 0);
  const auto row = GetMetaData<StdSLGPolicy>(policy, false);
  mPolicyIcon.SetActive(bool(row)), mName.SetActive(bool(row));
  if (row) mPolicyIcon->spriteName = row->SmallIcon, mName->text = ToText(row->PolicyNames);
}
