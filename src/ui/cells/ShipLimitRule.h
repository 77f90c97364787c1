// How many ships of each type a team may and must bring, and how many it has: `Slot<ShipLimitRule> mShipRule{this,
// "ShipNumberGrid"};`, fragment `ShipLimits`. A mode without a rule hides it.
#pragma once
#include <array>

#include "engine/widgets/controls.h"
#include "ui/framework/gui_grid.h"

class ShipLimitRule : public GUIGridCell {
 public:
  using Counts = std::array<int, 6>;   // of EWarShipType 1 to 6
  void Show(int teamMode, int battleMode, int members, const Counts& ships);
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
