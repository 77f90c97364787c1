/*
 * Turns fingers and wheel into clicks on the chart and moves of the view. Update picks the step
 * from mHold and the number of fingers: Press starts a hold, Pull and Pinch move the view, LetGo
 * ends it with a click, a glide or nothing. A move keeps one point of the chart, mHeld, and shifts
 * the view until it is under the finger again. While the view flies by itself, pulls and clicks
 * are dropped.
 */
#include "world/map/SLGMapInputManager.h"

#include <cmath>

#include "engine/scene/clock.h"
#include "world/map/SLGMapManager.h"
#include "world/map/SLGMapSubSystem.h"

SLGMapInputManager::SLGMapInputManager(SLGMapSubSystem& map, SLGMapManager& view) : mMap(map), mView(view) {
  OnScrolledPast += {this, &SLGMapInputManager::OnWheel};
}

void SLGMapInputManager::Update() {
  const List<TouchPoint> fingers = FingersDown();
  if (fingers.empty()) return LetGo();
  if (mHold == Hold::Nothing) return Press(fingers[0]);
  if (mHold == Hold::Controls || mView.IsAutoMove()) return;
  if (fingers.size() > 1) return Pinch(fingers[0].point, fingers[1].point);
  // Takes a new hold at the finger that stays; with the old one, the view would jump from the
  // middle of the two to that finger.
  if (mHold == Hold::Pinch) return Press(fingers[0]);   // one of two was lifted
  Pull(fingers[0]);
}

void SLGMapInputManager::Press(const TouchPoint& finger) {
  mHold = mHold == Hold::Nothing && ObjectAt(finger.point) ? Hold::Controls
          : mHold == Hold::Pinch                           ? Hold::Drag
                                                           : Hold::Press;
  mStart = mLast = finger.point;
  mHeld = mView.ScreenToPoint(finger.point);
  mSpeed = {};
  mSpread = 0;
  mPressedAt = gClock.seconds;
  if (mHold != Hold::Controls) mView.Hold();
}

void SLGMapInputManager::Pull(const TouchPoint& finger) {
  constexpr int kFirstMouse = 1000;
  const float tremble = finger.id >= kFirstMouse ? 4 : 12;   // units that a touch may move
  if (mHold == Hold::Press) {
    if (glm::distance(finger.point, mStart) < tremble) return;
    mHold = Hold::Drag;
    mHeld = mView.ScreenToPoint(mLast);
    mMap.OnDragStart();
  }
  const glm::vec2 by = finger.point - std::exchange(mLast, finger.point);
  // Smoothed, so that one uneven frame doesn't decide a flick: at a steady 1000 units a second it
  // reads 400, 640, 784, 870, then 922 in the fifth frame. A finger that rests before it is lifted
  // brings it back towards zero.
  mSpeed = glm::mix(mSpeed, by / std::max(gClock.delta, 0.001f), 0.4f);
  mView.SetPosXY(mView.Place() + mHeld - mView.ScreenToPoint(finger.point));
  mHeld = mView.ScreenToPoint(finger.point);   // at the border the chart slides
}

void SLGMapInputManager::Pinch(glm::vec2 one, glm::vec2 other) {
  const glm::vec2 middle = (one + other) / 2.f;
  const float spread = std::max(glm::distance(one, other), 1.f);
  if (mHold != Hold::Pinch) {
    mHold = Hold::Pinch;
    mHeld = mView.ScreenToPoint(middle);
    mMap.OnDragStart();
  } else {
    // Fingers that spread from 200 to 250 units turn a zoom of 2 into 1.6, which is nearer.
    mView.Zoom(mView.GetZoom() * mSpread / spread, middle);
    mView.SetPosXY(mView.Place() + mHeld - mView.ScreenToPoint(middle));
    mHeld = mView.ScreenToPoint(middle);
  }
  mSpread = spread;
}

void SLGMapInputManager::LetGo() {
  constexpr float kFlick = 900;      // units a second: slower pulls end where they are let go
  constexpr double kLongClick = 5;   // seconds: who holds longer has thought better of it
  const Hold hold = std::exchange(mHold, Hold::Nothing);
  if (mView.IsAutoMove()) return;
  if (hold == Hold::Press) {
    if (gClock.seconds - mPressedAt <= kLongClick) mMap.OnClick(mView.ScreenToPoint(mLast));
    return;
  }
  if (hold != Hold::Drag || glm::length(mSpeed) < kFlick) return;
  const float fastest = 3200;
  // Converts from screen to chart and reverses, since the view goes against the finger: at 240
  // units a grid, 1200 units a second to the right become a glide of 4 grids a second to the left.
  mView.Glide((mView.Place() - mView.ScreenToPoint(mSpeed * std::min(1.f, fastest / glm::length(mSpeed)))) * 0.8f);
}

void SLGMapInputManager::OnWheel(float steps) {
  if (mView.IsAutoMove()) return;
  mMap.OnDragStart();
  mView.ZoomSoftly(-0.3f * steps, LastHitPoint());
}
