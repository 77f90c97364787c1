// The badges of ship groups in a row: screens that show other players lay them into their cell's template once, before
// it is copied. A badge goes by its number in StdShow.
#pragma once
#include "engine/widgets/picture.h"
#include "ui/framework/gui_grid.h"

struct ShipGroupBadge : GUIGridCell {   // GUIGrid<ShipGroupBadge> mBadges{this, "ShipGroupGrid", "ShipGroupItem"};
  Child<Sprite> mIcon{this, "."};
  Node mEffect{this, "Effect"};
};
void ShowShipGroups(GUIGrid<ShipGroupBadge>& badges, const List<std::uint32_t>& groups);   // completed ones, of StdShow

namespace ShipGroupItemManager {
void NewShipGroupGrid(Weak<SceneObject> parent, Weak<SceneObject> item);   // copies of `item`, behind what is there
}
