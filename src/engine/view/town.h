// The home port: eight buildings on the shore of a bay.
#pragma once
#include "engine/view/mesh.h"

namespace view {

enum class PortBuilding { Hall, Arsenal, Shipyard, Commerce, Depot, Academy, Maritime, Chemicals };
constexpr int kPortBuildings = 8;

struct Site {
  vec2 place;      // x, z
  float heading;   // the front looks at the bay
  float height;
};

Site SiteOf(PortBuilding building);
Model BuildTown();   // quay, lawns, trees and buildings
Model BuildTownHills();

}
