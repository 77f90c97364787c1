// Tasks of many features, told apart by their source: guides, the week of newcomers, ships, the home port…
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_TASKMANAGE;

namespace standin {
// Keeps one list of begun tasks for many features and begins a task when it is first asked for.
// The list requests go through Begin, which credits what was done earlier; CountForTasks then adds
// new deeds. Rewarding or skipping a task marks it first and then calls BeginNext, which opens the
// voyage tasks that waited for it. Sources claimed by another feature have only their reward
// requests passed on, through KeptElsewhere.
static auto& ManagedTasks(Room& room) { return room.Kept(SM_LIST).task_list; }   // all that have begun

static Ref<TaskInfo> FindManaged(Room& room, int id) {
  for (const auto& task : ManagedTasks(room))
    if (int(task->taskstdid) == id) return task;
  return nullptr;
}

// The main voyage: a chapter can be opened when the last task before it was rewarded, and its tasks begin with that.
// What the captain did earlier counts.
static bool IsOfVoyage(const StdTaskManage& row) {
  return row.src == Src_MainlineGuidance || row.src == Src_MainlineGuidanceChapter;
}
// Taskgroup names the task that must come before; 0 means none. It isn't enough that this task is
// complete: it must be rewarded or skipped. Tasks outside the voyage are always due.
static bool IsDue(Room& room, const StdTaskManage& row) {
  if (!IsOfVoyage(row) || !row.Taskgroup) return true;
  const auto before = FindManaged(room, row.Taskgroup);
  return before && (before->status == ETaskStatus_getaward || before->isskip);
}
static void CountOn(TaskInfo& task, const StdTaskManage& row, Goal goal, std::uint32_t count) {
  const auto needed = std::uint32_t(row.ConditionP1);
  task.progress = standin::CountOn(goal, task.progress, count, needed);
  if (task.progress == needed) task.status = ETaskStatus_complete;
}

// Sends nothing itself: callers put the task into their answer or use Tell. Asking twice gives the
// same task with its progress.
static Ref<TaskInfo> Begin(Room& room, int id) {   // or goes on with it; none: it isn't due
  if (const auto known = FindManaged(room, id)) return known;
  const auto row = FindMetaData<StdTaskManage>(id);
  if (!row || !IsDue(room, *row)) return nullptr;
  const Ref<TaskInfo> task =
      TaskInfo{.taskid = Format("task-{0}", id), .taskstdid = std::uint32_t(id), .src = std::uint32_t(row->src)};
  ManagedTasks(room).push_back(task);
  // A chapter has nothing to be done for it, so it can be claimed as soon as it begins.
  if (row->src == Src_MainlineGuidanceChapter) task->status = ETaskStatus_complete;
  const Goal goal{row->completeCondition};
  // Voyage tasks are credited with DoneSoFar, the rest with ReachedSoFar. A result of 0 leaves the
  // task as it is.
  if (const auto done = row->src == Src_MainlineGuidance ? DoneSoFar(room, goal) : ReachedSoFar(room, goal))
    CountOn(*task, *row, goal, done);
  return task;
}
static void Tell(Room& room, const TaskInfo& task) {
  room.Send(SM_UPDATE, {.taskid = task.taskid,
                        .taskstdid = task.taskstdid,
                        .status = task.status,
                        .progress = task.progress,
                        .src = task.src});
}

static void CountForTasks(Room& room, Goal goal, std::uint32_t count) {
  for (const auto& task : ManagedTasks(room)) {
    const auto row = GetMetaData<StdTaskManage>(int(task->taskstdid));
    if (!row || row->completeCondition != int(goal) || task->status != ETaskStatus_runing) continue;
    const auto before = task->progress;
    CountOn(*task, *row, goal, count);
    // Deeds that don't move the progress send no message.
    if (task->progress != before) Tell(room, *task);
  }
}
const Deeds kDeeds{CountForTasks};

// Listing a source also begins its due tasks, and deeds are counted for them from then on. Those
// not yet due are left out.
static void ListSource(Room& room, const TCM_LIST_SOURCE& ask) {
  TSM_LIST_SOURCE answer{.source_id = ask.source_id};
  for (const auto [id, row] : GetMetaDataMap<StdTaskManage>())
    if (row->src == int(ask.source_id))
      if (const auto task = Begin(room, id)) answer.tast_list.push_back(task);
  room.Send(SM_LIST_SOURCE, answer);
}
// The answer may be shorter than the request: ids without a row and tasks that aren't due are
// dropped.
static void ListTasks(Room& room, const TCM_LIST_TASKSTDID& ask) {
  TSM_LIST_TASKSTDID answer;
  for (const std::uint32_t id : ask.task_stdid)
    if (const auto task = Begin(room, int(id))) answer.tast_list.push_back(task);
  room.Send(SM_LIST_TASKSTDID, answer);
}
static void BeginNext(Room& room, std::uint32_t rewarded) {   // tasks of the chapter that it opens, or the next chapter
  // Begin's result is used without a check, which holds only because callers have marked the task
  // as rewarded or skipped before: IsDue then agrees for the rows that name it.
  for (const auto [id, row] : GetMetaDataMap<StdTaskManage>())
    if (IsOfVoyage(*row) && row->Taskgroup == int(rewarded) && !FindManaged(room, id)) Tell(room, *Begin(room, id));
}

using RewardCall = bool (*)(Room&, std::uint32_t task);
static auto& KeptElsewhere() {
  // A static inside the function is made at its first use, so Claimed objects in other files can
  // register during start-up, in whatever order they are built.
  static std::map<std::uint32_t, RewardCall> calls;   // by source
  return calls;
}
// A second claim for the same source replaces the first.
Claimed::Claimed(std::uint32_t source, RewardCall reward) { KeptElsewhere()[source] = reward; }

static void RefuseReward(Room& room) {
  room.Send(PROTO_TASKMANAGE::SM_TASK_ERROR, {.Error = PROTO_ERROR::eError_Task_CannotGetReward});
}
static void RewardManaged(Room& room, const TCM_GET_TASK_AWARD& ask) {
  const auto row = FindMetaData<StdTaskManage>(int(ask.taskstdid));
  if (const auto other = row ? KeptElsewhere().find(std::uint32_t(row->src)) : KeptElsewhere().end();
      other != KeptElsewhere().end()) {
    // The claiming feature does all the work; here only its false becomes a refusal, and neither
    // the status nor BeginNext is touched.
    if (!other->second(room, ask.taskstdid)) RefuseReward(room);
    return;
  }
  // Begins the task if need be, so one that was already fulfilled can be claimed without being
  // listed first.
  const auto task = Begin(room, int(ask.taskstdid));
  if (!task || task->status != ETaskStatus_complete) return RefuseReward(room);
  // Must precede BeginNext, whose tasks are due only once this status is set.
  task->status = ETaskStatus_getaward;
  GiveAll(room, GetMetaData<StdTaskManage>(int(ask.taskstdid)), "unLvReward", "unLvRewardNum");
  room.Send(SM_GET_TASK_AWARD, {.TaskInfo = task});
  BeginNext(room, ask.taskstdid);
}
static void Skip(Room& room, const TCM_TASK_SKIP& ask) {
  const auto task = FindManaged(room, int(ask.taskstdid));
  const auto row = FindMetaData<StdTaskManage>(int(ask.taskstdid));
  // Only a begun, running task whose row allows a jump can be skipped, and only once. All this is
  // checked before he pays.
  if (!task || !row || !row->Jump || task->isskip || task->status != ETaskStatus_runing)
    return room.Send(PROTO_TASKMANAGE::SM_TASK_ERROR, {.Error = PROTO_ERROR::eError_Task_CannotGetReward});
  if (!Pay(room, std::uint32_t(row->JumpCurrencyType), std::uint32_t(row->JumpCurrencyNum))) return;
  // The status stays running, so the task goes on counting and may still be completed. BeginNext
  // leaves alone what has already begun.
  task->isskip = true;
  room.Send(SM_TASK_SKIP, {.TaskInfo = task});
  BeginNext(room, ask.taskstdid);
}
static void Load(Room& room, const TCM_TASK_LOAD& ask) {
  TSM_TASK_LOAD answer;
  for (const std::uint32_t id : ask.taskstdid)
    if (const auto task = Begin(room, int(id))) answer.TaskInfo.push_back(task);
  room.Send(SM_TASK_LOAD, answer);
}

const Answers kTaskManager{{CM_LIST_SOURCE, ListSource},
                           {CM_LIST_TASKSTDID, ListTasks},
                           {CM_GET_TASK_AWARD, RewardManaged},
                           {CM_TASK_SKIP, Skip},
                           {CM_TASK_LOAD, Load}};
}
