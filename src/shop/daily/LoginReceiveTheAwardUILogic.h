// Rewards for a new role's first eight days, and what the next day promises.
#pragma once
#include "handlers/activities/login_days.h"
#include "handlers/activities/task_manager.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/common/PopUp.h"

namespace PROTO_TASKMANAGE {
struct TaskInfo;
}

// Both grids are rebuilt together from the stored sign-in data, and the popup keeps no list of its
// own.
class LoginReceiveTheAwardUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override;
  // May run before the server has answered: without day info, no day is marked as the next.
  void ReloadDatas() override;

 private:
  struct LoginReceiveRewardTaskItem : GUIGridCell {
    void UpdateInfo(const PROTO_TASKMANAGE::TaskInfo& task);
    void OnClickReceive();
    Slot<SimpleItemBase> mReward{this, "RewardItem"};
    Child<Label> mTaskName{this, "TaskName"};
    Node mFinish{this, "Finish"}, mSelect{this, "Select"};
    Click mReceiveButton{this, "ReceiveButton", &LoginReceiveRewardTaskItem::OnClickReceive};
    // Id of the task that the cell shows now; cells are refilled with other tasks, so UpdateInfo
    // must set it before a click sends it.
    std::uint32_t mTask = 0;
  };
  struct LoginReceiveRewardTaskDesc : GUIGridCell {
    Child<Label> mDesc{this, "Desc"};
    Node mNext{this, "LockCondition"};
  };
  Child<Label> mTip{this, "LogInReceiveTip", "ID_LogInReceiveTip"};
  Child<Texture> mPicture{this, "BGTexture"};
  GUIGrid<LoginReceiveRewardTaskItem> mRewards{this, "RewardGrid", "TaskItem"};
  GUIGrid<LoginReceiveRewardTaskDesc> mDays{this, "DayDescGrid", "DescItem"};
  Click mCloseButton{this, "CloseButton", &LoginReceiveTheAwardUILogic::Close};
  // A claim isn't shown at once: the reward moves to the end when one of these events brings its
  // new status.
  WhileShown mChanges{this, &LoginReceiveTheAwardUILogic::ReloadDatas, OnReceiveServerTaskManagerUpdate,
                      OnReceiveServer8DayTaskInfo};
};
