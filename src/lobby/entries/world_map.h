// The way to the world map.
#pragma once

void OpenWorldMapWhenKnown();   // in each frame: the country record that the lobby's button asked for may have come
