// Packs that are there anew each day, chests for the days on which the player bought one, and a reward for coming back.
// A page of the gifts' screen.
#pragma once
#include "handlers/activities/task_manager.h"
#include "handlers/shops/daily_recharge.h"
#include "handlers/shops/payments.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/cells/SimplePreviewWindowUILogic.h"
#include "ui/common/help.h"
#include "ui/lists/TabPage.h"

namespace PROTO_DAILY_RECHARGE {
struct AccumulativeData;
struct DailyRechargeData;
}
namespace PROTO_TASKMANAGE {
struct TaskInfo;
}

// Cells hold references to the server's records and read them again at a click. A reload hands
// every cell its record anew, so nothing shown has to be patched in place.
class NewDailyRechargeUIBase : public TabPage {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;   // the times that are left

 private:
  struct NewDailyRechargeItem : GUIGridCell {
    void ReloadDatas(const Ref<PROTO_DAILY_RECHARGE::DailyRechargeData>& pack);
    // Apart from ReloadDatas, so the page can refresh the countdown each second without rebuilding
    // names, prices and goods.
    void ShowTime();
    void OnClickBuy();
    Child<Label> mName{this, "ItemName"}, mWorth{this, "Worth"}, mPeriod{this, "descript"}, mBought{this, "LimitBuy"},
        mResetTime{this, "ResetTimeLabel"};
    Node mMask{this, "Mask"};
    GUIGrid<SimpleItemBase> mGoods{this, "Goods", "goodsitem"};
    Click mBuyButton{this, "BuyButton", &NewDailyRechargeItem::OnClickBuy};
    Ref<PROTO_DAILY_RECHARGE::DailyRechargeData> mPack;
  };
  struct Box : GUIGridCell {
    void ReloadDatas(const Ref<PROTO_DAILY_RECHARGE::AccumulativeData>& box);
    void OnOpenBox();
    Child<Label> mName{this, "Name"}, mDays{this, "Label"};
    Node mGlow{this, "Glow"}, mDone{this, "Done"};
    Click mTouch{this, ".", &Box::OnOpenBox};
    Ref<PROTO_DAILY_RECHARGE::AccumulativeData> mBox;
  };
  // Picks at most one task's reward and sets mTaskOffer and mIsRewardDue for the click; run it
  // before OnTaskReward can rely on them.
  void ShowTaskReward();
  void OnTaskReward();
  void ShowTime();
  void Preview(int contents, const std::string& name, const std::string& about);   // of StdDailyprop

  Child<Label> mDesc{this, "RechargeDesc"}, mDesc1{this, "RechargeDesc1", "ID_RechargeDescTip1"},
      mTime{this, "RechargeTime"}, mBoxTitle{this, "AccumulativeTitle"}, mBoxDesc{this, "AccumulativeDesc"};
  Click mHelp{this, "QuestionMark", [] { ShowHelp("ID_DailyGiftHelpTips"); }};
  GUIGrid<NewDailyRechargeItem> mPacks{this, "giftGrid", "RechargeItem"};
  GUIGrid<Box> mBoxes{this, "BoxGrid", "Box"};
  Node mReward{this, "TaskReward"};
  Child<Label> mRewardDesc{this, "BtnEveryDayRewardDesc"};
  Click mRewardButton{this, "RewardButton", &NewDailyRechargeUIBase::OnTaskReward, "ID_Receive"};
  Page<SimplePreviewWindowUILogic> mPreview{this, "Center"};
  // Offers, tasks and products arrive separately, in no order that the page may count on. Each
  // event rebuilds all of it, and what is still missing is left empty or locked.
  WhileShown mNews{this, &NewDailyRechargeUIBase::ReloadDatas, OnDelegateDailyRechargeListInfo,
                   OnReceiveServerTaskManagerUpdate, OnReceiveRechargeItems};
  // The offer's DailyRecStdID, not the task's id; 0 while no reward is shown.
  std::uint32_t mTaskOffer = 0;   // whose reward is shown
  bool mIsRewardDue = false;
  // In gClock.seconds; starting at 0 lets the first update through at once.
  double mTickAt = 0;
};
