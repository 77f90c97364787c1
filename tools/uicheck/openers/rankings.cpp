// Rankings that another screen opens for one ship.
#include "../opener.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "rankings/SandEnterShipUILogic.h"
#include "ships/page/HonorTypeRankLogic.h"

// Opens two rankings, one for a fixed ship and one for a choice of the player's own usable ships.
static void ShowHonours() { Open<HonorTypeRankLogic>(11018); }
static void EnterShip() {
  ShipEntry entry;
  // Takes the first six usable ships in list order; with none, entered falls back to 0.
  for (const auto& ship : Datas<Warships>().GetWarshipList())
    if (ship->IsUsable() && entry.ships.size() < 6) entry.ships.push_back(ship->StdWarshipID());
  entry.entered = entry.ships.empty() ? 0 : entry.ships[0];
  Open<SandEnterShipUILogic>(entry);
}
const Opener kOpeners[] = {{"HonorTypeRankLogic", ShowHonours}, {"SandEnterShipUILogic", EnterShip}};
