// The game's manual: six pages with tabs, and sheets to leaf through.
#pragma once
#include "lobby/help/help_texts.h"
#include "ui/framework/screen.h"

// Binds the widgets of the help screen by name and leads presses to its selection methods. Cells
// reach the screen through Owner and pass on their own Index, so buttons must stand in the same
// order as the pages and tabs they are filled from. The arrows move one sheet at a time.
class NewHelpUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ReloadDatas() override;

 private:
  struct PageButton : GUIGridCell {
    void OnClick() { Owner<NewHelpUILogic>().SelectPage(Index()); }
    Child<Label> mName{this, "Label"};
    Child<Sprite> mIcon{this, "Icon"};
    Node mChosen{this, "Chosen"};
    Click mSelf{this, ".", &PageButton::OnClick};
  };
  struct TabBtnItem : GUIGridCell {
    void OnClickItem() { Owner<NewHelpUILogic>().SelectTab(Index()); }
    Click mSelf{this, ".", &TabBtnItem::OnClickItem};
  };
  struct HelpLine : GUIGridCell {
    // ShowLines sets the height of mFace to suit the words, so lines differ in height.
    Child<Sprite> mFace{this, "LineFace"}, mPicture{this, "LinePicture"};
    Child<Label> mWords{this, "LineWords"};
  };
  struct HelpBuffItem : GUIGridCell {
    Child<Sprite> mIcon{this, "BuffIcon"};
    Child<Label> mName{this, "BuffName"}, mDesc{this, "BuffDesc"};
  };
  void SelectPage(int page);
  void SelectTab(int tab);
  void GoUIIndex(int sheet);
  void PreUI() { GoUIIndex(mSheet - 1); }
  void NextUI() { GoUIIndex(mSheet + 1); }
  void ShowSheet(const HelpSheet& sheet);
  void ShowLines(const std::string& text, const List<const char*>& pictures);
  void ShowStatuses();

  // mTitle gets its text key here and isn't touched by ReloadDatas; the other three are filled
  // anew for what is shown.
  Child<Label> mTitle{this, "Title", "ID_Help"}, mSheetTitle{this, "SheetTitle"}, mText{this, "ItemDesc"},
      mNumber{this, "SheetNumber"};
  GUIGrid<PageButton> mPages{this, "PageGrid", "PageButton"};
  GUIGrid<TabBtnItem> mTabs{this, "TabTypeGrid", "TabBtnItem"};
  // One of these is active at a time; ReloadDatas chooses by whether the tab has sheets and the
  // sheet has pictures.
  Node mTextView{this, "ItemScrollView"}, mLineView{this, "LineScrollView"}, mStatusView{this, "StatusScrollView"};
  Child<Sprite> mPoster{this, "PagePicture"};
  GUIGrid<HelpLine> mLines{this, "LineGrid", "Line"};
  GUIGrid<HelpBuffItem> mStatuses{this, "ItemGrid", "BuffItem"};
  Click mPre{this, "PreButton", &NewHelpUILogic::PreUI}, mNext{this, "NextButton", &NewHelpUILogic::NextUI};
  Click mClose{this, "CloseButton", &NewHelpUILogic::Close};
  // Starting at 0, they point to the first sheet of the first tab before anything is pressed. mTab
  // counts within mPage and mSheet within mTab, so a change to an outer one must reset the inner
  // ones.
  int mPage = 0, mTab = 0, mSheet = 0;
};
