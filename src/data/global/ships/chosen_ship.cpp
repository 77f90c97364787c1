// Asks the ship's row.
#include "data/global/ships/chosen_ship.h"

#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "tables/StdWarship.h"

// Falls back to type 1 both when no ship is chosen and when her row is missing.
int TypeOfChosenShip() {
  const auto ship = Datas<Warships>().SelectPlayerShip();
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  return row ? row->type : 1;
}
