// The streak of vapour or smoke that a moving object leaves behind.
#pragma once
#include "engine/scene/scene_object.h"

class Trail : public Component {
 public:
  float time = 1;    // seconds until each part of it is gone
  float width = 1;   // in units of the scene
  glm::vec4 colour{0.9f, 0.92f, 0.95f, 0.5f};

  struct Point {
    glm::vec3 place;   // in the scene
    double made;
  };
  const List<Point>& Points() const { return mPoints; }   // the oldest first
  void Clear() { mPoints.clear(); }

  void OnEnable() override { Clear(); }
  void OnDisable() override { Clear(); }
  void LateUpdate() override;

 private:
  List<Point> mPoints;
};
