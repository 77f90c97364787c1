// Fills the window from the workshop's lists.
#include "ships/paints/ShipPaintingOpenSelectWnd.h"

#include "data/global/ships/AWarship.h"
#include "ui/lists/WrapContentEx.h"

// Shows what the workshop has already listed, either paints or ships, and keeps no list of its
// own. ReloadDatas asks the workshop which of the two it lists and sizes the matching grid from
// it. While the window is up the strip behind it is hidden, and a choice in either grid goes to
// the workshop before the window closes.
const TemplateOf<ShipPaintingOpenSelectWnd> kTemplate{"ShipPaintFrameSub/Open"};

void ShipPaintingOpenSelectWnd::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  const auto& workshop = Owner<ShipPaintingUILogic>();
  (workshop.ListsShips() ? static_cast<AnyGrid&>(mShipItems) : mPaintItems).ShowFromStart();
  // PlaceOfChosen gives -1 when the chosen paint is not in the list, and then the grid stays at
  // its start.
  if (const int place = workshop.PlaceOfChosen(); !workshop.ListsShips() && place >= 0)
    mPaintItems->Get<WrapContentEx>()->SmoothScrollToIndex(place);
  Owner<ShipPaintingUILogic>().ShowBehind(false, true);
}
void ShipPaintingOpenSelectWnd::HideUI() {
  Screen::HideUI();
  Owner<ShipPaintingUILogic>().ShowBehind(true, true);
}

void ShipPaintingOpenSelectWnd::ReloadDatas() {
  const auto& workshop = Owner<ShipPaintingUILogic>();
  const bool listsShips = workshop.ListsShips();
  mFilterBar->Show(workshop.Filter(), listsShips);
  mHint->text = workshop.Hint();
  mPaintList.SetActive(!listsShips);
  mShipList.SetActive(listsShips);
  if (listsShips)
    mShipItems.Fill(workshop.Ships().size());
  else
    mPaintItems.Fill(workshop.Paints().size());
}

void ShipPaintingOpenSelectWnd::OnUpdate() {
  Screen::OnUpdate();
  // The active check is part of the loop condition, so ship cells are not updated while paints are
  // shown.
  for (int i = 0; mShipList.IsActive() && i < mShipItems.Size(); ++i) mShipItems[i].Update();
}

void ShipPaintingOpenSelectWnd::PaintCell::OnClickPaint() {
  Owner<ShipPaintingUILogic>().OnClickPainting(PaintId());
  Owner<ShipPaintingOpenSelectWnd>().Close();
}
void ShipPaintingOpenSelectWnd::ShipItem::OnTouch() {
  ShipPaintingUILogic::ShipItem::OnTouch();
  Owner<ShipPaintingOpenSelectWnd>().Close();
}
