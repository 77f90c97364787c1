// What each level of a comradeship asks for and brings: a page a level, with a row of marks below.
#pragma once
#include "engine/widgets/scroll_view.h"
#include "ui/framework/screen.h"

// Keeps pages and marks in two grids that are tied by index: a touch on mark 2 brings page 2.
// OnOpen sets the place that scrolling is measured from, OnUpdate follows the view, and OnCenter
// moves it. mCurrentIndex is the lit mark, which all three keep in step with the page.
struct StdRelationshipLevel;

class ComradePrivilegeDialog : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct Line : GUIGridCell {
    Child<Label> mText{this, "."};
  };
  struct ComradePrivilegeItem : GUIGridCell {
    void InitData(const StdRelationshipLevel& level);
    Child<Label> mTitle{this, "ComradeLevelTitle"}, mLevel{this, "ComradeLevel"}, mCohesion{this, "Cohesion"};
    Child<Label> mActiveCondition{this, "Condition", "ID_Friend_ActiveCondition"};
    Child<Label> mComradeEffect{this, "PrivilegeEffect", "ID_Friend_ComradeEffect"};
    Child<Label> mEffectTips{this, "EffectTips", "ID_Combrade_Privilege_EffectTips"};
    Node mTask{this, "Task"};
    GUIGrid<Line> mConditions{this, "ConditionGrid", "ConditionValue"}, mEffects{this, "EffectGrid", "EffectValue"};
  };
  struct PointMarkItem : GUIGridCell {
    // The mark's own index serves as the page number, so both grids must be filled in the same
    // order.
    void OnClick() { Owner<ComradePrivilegeDialog>().OnCenter(Index()); }
    Node mMarkSign{this, "Choose"};
    Click mTouch{this, ".", &PointMarkItem::OnClick};
  };
  void OnCenter(int page);
  void RefreshPointMark();
  int PageInView() const;

  Click mCloseButton{this, "CloseButton", &ComradePrivilegeDialog::Close};
  GUIGrid<ComradePrivilegeItem> mPages{this, "Grid", "Item"};
  GUIGrid<PointMarkItem> mMarks{this, "PointGrid", "Item"};
  // Not owned here. It is empty until OnOpen has found it, and OnUpdate does nothing without it.
  Weak<ScrollView> mScroll;
  float mStart = 0;   // where the first page is in view
  int mCurrentIndex = 0;
};
