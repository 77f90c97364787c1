// What casting a great ship brings: to her owner on the way, and to those who help him.
#pragma once
#include "handlers/port/ship_casting.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/common/PopUp.h"

// Declares a bar that shows a title and a group of rewards, and two pop-ups made of such bars. The
// pop-up for helpers uses the bar as it is, while the one for the owner derives a bar with a
// button from it. Both pop-ups get the ship's id in OnOpen and build their bars in ReloadDatas.
class CastRewardBar : public GUIGridCell {
 public:
  void ShowRewards(const std::string& name, int group);   // of StdCastReward

 private:
  Child<Label> mRewardName{this, "RewardName"};
  GUIGrid<SimpleItemBase> mRewards{this, "RewardGrid", "RewardItem"};
};

class NavalPortCastShipStageReward : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct NavalPortCastShipStageRewardBar : CastRewardBar {
    void Show(int castShipId, const CastStage& stage);
    // Only sends the request. The bar changes when mTaken reloads the list and Show finds the
    // reward among those taken.
    void OnReceiveButton() { SendToServerCastShipSelfShipStageGet(std::uint32_t(mShip), std::uint32_t(mIndex)); }
    Node mRewarded{this, "Rewarded"};
    Child<Label> mFinishLabel{this, "FinishLabel", "ID_Task_StatusFinished"};
    Click mReceiveButton{this, "ReceiveButton", &NavalPortCastShipStageRewardBar::OnReceiveButton,
                         "ID_Email_ReceiveAward"};
    // Kept from Show for the button, which is pressed later and passes no arguments.
    int mShip = 0, mIndex = 0;
  };
  int mCurSelectCastShipId = 0;
  Child<Label> mDesc{this, "Desc", "ID_CastShipStageAwardDesc"};
  GUIGrid<NavalPortCastShipStageRewardBar> mStages{this, "StageAwardGrid", "StageAwardItem"};
  Click mCloseButton{this, "CloseButton", &NavalPortCastShipStageReward::Close};
  WhileShown mTaken{this, &NavalPortCastShipStageReward::ReloadDatas, OnDelegateReceiveCastShipSelfStageGetLog};
};

class NavalPortCastShipRewardUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;

 private:
  int mCurSelectCastShipId = 0;
  Child<Label> mDesc{this, "Desc", "ID_CastShipHelpAwardDesc"};
  GUIGrid<CastRewardBar> mTiers{this, "HelpAwardGrid", "HelpAwardItem"};
  Click mCloseButton{this, "CloseButton", &NavalPortCastShipRewardUILogic::Close};
};
