// What keepsakes give when they are broken up, before it is done. Shown with a List<Ref<TKeepsake>>.
#pragma once
#include "handlers/ships/keepsakes.h"
#include "ships/storage/GainCell.h"
#include "ui/framework/screen.h"

// A window with one grid for sure gains and one for possible gains, and buttons to cancel or go
// on. It works on the keepsakes handed over at opening and changes none of them itself.
class DecomposeUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  void ClickSure();

  Child<Label> lblTitle{this, "lblTitle", "ID_Exclusive_Desc_9"},
      lblSureTitle{this, "lblSureTitle", "ID_ViceEquip_MustGet"},
      lblMayTitle{this, "lblMayTitle", "ID_ViceEquip_CanGet"};
  GUIGrid<GainCell> grdSureItem{this, "grdSureItem", "prefabSureItem"}, grdMayItem{this, "grdMayItem", "prefabMayItem"};
  Click btnCannel{this, "btnCannel", &DecomposeUILogic::Close, "ID_Cancel"},
      btnSure{this, "btnSure", &DecomposeUILogic::ClickSure, "ID_Exclusive_Desc_9"};
  // The report of removed keepsakes closes the window, since its list may then name some that are
  // gone.
  WhileShown mLosses{this, &DecomposeUILogic::Close, OnReceiveServerKeepsakeRemove};
  List<Ref<PROTO_KEEPSAKE::TKeepsake>> mKeepsakes;
};
