// How places on the war's map look.
#pragma once
#include <string>

std::string PictureOfPlace(int grid);   // a sprite: "fishery_3"; open water has one, too
