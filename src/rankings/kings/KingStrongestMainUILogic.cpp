// Each list has a page of its own.
#include "rankings/kings/KingStrongestMainUILogic.h"

#include "engine/lang/localise.h"
#include "ui/common/QuickUI.h"

// Runs a screen of two families of rankings, with a page for each list. ReloadDatas finds the list
// from the family and list tags, makes its page at the first visit and keeps it in mPages. It
// swaps pages only when mShown changes. The boxes are told their king before they are pushed.
const TemplateOf<KingStrongestMainUILogic> kTemplate{"TheStrongestKingFrame"};

void KingStrongestMainUILogic::OnOpen(const Any&) {   // the family stays as it was left
  mLists.SetCurTagIndex(0);
  // Forgotten so that the next reload pushes a page even if it is the same one.
  mShown = nullptr;
}
void KingStrongestMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  if (IsShowUIRestored()) mShown->AskAnew();   // a king may have changed his mind while it was covered
}

void KingStrongestMainUILogic::ReloadDatas() {
  const bool hasBeloved = !RankListsOf(T_Popularity_ID).empty();
  // Must precede the lookup below: the second family can't stay chosen when it has no lists.
  if (!hasBeloved) mFamilies.SetCurTagIndex(0);
  const auto lists = RankListsOf(mFamilies.CurTagIndex() ? T_Popularity_ID : T_Strength_ID);
  mFamilies.Fill(hasBeloved ? 2 : 1, [](Tag& tag, int i) {
    tag.mLabel->text = Localise(i ? "ID_StrongestPopularityRank" : "ID_StrongestStrengthRank");
  });
  mLists.Fill(lists.size(), [&](Tag& tag, int i) { tag.mLabel->text = Localise(lists[i]->caption); });
  mListBar.SetActive(lists.size() > 1);
  const RankList& list = *lists[mLists.CurTagIndex()];
  auto& page = mPages[&list];
  if (!page) {
    page = std::make_unique<KingRankLogic>(list);
    page->Create(*this, *mPagesRoot);
  }
  if (mShown == page.get()) return;
  mShown = page.get();
  PopAllUI();
  PushUIBase(mShown);
}
void KingStrongestMainUILogic::OnUpdate() {
  // Pages need this call to follow drags; before the first reload there is none.
  if (mShown) mShown->OnUpdate();
}

void KingStrongestMainUILogic::ShowDetails(const Ref<RankRow>& king) {
  mDetails->Tell({&mShown->OfList(), king});
  PushUIBase(&*mDetails);
}
void KingStrongestMainUILogic::ChooseShip(const King& king) {
  mDetails->Close();
  mSelectShip->Tell(king);
  PushUIBase(&*mSelectShip);
}
void KingStrongestMainUILogic::EditSaying(const King& king) {
  mDetails->Close();
  mSaying->Tell(king);
  PushUIBase(&*mSaying);
}
void KingStrongestMainUILogic::OnClickKingLadderShop() { QuickUI::ShowQuickUI(QuickUI_RongYu); }
