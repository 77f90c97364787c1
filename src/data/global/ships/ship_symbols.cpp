// Reads the typical properties from the rules.
#include "data/global/ships/ship_symbols.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/ship_names.h"
#include "core/text/numbers.h"

// Links a type of ship to the global variable whose text lists its typical properties. The first
// function picks the variable's id, the second reads and parses its text anew on each call, and
// the third searches the result.
ShipSymbolPropertyID GlobalDatas::GetStdShipSymbolPropertyID(int type) {
  switch (type) {
    case Ship_Type_QuZhuJian: return ShipSymbolPropertyID::QuZhu;
    case Ship_Type_ZhanLieJian: return ShipSymbolPropertyID::ZhanLie;
    case Ship_Type_HangMu: return ShipSymbolPropertyID::HangMu;
    case Ship_Type_QianTing: return ShipSymbolPropertyID::QianTing;
    case Ship_Type_Special: return ShipSymbolPropertyID::Special;
    // Any type without a case of its own shares the list of XunYang.
    default: return ShipSymbolPropertyID::XunYang;
  }
}
List<int> GlobalDatas::GetShipSymbolPropertyID(ShipSymbolPropertyID id) {
  List<int> properties;
  // The enum's value is itself the key: XunYang reads variable 74 and QuZhu, next in the count,
  // 75. Reordering the enum would read other variables.
  for (const std::uint32_t property : GameUtil::GetParam(GameUtil::GetStdGlobalVariablesString(std::uint32_t(id))))
    properties.push_back(int(property));
  return properties;
}
bool GlobalDatas::IsShipSymbolProperty(ShipSymbolPropertyID id, int property) {
  return GetShipSymbolPropertyID(id).Contains(property);
}
