// Part of a disc, as a mesh.
#pragma once
#include "engine/view/mesh.h"

struct Sector {
  float radius = 2, startAngleDegree = 0, angleDegree = 100;   // counted from x towards z
  int segments = 10;
  view::Outline Corners() const;   // the middle, then along the rim, from its end to its begin
};
view::Model CreateMesh(const Sector& sector);   // lies flat, and is seen from both sides
