// The captain's ship with her enhancement, and its map.
#include "../opener.h"
#include "ships/enhancement/WarshipIncreaseMapUILogic.h"
#include "ships/enhancement/WarshipIncreaseUILogic.h"

const Opener kOpeners[] = {
    {"WarshipIncreaseUILogic", [] { Open<WarshipIncreaseUILogic>(12009); }},
    {"WarshipIncreaseMapUILogic", [] { Open<WarshipIncreaseMapUILogic>(12009); }},
};
