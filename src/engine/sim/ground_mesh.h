// Builds the mesh that paths are searched on.
#pragma once
#include "engine/sim/path_finder.h"

float GroundCell(const List<GroundPiece>& ground, float radius);   // width of the squares that the ground is cut into
std::shared_ptr<dtNavMesh> BuildGroundMesh(const List<GroundPiece>& ground, float radius);   // none: nothing is free
