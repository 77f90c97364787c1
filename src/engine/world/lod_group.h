// Shows one of several models of the same thing, by the main camera's distance.
#pragma once
#include "engine/scene/scene_object.h"

class LodGroup : public Component {
 public:
  struct Level {
    Weak<SceneObject> model;
    float until;   // distance up to which it is shown, in units of the scene
  };
  List<Level> levels;   // from near to far; beyond the last one there is nothing to see

  int Current() const { return mCurrent; }   // equals the number of levels beyond the last one
  void LateUpdate() override;
  void Relink(const Relinker& relink) override {
    for (Level& level : levels) relink(level.model);
  }

 private:
  int mCurrent = 0;
};
