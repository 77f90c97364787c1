// Tasks of many features, told apart by their source: guides, the week of newcomers, ships, the home port…
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/captain/deeds.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_TASKMANAGE;

namespace standin {
// Keeps the captain's tasks in the room's SM_LIST message and moves them from running to complete
// to rewarded. A task enters the list through Begin, when the client asks for its source, its id
// or its reward. Count then advances the running tasks whose condition matches a reported deed,
// and Reward pays out the complete ones. Deeds reported before a task has begun don't count here.
static auto& TasksOf(Room& room) { return room.Said(SM_LIST).task_list; }   // all that have begun

static Ref<TaskInfo> Begin(Room& room, int id) {   // or goes on with it
  for (const auto& task : TasksOf(room))
    if (int(task->taskstdid) == id) return task;
  const auto row = GetMetaData<StdTaskManage>(id, false);
  // An id without a table row gives null, which callers that take ids from the client must check.
  if (!row) return nullptr;
  TasksOf(room).push_back(
      TaskInfo{.taskid = Format("task-{0}", id), .taskstdid = std::uint32_t(id), .src = std::uint32_t(row->src)});
  return TasksOf(room).back();
}

static void Count(Room& room, Goal goal, std::uint32_t count) {
  for (const auto& task : TasksOf(room)) {
    const auto row = GetMetaData<StdTaskManage>(int(task->taskstdid));
    // Tasks already complete or rewarded are passed over, so their progress stands still.
    if (!row || row->completeCondition != int(goal) || task->status != ETaskStatus_runing) continue;
    const auto needed = std::uint32_t(row->ConditionP1), before = task->progress;
    task->progress = CountOn(goal, before, count, needed);
    if (task->progress == needed) task->status = ETaskStatus_complete;
    // The client hears only of tasks whose progress moved.
    if (task->progress != before)
      room.Send(SM_UPDATE, {.taskid = task->taskid,
                            .taskstdid = task->taskstdid,
                            .status = task->status,
                            .progress = task->progress,
                            .src = task->src});
  }
}
const Deeds kDeeds{Count};

static void ListSource(Room& room, const TCM_LIST_SOURCE& ask) {
  TSM_LIST_SOURCE answer{.source_id = ask.source_id};
  // Listing a source also begins all its tasks, so they count from then on.
  for (const auto [id, row] : GetMetaDataMap<StdTaskManage>())
    if (row->src == int(ask.source_id)) answer.tast_list.push_back(Begin(room, id));
  room.Send(SM_LIST_SOURCE, answer);
}
static void ListTasks(Room& room, const TCM_LIST_TASKSTDID& ask) {
  TSM_LIST_TASKSTDID answer;
  // Unknown ids are left out of the answer.
  for (const std::uint32_t id : ask.task_stdid)
    if (const auto task = Begin(room, int(id))) answer.tast_list.push_back(task);
  room.Send(SM_LIST_TASKSTDID, answer);
}
static void Reward(Room& room, const TCM_GET_TASK_AWARD& ask) {
  const auto task = Begin(room, int(ask.taskstdid));
  if (!task || task->status != ETaskStatus_complete)
    return room.Send(SM_TASK_ERROR, {.Error = PROTO_ERROR::eError_Task_CannotGetReward});
  // The status changes before the goods are given, so a second request for the same task is
  // refused above.
  task->status = ETaskStatus_getaward;
  GiveAll(room, GetMetaData<StdTaskManage>(int(ask.taskstdid)), "unLvReward", "unLvRewardNum");
  room.Send(SM_GET_TASK_AWARD, {.TaskInfo = task});
}

const Answers kTaskManager{{CM_LIST_SOURCE, ListSource}, {CM_LIST_TASKSTDID, ListTasks}, {CM_GET_TASK_AWARD, Reward}};
}
