// The fleets of the cup: the first one with her heroes above, the others below. A pull upwards gives the list the room.
#pragma once
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/tween.h"
#include "rankings/RankUIBase.h"

class CubMatchRankUILogic : public RankUIBase {
 public:
  using RankUIBase::RankUIBase;
  void ShowUI(const Any& param = nullptr) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  Child<Label> mFirstFleetName{this, "FirstFleetName"}, mMVPName{this, "MVPName"}, mKillRoleName{this, "KillRoleName"},
      mHelpKillRoleName{this, "HelpKillRoleName"};
  Child<Texture> mMVPHeadIcon{this, "MVPHeadIcon"}, mKillHeadIcon{this, "KillHeadIcon"},
      mHelpKillHeadIcon{this, "HelpKillHeadIcon"};
  Child<TweenPosition> mTweenPos{this, "TweenPos"};
  Child<ScrollView> mScroll{this, "RankScrollPanel"};
  float mHeldAt = 0;   // where the list stood when the finger took it
  bool mIsUp = false;
};
