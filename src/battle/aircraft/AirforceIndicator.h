// Where a group's weapons would go: a ring on the water for bombs; for torpedoes their course, and the edges of the
// fan.
#pragma once
#include "battle/projectiles/Attached.h"

class AirforceIndicator {
 public:
  ~AirforceIndicator() { Hide(); }
  void ShowBombs(glm::vec3 place, float heading, glm::vec2 reach);       // units, across and along
  void ShowTorpedoes(glm::vec3 from, float heading, float halfSpread);   // degrees
  void Hide();

 private:
  void Lay(Attached& line, const char* effect, glm::vec3 from, float heading);
  Weak<SceneObject> mRing;
  Attached mMark, mEdges[2];
};
