// Which properties runes can bring, and how much of each.
#pragma once
#include "ui/framework/screen.h"

// A screen that is opened through OpenUI(), with either one rune or a whole skill, and lists the
// properties within reach with their least and greatest values. Both ways end in ShowLibraries(),
// which leaves its result in mRows for the grid to draw.
struct StdRunes;
struct StdRunesAttributeLibrary;
struct StdRunesSkill;

class RunesSkillPropertyUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OpenUI(const StdRunes& rune);
  void OpenUI(const StdRunesSkill& skill);   // of all runes that fit it
  void ReloadDatas() override;

 private:
  struct PrefabPropertyItem : GUIGridCell {
    Child<Label> mName{this, "lblPerpertyName"}, mLeast{this, "lblPerpertyValue1"}, mMost{this, "lblPerpertyValue2"};
    Node mDash{this, "lblCommon1"};
  };
  void ShowLibraries(const List<int>& libraries);
  void Reflesh(PrefabPropertyItem& cell, int row);

  Child<Label> mTitle{this, "lblPropertyPnlTitle", "ID_shuxingtujian"},
      mNameTitle{this, "lblPropertysTabTitle", "ID_shuxingtujian01"},
      mValueTitle{this, "lblPropertysValueTitle", "ID_shuxingtujian02"},
      mDes{this, "lblPropertysDes", "ID_shuxingtujian03"};
  GUIGrid<PrefabPropertyItem> mListGrdProperty{this, "listGrdProperty", &RunesSkillPropertyUILogic::Reflesh};
  Click mBtnClose{this, "btnPnlPropertyClose", &RunesSkillPropertyUILogic::Close};
  // In the order of the grid: cell n shows mRows[n], so the grid must be filled again whenever
  // this changes.
  List<Row<StdRunesAttributeLibrary>> mRows;
};
