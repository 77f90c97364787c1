// What all groups share: their planes, hit points and losses.
#include "battle/aircraft/AirGroup.h"

#include "battle/aircraft/FighterManager.h"
#include "battle/aircraft/ShipAirforceManager.h"
