// One page of the open handbook: `Slot<BookSide> mLeft{this, "LeftPage"};`. Each kind of page uses what it needs.
#pragma once
#include <functional>

#include "engine/widgets/controls.h"
#include "lobby/handbook/spreads.h"
#include "ui/cells/Common2023Item.h"
#include "ui/framework/gui_grid.h"

// Gives one side of the open book its widgets: texts, a picture, task lines, reward grids and up
// to three buttons, each bound by name to a child of the page's node. The owner hands over one
// record at a time through Show, or an empty row where a page has no partner. Lines and buttons
// hold their reaction as a stored function, so the same cell can serve different kinds of page.
struct StdManualAward;

class BookSide : public GUIGridCell {
 public:
  void Show(const Row<StdManualPage>& page);   // none: an empty one

 private:
  using Awards = List<Row<StdManualAward>>;
  struct Line : GUIGridCell {
    void OnClick() {
      // A line may stand without an action. Calling an empty std::function throws, so a press on
      // such a line is dropped here.
      if (act) act();
    }
    Child<Label> mText{this, "Desc"};
    Node mFinish{this, "Finish"}, mEffect{this, "YRLA_fx_ui_HandBookUIFrame_tisheng"};
    Click mSelf{this, ".", &Line::OnClick};
    std::function<void()> act;
  };
  struct Action : GUIGridCell {
    void Show(const std::string& text, bool isLit, std::function<void()> act);
    // Calls without a test, unlike a Line, so act must be set before the button can be pressed.
    void OnClick() { act(); }
    Child<Button> mFace{this, "."};
    Click mSelf{this, ".", &Action::OnClick};
    std::function<void()> act;
  };
  void Clear();
  void ShowChapters(const StdManualPage& page);
  void ShowOpening(const StdManualPage& page);
  void ShowTasks(const StdManualPage& page);
  void ShowAwards(const Awards& awards);
  void ShowAwardTitle(const StdManualPage& page);
  void ShowSectionAwards(const StdManualPage& page, const Awards& awards);
  void ShowClaim(const StdManualPage& page, int award);
  void ShowChoice(const StdManualPage& page);
  void ShowPrice(int price, int shown, int currency);

  Child<Sprite> mPicture{this, "Sprite"};
  Child<Label> mHead{this, "HeadText"}, mTitle{this, "TitleText"}, mContent{this, "Content"}, mNote{this, "Note"},
      mPrice{this, "GoldNum"}, mFooter{this, "Bottomd"};
  Child<Texture> mPriceIcon{this, "Gold"};
  // The same node as the grid mLines, held a second time as a plain node.
  Node mLineList{this, "Lines"};
  GUIGrid<Line> mLines{this, "Lines", "Item"};
  GUIGrid<Common2023Item> mAwards{this, "Grid", "Reward"}, mSectionAwards{this, "SectionGrid", "SectionReward"};
  Node mAim{this, "Aim"};   // what the whole chapter leads to, above the rewards of a section
  Slot<Common2023Item> mMain{this, "MainItem"};
  Slot<Action> mFirst{this, "ReciveBtn"}, mNormal{this, "ReciveNormalBtn"}, mGrand{this, "ReciveGoldBtn"};
};
