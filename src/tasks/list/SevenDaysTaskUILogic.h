// Seven days of training: a card for each day, locked until it begins, with two tasks and their prizes.
#pragma once
#include "handlers/player/tasks.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/screen.h"

namespace PROTO_TASK {
struct TTaskInfo;
}

// The cards are filled from the task list, and between two lists only their timers move.
class SevenDaysTaskUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;

 private:
  // A task within a day. Its progress and the finished mark take turns, so one of them shows at a
  // time.
  struct Condition : GUIGridCell {
    Child<Label> mContent{this, "ContentLabel"}, mProgress{this, "UnFinishedLabel"};
    Node mFinished{this, "FinishedStatus"};
  };
  // Holds its own task and watches its own two borders, so the screen need not know which day is
  // running.
  class Day : public GUIGridCell {
   public:
    void ReloadDatas(const Ref<PROTO_TASK::TTaskInfo>& task);
    // Reads mTask without a check, so ReloadDatas must have given the card its task before.
    void RefreshTimer();

   private:
    void ShowConditions();
    void ShowPrizes();
    void OnClickGoToButton();
    Child<Label> mName{this, "DayLabel"}, mTime{this, "TimeLabel"}, mStatus{this, "TaskStatusLabel"};
    Child<Texture> mPicture{this, "Picture"};
    Node mLock{this, "LockSprite"}, mToday{this, "Today"};
    GUIGrid<Condition> mConditions{this, "ConditionGrid", "ConditionItem"};
    GUIGrid<TaskItemContentItem> mPrizes{this, "GoodsGrid", "GoodsItem"};
    Click mTake{this, "GoToButton", &Day::OnClickGoToButton, "ID_Receive"};
    Ref<PROTO_TASK::TTaskInfo> mTask;
    // The count from the last look. RefreshTimer compares it with the present one to notice that a
    // day has begun or ended.
    int mBorders = 0;   // that still lie ahead: its begin, its end
  };

  Click mCloseButton{this, "CloseButton", &SevenDaysTaskUILogic::Close};
  Child<Label> mTitle{this, "Title", "ID_TeXun"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  GUIGrid<Day> mDays{this, "TaskGrid", "TaskItem"};
  // Both a new list and a change of a task's status fill all the cards again.
  WhileShown mNews{this, &SevenDaysTaskUILogic::ReloadDatas, OnReceiveTaskListCallback,
                   OnDelegateReceiveTaskUpdateStatus};
};
