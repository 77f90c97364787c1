// A ranking whose best stand large above it. A pull upwards gives the list their room, and one down gives it back.
#pragma once
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/tween.h"
#include "rankings/RankUIBase.h"

class SlidingRank : public RankUIBase {
 public:
  using RankUIBase::RankUIBase;
  void OnOpen(const Any& param) override;
  void OnUpdate() override;

 private:
  Child<TweenPosition> mTweenPos{this, "TweenPos"};
  Child<ScrollView> mScroll{this, "RankScrollPanel"};
  float mHeldAt = 0;   // where the list stood when the finger took it
  bool mIsUp = false;
};
