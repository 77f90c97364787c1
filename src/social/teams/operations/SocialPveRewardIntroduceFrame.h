// All that a battle against the computer pays, and the hours in which it pays more. Opened with its id.
#pragma once
#include "social/teams/operations/operation_rewards.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/framework/screen.h"

class SocialPveRewardIntroduceFrame : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;

 private:
  struct SocialPveRewardItem : NewSimpleItemBase {
    Node mHotProbability{this, "HotProbability"};
  };
  struct SocialPveRewardBar : GUIGridCell {
    Child<Label> mRewardName{this, "RewardName"}, mNomalDesc{this, "NomalDesc"};
    GUIGrid<SocialPveRewardItem> mRewardGrid{this, "RewardGrid", "RewardItem"};
  };
  Child<Label> mTitle{this, "Title"}, mHotTimeDesc{this, "HotTimeDesc"};
  GUIGrid<SocialPveRewardBar> mBars{this, "Bars"};
  Click mCloseButton{this, "CloseButton", &SocialPveRewardIntroduceFrame::OnClose};
};
