// Turns toggles into the workshop's filter, and back.
#include "ships/paints/PaintFilterBar.h"

#include "ships/paints/ShipPaintingUILogic.h"
#include "ships/paints/paint_kinds.h"

// Draws the workshop's filter on the toggles and hands presses back to the workshop. The toggles
// stand at places 0 to 7, and place 7 is for paints that suit any ship; PlaceOf turns a ship type
// into its place, and OnType does the reverse.
constexpr int kLast = 7;
static int PlaceOf(int shipType) { return shipType == kForAnyShip ? kLast : shipType; }

void PaintFilterBar::Show(const PaintFilter& filter, bool isForShips) {
  mTypeRow.SetActive(isForShips || KindOf(filter.kind).hasShipTypes);
  mTypes[kLast].SetActive(!isForShips && filter.kind != Paint_Cosplay);
  mOwnedRow.SetActive(!isForShips && filter.purpose == PaintFilter::ToWear);
  for (int place = 0; place <= kLast; ++place)   // hidden ones don't turn each other off
    mTypes[place]->SetQuietly(place == PlaceOf(filter.shipType));
  mAll->SetQuietly(!filter.isOwned);
  mOwned->SetQuietly(filter.isOwned);
}
void PaintFilterBar::OnType() {
  // The first toggle that is on decides; if none is, the filter stays as it was.
  for (int place = 0; place <= kLast; ++place)
    if (mTypes[place]->Value()) return Owner<ShipPaintingUILogic>().SetShipType(place == kLast ? kForAnyShip : place);
}
void PaintFilterBar::OnOwned() { Owner<ShipPaintingUILogic>().SetOwned(mOwned->Value()); }
