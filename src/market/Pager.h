// Turns the pages of a list, by buttons or by a swipe over it: `Slot<Pager> mPager{this, "Pager"};`, fragment
// `MarketPager`.
#pragma once
#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class Pager : public GUIGridCell {
 public:
  std::function<void()> onTurn;        // asks for the page
  int Page() const { return mPage; }   // from 1
  void Restart() {
    mPage = 1;
    mBefore = 0;
  }
  void Show(int goods, int pageSize);   // who stands behind the last page is led back to it
  void Hear(SceneObject& area);         // of swipes

 private:
  void Turn(int page);
  void OnbtnPageHeadClick() { Turn(1); }
  void ToFrontPage() { Turn(mPage - 1); }
  void ToNextPage() { Turn(mPage + 1); }
  void OnbtnPageTailClick() { Turn(mCount); }
  void OnDrag(SceneObject&, glm::vec2 by) { mSwipe += by; }
  void OnDragEnd(SceneObject&);
  void OnAnswered(bool hasCome);

  Click mHead{this, "btnPageHead", &Pager::OnbtnPageHeadClick, "ID_TerritorialWarBattle_HeadPage"},
      mFront{this, "btnPageFront", &Pager::ToFrontPage, "ID_TerritorialWarBattle_FrontPage"},
      mNext{this, "btnPageNext", &Pager::ToNextPage, "ID_TerritorialWarBattle_NextPage"},
      mTail{this, "btnPageTail", &Pager::OnbtnPageTailClick, "ID_TerritorialWarBattle_TailPage"};
  Child<Label> mLabel{this, "lblPage"};
  int mPage = 1, mCount = 1;
  int mBefore = 0;   // the page that is shown until the next one comes; 0: none is awaited
  glm::vec2 mSwipe{0};
};
