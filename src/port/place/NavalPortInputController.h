// What fingers do over the bay: drag it, spread or pinch it, tap a building.
#pragma once
#include "engine/scene/scene_object.h"

class NavalPortController;

class NavalPortInputController : public Tracked {
 public:
  explicit NavalPortInputController(NavalPortController& controller);
  void OnUpdate(bool takesTaps);

 private:
  Weak<SceneObject> BodyAt(glm::vec2 point) const;
  void Drag(glm::vec2 point);
  void Pinch(float spread);
  void Press(glm::vec2 point);
  void LetGo(glm::vec2 point, bool takesTaps);
  void Highlight(Weak<SceneObject> body);
  void OnWheel(float steps);

  NavalPortController& mController;
  Weak<SceneObject> mSelect;   // the building under the finger, a little larger
  bool mCanDrag = false;       // the finger came down beside the controls
  int mFingers = 0;
  glm::vec2 mLastTouchPosition{0};
  float mSpread = 0;   // between two fingers, at the last step
};
