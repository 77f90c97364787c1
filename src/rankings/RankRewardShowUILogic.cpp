// The first three have the colours of medals.
#include "rankings/RankRewardShowUILogic.h"

#include "core/text/colours.h"
#include "engine/lang/localise.h"

// Keeps the prize lists it is handed and draws the one at the current tab: a row for each band,
// with its places, colour and items. The lists must be in place before the tab index is set,
// because drawing looks up the list at that index. A change of tab simply draws everything again.
void RankRewardShowUILogic::Tell(List<RankPrizes> lists, int chosen) {
  mLists = std::move(lists);
  mTabs.SetCurTagIndex(chosen);
}
void RankRewardShowUILogic::OnList(int) { ReloadDatas(); }
void RankRewardShowUILogic::ReloadDatas() {
  static constexpr Colour4 kMedals[] = {ColourOf(255, 214, 120), ColourOf(214, 226, 238), ColourOf(222, 170, 128),
                                        ColourOf(232, 238, 244)};
  const bool hasTabs = mLists.size() > 1;
  mTabBar.SetActive(hasTabs);
  mTabs.Fill(hasTabs ? mLists.size() : 0, [this](ListTab& tab, int i) { tab.mLabel->text = mLists[i].tab; });
  const RankPrizes& prizes = mLists[mTabs.CurTagIndex()];
  mTitle->text = prizes.title;
  mTitle.Object().position.x = hasTabs ? -180 : 0;
  mRewardsItems.Fill(prizes.bands.size(), [&](RankRewardShowItem& row, int i) {
    const RankRewardStruct& band = prizes.bands[i];
    // By place, only a band of one place gets a medal: 2 to 2 gives index 1, while 4 to 10 gives
    // 3, the plain colour. Otherwise the band's position counts, so a first band of 1 to 10 takes
    // the first colour.
    const int medal = !prizes.isByPlace ? i : band.RankTop == band.RankLow ? band.RankTop - 1 : 3;
    row.mRankRewardsLabel->color = kMedals[medal < 0 ? 3 : std::min(medal, 3)];
    row.mRankRewardsLabel->text =
        Localise("ID_Rank_DiJiMing",
                 band.RankTop == band.RankLow ? ToText(band.RankTop) : Format("{0}-{1}", band.RankTop, band.RankLow));
    row.mRewards.Fill(band.myItems.size(), [&](TaskItemContentItem& cell, int n) {
      cell.ReloadDatas(band.myItems[n].second, band.myItems[n].first);
    });
  });
}
