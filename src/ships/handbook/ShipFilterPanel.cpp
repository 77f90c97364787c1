// Offers what the rules' texts name.
#include "ships/handbook/ShipFilterPanel.h"

#include "data/global/ships/AWarship.h"
#include "engine/lang/localise.h"
#include "tables/StdWarship.h"

// Offers two groups of choices, ownership and quality, and lets a ship through only if she passes
// both.
enum { Owned, Quality };   // groups

void ShipFilterPanel::LoadResource() {
  FilterPanel::LoadResource();
  const auto text = [](int number) { return Localise(Format("ID_collection_{0}_system", number)); };
  SetChoices(Owned, {{0, text(34)}, {1, text(35)}, {2, text(36)}});
  SetChoices(Quality, {{0, text(37)}, {4, text(38)}, {3, text(39)}, {2, text(40)}, {1, text(41)}});
}
bool ShipFilterPanel::Passes(const AWarship& ship) const {
  // A rank of 0 gives 2, any other gives 1; these values must agree with the choices set in
  // LoadResource.
  return FilterPanel::Passes(Owned, {ship.Rank() ? 1 : 2}) &&
         FilterPanel::Passes(Quality, {ship.GetStdWarship()->Ship_Quality});
}
