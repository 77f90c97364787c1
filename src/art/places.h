// The port's buildings, what stands on the world map, and the landmarks of the career.
#pragma once
#include <string>
#include <string_view>

#include "engine/view/canvas.h"

namespace view {

// Names as in the rules: "arsenal_3" is the arsenal's third look, "fishery_5" a fishery of level 5, "capital_2" that of
// the second country. Without a number: the last look. All names: see port_kit.cpp and world_kit.cpp. Any other name
// looks like one of them, and numbers beyond the last look have the last.
bool HasPlace(std::string_view name);           // false: it looks like another one
std::string PlaceLike(std::string_view name);   // what it looks like: the name of a place that there is
bool HasPlaceIcon(std::string_view name);       // "arsenal_3", but not a lone word: other icons have such names, too
// `owner`: the colour of whoever holds it; 0: nobody, or for a capital its country.
Image DrawPlace(std::string_view name, int edge, Colour owner = 0);
// The same with smoke that rises and lamps that flicker; `seconds` is any clock that runs on.
void DrawPlace(Canvas& canvas, const Rect& rect, const std::string& name, double seconds, Colour owner = 0);

}
