// A count that a held button moves.
#include "guild/stores/GuildStepper.h"

#include "engine/scene/clock.h"
#include "ui/framework/touch.h"

void GuildStepper::Init() {
  AddPressCallback(mAddButton, {this, &GuildStepper::OnClickAddButton});
  AddPressCallback(mDisButton, {this, &GuildStepper::OnClickDisButton});
}
void GuildStepper::SetRange(const Range& range) {
  mRange = range;
  SetCount(mCount);
}
void GuildStepper::SetCount(std::int64_t count) {
  // With isWhole, a top of 23 and a step of 5 give 20.
  if (count > mRange.most) count = mRange.isWhole ? mRange.most / mRange.step * mRange.step : mRange.most;
  // Applied last, so the least wins even over a smaller top.
  mCount = std::max(count, mRange.least);
}
void GuildStepper::Move(int way, int steps) {
  SetCount(mCount + way * steps * mRange.step);
  if (onChange) onChange();
}
void GuildStepper::Press(int way) {
  // The former run ends first, so two never move the count together. A release, way 0, starts
  // none.
  if (mRun) mRun->Stop();
  mRun.reset();
  if (way) mRun = Run(way);
}
Routine GuildStepper::Run(int way) {
  constexpr float kHeld = 1, kFaster = 0.5f;   // seconds
  Move(way, 1);
  co_await Seconds(kHeld);
  for (float time = 0; IsVisible(); time += gClock.delta) {
    // One second into the run, things move 1 + int(1 / 0.5) = 3 steps a frame.
    Move(way, mRange.isMoney ? 1 : 1 + int(time / kFaster));
    co_await NextFrame();
  }
}
