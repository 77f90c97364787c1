// The handbook, open at two pages. Swipes and corners turn them, bookmarks lead to the catalogues.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "guide/GuideFinger.h"
#include "handlers/guides/handbook.h"
#include "lobby/handbook/BookSide.h"
#include "ui/framework/screen.h"

class HandBookUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void LoadResource() override;
  void OnOpen(const Any& param) override;   // where the player is
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnClose() override;

  // What the pages ask for
  void RightNextPage() { Turn(1); }
  void JumpToFinishPage();
  void SetSelectedChapterId(int chapter);
  void OpenChapter(const StdManualPage& page);
  void Claim(const StdManualPage& page, int award);    // ManualAward
  void Choose(const StdManualPage& page, int award);   // one of the two at a chapter's end
  bool IsOpen() const { return mIsOpen; }              // no longer on its way
  void ForgetFinishedTasks();                          // he sees them now

 private:
  struct Place {   // chapter 0: among the catalogues
    int catalog = 0, chapter = 0, spread = 0;
    auto operator<=>(const Place&) const = default;
  };
  struct ManualCataLogItem : GUIGridCell {
    void OnClick() { Owner<HandBookUILogic>().SetSelectedCatalogId(catalog); }
    Child<Sprite> mGround{this, "Ground"};
    Child<Label> mName{this, "Label"};
    Node mChosen{this, "Chosen"}, mFinished{this, "Sprite"};
    Click mSelf{this, ".", &ManualCataLogItem::OnClick};
    int catalog = 0;
  };
  List<Spread> Spreads() const;
  Place PlaceOf(int catalog) const;   // of its first spread
  Place StartPlace() const;
  void SetSelectedCatalogId(int catalog) { GoTo(PlaceOf(catalog)); }
  void Turn(int by);
  void GoTo(const Place& place);
  Routine PlayTurn(Place place);
  Routine PlayOpening();
  Routine PlayClosing();
  void SetOpen(bool isOpen);
  void PointAtCover();
  void LeftNextPage() { Turn(-1); }
  void OnSwipe(SceneObject&, glm::vec2 by) { mSwiped += by; }
  void OnSwipeEnd(SceneObject&);
  void OnInfo();
  void OnAward();
  void Send(int section, int award);

  Node mBackground{this, "Background"}, mBook{this, "Book"}, mCover{this, "Cover"}, mTabs{this, "Catalog"},
      mCoverButton{this, "RightPage/ReciveBtn"};
  Slot<BookSide> mLeft{this, "LeftPage"}, mRight{this, "RightPage"};
  GUIGrid<ManualCataLogItem> mBookmarks{this, "Catalog", "Btns"};
  Click mNext{this, "NextPage", &HandBookUILogic::RightNextPage},
      mPrevious{this, "PreviousPage", &HandBookUILogic::LeftNextPage};
  Click mClose{this, "Close", &HandBookUILogic::OnClose};
  WhileShown mInfos{this, &HandBookUILogic::OnInfo, OnDelegateReceiveManualInfo};
  WhileShown mTasks{this, &HandBookUILogic::ReloadDatas, OnDelegateReceiveManualTaskUpdate};
  WhileShown mAwards{this, &HandBookUILogic::OnAward, OnDelegateReceiveManualAwardUpdate};

  Place mPlace;
  int mOpening = 0;   // the chapter that the player has asked to open
  GuideFinger mFinger;
  bool mIsOpen = false, mIsPointing = false;
  std::optional<Routine> mTurn;
  glm::vec2 mSwiped{0};
};
