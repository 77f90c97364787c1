// The buildings of the player's home port.
#pragma once
#include "data/global/store.h"

namespace PROTO_NAVALPORTBUILDING {
struct NPBuildingData;
}

inline namespace GlobalDatas {
struct PortBuildings : Facet {
  Dict<std::uint32_t, Ref<PROTO_NAVALPORTBUILDING::NPBuildingData>> mNavalBuildData;   // by building id

  std::uint32_t GetNavalBuildingLevel(std::uint32_t buildId) const;   // 0: not there
};
}
