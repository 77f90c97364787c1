// Some of what the arsenal does waits for a level that the rules name.
#include "port/buildings/NavalPortArsenalFrameUILogic.h"

#include "core/lookups/feature_switches.h"
#include "core/lookups/global_variables.h"
#include "data/global/port/port_buildings.h"
#include "port/place/enter_building.h"
using namespace NavalPortHelper;

const TemplateOf<NavalPortArsenalFrameUILogic> kTemplate{"NavalPortArsenalFrame"};
const PortDoor kDoor{BING_GONG_CHANG, [] { Open<NavalPortArsenalFrameUILogic>(); }};

NavalPortArsenalFrameUILogic::NavalPortArsenalFrameUILogic() : BuildingScreen(BING_GONG_CHANG, "ID_ArsenaTitle") {}

// Needs both the feature switch and the level. If the rules name level 5, the button is missing at
// 4 and there at 5. Where they name none, kNever stands in and keeps it away from any arsenal
// below level 1000.
static bool IsOffered(int function, std::uint32_t levelRow) {
  constexpr int kNever = 1000;
  return GameUtil::IsFunctionActive(function) && int(Datas<PortBuildings>().GetNavalBuildingLevel(BING_GONG_CHANG)) >=
                                                     GameUtil::GetStdGlobalVariablesInt(levelRow, kNever);
}
void NavalPortArsenalFrameUILogic::ReloadDatas() {
  BuildingScreen::ReloadDatas();
  mWeapponUpgradeButton.SetActive(IsOffered(67, 51));
  mRecastButton.SetActive(IsOffered(93, 102));
  // Comes after both buttons are switched, so that the grid is laid out for those that are now
  // active.
  mButtonGrid->Reposition();
}
