// What it offers waits for levels that the rules name.
#include "port/factories/NavalPortShipyardFrameUILogic.h"

#include "data/global/port/port_buildings.h"
#include "data/global/port/six_star_step.h"
#include "data/tables/variable_ids.h"
#include "port/place/enter_building.h"
using namespace NavalPortHelper;

// Registers the shipyard's template and port door, and shows the upgrade and casting buttons once
// the building has the level each one asks for. ReloadDatas also refreshes the red point, which
// has its own method so that work updates can refresh it alone.
const TemplateOf<NavalPortShipyardFrameUILogic> kTemplate{"NavalPortShipyardFrame"};
const PortDoor kShipyardDoor{CHUAN_WU, [] { Open<NavalPortShipyardFrameUILogic>(); }};

NavalPortShipyardFrameUILogic::NavalPortShipyardFrameUILogic()
    : FactoryScreen(CHUAN_WU, "ID_ShipyardTitle", "NavalPortShipyardProduceFrameUILogic") {}

void NavalPortShipyardFrameUILogic::ReloadDatas() {
  BuildingScreen::ReloadDatas();
  mShipUpgradeButton.SetActive(IsOffered(Variable::ShipPromotionYardLevel));
  mShipCastShipButton.SetActive(IsOffered(Variable::ShipCastingYardLevel));
  // Laid out only after both buttons have their visibility, or the grid would arrange the old set.
  mButtonGrid->Reposition();
  ShowRedPoint();
}
void NavalPortShipyardFrameUILogic::ShowRedPoint() { mShipUpgradeRedPoint.SetActive(CanRaiseShipToSixStars()); }
