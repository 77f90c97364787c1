// Chooses ships of the player's fleet and brings them to the quay.
#include "lobby/showcase/showcase.h"

#include "core/lookups/ship_names.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "lobby/showcase/DepotShipController.h"

// Shows whichever ship the fleet's data holds as selected; choosing another changes that selection
// first, so that quay and data agree.
void ShowSelectedShip() { DepotShipController::NewDepotShipController(Datas<Warships>().SelectPlayerShip()); }

void ShowShip(int id) {
  const Ref<AWarship> ship = Datas<Warships>().GetWarship(id);
  if (!ship || !ship->IsUsable()) return;
  Datas<Warships>().SetSelectPlayerShip(ship);
  ShowSelectedShip();
}

static void ShowNeighbour(int step) {
  const List<Ref<AWarship>> fleet = Datas<Warships>().GetWarShipListByType(Ship_Type_ALL);
  if (fleet.empty()) return;
  const auto chosen = std::find(fleet.begin(), fleet.end(), Datas<Warships>().SelectPlayerShip());
  const int count = int(fleet.size()), at = chosen == fleet.end() ? 0 : int(chosen - fleet.begin());
  // Adding count keeps the index from falling below 0: in a fleet of five, one step back from the
  // first gives (0 - 1 + 5) % 5 = 4, the last.
  ShowShip(fleet[(at + step + count) % count]->StdWarshipID());
}
void ShowNextShip() { ShowNeighbour(1); }
void ShowPreviousShip() { ShowNeighbour(-1); }
