// The home port: eight buildings on the shore of a bay.
#pragma once
#include <string>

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
Model BuildTownGround();   // quay, lawns and trees
Model BuildTownHills();
Model BuildTown();   // the ground, and all buildings as they look at last
// By the names of the rules: "arsenal_3" is the arsenal's third look, "arsenal_snow" how it looks in winter, "fountain"
// adorns the port, "scaffold" goes round what is being built. It stands on the quay, at 0, 0. None: no such model.
Model BuildTownModel(const std::string& name);

}
