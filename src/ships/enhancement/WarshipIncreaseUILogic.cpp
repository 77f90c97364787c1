// Puts the ship on show beside her enhancement.
#include "ships/enhancement/WarshipIncreaseUILogic.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/ship_lists.h"
#include "engine/lang/localise.h"
#include "lobby/showcase/DepotShipController.h"

// Keeps the id of the ship for the shared enhancement screen and puts her on show whenever the
// screen is shown.
const TemplateOf<WarshipIncreaseUILogic> kTemplate{"WarshipIncreaseFrame"};

void WarshipIncreaseUILogic::OnOpen(const Any& param) {
  // Set before the base OnOpen runs, because ShipId() answers from this field.
  if (const int* ship = param.TryGet<int>()) mCurWarshipId = std::uint32_t(*ship);
  mTopBar->Init(Localise("ID_Comparison_WarshipIncrease"));
  mTopBar->EventHelpButton({this, &WarshipIncreaseUILogic::ClickHelp});
  EnhancementScreen::OnOpen(param);
}
void WarshipIncreaseUILogic::ShowUI(const Any& param) {
  EnhancementScreen::ShowUI(param);
  // An id without a ship leaves the showcase as it was.
  if (const Ref<AWarship> ship = GetAwarShip(int(mCurWarshipId)))
    DepotShipController::NewDepotShipController(ship, ship->Rank() == 0);
}
