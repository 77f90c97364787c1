// Timers and counters of a screen.
#include "ui/framework/gui_timer.h"

#include "engine/scene/clock.h"

// Adds up frame time for either a timer, which calls its action after a duration, or a counter,
// which ticks until its end. Neither moves before Start or StartCount, and Pause holds timers
// only.
GUITimer::GUITimer(float duration, Callback action, bool repeated, bool ignoreTimeScale)
    : mIsCounter(false),
      mDuration(duration),
      mAction(std::move(action)),
      mRepeated(repeated),
      mIgnoreTimeScale(ignoreTimeScale) {}
GUITimer::GUITimer(int endTime, int span) : mIsCounter(true), span(float(span)), endTime(float(endTime)) {}

void GUITimer::Update() {
  if (bRunning) mIsCounter ? UpdateCounter() : UpdateTimer();
}

void GUITimer::Start() {
  mTimer = 0;
  bRunning = true;
}

void GUITimer::UpdateTimer() {
  if (bPause) return;
  mTimer += mIgnoreTimeScale ? gClock.unscaledDelta : gClock.delta;
  if (mTimer < mDuration) return;
  // What is over carries on: 1.25 of 1 second leaves 0.25.
  if (mRepeated)
    mTimer -= mDuration;
  else
    bRunning = false;
  ++mHitTimes;
  mAction();
}

void GUITimer::StartCount() {
  // The time already counted stays, so a second run needs ReSetTimeCount first.
  bRunning = true;
  OnUpdate();
}

void GUITimer::ReSetTimeCount(int newEndTime, int newSpan) {
  endTime = float(newEndTime);
  span = float(newSpan);
  spanTem = addtime = 0;
}

void GUITimer::UpdateCounter() {
  spanTem += gClock.delta;
  addtime += gClock.delta;
  if (spanTem > span) {
    OnUpdate();
    spanTem -= span;
  }
  if (addtime < endTime) return;
  bRunning = false;
  OnEnd();
}
