// The album's experience rises.
#include "../opener.h"
#include "ships/albums/CollectingShipsUpgradeUILogic.h"

// Opens the album upgrade screen with fixed values, 30 and 250.
const Opener kOpeners[] = {
    {"CollectingShipsUpgradeUILogic", [] { CollectingShipsUpgradeUILogic::Show(30, 250); }},
};
