// The list itself tells how far it was pulled.
#include "rankings/SlidingRank.h"

// Slides a ranking up or down: OnUpdate measures each drag from mHeldAt, which follows the list
// while no finger holds it.
void SlidingRank::OnOpen(const Any&) {
  mIsUp = false;
  mTweenPos->Object().position = mTweenPos->from;
  mTweenPos->SetEnabled(false);
}

void SlidingRank::OnUpdate() {
  constexpr float kPull = 50, kNearTop = 300;
  const float place = mScroll->Object().position.y;
  if (!mScroll->IsDragged()) mHeldAt = place;
  const float pulled = place - mHeldAt;
  if (mIsUp ? pulled > -kPull || place > kNearTop : pulled < kPull || Data().Rows().empty()) return;
  mIsUp = !mIsUp;
  // The same drag needs another 50 to turn back.
  mHeldAt = place;
  mTweenPos->Play(mIsUp);
}
