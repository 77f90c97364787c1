// The buildings of the player's home port.
#include "data/global/port/port_buildings.h"

#include "messages/PROTO_NAVALPORTBUILDING.h"

std::uint32_t PortBuildings::GetNavalBuildingLevel(std::uint32_t buildId) const {
  const auto* building = NavalBuildDataDic.TryGet(buildId);
  return building ? (*building)->buildinglevel : 0;
}
