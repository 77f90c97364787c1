// Asks before it undoes leaps.
#include "ships/leap/ShipZoomResetUILogic.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/leaps.h"

// Lists what a reset returns and asks the server for it on OK. The request doesn't close the
// window; ReceiveReset does, when the event names the same ship.
const TemplateOf<ShipZoomResetUILogic> kTemplate{"Cultivate/ShipZoomResetFrame"};

void ShipZoomResetUILogic::OnOpen(const Any& param) {
  if (const auto* ship = param.TryGet<Ref<AWarship>>()) mShip = *ship;
}
void ShipZoomResetUILogic::ReloadDatas() {
  // Without a ship the list is empty, which leaves the grid without cells.
  const List<CostItem> returns = mShip ? ReturnsOfLeaps(*mShip) : List<CostItem>();
  mReturns.Fill(returns.size(), [&](CostCell& cell, int i) { cell.ShowReturn(returns[i]); });
}
void ShipZoomResetUILogic::OnGetItem() {
  if (mShip) SendZOOM_WARSHIP_RESET(mShip->StdWarshipID());
}
void ShipZoomResetUILogic::ReceiveReset(std::uint32_t ship) {
  if (mShip && mShip->StdWarshipID() == ship) Close();
}
