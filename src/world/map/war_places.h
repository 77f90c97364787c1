// How places and countries look on the war's map.
#pragma once
#include <string>

#include "engine/view/shape.h"

int BuildingOfPlace(int grid);          // StdSLGWarBuilding, 0: none; the rules' until the server has told of the place
int TypeOfPlace(int grid);              // the same way: what it is called by
std::string PictureOfPlace(int grid);   // a sprite: "fishery_3"; open water has one, too
bool IsCharted(int grid);               // the chart has ground there: orders can be given
view::Colour ColourOfCountry(int country);                    // 0: the rules don't know it
std::string FlagOfCountry(int country, bool isOwn = false);   // a sprite
