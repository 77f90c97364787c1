// The keepsakes that may learn from another, or teach it. Shown with the side that one is chosen for: true is the left.
#pragma once
#include "handlers/ships/keepsakes.h"
#include "ships/keepsakes/keepsake_cells.h"
#include "ui/framework/screen.h"

// A list of keepsakes with a preview, opened on top of the inheritance page that it serves. The
// list, the preview and the button all depend on the chosen id, and news about keepsakes reloads
// them together.
class ExclusiveInheritSelectSubUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  using TKeepsake = PROTO_KEEPSAKE::TKeepsake;
  struct PrefabItem : KeepsakeCell {
    void Mark(const TKeepsake& keepsake, bool isSelect);
    void OnClick() { Owner<ExclusiveInheritSelectSubUILogic>().Choose(mId); }
    Node sprMask{this, "sprMask"}, mEquiped{this, "lblEquiped"}, mSelected{this, "lblSelected"};
    Click mTouch{this, ".", &PrefabItem::OnClick};
    // Set by Mark on each fill, so that a touch passes on the keepsake the cell shows now.
    std::string mId;
  };
  void ShowItem(PrefabItem& cell, int row);
  void Choose(const std::string& id);
  void OnSelect();

  Child<Label> lblTitle{this, "lblTitle", "ID_Keepsake_InheritSelect"},
      lblNotHaveKeepsakeTips{this, "lblNotHaveKeepsakeTips", "ID_Keepsake_InheritSelectNotHaveTips"};
  Node svItems{this, "svItems"}, goExclusiveInfoObj{this, "goExclusiveInfoObj"};
  GUIGrid<PrefabItem> grdItems{this, "grdItems", &ExclusiveInheritSelectSubUILogic::ShowItem, "prefabItem"};
  // Sits on the same node as goExclusiveInfoObj, so switching that off hides the preview too.
  Slot<KeepsakeDetails> mPreview{this, "goExclusiveInfoObj"};
  Click btnSelectKeepsake{this, "btnSelectKeepsake", &ExclusiveInheritSelectSubUILogic::OnSelect,
                          "ID_Keepsake_InheritSelect"},
      btnCannel{this, "btnCannel", &ExclusiveInheritSelectSubUILogic::Close};
  WhileShown mChanges{this, &ExclusiveInheritSelectSubUILogic::ReloadDatas, OnReceiveServerExclusiveKeepsakeInfo};
  List<Ref<TKeepsake>> mItems;
  // Kept as an id and not as a Ref, so that a reload finds the current record or notices that
  // there is none.
  std::string mChosen;   // KeepsakeID
  bool mIsLeft = true;
};
