// Makes one property of an extra part as good as it can be: `Open<ShipUnitsSuperJingLianUILogic>(partid)`.
#pragma once
#include "handlers/items/items.h"
#include "ships/equipment/ShipUnitsPropertyItem.h"
#include "ui/cells/CostCell.h"
#include "ui/framework/screen.h"

// Lets the player pick one property of a part and refine it, with the costs in a second grid. A
// tap on a row hands its index to UpdateSelectList, so the choice is kept by the screen and not by
// the row. Part and property are held as ids, and while the screen is shown a storage update runs
// ReloadDatas again.
class ShipUnitsSuperJingLianUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct Choice : GUIGridCell {
    // The row passes its index and no id, so the index has to match the order in which mProperties
    // was last filled.
    void OnClick() { Owner<ShipUnitsSuperJingLianUILogic>().UpdateSelectList(Index()); }
    Slot<ShipUnitsPropertyItem> mProperty{this, "Property"};
    Node mSelected{this, "IsJLSelect"};
    Click mSelect{this, "JingLianSelect", &Choice::OnClick};
  };
  Ref<PROTO_EXTRAPART::ExtraPartUnit> Part() const;   // none: it has gone
  void UpdateSelectList(int property);
  void OnClickJingLian();
  void OnClickSure();

  Child<Label> mTitle{this, "lbl_title"};
  GUIGrid<Choice> mProperties{this, "grd_ProList", "go_PropertyItem"};
  GUIGrid<CostCell> mCosts{this, "grd_Suff", "go_PartResearchItem"};
  Click mRefine{this, "go_JingLian", &ShipUnitsSuperJingLianUILogic::OnClickJingLian, "ID_UnitSuperJingLian"};
  Click mClose{this, "go_CloseBtn", &ShipUnitsSuperJingLianUILogic::Close};
  WhileShown mStock{this, &ShipUnitsSuperJingLianUILogic::ReloadDatas, OnReceiveStorageUpdate};
  std::string mPart, mChosen;   // partid, szpropid
};
