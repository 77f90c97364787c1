// The colours of countries, by the names that the rules give them.
#pragma once
#include <string_view>

#include "engine/view/shape.h"

namespace view {

// "colour_violet". A name that isn't known has a colour, too, always the same; 0: no name.
Colour CountryColour(std::string_view name);

}
