// While it lives, nothing of the interface can be touched but what it is given, and dialogs that must be answered at
// any time. There is one at a time: `mFocus.emplace(...)` of a std::optional ends the one before.
//   TouchFocus focus({mNextButton});
#pragma once
#include "engine/lang.h"

class SceneObject;
class UICamera;

class TouchFocus {
 public:
  explicit TouchFocus(const List<Weak<SceneObject>>& targets = {});
  TouchFocus(const TouchFocus&) = delete;
  ~TouchFocus();
  static bool IsOn() { return sIsOn; }

 private:
  void Lift(SceneObject& object);
  List<std::pair<Weak<UICamera>, std::uint32_t>> mCameras;   // and what they listened to
  List<std::pair<Weak<SceneObject>, int>> mLifted;           // and their layers
  static inline bool sIsOn = false;
};
