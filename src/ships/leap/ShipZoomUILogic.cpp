// Adds the head of a screen, and the way to undo leaps.
#include "ships/leap/ShipZoomUILogic.h"

#include "core/doors/toasts.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/leaps.h"
#include "data/global/ships/ship_lists.h"
#include "engine/lang/localise.h"
#include "lobby/showcase/DepotShipController.h"
#include "ships/leap/ShipZoomResetUILogic.h"

// Turns the leap page into a screen of its own, for the ship it is opened with. Drawing and
// leaping stay with LeapScreen; the overrides call it first and then add the ship's model
// controller and the reset button.
const TemplateOf<ShipZoomUILogic> kTemplate{"ShipZoomFrame"};

Ref<AWarship> ShipZoomUILogic::Ship() const { return mShipId ? GetAwarShip(mShipId) : nullptr; }

void ShipZoomUILogic::OnOpen(const Any& param) {
  // Only her id is kept, and Ship() looks her up by it each time. A missing or null ship leaves
  // the former id.
  if (const auto* ship = param.TryGet<Ref<AWarship>>(); ship && *ship) mShipId = int((*ship)->StdWarshipID());
  mTopBar->Init(Localise("ID_ShipZoom_Title"));
  mTopBar->EventHelpButton({this, &ShipZoomUILogic::ClickHelp});
}
void ShipZoomUILogic::ShowUI(const Any& param) {
  LeapScreen::ShowUI(param);
  if (const Ref<AWarship> ship = Ship()) DepotShipController::NewDepotShipController(ship, ship->Rank() == 0);
}

void ShipZoomUILogic::ReloadDatas() {
  LeapScreen::ReloadDatas();
  const Ref<AWarship> ship = Ship();
  // Set at each redraw, as a leap or a reset may change whether there is anything to undo.
  btnReSet.SetActive(ship && CanUndoLeaps(*ship));
}

void ShipZoomUILogic::OnClickReset() {
  const Ref<AWarship> ship = Ship();
  // At level 0 nothing would come back, so a toast replaces the window.
  if (ShipAdvancement::GetZoomLv(*ship) == 0) return ShowToast(Localise("ID_ShipZoomReset_NoZoom"));
  Open<ShipZoomResetUILogic>(ship);
}
