// Pages that take turns.
#include "ui/cells/CiclePage.h"

#include "engine/widgets/layout.h"
#include "engine/widgets/scroll_view.h"
#include "ui/framework/gui_timer.h"
#include "ui/framework/touch.h"
#include "ui/framework/ui_base.h"

// Slides a row of pages so that one stands in the middle, lights its numbered button, and moves on
// by timer, click or drag. The pages are read from the grid at each use, but the buttons are not,
// so Refersh must follow a change of pages. Each way of moving ends in Selected, which slides the
// view and stores mCurIndex. WayToMiddle gives the distance both for that slide and for judging a
// drag.
CiclePage::~CiclePage() = default;

void CiclePage::CiclePageIndexItem::Init() { AddClickCallback(mRoot, {this, &CiclePageIndexItem::Click}); }
void CiclePage::CiclePageIndexItem::Click() { Owner<CiclePage>().Selected(Index()); }
void CiclePage::CiclePageIndexItem::SetSelected(bool isSelected) {
  mIcon->spriteName = isSelected ? "活动页签l" : "活动页签h";
  mIndexLabel->color = isSelected ? Colour4{0, 0, 0, 1} : Colour4{};
}

List<Weak<SceneObject>> CiclePage::Pages() const { return mScroviewGrid->Get<Grid>()->GetChildList(); }
int CiclePage::ChildCount() const { return int(Pages().size()); }

void CiclePage::Refersh(bool rest) {
  const List<Weak<SceneObject>> pages = Pages();
  SetRootActive(!pages.empty());
  if (pages.empty()) return;
  mScroviewGrid->Get<Grid>()->Reposition();
  if (rest) {
    mCurIndex = 0;
    mScrollView->Get<ScrollView>()->ResetPosition();
  }
  mPageIndexGrid.Fill(pages.size(), [&](CiclePageIndexItem& item, int i) {
    item.mIndexLabel->text = ToText(i + 1);
    item.SetSelected(false);
    // Red points are remembered by the page's name, so they follow it when its place in the row
    // changes.
    item.SetRedPoint(mListPointName.Contains(pages[i]->name));
  });
  mPageIndexGrid.SetActive(pages.size() > 1);
  // Pages may have gone: with mCurIndex at 4 and three pages left, this selects 2.
  Selected(std::min(mCurIndex, int(pages.size()) - 1));
}

float CiclePage::WayToMiddle(const SceneObject& page) const {
  const auto panel = mScrollView->Get<Panel>();
  const glm::vec3 place = glm::inverse(mScrollView->WorldMatrix()) * glm::vec4(page.WorldPosition(), 1);
  // The first two terms are the middle of what is visible, in the scroll view's own space, where
  // the page's position has been brought too. A positive result means that the page lies left of
  // the middle.
  return panel->baseClipRegion.x + panel->clipOffset.x - place.x;
}
void CiclePage::Selected(int index) {
  const List<Weak<SceneObject>> pages = Pages();
  if (index < 0 || index >= int(pages.size())) return;
  const glm::vec3 way(WayToMiddle(*pages[index]), 0, 0);
  mScrollView->Get<ScrollView>()->SpringTo(mScrollView->position + way);
  // The old index may lie past the buttons after a refill, hence the test. The old one goes dark
  // before the new one is lit, so that selecting the same page again leaves it lit.
  if (mCurIndex < mPageIndexGrid.Size()) mPageIndexGrid[mCurIndex].SetSelected(false);
  if (index < mPageIndexGrid.Size()) mPageIndexGrid[index].SetSelected(true);
  mCurIndex = index;
}

void CiclePage::Flip() { Selected(mCurIndex + 1 < ChildCount() ? mCurIndex + 1 : 0); }
void CiclePage::StartFlip(float seconds, Dragged dragged) {
  // A second call changes nothing, neither the seconds nor the behaviour after a drag, and the
  // drag handler isn't added twice.
  if (mTimer) return;
  mTimer = Owner<UIBase>().RegisteAndStartTimer(seconds, {this, &CiclePage::Flip}, true);
  mRestsOnceDragged = dragged == Dragged::Rests;
  mScrollView->Get<ScrollView>()->onDragFinished += {this, &CiclePage::OnDragged};
}
void CiclePage::OnDragged() {   // a short pull is enough for the next page
  constexpr float kPull = 40;
  const List<Weak<SceneObject>> pages = Pages();
  if (mCurIndex >= int(pages.size())) return;
  const float pulled = WayToMiddle(*pages[mCurIndex]);
  // With page 2 current, a pull of 50 to the left leads to page 3, while one of 30 springs back to
  // 2. Unlike Flip, a drag stops at either end and doesn't go round.
  const int next = std::abs(pulled) < kPull ? mCurIndex : pulled > 0 ? mCurIndex + 1 : mCurIndex - 1;
  Selected(std::clamp(next, 0, int(pages.size()) - 1));
  // The timer exists by now, since StartFlip adds this handler only after making it.
  mRestsOnceDragged ? mTimer->Pause() : mTimer->Start();
}
void CiclePage::GoOn() {
  if (mTimer) mTimer->Resume();
}

void CiclePage::SetRedPoint(const std::string& name, bool active) {
  const List<Weak<SceneObject>> pages = Pages();
  // Until the next Refersh there may be more pages than buttons, or fewer, so the smaller number
  // bounds the loop.
  for (int i = 0; i < std::min(int(pages.size()), mPageIndexGrid.Size()); ++i) {
    if (pages[i]->name != name) continue;
    mPageIndexGrid[i].SetRedPoint(active);
    // Erased before it is added, so that a name switched on twice stands in the list once.
    std::erase(mListPointName, name);
    if (active) mListPointName.push_back(name);
  }
}
