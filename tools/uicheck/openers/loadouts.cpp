// Loadouts of the captain's own ship, and of a star map.
#include "../opener.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "ships/loadouts/ShipSaveProjectUILogic.h"
#include "ships/loadouts/StarSaveProjectUILogic.h"

const Opener kOpeners[] = {
    {"ShipSaveProjectUILogic", [] { Open<ShipSaveProjectUILogic>(Datas<Warships>().GetWarship(13013)); }},
    {"StarSaveProjectUILogic", [] { Open<StarSaveProjectUILogic>(std::uint32_t(1)); }},
};
