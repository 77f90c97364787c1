// What the ship is made of: her four parts, and those that were put in besides.
#pragma once
#include "ships/page/ShipResearchPartItem.h"

class ShipPartsPanel : public GUIGridCell {
 public:
  void Show(const AWarship& ship, bool isAnothers);

 private:
  Slot<MainPartItem> mShipParts[4]{
      {this, "BasicPartItem0"}, {this, "BasicPartItem1"}, {this, "BasicPartItem2"}, {this, "BasicPartItem3"}};
  GUIGrid<ExtraPartItem> mShipSubParts{this, "SubPartGrid", "SubPartItem"};
};
