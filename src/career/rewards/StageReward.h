// Two prizes beside the chart: what the ships bring home from a patrol, once free and then for money, and a chapter's
// prize for its first clearing. One panel shows either.
#pragma once
#include "handlers/career/career.h"
#include "ui/cells/CarrerRewardItem.h"

struct StdCampaignCheckPoint;

class StageReward : public GUIGridCell {
 public:
  void SetStdCampaignCheckPoint(const StdCampaignCheckPoint& stage);
  void OnUpdate();
  bool IsOpen() const { return mPanel.IsActive(); }
  void OnHelpCloseButton();   // asks first when he has paid, and could claim more

 private:
  enum Prize { Patrol, Chapter };
  void RefershWelfareInfo();
  void Open(Prize prize);
  void OnStageRewardBtn() { Open(Patrol); }
  void OnChapterAwardBtn() { Open(Chapter); }
  void ShowPanel();
  void ShowPrice();
  void OnReceive();
  void OnReceiveDouble();
  void OnReceiveChapterAward();
  void OnRulesBtn();
  void OnDelegateReciveWelfareGetAward();
  void OnDelegateReciveMycareerGetAward();
  void EndPatrol();
  bool IsChapterDue() const;
  int Claims() const;   // of this patrol, the free one among them

  Click mStageRewardBtn{this, "StageRewardButton", &StageReward::OnStageRewardBtn},
      mChapterAwardBtn{this, "ChapterAwardButton", &StageReward::OnChapterAwardBtn, "ID_ChapterAward"};
  Child<Label> mStageRewardTime{this, "StageRewardTime"};
  Node mShengy3{this, "Shengy3"};   // the patrol is over

  Node mPanel{this, "StageRewardPanel"}, mRewardPanel{this, "RewardPanel"}, mHelpScrollView{this, "HelpScrollView"};
  Child<Label> mTitle{this, "RewardTitle"}, mTips{this, "Tips"}, mHelp{this, "HelpLabel", "ID_Campaign_guaji2"};
  GUIGrid<CarrerRewardItem> mRewards{this, "StageRewardGrid", "StageRewardItem"};
  Node mReceiveGrid{this, "ReceiveGrid"};
  Click mReceive{this, "ReceiveButton", &StageReward::OnReceive, "ID_Campaign_guaji9"},
      mReceiveDouble{this, "ReceiveDoubleButton", &StageReward::OnReceiveDouble, "ID_Campaign_guaji10"},
      mReceiveChapterAward{this, "ReceiveChapterAward", &StageReward::OnReceiveChapterAward, "领取"};
  Child<Label> mPrice{this, "Price"};
  Click mRulesBtn{this, "RulesButton", &StageReward::OnRulesBtn};
  Click mClose{this, "HelpCloseButton", &StageReward::OnHelpCloseButton};
  WhileShown mWelfare{this, &StageReward::RefershWelfareInfo, OnDelegateReciveWelfareInfo};
  WhileShown mClaims{this, &StageReward::OnDelegateReciveWelfareGetAward,
                     NetDataReceiver_Depot::OnDelegateReciveWelfareGetAward};
  WhileShown mChapter{this, &StageReward::OnDelegateReciveMycareerGetAward,
                      NetDataReceiver_Depot::OnDelegateReciveMycareerGetAward};

  int mStage = 0, mDifficulty = 0, mAwardGroup = 0;
  int mPatrolStage = 0;   // where the ships are: 0 as long as it isn't known
  bool mIsRunning = false, mShowsRules = false;
  Prize mPrize = Patrol;
};
