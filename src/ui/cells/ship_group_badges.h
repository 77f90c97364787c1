// The badges of ship groups in a row, for cells that show other players.
#pragma once
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct ShipGroupBadge : GUIGridCell {   // GUIGrid<ShipGroupBadge> mBadges{this, "ShipGroupGrid", "ShipGroupItem"};
  Child<Sprite> mIcon{this, "."};
  Node mEffect{this, "Effect"};
};
void ShowShipGroups(GUIGrid<ShipGroupBadge>& badges, const List<std::uint32_t>& groups);   // completed ones, of StdShow
