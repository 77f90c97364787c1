// Undoes all leaps of a ship: shows what comes back before the player agrees. Opened with her.
#pragma once
#include "handlers/ships/ship_increase.h"
#include "ui/cells/CostCell.h"
#include "ui/common/PopUp.h"

class AWarship;

class ShipZoomResetUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;   // a Ref<AWarship>; none: the one before
  void ReloadDatas() override;

 private:
  void OnGetItem();
  void ReceiveReset(std::uint32_t ship);

  Child<Label> lblTitle{this, "lblTitle", "ID_ShipZoomReset_Title"}, lblDesc{this, "lblDesc", "ID_ShipZoomReset_Desc"};
  GUIGrid<CostCell> mReturns{this, "listGrdItems", "prefabItem"};
  Click btnClose{this, "btnClose", &ShipZoomResetUILogic::Close},
      btnCancel{this, "btnCancel", &ShipZoomResetUILogic::Close, "ID_Cancel"},
      btnGetItem{this, "btnGetItem", &ShipZoomResetUILogic::OnGetItem, "ID_OK"};
  WhileShown mDone{this, &ShipZoomResetUILogic::ReceiveReset, OnDelegateWarshipZOOM_WARSHIP_RESET};
  Ref<AWarship> mShip;
};
