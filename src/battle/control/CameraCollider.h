// On an island: one sees through it while it touches the battle's camera, or stands between that and what it shows.
#pragma once
#include <functional>

#include "engine/scene/scene_object.h"

class CameraCollider : public Component {
 public:
  std::function<float(glm::vec2)> height;   // of its ground, over x and z of its model
  void LateUpdate() override;

 private:
  bool Hides(glm::vec3 from, glm::vec3 to) const;
  void AlphaGameObject(float alpha);
  float mShown = 1;   // 0 to 1; less: it is glass
};
