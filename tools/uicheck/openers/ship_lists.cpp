// Screens that show one ship.
#include "../opener.h"
#include "data/global/ships/warships.h"
#include "ships/compare/ShipContrastUILogic.h"
#include "ships/compare/TryDriveUILogic.h"

// Opens the comparison with the player's selected ship, and the test drive with a fixed ship from
// its id.
const Opener kOpeners[] = {
    {"ShipContrastUILogic", [] { Open<ShipContrastUILogic>(Datas<Warships>().SelectPlayerShip()); }},
    {"TryDriveUILogic", [] { TryDriveUILogic::ShowTryDriveUILogic(14016); }},
};
