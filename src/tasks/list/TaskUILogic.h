// What to do today, achievements, and those that were rewarded. What one does in a day opens chests.
// Its parameter is a tab, "1", or a tab and a task to show first, "1:2001".
#pragma once
#include "handlers/player/tasks.h"
#include "tasks/list/ActivityChest.h"
#include "tasks/list/TaskItem.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/SteadyOrder.h"
#include "ui/lists/TagUI.h"

// Keeps the state of the task window and ties its buttons, grids and server news to their
// handlers. A tap on a tab or a new list sets mTab, from which mTasks is rebuilt, and the row grid
// then draws each row from mTasks by index. mOrder and mTasks work together: a rebuild asks both
// which claimed achievements remain in place until the order is renewed. The listeners are
// declared as WhileShown, so they follow the visibility of the window.
class TaskUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 protected:
  // These numbers are also the tab in the opening parameter and the index into the table of tabs,
  // and they are compared by size, so a new tab can't simply be put in between.
  enum Tab { EveryDay, Achievement, AchievementShow };
  // A derived window can override this to leave tabs out; drawing the tabs and choosing the first
  // one both ask it.
  virtual bool HasTab(int tab) const;

 private:
  struct TagButton : LabelledTag {
    void Selected(bool isChosen) override { mBackground.SetActive(isChosen); }
    Node mBackground{this, "Background"}, mRedPoint{this, "RedPoint"};
  };
  void OnClickTagButton(int tab);
  List<Ref<PROTO_TASK::TTaskInfo>> TasksOf(int tab) const;
  int FirstTab() const;
  void OnReceiveTaskList();
  void OnReceiverTaskItemStatus(const PROTO_TASK::TSM_STATUS& news);
  void ListTasks();
  void ShowTask(TaskItem& row, int index);
  void ShowTabs();
  void ShowWhetherEmpty();
  // Goes the way of a tap on the tab, with its check for a locked feature.
  void OnClickToAchievements() { OnClickTagButton(Achievement); }
  void MakeRoomForChests(bool needed);
  void RefreshEveryDayLiveness();

  Click mCloseButton{this, "CloseButton", &TaskUILogic::OnClose};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<TagButton> mTags{this, "TagGrid", &TaskUILogic::OnClickTagButton, "TagButton"};
  GUIGrid<TaskItem> mRows{this, "TaskGrid", &TaskUILogic::ShowTask, "TaskItem"};
  Node mNothing{this, "NothingListed"};
  Child<Label> mNothingText{this, "NothingListed/EmptyLabel"};
  Click mToAchievements{this, "NothingListed/GoButton", &TaskUILogic::OnClickToAchievements, "ID_Task_Achievement"};
  Node mEverydayActive{this, "EverydayActive"}, mBarTip{this, "Progress"};
  GUIGrid<ActivityChest> mChests{this, "AwardBoxes", "AwardBox"};
  Child<ProgressBar> mBar{this, "ProgressBar"};
  Child<Label> mActivity{this, "EveryDayActiveValue"};
  WhileShown mList{this, &TaskUILogic::OnReceiveTaskList, OnReceiveTaskListCallback};
  WhileShown mStatus{this, &TaskUILogic::OnReceiverTaskItemStatus, OnDelegateReceiveTaskUpdateStatus};
  // Liveness changes the chests and the bar but not the choice of tasks, so this redraws without
  // listing anew.
  WhileShown mLiveness{this, &TaskUILogic::ReloadDatas, OnDelegateReceiveLiveness};

  SteadyOrder mOrder{this};
  List<Ref<PROTO_TASK::TTaskInfo>> mTasks;   // as they are listed
  int mTab = -1;                             // -1: not chosen yet
  std::uint32_t mWanted = 0;                 // the task to show first
};
