// An aircraft is shot down: it falls, and a line tells who did it.
#pragma once
#include "battle/aircraft/air_types.h"
#include "battle/ships/ShipController.h"

void LoseAircraft(ShipController& ship, ActorController& aircraft, EAirforceType type, std::uint32_t by);
