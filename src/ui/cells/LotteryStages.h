// Rewards for many draws of a lottery, each at its part of a bar. Stands on a screen's root:
//   Slot<LotteryStages> mStages{this, "."};   then   mStages->Show(lottery, take);
#pragma once
#include "data/tables/meta_data.h"
#include "ui/framework/screen.h"

struct StdLotteryCore;

class LotteryStages : public GUIGridCell {
 public:
  using Take = std::function<void(int stage)>;   // from 0 on
  void Show(const Row<StdLotteryCore>& lottery, Take take);

 private:
  struct CellReward : GUIGridCell {
    void ClickGo();
    Child<Label> mCount{this, "lblItemCount"};
    Child<Sprite> mIcon{this, "sprIcon"};
    Node mGlow{this, "goRewardPar"}, mTaken{this, "Taken"};
    Click mClick{this, ".", &CellReward::ClickGo};
    int mStage = 0, mAward = 0, mState = 0;   // from 0 on; StdLotteryCoreStageAward; LotteryStage
  };
  Child<Label> mDrawCount{this, "lblDrawCount"};
  GUIGrid<CellReward> mRewards{this, "grdReward", "cellReward"};
  Child<ProgressBar> mBar{this, "pbarTask"};
  Take mTake;
};
