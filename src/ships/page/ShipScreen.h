// A screen that is about one ship. What stands in it asks: `Owner<ShipScreen>().PreviewShipData()`.
#pragma once
#include "engine/lang.h"

class AWarship;

class ShipScreen {
 public:
  virtual Ref<AWarship> PreviewShipData() const = 0;   // as the fleet has her now: ask each time
  virtual bool IsShared() const { return false; }      // she is another player's

 protected:
  ~ShipScreen() = default;
};
