// Turns toggles into the workshop's filter, and back.
#include "ships/paints/PaintFilterBar.h"

#include "ships/paints/ShipPaintingUILogic.h"
#include "ships/paints/paint_kinds.h"

constexpr int kLast = 7;
static int PlaceOf(int shipType) { return shipType == kForAnyShip ? kLast : shipType; }

void PaintFilterBar::Show(const PaintFilter& filter, bool isForShips) {
  mTypeRow.SetActive(isForShips || KindOf(filter.kind).hasShipTypes);
  mTypes[kLast].SetActive(!isForShips && filter.kind != Paint_Cosplay);
  mOwnedRow.SetActive(!isForShips && filter.purpose == PaintFilter::ToWear);
  mTypes[PlaceOf(filter.shipType)]->Set(true, false);
  (filter.isOwned ? mOwned : mAll)->Set(true, false);
}
void PaintFilterBar::OnType() {
  for (int place = 0; place <= kLast; ++place)
    if (mTypes[place]->Value()) return Owner<ShipPaintingUILogic>().SetShipType(place == kLast ? kForAnyShip : place);
}
void PaintFilterBar::OnOwned() { Owner<ShipPaintingUILogic>().SetOwned(mOwned->Value()); }
