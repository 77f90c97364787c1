// Keeps the routines that wait, in the order in which they began to.
#include "engine/scene/routine.h"

#include "engine/scene/clock.h"

using Frame = std::coroutine_handle<Routine::promise_type>;
static auto& gWaiting = *new List<Frame>;   // stays when the program ends, as the scene does
static std::int64_t gFrameNumber = 0;

void Routine::Stop() {
  if (mFrame) mFrame->mIsStopped = true;
}

void Routine::promise_type::unhandled_exception() {
  Guard("a routine", [] { throw; });
}

Routine::promise_type::Waiter Routine::promise_type::await_transform(Pause pause) {
  mPause = std::move(pause);
  gWaiting.push_back(Frame::from_promise(*this));
  return {};
}

Pause NextFrame() {
  return {[now = gFrameNumber] { return gFrameNumber > now; }};
}
Pause EndOfFrame() {
  return {[] { return true; }, true};
}
Pause Seconds(float seconds) {
  return {[end = gClock.scaledSeconds + seconds] { return gClock.scaledSeconds >= end; }};
}
Pause RealSeconds(float seconds) {
  return {[end = gClock.seconds + seconds] { return gClock.seconds >= end; }};
}
Pause Until(std::function<bool()> isTrue) { return {std::move(isTrue)}; }
Pause Until(const Routine& other) {
  return {[other] { return other.IsOver(); }};
}

void BeginRoutineFrame() { ++gFrameNumber; }

// Those that wait anew stand in the list again, for a later pass.
void RunRoutines(bool isEndOfFrame) {
  for (const Frame frame : std::exchange(gWaiting, {})) {
    Routine::promise_type& routine = frame.promise();
    bool isDue = false;
    if (!routine.IsWanted() || !Guard("a routine's condition", [&] {
          isDue = routine.mPause.atEndOfFrame == isEndOfFrame && routine.mPause.isOver();
        }))
      frame.destroy();
    else if (isDue)
      frame.resume();
    else
      gWaiting.push_back(frame);
  }
}

void ForgetRoutines() {
  for (const Frame frame : std::exchange(gWaiting, {})) frame.destroy();
}
