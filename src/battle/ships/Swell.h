// A ship at rest that rises and falls on the swell.
#pragma once
#include "engine/scene/scene_object.h"

class Swell {
 public:
  // In each frame. Height: of her waterline; speed and depth: of the swell, in units.
  void Move(SceneObject& ship, float height, float speed = 0.1f, float depth = 0.25f);

 private:
  float mWaveHeight = 0;   // from -depth to 0
  int mWaveDir = -1;       // 1: rising
};
