// Everything that makes a ship strong, source by source, as her panels list it or add it up.
#pragma once
#include "data/gains/gains.h"

class AWarship;

// `own` is what her panel shows of herself: her properties as they are, or at her highest rank. Another player's ship
// has only what he showed with her.
List<ShipGain> GetShipGains(const AWarship& ship, const AProperty& own);
