// What all groups of the collection give together.
#pragma once
#include "ui/framework/screen.h"

class ShowPropUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override;

 private:
  struct CellPropShow : GUIGridCell {
    Child<Label> mName{this, "lblPropShowName"}, mValue{this, "lblPropShowValue"};
  };
  Child<Label> mTitle{this, "lblTitle", "ID_PetCollect_ShowPropTitle"},
      mDesc1{this, "lblPropDesc1", "ID_PetCollect_ShowPropDesc1"},
      mDesc2{this, "lblPropDesc2", "ID_PetCollect_ShowPropDesc2"};
  GUIGrid<CellPropShow> mGrid{this, "grdPropShow", "cellPropShow"};
  Click mCloseButton{this, "btnCloseProps", &ShowPropUILogic::Close};
};
