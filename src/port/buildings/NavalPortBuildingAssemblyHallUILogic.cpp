// It makes nothing, so there is nothing to hand over.
#include "port/buildings/NavalPortBuildingAssemblyHallUILogic.h"

#include "data/global/port/port_buildings.h"
#include "port/place/enter_building.h"
using namespace NavalPortHelper;

// Registers the frame's template and a door for YI_SHI_TING that opens this screen; the
// constructor gives BuildingScreen the same building id and the key of the title.
const TemplateOf<NavalPortBuildingAssemblyHallUILogic> kTemplate{"NavalPortBuildingAssemblyHallFrame"};
const PortDoor kDoor{YI_SHI_TING, [] { Open<NavalPortBuildingAssemblyHallUILogic>(); }};

NavalPortBuildingAssemblyHallUILogic::NavalPortBuildingAssemblyHallUILogic()
    : BuildingScreen(YI_SHI_TING, "ID_AssemblyHall_Title") {}
