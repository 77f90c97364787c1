// The fleets of the cup: the first one with her heroes above, the others below.
#pragma once
#include "rankings/SlidingRank.h"

class CubMatchRankUILogic : public SlidingRank {
 public:
  using SlidingRank::SlidingRank;
  void ReloadDatas() override;

 private:
  Child<Label> mFirstFleetName{this, "FirstFleetName"}, mMVPName{this, "MVPName"}, mKillRoleName{this, "KillRoleName"},
      mHelpKillRoleName{this, "HelpKillRoleName"};
  Child<Texture> mMVPHeadIcon{this, "MVPHeadIcon"}, mKillHeadIcon{this, "KillHeadIcon"},
      mHelpKillHeadIcon{this, "HelpKillHeadIcon"};
};
