// Reads the keyboard in each frame, but for the time in which a field takes text.
#include "ui/gamepad/HandleUIManager.h"

#include "engine/device/keyboard.h"
#include "engine/scene/clock.h"
#include "engine/widgets/interface.h"

// Moves a mark by the keys that are held and taps where it stands. OnUpdate gets the length of the
// move from Step, shifts the mark and only then looks at F, so a tap lands on the new place. The
// speed, the timer and the last state of F carry over from frame to frame.
static const TemplateOf<HandleUIManager> kTemplate{"HandleUIManager"};
constexpr int kFinger = -2;   // fingers and the mouse count from 0

static bool IsHeld(char key) { return gHeldKeys.contains(key) && !InputField::Selected(); }

int HandleUIManager::Step() {
  if (!IsHeld('a') && !IsHeld('d') && !IsHeld('w') && !IsHeld('s')) {
    mSpeed = 1;
    return 0;
  }
  // Each 0.2 seconds of holding adds 1: a step is 1 at first, then 2, then 3. The count itself
  // goes on growing; only the result stops at 20.
  timer -= gClock.delta;
  if (timer <= 0) {
    ++mSpeed;
    timer = 0.2f;
  }
  return std::clamp(mSpeed, 1, 20);
}

void HandleUIManager::OnUpdate() {
  Screen::OnUpdate();
  const int step = Step();
  glm::vec3& place = mHandleMark.Object().position;
  // With both keys of a pair held, A wins over D and S over W. The pairs are independent, so the
  // mark can move aslant.
  if (IsHeld('a'))
    place.x -= step;
  else if (IsHeld('d'))
    place.x += step;
  if (IsHeld('s'))
    place.y -= step;
  else if (IsHeld('w'))
    place.y += step;
  // The exchange stores this frame's state and returns the last one, so holding F taps once and
  // not in every frame.
  const bool wasFHeld = std::exchange(mIsFHeld, IsHeld('f'));
  if (mIsFHeld && !wasFHeld) Tap();
}

void HandleUIManager::Tap() {
  const glm::vec2 point = PlaceOnScreen(mHandleMark.Object());
  PointerDown(kFinger, point);
  PointerUp(kFinger, point);
}
