// Fills the places for parts.
#include "ships/page/ShipPartsPanel.h"

#include "core/lookups/feature_switches.h"
#include "data/global/ships/AWarship.h"
#include "data/tables/switch_ids.h"
#include "tables/StdWarship.h"

// Gives each fixed place the part of the same index, then makes one cell for every number in the
// ship's PartType_ columns that isn't 0. With the switch off or an audit open that list is
// emptied, which leaves the grid without cells.
void ShipPartsPanel::Show(const AWarship& ship, bool isAnothers) {
  for (int part = 0; part < AWarship::kParts; ++part) mShipParts[part]->UpdatePart(ship, part, isAnothers);
  List<int> types = GetPropertyList<int>(ship.GetStdWarship(), "PartType_");
  std::erase(types, 0);
  if (!GameUtil::IsFunctionActive(FunctionSwitch::ExtraParts) || AuditIsOpen()) types.clear();
  mShipSubParts.Fill(types.size(), [&](ExtraPartItem& cell, int i) { cell.UpdateSubPart(ship, types[i], isAnothers); });
}
