// Fingers, mouse and wheel over the chart: a touch, a pull, two fingers that spread.
#pragma once
#include "engine/lang.h"
#include "engine/widgets/interface.h"

class SLGMapManager;
class SLGMapSubSystem;

class SLGMapInputManager : public Tracked {
 public:
  SLGMapInputManager(SLGMapSubSystem& map, SLGMapManager& view);
  void Update();

 private:
  enum class Hold { Nothing, Controls, Press, Drag, Pinch };   // Controls: the interface has these fingers
  void Press(const TouchPoint& finger);
  void Pull(const TouchPoint& finger);
  void Pinch(glm::vec2 one, glm::vec2 other);
  void LetGo();
  void OnWheel(float steps);

  SLGMapSubSystem& mMap;
  SLGMapManager& mView;
  Hold mHold = Hold::Nothing;
  glm::vec2 mStart{0}, mLast{0};   // on the screen
  glm::vec2 mHeld{0};              // on the chart: stays under the finger
  glm::vec2 mSpeed{0};             // of the finger, smoothed
  float mSpread = 0;
  double mPressedAt = 0;
};
