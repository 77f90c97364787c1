// The requests, and the ways from a task to its screen.
#include "handlers/port/port_tasks.h"

#include "core/doors/jumps.h"
#include "core/game_manager.h"
#include "data/global/port/port_tasks.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/touch_count.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "net/codec/handlers.h"
#include "tables/StdTaskManage.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_NAVALPORT_TASK;

// Builds the groups of port tasks from the server's list and leads the player from a task to its
// reward or its screen. Each group has a head task and its children, and is kept by the type found
// in the task table. After each change SortAndScreenAllTaskList runs before listeners are told, so
// they see sorted groups.
static BuildingTaskData::Groups* GroupsOf(int type) {
  BuildingTaskData& tasks = Datas<BuildingTaskData>();
  switch (type) {
    case BuildingTaskData::e_ZhuXianTask: return &tasks.ZhuXianTaskList;
    case BuildingTaskData::e_ZhiXianTask: return &tasks.ZhiXianTaskList;
    case BuildingTaskData::e_MeiRiTask: return &tasks.MeiRiTaskList;
    default: return nullptr;
  }
}

inline namespace NetDataReceiver_Depot {
// Heads come before their children.
static void OnReceiveBuildingTask_TaskList(const TSM_NP_TASK_LIST& msg) {
  BuildingTaskData& tasks = Datas<BuildingTaskData>();
  for (auto* groups : {&tasks.ZhuXianTaskList, &tasks.ZhiXianTaskList, &tasks.UnOpenZhiXianTaskList,
                       &tasks.MeiRiTaskList, &tasks.UnOpenMeiRiTaskList})
    groups->Clear();
  for (const auto& told : msg.tasklist) {
    const auto row = GetMetaData<StdTaskManage>(int(told->taskstdid));
    auto* groups = row ? GroupsOf(row->Tasktype) : nullptr;
    if (!groups) continue;
    const Ref<BuildingTaskTTask> task = BuildingTaskTTask{};
    task->SetTTaskData(told);
    // A row below 1 marks a head, kept under its protoID; otherwise it names the head's protoID.
    // Task 10 with row 0 opens group 10, and task 11 with row 10 joins it. A child whose head is
    // not there yet is dropped, hence the need for order.
    if (row->taskrow < 1)
      (*groups)[row->protoID] = BuildingTaskDataJH{.MianTasks = task};
    else if (const auto group = groups->TryGet(row->taskrow))
      (*group)->ChildTasks.push_back(task);
  }
  SortAndScreenAllTaskList(BuildingTaskData::e_AllTask);
  OnDelegateReceiveBuildingTask_TaskList();
}
static void OnReceiveBuildingLevelLimetedUpdate(const TSM_UPDATE_TODAY_LEVEL& msg) {
  Datas<BuildingTaskData>().LevelLimited = msg;
  SortAndScreenAllTaskList(BuildingTaskData::e_AllTask);
  OnReceiveServerBuildingLevelLimetedUpdate();
}

// If any group is filled, the tasks are only sorted again and no request goes out. The server is
// asked only when all five are empty.
void SendGetTaskList() {   // those that are known may be for his level by now
  const BuildingTaskData& tasks = Datas<BuildingTaskData>();
  for (const auto* groups : {&tasks.ZhuXianTaskList, &tasks.ZhiXianTaskList, &tasks.UnOpenZhiXianTaskList,
                             &tasks.MeiRiTaskList, &tasks.UnOpenMeiRiTaskList})
    if (groups->Count() > 0) return SortAndScreenAllTaskList(BuildingTaskData::e_AllTask);
  Send(CM_NP_TASK_LIST);
}

void SendToGetBuildingTaskReward(const std::string& task) { Send(CM_NP_TASK_REWARD, {.NPTaskID = task}); }
// The button's state decides: claim the reward, go to the task's screen, or do nothing.
void OnClickMainBuildingTaskCell(const BuildingTaskTTask& task) {
  switch (GetTaskButtonState(task)) {
    case e_LQ_Button: return SendToGetBuildingTaskReward(task.TTaskData()->taskid);
    case e_QW_Button: return BuildingTaskGoWindow(GetGuidID(task));
    case e_WWC_Button: return;
  }
}
void BuildingTaskGoWindow(int guide) {
  if (guide < 1 || gIsUnread) return;   // he was taking prizes there
  UIManagerSubsystem& screens = GameManager::UIManager();
  // The task window is closed before the target opens, so it does not stay on the stack beneath
  // it.
  if (const auto tasks = screens.GetStackUI("BuildingTaskUILogic"); tasks && tasks->IsVisible()) screens.CloseUI(tasks);
  OpenQuickUI(guide, "");
}
// For callers with only the server's task: the screen number comes from the table, and a task
// without a row leads nowhere.
void BuildingTaskGoWindow(const TTask& task) {
  const auto row = GetMetaData<StdTaskManage>(task.taskstdid);
  if (row) BuildingTaskGoWindow(row->buildingguideButton);
}

const Handlers kPortTasks{{SM_NP_TASK_LIST, OnReceiveBuildingTask_TaskList},
                          {SM_UPDATE_TODAY_LEVEL, OnReceiveBuildingLevelLimetedUpdate}};
}
