// What the places of a ranking pay, band by band.
#pragma once
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

struct RankRewardStruct {
  int RankTop = 0, RankLow = 0;        // the better place, and the last one; equal for a single place
  List<std::pair<int, int>> myItems;   // ids and counts
};

struct RankPrizes {
  std::string title, tab;         // tab: where several lists stand side by side
  List<RankRewardStruct> bands;   // empty: they pay nothing
  bool isByPlace = false;         // medals' colours are for single places, not for the first bands
};

class RankRewardShowUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void Tell(List<RankPrizes> lists, int chosen);   // shown when it is pushed
  void ReloadDatas() override;

 private:
  struct RankRewardShowItem : GUIGridCell {
    Child<Label> mRankRewardsLabel{this, "RankRewardsLabel"};
    GUIGrid<TaskItemContentItem> mRewards{this, "TaskItemGrid", "TaskContentItem"};
  };
  struct ListTab : LabelledTag {
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    Node mBackground{this, "Background"};
  };
  void OnList(int);
  Child<Label> mTitle{this, "LadderTitleLabel"};
  Node mTabBar{this, "TabBar"};
  TagUI<ListTab> mTabs{this, "TabGrid", &RankRewardShowUILogic::OnList, "TabButton"};
  Click mClose{this, "RewardCloseButton", &RankRewardShowUILogic::Close};
  GUIGrid<RankRewardShowItem> mRewardsItems{this, "RewardsGrid", "RewardsItem"};
  List<RankPrizes> mLists;
};
