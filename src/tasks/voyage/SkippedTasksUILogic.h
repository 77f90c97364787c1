// Tasks of the voyage that the player has skipped: they can still be done.
#pragma once
#include "handlers/activities/task_manager.h"
#include "tasks/voyage/VoyageNode.h"
#include "ui/common/PopUp.h"
#include "ui/lists/SteadyOrder.h"

class SkippedTasksUILogic : public PopUp {
 public:
  static List<MainTasks::Stop> Tasks();   // those that are still to be done, or claimed
  void ReloadDatas() override;

 private:
  struct PrefabTaskMember : GUIGridCell {
    void Show(const MainTasks::Stop& task);
    void OnbtnReceiveClick();
    void OnbtnQuickUIClick();
    Slot<TaskItemContentItem> mItem{this, "goprefabItem"};
    Child<Label> mName{this, "lblTaskName"}, mContent{this, "lblTaskContent"};
    Click mQuickUI{this, "btnQuickUI", &PrefabTaskMember::OnbtnQuickUIClick, "ID_TaskMainLine_ButtonJump"};
    Click mReceive{this, "btnReceive", &PrefabTaskMember::OnbtnReceiveClick, "ID_TaskMainLine_ButtonCollect"};
    MainTasks::Stop mTask;
  };
  Click mClose{this, "btnClose", &SkippedTasksUILogic::Close};
  SteadyOrder mOrder{this};
  GUIGrid<PrefabTaskMember> mTasks{this, "listGrdTask", "prefabTaskMember"};
  WhileShown mNews{this, &SkippedTasksUILogic::ReloadDatas, OnReceiveServerTaskManagerUpdate};
};
