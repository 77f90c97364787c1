// Rewards for the first eight days on which the captain logs in. They begin at midnight, as all days of his first
// weeks.
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::login_days {
using namespace PROTO_THE7DAYACTIVITY;
using namespace PROTO_TASKMANAGE;

// Completes login tasks as the captain's days add up, and pays each of them once. TaskOf finds a
// task in the shared list or adds it, so nothing has to be set up before. CountDay runs every
// second but goes on only when a new day has begun and he is there; it raises the count and
// completes the tasks that are due. Reward then moves a task from complete to getaward, which bars
// a second payment.
static Ref<TaskInfo> TaskOf(Room& room, const StdTaskManage& row) {   // kept with all other tasks
  auto& tasks = room.Kept(PROTO_TASKMANAGE::SM_LIST).task_list;
  for (const auto& task : tasks)
    if (int(task->taskstdid) == row.protoID) return task;
  tasks.push_back(TaskInfo{
      .taskid = Format("task-{0}", row.protoID), .taskstdid = std::uint32_t(row.protoID), .src = Src_8DayOnTimeLogin});
  return tasks.back();
}
static void Tell(Room& room, const TaskInfo& task) {
  room.Send(PROTO_TASKMANAGE::SM_UPDATE,
            {.taskid = task.taskid, .taskstdid = task.taskstdid, .status = task.status, .src = task.src});
}
static void TellDay(Room& room) { room.Tell(SM_8DAY_TASK_INFO); }
const NumberName kLastDay{"last login day"};
static void CountDay(Room& room) {   // his page may be open as the day begins
  const bool isThere = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo && room.isThere();
  std::int64_t& last = room.Number(kLastDay);
  // With no day noted yet, the first counts at once. Days he stays away aren't counted: logging in
  // on the first and the fifth makes two.
  if (!isThere || (last && NightsBetween(last, room.time()) <= 0)) return;   // a clock may be set back
  last = room.time();
  const int today = int(++room.Kept(SM_8DAY_TASK_INFO).day_count);
  for (const auto& row : RowsWhere(&StdTaskManage::src, Src_8DayOnTimeLogin)) {
    const auto task = TaskOf(room, *row);
    // A task for day 3 completes once the count is 3 or more; those complete or paid already are
    // passed over.
    if (task->status != ETaskStatus_runing || today < row->ConditionP1) continue;
    task->status = ETaskStatus_complete;
    Tell(room, *task);
  }
  TellDay(room);
}
static void Reward(Room& room, const TCM_8DAY_REWARD& ask) {
  const auto row = FindMetaData<StdTaskManage>(int(ask.id));
  // The source is checked before TaskOf is called, which would otherwise add a task of another
  // kind to the list as a login task.
  const auto task = row && row->src == Src_8DayOnTimeLogin ? TaskOf(room, *row) : nullptr;
  if (!task || task->status != ETaskStatus_complete)
    return room.Send(PROTO_THE7DAYACTIVITY::SM_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  // Set before the prize is given, and told to the client after it.
  task->status = ETaskStatus_getaward;
  GiveAll(room, row, "unLvReward", "unLvRewardNum");
  Tell(room, *task);
}

const Answers kLoginDays{{CM_8DAY_TASK_INFO, TellDay}, {CM_8DAY_REWARD, Reward}};
const Event kDays{EachSecond, CountDay};
}
