// Some of what the arsenal does waits for a level that the rules name.
#include "port/factories/NavalPortArsenalFrameUILogic.h"

#include "core/lookups/feature_switches.h"
#include "data/global/port/port_buildings.h"
#include "data/tables/switch_ids.h"
#include "data/tables/variable_ids.h"
#include "port/place/enter_building.h"
using namespace NavalPortHelper;

// Registers the arsenal's template and its door in the port, and decides which extra buttons the
// player sees. Weapon upgrade and recast each need their feature switch on and the building level
// that IsOffered checks.
const TemplateOf<NavalPortArsenalFrameUILogic> kTemplate{"NavalPortArsenalFrame"};
const PortDoor kDoor{BING_GONG_CHANG, [] { Open<NavalPortArsenalFrameUILogic>(); }};

NavalPortArsenalFrameUILogic::NavalPortArsenalFrameUILogic()
    : FactoryScreen(BING_GONG_CHANG, "ID_ArsenaTitle", "NavalPortArsenalProduceFrameUILogic") {}

void NavalPortArsenalFrameUILogic::ReloadDatas() {
  BuildingScreen::ReloadDatas();
  mWeapponUpgradeButton.SetActive(GameUtil::IsFunctionActive(FunctionSwitch::WeaponPromotion) &&
                                  IsOffered(Variable::WeaponPromotionArsenalLevel));
  mRecastButton.SetActive(GameUtil::IsFunctionActive(FunctionSwitch::WeaponRecast) &&
                          IsOffered(Variable::WeaponRecastArsenalLevel));
  // Comes after both SetActive calls, since the grid has to be laid out for the buttons that are
  // now visible.
  mButtonGrid->Reposition();
}
