// The layouts that the player has saved for a type of ship: which book stands in which slot.
#pragma once
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

namespace PROTO_LABORATORY {
// Keeps the state of a screen that pairs a list of saved layouts with the details of one of them.
// A touch on the list or on the add button sets mProject, ShowDetails turns that into what is
// visible, and the buttons act on whatever Chosen() finds. Renaming has a box of its own, which is
// opened and closed without touching the selection.
struct TLabProjectInfo;
struct TTacticalManual;
}

class SaveLabProjectUILogic : public Screen {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  // The selection outlives the hiding; ShowUI clears it the next time.
  void OnClose() override { HideUI(); }

 private:
  struct LayoutCell : TagItem {
    Child<Label> mName{this, "Label"};
    Node mIsFitted{this, "EquipMark"};
  };
  struct PrefabSave : GUIGridCell {   // a book
    Child<Label> mName{this, "lblName"}, mLines{this, "lblProperty"}, mError{this, "lblError", "ID_TacticalManual014"};
    void Show(const Ref<PROTO_LABORATORY::TTacticalManual>& book);
  };
  Ref<PROTO_LABORATORY::TLabProjectInfo> Chosen() const;   // none: a new one
  std::uint32_t ShipType() const;
  void OnPrefabProject(int index);
  void OnAdd();
  void ShowDetails();
  void ClickSave();
  void OnApply();
  void OnDelete();
  void ClickReName() { mRename.SetActive(true); }
  void CloseRename() { mRename.SetActive(false); }
  void ClickOk();

  Click mClose{this, "btnClose", &SaveLabProjectUILogic::OnClose};
  Child<Label> mTitle{this, "lblTitle", "ID_TacticalManual007"};
  TagUI<LayoutCell> mLayouts{this, "listGrdProjects", &SaveLabProjectUILogic::OnPrefabProject, "goprefabProject"};
  Click mAdd{this, "btnAdd", &SaveLabProjectUILogic::OnAdd, "ID_TacticalManual004"};

  Node mDetails{this, "goLeft"}, mNameLine{this, "goChangeName"};
  // Takes the name of a layout not yet saved; ShowDetails shows either this or mNameLine, never
  // both.
  Child<InputField> mNewName{this, "inpName"};
  Child<Label> mName{this, "lblChangeName"};
  Click mReName{this, "btnReName", &SaveLabProjectUILogic::ClickReName};
  GUIGrid<PrefabSave> mBooks{this, "listGrdSave", "prefabSave"};
  Click mDelete{this, "btnDelete", &SaveLabProjectUILogic::OnDelete};
  Click mSave{this, "btnSave", &SaveLabProjectUILogic::ClickSave, "ID_TacticalManual005"},
      mApply{this, "btnApply", &SaveLabProjectUILogic::OnApply, "ID_TacticalManual006"};

  Node mRename{this, "goRename"};
  Child<InputField> mUserName{this, "inpUserName"};
  Click mRenameOk{this, "btnOk", &SaveLabProjectUILogic::ClickOk, "ID_OK"},
      mRenameClose{this, "btnRenameClose", &SaveLabProjectUILogic::CloseRename};

  // ClickSave numbers layouts from 1, so both values stay clear of real numbers, and mProject >
  // kNew is the test for a stored layout.
  enum { kNone = -1, kNew = 0 };
  int mProject = kNone;   // its number: what the server says of it may be a new record
};
