// What each quality level means for the 3D scene.
#pragma once
#include "engine/view/screen.h"

namespace view {

struct Level {
  int samples = 1;           // scene pixels along one edge of a screen pixel
  float resolution = 1;      // below 1: fewer scene pixels than screen pixels
  float shadowReach = 400;   // metres from the camera
  bool mirror = true;        // ships and land are seen in the water
  ivec2 seaGrid{260, 170};
  int waveTile = 128;
  ivec2 sky{2048, 512};
  float stillness = 0;     // metres that something may move before it is drawn afresh, while the camera rests
  int restingFrames = 1;   // the scene is drawn once in so many frames
};

Level LevelOf(Quality quality);

}
