/*
 * Ties the screen to its frame and registers a door, so that whoever asks PortDoor for
 * HAI_SHI_ZHONG_XIN can open it.
 */
#include "port/maritime/NavalPortMaritimeCenterUILogic.h"

#include "data/global/port/port_buildings.h"
#include "port/place/enter_building.h"
using namespace NavalPortHelper;

const TemplateOf<NavalPortMaritimeCenterUILogic> kTemplate{"NavalPortMaritimeCenterFrame"};
const PortDoor kDoor{HAI_SHI_ZHONG_XIN, [] { Open<NavalPortMaritimeCenterUILogic>(); }};

NavalPortMaritimeCenterUILogic::NavalPortMaritimeCenterUILogic()
    : BuildingScreen(HAI_SHI_ZHONG_XIN, "ID_MaritimeCenterTitle", "ExitButton") {}
