// The academy of the player's country: a tree of sciences for each field.
#pragma once
#include "engine/widgets/scroll_view.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

struct StdSLGCountry;
struct StdSLGScience;
struct StdSLGScienceType;

class DazuZaVareScienceTechnologyUILogic : public Screen {
 public:
  DazuZaVareScienceTechnologyUILogic();
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Tab : LabelledTag {
    Child<Sprite> mIcon{this, "Icon"};
  };
  // ReloadDatas calls Show and then Join on each cell. The two are separate because Show goes by
  // the science and Join by the field's column width.
  struct Science : GUIGridCell {
    void Show(const Row<StdSLGScience>& science, bool isOtherPreferred);
    // step is the distance between two columns; the lines on both sides get the same length.
    void Join(float step);   // to those beside it
    void OnClickTreeItem();
    Child<Sprite> mIcon{this, "STtreeIcon"};
    Child<Label> mName{this, "STtreeLabel"}, mLevel{this, "ProgressLabel"},
        mFirst{this, "FirstLabel", "ID_KOSSC_FirstChoose"};
    Child<ProgressBar> mProgress{this, "ProgressBar"};
    Node mFirstChoose{this, "FirstChoose"}, mFace{this, "Face"}, mLocked{this, "Locked"};
    // The left side is shown for a science that has a need, the right one where the tables ask for
    // a line.
    Child<Sprite> mLeft{this, "LeftLine"}, mRight{this, "RightLine"};
    Node mLeftFork{this, "LeftFork"}, mRightFork{this, "RightFork"};
    Click mTouch{this, ".", &Science::OnClickTreeItem, nullptr, "SLGClick"};
    // What a click opens the dialog with, so Show has to set it first.
    int mId = 0;
  };
  // The index that comes in isn't used: ReloadDatas asks mTabs for the current one, as it must
  // after news too.
  void OnClickTage(int);
  void OnClickInfoBtn();

  Child<Label> mTitle{this, "Title", "ID_SLG_ScienceTechnologyTitle"}, mDonateCount{this, "DonateCountDesc"};
  TagUI<Tab> mTabs{this, "STTypeGrid", &DazuZaVareScienceTechnologyUILogic::OnClickTage, "STTypeItem"};
  Child<ScrollView> mScroll{this, "STTreeScrollView"};
  // The same object as mTree below: here for its width, there for its cells.
  Child<Sprite> mTreePanel{this, "STtreePanel"};
  GUIGrid<Science> mTree{this, "STtreePanel", "STreeItem"};
  Click mClose{this, "CloseButton", &DazuZaVareScienceTechnologyUILogic::OnClose, nullptr, "SLGClick"},
      mInfo{this, "InfoBtn", &DazuZaVareScienceTechnologyUILogic::OnClickInfoBtn, nullptr, "SLGClick"};
  WhileShown mNews;
};
