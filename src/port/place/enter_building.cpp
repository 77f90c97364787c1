// Keeps the doors, and leads jumps through them.
#include "port/place/enter_building.h"

#include <map>

#include "port/place/NavalPortController.h"
#include "ui/common/QuickUI.h"

static std::map<int, PortDoor::OpenScreen>& Doors() {
  // Built at the first call, so doors that are constructed as globals in other files find the map
  // ready, whatever order those files start in.
  static std::map<int, PortDoor::OpenScreen> doors;
  return doors;
}
PortDoor::PortDoor(int building, OpenScreen open) {
  // A second door for the same building replaces the first.
  Doors()[building] = open;
  QuickUI::RegisteQuickUI(building,
                          [building](const Any&) { NavalPortController::GetController().GoToBuilding(building); });
}
PortDoor::OpenScreen PortDoor::Of(int building) {
  const auto door = Doors().find(building);
  return door == Doors().end() ? nullptr : door->second;
}
