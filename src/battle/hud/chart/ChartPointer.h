// Where a gamepad points on the large chart: its right stick moves the mark, and A touches the chart there.
#pragma once
#include "engine/scene/scene_object.h"
#include "ui/gamepad/gamepad.h"

class ChartPointer {
 public:
  void Begin(SceneObject& mark, glm::vec2 place);
  bool Update(float halfChart);   // true: she is to sail there

 private:
  Weak<SceneObject> mMark;
  glm::vec2 mPlace{0};
  bool mIsYHeld = true;
};
