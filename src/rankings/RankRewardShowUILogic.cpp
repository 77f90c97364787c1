// The first three bands have the colours of medals.
#include "rankings/RankRewardShowUILogic.h"

#include "core/text/colours.h"
#include "engine/lang/localise.h"

void RankRewardShowUILogic::Tell(const std::string& title, List<RankRewardStruct> bands) {
  mTitleText = title, mRankRewards = std::move(bands);
}
void RankRewardShowUILogic::ReloadDatas() {
  static constexpr Colour4 kMedals[] = {ColourOf(255, 214, 120), ColourOf(214, 226, 238), ColourOf(222, 170, 128),
                                        ColourOf(232, 238, 244)};
  mTitle->text = mTitleText;
  mRewardsItems.Fill(mRankRewards.size(), [&](RankRewardShowItem& row, int i) {
    const RankRewardStruct& band = mRankRewards[i];
    row.mRankRewardsLabel->color = kMedals[std::min(i, 3)];
    row.mRankRewardsLabel->text =
        Localise("ID_Rank_DiJiMing",
                 band.RankTop == band.RankLow ? ToText(band.RankTop) : Format("{0}-{1}", band.RankTop, band.RankLow));
    row.mRewards.Fill(band.myItems.size(), [&](TaskItemContentItem& cell, int n) {
      cell.ReloadDatas(band.myItems[n].second, band.myItems[n].first);
    });
  });
  mRewardsItems.ShowFromStart();
}
