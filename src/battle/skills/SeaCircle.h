// A ring of lights that its owner lays on the sea, round what a skill strikes or helps. It goes with its owner.
#pragma once
#include "engine/world/light_ring.h"

class SeaCircle {
 public:
  SeaCircle() = default;
  SeaCircle(const SeaCircle&) = delete;
  ~SeaCircle();
  void Show(glm::vec3 place, float radius, glm::vec4 colour, float seconds = 0);   // 0: until it is hidden
  void Hide();
  bool IsShown() const { return mRing && mRing->Object().IsActive(); }
  SceneObject& Object() { return mRing->Object(); }   // once it has been shown

 private:
  Weak<LightRing> mRing;
};
