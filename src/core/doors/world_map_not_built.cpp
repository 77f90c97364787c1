/*
 * Starting the map sends no request to the server here.
 */
#include "core/doors/world_map.h"
#include "engine/lang.h"

void StartWorldMap() { NOT_BUILT_YET("the world map"); }
