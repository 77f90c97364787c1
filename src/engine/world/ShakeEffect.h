// Shakes its object about the place where it was when this began, for some cycles; each is weaker than the one before.
#pragma once
#include "engine/scene/scene_object.h"

class ShakeEffect : public Component {
 public:
  glm::vec3 positionShake{0.05f}, angleShake{0};   // how far; 0 leaves that alone
  float cycleTime = 0.2f;                          // seconds
  int cycleCount = 5;
  float fCycleCount = 0;   // more than 0: takes the other's place, as the nearest whole number
  bool fixShake = false;   // each cycle is as strong as the first
  bool unscaleTime = false;
  bool bothDir = true;   // there and back over the middle; otherwise to one side only
  bool autoDisable = true;

  void OnEnable() override;
  void Update() override;
  void OnDisable() override { Restore(); }

 private:
  void Restore();
  float mTime = 0;
  int mCycles = 0;
  glm::vec3 mStartPosition{0}, mStartAngles{0};
};
