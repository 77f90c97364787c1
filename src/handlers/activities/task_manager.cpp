// Brings each task to the feature that it belongs to.
#include "handlers/activities/task_manager.h"

#include "core/doors/toasts.h"
#include "data/global/activities/beginners.h"
#include "data/global/activities/digger.h"
#include "data/global/activities/funds.h"
#include "data/global/activities/lucky_shooting.h"
#include "data/global/activities/seven_days.h"
#include "data/global/activities/sign_in.h"
#include "data/global/carnival/festival_pve.h"
#include "data/global/matches/camp_fight.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/port/port_tasks.h"
#include "data/global/records.h"
#include "data/global/ships/ship_tasks.h"
#include "data/global/ships/warship_task_data.h"
#include "data/global/shops/daily_recharge.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_SUDOKU.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "net/codec/handlers.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_TASKMANAGE;

using TaskRecords = Dict<std::uint32_t, Ref<TaskInfo>>;   // by taskstdid

// Features that keep whole records; none: another keeps them in its own way.
static TaskRecords* RecordsOf(std::uint32_t source) {
  // The pointer leads into the feature's own dictionary, so whatever a caller stores is in the
  // feature's data at once. Both mainline sources share one dictionary, where a task of one would
  // replace a task of the other with the same taskstdid.
  switch (source) {
    case Src_8DayOnTimeLogin: return &Datas<SignIn>().SignInTaskRewardDic;
    case Src_RechargeDaily: return &Datas<DailyRecharge>().DailyRechargeTaskRewardDic;
    case Src_DDZ: return &Datas<Tasks>().TaskStdIdDic;
    case Src_NoviceGuidance: return &Datas<Tasks>().NewGuideShipTaskDic;
    case Src_FestivalPVE: return &Datas<FestivalPve>().FestivalPVETask;
    case Src_MainlineGuidance:
    case Src_MainlineGuidanceChapter: return &Datas<NoviceGuidance>().MainlineGuidance;
    default: return nullptr;
  }
}
// Adds or replaces by taskstdid and removes nothing, so tasks absent from a partial list stay.
static void Store(const List<Ref<TaskInfo>>& tasks, TaskRecords& records) {
  for (const Ref<TaskInfo>& task : tasks) records[task->taskstdid] = task;
}

// Writes an update into the record already stored, which keeps the fields that the message doesn't
// carry.
static void Merge(const PROTO_TASKMANAGE::TSM_UPDATE& msg, std::uint32_t source, TaskRecords& records) {
  const bool isStoredFirst =
      source == Src_8DayOnTimeLogin || source == Src_RechargeDaily;   // an update alone is no task
  Ref<TaskInfo> task = ValueAt(records, msg.taskstdid);
  // For these two sources an unknown id is dropped; for the others the next line makes a record
  // for it.
  if (!task && isStoredFirst) return;
  if (!task) records[msg.taskstdid] = task = TaskInfo{};
  task->taskid = msg.taskid;
  task->taskstdid = msg.taskstdid;
  task->status = msg.status;
  task->progress = msg.progress;
  task->progress2 = msg.progress2;
}
// Serves features with task types of their own. A null task, from a lookup that found nothing, is
// passed over, so callers needn't test first.
template <class Task>
static void Merge(const PROTO_TASKMANAGE::TSM_UPDATE& msg, const Ref<Task>& task) {
  if (task) {
    task->taskid = msg.taskid;
    task->status = msg.status;
    task->progress = msg.progress;
  }
}

static void MergeCampFight(const PROTO_TASKMANAGE::TSM_UPDATE& msg) {
  auto& fight = Datas<CampFight>();
  // The message doesn't say which side or list holds the task, so all four are searched; lists
  // without it give Merge a null.
  for (const auto* tasks : {&fight.CampFightTaskListBattleBlue, &fight.CampFightTaskListTaskBlue,
                            &fight.CampFightTaskListBattleRed, &fight.CampFightTaskListTaskRed})
    Merge(msg, FindBy(*tasks, &PROTO_CAMP_FIGHT::Task::taskstdid, msg.taskstdid));
  // Sorting comes after the merge so that it works on the new status and progress.
  fight.SortAllCampFightTaskData();
}
// Fund tasks can't use the template above, because their first count is named progress1 and they
// take progress2 as well.
static void MergeFund(const PROTO_TASKMANAGE::TSM_UPDATE& msg) {
  if (const auto task = Datas<Funds>().GetFundTaskInfo(msg.taskstdid)) {
    task->taskid = msg.taskid;
    task->status = msg.status;
    task->progress1 = msg.progress;
    task->progress2 = msg.progress2;
  }
}
// Ship tasks keep the table row and the whole message instead of single fields, so both are
// replaced together.
static void MergeShip(const PROTO_TASKMANAGE::TSM_UPDATE& msg, const Row<StdTaskManage>& row) {
  if (const auto task = ValueAt(Datas<ShipTasks>().WarShipTaskDatas, msg.taskstdid)) {
    task->TaskData = row;
    task->TaskMessage = msg;
  }
}
static void MergePort(const PROTO_TASKMANAGE::TSM_UPDATE& msg) {
  auto& port = Datas<BuildingTaskData>();
  // A task may have no server data yet, so that is tested before its id is compared.
  const auto update = [&](const Ref<BuildingTaskTTask>& task) {
    if (task->TTaskData() && task->TTaskData()->taskstdid == msg.taskstdid) task->UpdateTTaskData(msg);
  };
  // The id may belong to the head of a group or to one of its children, in open and unopened
  // groups alike, so each is checked. The lists are sorted again only after the walk, not while it
  // runs over them.
  for (const auto* groups : {&port.ZhuXianTaskList, &port.ZhiXianTaskList, &port.UnOpenZhiXianTaskList,
                             &port.MeiRiTaskList, &port.UnOpenMeiRiTaskList})
    for (const auto& [head, group] : *groups) {
      update(group->MianTasks);
      for (const auto& task : group->ChildTasks) update(task);
    }
  SortAndScreenAllTaskList(BuildingTaskData::e_AllTask);
}

// Chooses where an update goes by the src of the task's row. Features with a plain dictionary are
// served first: Src_FestivalPVE gets FestivalPVETask from RecordsOf and is done. Src_Fund gets
// null there and goes on to the switch, which calls MergeFund.
static void Merge(const PROTO_TASKMANAGE::TSM_UPDATE& msg, const Row<StdTaskManage>& row) {
  const std::uint32_t source = std::uint32_t(row->src);
  if (TaskRecords* records = RecordsOf(source)) return Merge(msg, source, *records);
  switch (source) {
    case Src_FactionBattle: return MergeCampFight(msg);
    // This lookup goes by taskid, while the other features here are searched by taskstdid or
    // protoID.
    case Src_LuckyShooting: return Merge(msg, Datas<LuckyShooting>().GetLuckTaskData(msg.taskid));
    case Src_WarshipTask: return MergeShip(msg, row);
    case Src_Fund: return MergeFund(msg);
    case Src_Sudoku:
      return Datas<Digger>().UpdateDigTaskInfo(PROTO_SUDOKU::TTask{msg.taskid, msg.taskstdid, msg.progress});
    case Src_NavalPort: return MergePort(msg);
    // Sources without a case of their own end here and are looked up among the seven-day tasks by
    // the row's protoID.
    default: return Merge(msg, Datas<SevenDays>().Get7dayTaskByStdId(row->protoID));
  }
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveTaskManagerUpdate(const PROTO_TASKMANAGE::TSM_UPDATE& msg) {
  // Updates that come before the player has reached the port are dropped and not announced.
  if (!Datas<Player>().HaveArriveDepotSence) return;
  // An id without a row in the table has no known owner, so nothing is stored, though listeners
  // are still notified.
  if (const auto row = GetMetaData<StdTaskManage>(int(msg.taskstdid))) Merge(msg, row);
  OnReceiveServerTaskManagerUpdate();
}
static void OnReceiveTaskManagerListSource(const TSM_LIST_SOURCE& msg) {
  // Src_DDZ has a dictionary but is shut out here; its records come through
  // OnReceiveTaskManagerStdIdList instead. A source that gives null is ignored, with no
  // notification.
  TaskRecords* records = msg.source_id == Src_DDZ ? nullptr : RecordsOf(msg.source_id);
  if (!records) return;
  Store(msg.tast_list, *records);
  OnReceiveServerTaskManagerUpdate();
}
static void OnReceiveTaskManagerStdIdList(const TSM_LIST_TASKSTDID& msg) {
  Store(msg.tast_list, Datas<Tasks>().TaskStdIdDic);
}

static bool IsMainTask(const Ref<TaskInfo>& task) {
  return task && (task->src == Src_MainlineGuidance || task->src == Src_MainlineGuidanceChapter);
}
// The task is stored before either notification, so listeners find its new state. The general one
// goes first and the one naming the mainline task follows, once screens have heard of the change.
static void OnReceiveTaskAward(const TSM_GET_TASK_AWARD& msg) {
  if (IsMainTask(msg.TaskInfo)) Store({msg.TaskInfo}, Datas<NoviceGuidance>().MainlineGuidance);
  OnReceiveServerTaskManagerUpdate();
  if (IsMainTask(msg.TaskInfo)) OnReceiveServerMainlineGuidanceTaskAward(msg.TaskInfo->taskstdid);
}
static void OnReceiveSKIPTask(const TSM_TASK_SKIP& msg) {
  const auto& task = msg.TaskInfo;
  // RecordsOf can't return null here, since each source let through by this test has a dictionary.
  // Widening the test to a source without one would dereference null.
  if (task && (IsMainTask(task) || task->src == Src_DDZ)) Store({task}, *RecordsOf(task->src));
  OnReceiveServerTaskManagerUpdate();
}
static void OnReceiveTaskLOAD(const TSM_TASK_LOAD& msg) {
  // Only mainline tasks are kept from the reply; others in it are left out.
  Store(Where(msg.TaskInfo, [](auto& task) { return IsMainTask(task); }), Datas<NoviceGuidance>().MainlineGuidance);
  OnReceiveServerTaskManagerUpdate();
}
static void OnReceiveTaskError(const TSM_TASK_ERROR& msg) { ShowErrorMsg(msg.Error); }

void SendToServerMainTasks() {
  // Each source needs its own request. Both replies come through OnReceiveTaskManagerListSource
  // and end in the same dictionary.
  for (const std::uint32_t source : {Src_MainlineGuidanceChapter, Src_MainlineGuidance})
    Send(CM_LIST_SOURCE, {.source_id = source});
}
void SendToServerTaskManagerListSource(std::uint32_t source) { Send(CM_LIST_SOURCE, {.source_id = source}); }
void SendToServerTaskAward(std::uint32_t taskstdid) { Send(CM_GET_TASK_AWARD, {.taskstdid = taskstdid}); }
void SendToServerSKIPTask(std::uint32_t taskstdid) { Send(CM_TASK_SKIP, {.taskstdid = taskstdid}); }
void SendToServerTaskLoad(const List<std::uint32_t>& list) { Send(CM_TASK_LOAD, {.taskstdid = list}); }
void SendToServerTaskStdIdList(const List<std::uint32_t>& tasks) { Send(CM_LIST_TASKSTDID, {.task_stdid = tasks}); }

// Requests in this group use plain Send, so no entry needs HideWaiting.
const Handlers kTaskManager{
    {PROTO_TASKMANAGE::SM_LIST, [](const PROTO_TASKMANAGE::TSM_LIST&) {}},   // each source is asked for by itself
    {PROTO_TASKMANAGE::SM_UPDATE, OnReceiveTaskManagerUpdate},
    {SM_LIST_SOURCE, OnReceiveTaskManagerListSource},
    {SM_LIST_TASKSTDID, OnReceiveTaskManagerStdIdList},
    {SM_GET_TASK_AWARD, OnReceiveTaskAward},
    {SM_TASK_SKIP, OnReceiveSKIPTask},
    {SM_TASK_LOAD, OnReceiveTaskLOAD},
    {SM_TASK_ERROR, OnReceiveTaskError},
};
}
