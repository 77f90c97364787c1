/*
 * Shows one family's lists as tabs, with a page for each list. Opening returns to the first tab;
 * ReloadDatas fills the tabs, makes a page on its first use and swaps pages when another list is
 * chosen.
 */
#include "rankings/FamilyRanking.h"

#include "engine/lang/localise.h"
#include "rankings/RankUIBase.h"

const TemplateOf<FlowerEggCollectRankUILogic> kPresents{"FlowerEggCollectRankFrame"};
const TemplateOf<NewBattlePeaksRankUILogic> kRace{"NewBattlePeaksRankFrame"};

FamilyRanking::FamilyRanking(RankFamily family) : mFamily(family) {}
FamilyRanking::~FamilyRanking() = default;

void FamilyRanking::OnOpen(const Any&) {
  mLists.SetCurTagIndex(0);
  // Makes the next ReloadDatas push its page, even the one shown last.
  mShown = nullptr;
}
void FamilyRanking::ReloadDatas() {
  const auto lists = RankListsOf(mFamily);
  mLists.Fill(lists.size(), [&](Tag& tag, int i) { tag.mLabel->text = Localise(lists[i]->caption); });
  mListBar.SetActive(lists.size() > 1);
  const RankList& list = *lists[mLists.CurTagIndex()];
  auto& page = mPages[&list];
  if (!page) {
    page = std::make_unique<RankUIBase>(list);
    page->Create(*this, *mPagesRoot);
  }
  if (std::exchange(mShown, page.get()) == page.get()) return;   // news that are none of its
  PopAllUI();
  PushUIBase(&*page);
}
