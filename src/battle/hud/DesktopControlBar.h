// The keys of skills, and as many beside L2 of a gamepad: what stands on the bar shares them in its order, and keeps
// its own until it goes.
#pragma once
#include "engine/scene/scene_object.h"

class DesktopControlBar {
 public:
  static constexpr int kKeys = 8, kAll = 2 * kKeys;
  void Share(const SceneObject& screen);   // in each frame
  Weak<SceneObject> Of(int key) const;     // from 0; none: nothing is left for it

 private:
  bool Holds(const SceneObject& button) const;
  Weak<SceneObject> mBar, mBack;   // from the flak guns
  List<Weak<SceneObject>> mButtons;
  Weak<SceneObject> mHolders[kAll];
};
