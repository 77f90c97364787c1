// Which screen stands behind a building's door. Each says so beside its class:
//   const PortDoor kDoor{NavalPortHelper::BING_GONG_CHANG, [] { Open<NavalPortArsenalFrameUILogic>(); }};
// A jump to that building (QuickUI) leads through it, too.
#pragma once

struct PortDoor {
  using OpenScreen = void (*)();
  PortDoor(int buildingId, OpenScreen open);
  static OpenScreen Of(int buildingId);   // none: it has no screen
};
