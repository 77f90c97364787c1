// Whoever limits touches shows where to touch. While it lives, only what its guide's finger points at can be touched;
// as long as that isn't there, nothing for a moment, then everything. The client has one: a second ends the first.
//   TouchFocus focus(mFinger);
#pragma once
#include "engine/lang.h"

class GuideFinger;
class SceneObject;
class UICamera;

class TouchFocus {
 public:
  using Controls = List<Weak<SceneObject>>;
  explicit TouchFocus(const GuideFinger& finger);
  // At sea: these, whatever it shows, and questions, which lift their own buttons.
  TouchFocus(const GuideFinger& finger, const Controls& controls);
  TouchFocus(const TouchFocus&) = delete;
  ~TouchFocus();
  static void Follow();                 // the finger, in each frame
  static const GuideFinger* Finger();   // of whoever limits touches; none: all is free

 private:
  void Limit(const Controls& controls);
  void Lift(SceneObject& object);
  void Free();

  const GuideFinger& mFinger;
  bool mFollows = false;
  double mSeen;                                              // by the clock: when its target was there last
  List<std::pair<Weak<UICamera>, std::uint32_t>> mCameras;   // and what they listened to
  List<std::pair<Weak<SceneObject>, int>> mLifted;           // and their layers
  static inline TouchFocus* sNow = nullptr;
};
