// What posters are made of, by name: skies, layers, and the recipes that join them.
#pragma once
#include <map>
#include <string_view>
#include <vector>

#include "engine/view/world.h"

namespace view {

struct PosterSky {
  Weather weather;
  float side, height;   // of the sun, in degrees: to the right of where one looks, and above the horizon
};

extern const std::map<std::string_view, PosterSky> kPosterSkies;
extern const std::map<std::string_view, std::vector<const char*>> kPosterLayers;   // see poster_kit.cpp
extern const std::map<std::string_view, const char*> kPosters;

}
