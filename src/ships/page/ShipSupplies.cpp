/*
 * Lists the battle items that a ship can carry and fills one cell for each. While the feature is
 * closed the list is empty, which hides the whole panel just as a ship without fitting items does.
 */
#include "ships/page/ShipSupplies.h"

#include "data/global/battle/battle_items.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/feature_ids.h"
#include "ui/common/QuickUI.h"

List<CarriedItem> SuppliesOf(const AWarship& ship) {
  const bool isOpen = FunctionPreviewHelper::GetIsFunctionVisible(FunctionPreviewHelper::ArenaItemSettings);
  return isOpen ? ItemsForShip(int(ship.StdWarshipID())) : List<CarriedItem>();
}

void ShipSupply::Show(const CarriedItem& item) {
  mIcon->path = item.icon;
  mCount->text = ToText(item.limit);
  // An item with a limit of 0 stays in the list and is marked as forbidden.
  mForbidden.SetActive(item.limit <= 0);
}

void ShipSupplies::Show(const AWarship& ship) {
  const auto items = SuppliesOf(ship);
  SetRootActive(!items.empty());
  mItems.Fill(items.size(), [&](ShipSupply& cell, int i) { cell.Show(items[i]); });
}
void ShipSupplies::OnClickHelp() { QuickUI::ShowQuickUI(QuickUI_ArenaItemSettings); }
