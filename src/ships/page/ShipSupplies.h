// The battle items that fit a ship, and how many of each.
#pragma once
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

class AWarship;
struct CarriedItem;

struct ShipSupply : GUIGridCell {
  void Show(const CarriedItem& item);
  Child<Texture> mIcon{this, "Icon"};
  Child<Label> mCount{this, "num"};
  Node mForbidden{this, "prohibit"};
};

struct ShipSupplies : GUIGridCell {
  void Show(const AWarship& ship);   // hidden when nothing fits
  void OnClickHelp();
  Child<Label> mTitle{this, "lblTitle", "ID_ArenaItem_desc130017"};
  GUIGrid<ShipSupply> mItems{this, "Grid", "AreanItemType"};
  Click mHelp{this, "btnHelp", &ShipSupplies::OnClickHelp};
};
List<CarriedItem> SuppliesOf(const AWarship& ship);   // none until the player may carry any
