// What the places of a ranking pay, band by band.
#pragma once
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/screen.h"

struct RankRewardStruct {
  int RankTop = 0, RankLow = 0;        // the better place, and the last one; equal for a single place
  List<std::pair<int, int>> myItems;   // ids and counts
};

class RankRewardShowUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Tell(const std::string& title, List<RankRewardStruct> bands);   // shown when it is pushed
  void ReloadDatas() override;

 private:
  struct RankRewardShowItem : GUIGridCell {
    Child<Label> mRankRewardsLabel{this, "RankRewardsLabel"};
    GUIGrid<TaskItemContentItem> mRewards{this, "TaskItemGrid", "TaskContentItem"};
  };
  Child<Label> mTitle{this, "LadderTitleLabel"};
  Click mClose{this, "RewardCloseButton", &RankRewardShowUILogic::Close};
  GUIGrid<RankRewardShowItem> mRewardsItems{this, "RewardsGrid", "RewardsItem"};
  std::string mTitleText;
  List<RankRewardStruct> mRankRewards;
};
