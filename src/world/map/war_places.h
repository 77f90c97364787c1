// How places on the war's map look.
#pragma once
#include <string>

int BuildingOfPlace(int grid);   // StdSLGWarBuilding, 0: none; the rules' until the server has told of the place
std::string PictureOfPlace(int grid);   // a sprite: "fishery_3"; open water has one, too
