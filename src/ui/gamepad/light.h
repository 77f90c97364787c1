// The light of keys and gamepads. One thing is lit (gKeyFocus): arrows, Tab, cross and stick move the light, Enter and
// A touch what is lit. What a page has lit by itself costs nothing without a question.
#pragma once
#include <glm/glm.hpp>

#include "engine/widgets/key_light.h"
#include "engine/widgets/touch_count.h"

enum class Hand { Finger, Keys, Pad };
inline Hand gHand = Hand::Finger;   // used last; the mouse goes with any

class KeyLight {
 public:
  void Move(glm::vec2 way);        // of length 1; y is up
  void MoveOn(bool isBackwards);   // as one reads
  void Lead(SceneObject& there);   // he has chosen it
  void Press();                    // until Release, as a finger does
  void Release();
  void Follow();        // once a frame
  bool IsLed() const;   // else the page has lit it, or nothing is lit

 private:
  struct Meant {
    Weak<SceneObject> there;
    bool isLed = false;
  };
  bool IsLit() const;
  bool HasBegun();
  void Light(SceneObject& there, bool isLed);
  void PutOut();
  void Search();
  Meant Find();                                          // none: the page begins
  Weak<SceneObject> TakeLeft(const SceneObject& page);   // the latest that is in reach again

  bool mIsStart = false;               // lit as the page begins there; by now it may have a better one
  double mSearchedAt = -1;             // by the clock
  glm::vec2 mPoint{0};                 // where it is lit
  std::optional<glm::vec2> mPressed;   // until he lets go, the light stays
  List<Weak<SceneObject>> mLeft;       // lit before it was covered or hidden, the latest last
};
inline KeyLight gLight;
