// How many ships of each type a team may and must bring, and how many it has: `Slot<ShipLimitRule> mShipRule{this,
// "ShipNumberGrid"};`, fragment `ShipLimits`. A mode without a rule hides it.
#pragma once
#include <span>

#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class ShipLimitRule : public GUIGridCell {
 public:
  void Show(int teamMode, int battleMode, int members, std::span<const int> ships);   // those of EWarShipType 1, 2 …
  void ShowAdvice(const std::string& ships);   // "1#2,3#1": two of type 1 and one of type 3 would do best
  bool bIsEnough() const { return mIsEnough; }

 private:
  struct Item : GUIGridCell {
    Child<Sprite> mIcon{this, "ShipIcon"};
    Child<Label> mNumber{this, "Number"};
    Node mNotEnough{this, "NotEnough"};
  };
  GUIGrid<Item> mItems{this, "Items"};
  bool mIsEnough = false;
};
