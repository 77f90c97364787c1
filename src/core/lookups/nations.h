// Names and flags of nations.
#pragma once
#include <string>

#include "engine/lang.h"

class Sprite;
enum CountryType { CountryType_Large = 1, CountryType_Small, CountryType_Chat };

namespace GameUtil {
std::string GetCountryName(int country);      // of ships and crews
std::string GetSLGCountryName(int country);   // of the world map, which counts them otherwise
// The flag's sprite, by its id in StdCountryFlag; `temp` gets the atlas that holds it. Empty while flags are switched
// off.
std::string GetFlagName(int id, CountryType type, Weak<Sprite> temp = nullptr);
List<int> PlayersFlags();   // that he may choose from, in their order; none while flags are switched off
std::string GetShipBanner(int region);
}
