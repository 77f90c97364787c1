// Some of what the arsenal does waits for a level that the rules name.
#include "port/factories/NavalPortArsenalFrameUILogic.h"

#include "core/lookups/feature_switches.h"
#include "data/global/port/port_buildings.h"
#include "port/place/enter_building.h"
using namespace NavalPortHelper;

const TemplateOf<NavalPortArsenalFrameUILogic> kTemplate{"NavalPortArsenalFrame"};
const PortDoor kDoor{BING_GONG_CHANG, [] { Open<NavalPortArsenalFrameUILogic>(); }};

NavalPortArsenalFrameUILogic::NavalPortArsenalFrameUILogic()
    : FactoryScreen(BING_GONG_CHANG, "ID_ArsenaTitle", "NavalPortArsenalProduceFrameUILogic") {}

void NavalPortArsenalFrameUILogic::ReloadDatas() {
  BuildingScreen::ReloadDatas();
  mWeapponUpgradeButton.SetActive(GameUtil::IsFunctionActive(67) && IsOffered(51));
  mRecastButton.SetActive(GameUtil::IsFunctionActive(93) && IsOffered(102));
  mButtonGrid->Reposition();
}
