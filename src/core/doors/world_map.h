// The world map.
#pragma once

void StartWorldMap();   // its scene is there: asks the server for what stands on it
