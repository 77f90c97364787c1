// Properties that are typical of a type of ship: screens highlight them.
#pragma once
#include "engine/lang.h"

inline namespace GlobalDatas {
enum class ShipSymbolPropertyID { XunYang = 74, QuZhu, ZhanLie, HangMu, QianTing, Special = 156 };

ShipSymbolPropertyID GetStdShipSymbolPropertyID(int shipType);
List<int> GetShipSymbolPropertyID(ShipSymbolPropertyID id);
bool IsShipSymbolProperty(ShipSymbolPropertyID id, int shipPropertyId);
}
