// What each quality level means for the 3D scene.
#pragma once
#include "engine/view/gl.h"
#include "engine/view/screen.h"

namespace view {

struct Detail {
  float resolution = 1;      // scene pixels for a screen pixel, along one edge
  float shadowReach = 400;   // metres from the camera
  bool mirror = true;        // ships and land are seen in the water
};

struct Level {
  Detail moving, resting;   // resting: while neither camera nor anything solid moves, so that it is drawn only once
  int samples = 1;          // more smooth the edges; along one edge of a pixel
  ivec2 seaGrid{150, 100};
  int waveTile = 128;
  bool hasLevelSea = false;   // waves don't lift it
  ivec2 sky{1792, 448};
  Filter filter = Filter::Mipmaps;   // of waves and sky
  float stillness = 0;   // metres that something may move and still count as standing, while the camera rests
  int pace = 1;          // frames for each drawing of the scene
};

Level LevelOf(Quality quality);

}
