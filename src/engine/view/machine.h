// A model with parts that turn.
#pragma once
#include "engine/view/mesh.h"

namespace view {

struct Mount {   // a main turret, or what turns on a mast
  vec3 pivot;
  float rest, reach;   // yaw when not aiming; distance of the muzzles from the pivot
};

struct Machine {
  Model mesh;
  std::vector<Mount> mounts;   // turrets, then radars
  int radars = 0;
};

}
