// All paints of the kind, or all ships, at once. It shows the workshop's own list and closes with a choice.
#pragma once
#include "ships/paints/PaintFilterBar.h"
#include "ships/paints/ShipPaintingUILogic.h"

// Puts the workshop's paints or ships into one large window by reusing the workshop's cells and
// its methods for filling them. The two nested cells override the click so that the window also
// closes.
class ShipPaintingOpenSelectWnd : public Screen {
 public:
  // The workshop beneath stays up; ShowUI takes away its strip alone, through ShowBehind.
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  struct PaintCell : ShipPaintingUILogic::PaintCell {
    void OnClickPaint() override;
  };
  struct ShipItem : ShipPaintingUILogic::ShipItem {
    void OnTouch() override;
  };
  // The row is an index into the workshop's own list, so the grid has to be refilled whenever that
  // list changes; the workshop's ReloadWindow does this.
  void ShowPaint(PaintCell& cell, int row) { Owner<ShipPaintingUILogic>().ShowPaint(cell, row); }
  void ShowShip(ShipItem& cell, int row) { Owner<ShipPaintingUILogic>().ShowShip(cell, row); }

  Slot<PaintFilterBar> mFilterBar{this, "Tools"};
  Child<Label> mHint{this, "OpenFanstaticHintsLabel"};
  Node mPaintList{this, "OpenAllShipPaintList"}, mShipList{this, "OpenAllShipList"};
  GUIGrid<PaintCell> mPaintItems{this, "OpenPaintingGrid", &ShipPaintingOpenSelectWnd::ShowPaint, "OpenPaintingItem"};
  GUIGrid<ShipItem> mShipItems{this, "OpenShipGrid", &ShipPaintingOpenSelectWnd::ShowShip, "OpenShipItem"};
  Click mCloseButton{this, "ColseSelectWnd", &ShipPaintingOpenSelectWnd::Close};
};
