// Leaps: a short ladder of further levels by which a ship outgrows her class.
#pragma once
#include "data/global/items/cost.h"

class AWarship;
struct PropertyData;

int HighestLeap(const AWarship& ship);                 // 0: there is no ladder for her
bool CanUndoLeaps(const AWarship& ship);               // her kind of ship may
Cost CostOfLeap(const AWarship& ship, int level);      // money is among the items
List<CostItem> ReturnsOfLeaps(const AWarship& ship);   // what undoing them brings back
List<PropertyData> GainsOfLeaps(AWarship& ship);       // her figures with them, and what the next one adds
