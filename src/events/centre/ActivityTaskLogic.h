// An activity's tasks: what waits to be taken comes first, what is done last.
#pragma once
#include "engine/scene/routine.h"
#include "events/cells/TaskButton.h"
#include "handlers/activities/activity_tasks.h"
#include "ui/cells/SimpleItemBase.h"
#include "ui/lists/ActivityPage.h"
#include "ui/lists/SteadyOrder.h"

namespace PROTO_ACTIVITY_TASK {
struct TTaskInfo;
}
// A status other than the three it knows counts as NotYet.
Prize StateOf(const PROTO_ACTIVITY_TASK::TTaskInfo& task);
List<Ref<PROTO_ACTIVITY_TASK::TTaskInfo>> SortedTasks(std::uint32_t activity);

// Keeps the tasks on show and draws them by row number. mTasks is the shared state: Draw sets it,
// then ShowTask and FirstInView read it. Two kinds of server news reach the page through its
// WhileShown members, and both end in ReloadDatas.
class ActivityTaskLogic : public ActivityPage {
 public:
  void OnOpen(const Any& param) override;

 private:
  struct TaskItem : GUIGridCell {
    void Init() override;
    void Take();
    Child<Label> mName{this, "TaskNameLabel"}, mSurplusDays{this, "SurplusDays"};
    GUIGrid<NewSimpleItemBase> mRewards{this, "TaskItemGrid", "TaskContentItem"};
    Slot<TaskButton> mButton{this, "GoToButton"};
    // ShowTask sets this whenever it fills the row; Take reads the TaskID from it, so a click
    // needs a filled row.
    Ref<PROTO_ACTIVITY_TASK::TTaskInfo> mTask;
  };
  bool CountsDays() const;   // a task for each day after the role was made
  void Draw() override;
  void ShowTask(TaskItem& cell, int row);
  int FirstInView() const;
  Routine ShowToday();

  SteadyOrder mOrder{this};
  std::uint32_t mShown = 0;   // the activity
  List<Ref<PROTO_ACTIVITY_TASK::TTaskInfo>> mTasks;
  GUIGrid<TaskItem> mRows{this, "Grid", &ActivityTaskLogic::ShowTask, "TaskItem"};
  WhileShown mChanges{this, &ActivityTaskLogic::ReloadDatas, OnReceiveServerActTask};
  WhileShown mTaskChanges{this, &ActivityTaskLogic::ReloadDatas, OnReceiveServerActTaskHandle};
};
