// The 3D scene of a poster: weather, place, and the ship as its hero.
#pragma once
#include <string>
#include <vector>

#include "art/ships.h"
#include "engine/view/world.h"

namespace view {

struct PosterPlan {   // a recipe, sorted by what its words mean
  std::string sky = "noon", thing;
  std::vector<std::string> scene, layers;   // scene: see poster_scene.cpp
  std::vector<int> ships;                   // their ids; the first is the hero
  int metal = 0;                            // of the title

  bool Shows(std::string_view word) const;   // in its scene
  bool IsFlat() const;                       // needs no scene
};

PosterPlan PlanOf(const std::string& name);
ShipSpec ShipNumbered(int id);
bool IsTitleAbove(vec2 size);   // else it stands to the left of the hero
vec2 PosterFocus(vec2 size);    // where the hero stands, as parts of the size
WorldCamera PosterCamera(const PosterPlan& plan, const ShipSpec& hero, vec2 size);
World PosterWorld(const PosterPlan& plan, ivec2 size, const ShipSpec& hero);

}
