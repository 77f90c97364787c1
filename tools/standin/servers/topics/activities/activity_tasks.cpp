// Tasks of the activities that are on.
#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::activity_tasks {
using namespace PROTO_ACTIVITY_TASK;
using PROTO_ACTIVITY_TASK::SM_ERROR;

// Keeps a captain's tasks for activities, joined by TaskID to rules read from a server list.
// RulesOf and TasksOf fill their kept messages when these are empty, so the other functions ask
// them instead of reading the room themselves. A task runs until Count has brought it to its
// Target, then waits for its reward, and is finished once Reward has paid it. A new round sends
// unclaimed rewards by letter and sets the tasks back.
static auto& RulesOf(Room& room) {
  auto& rules = room.Kept(SM_LIST_DATA).TaskDatas;
  if (!rules.empty()) return rules;
  for (const ServerRow& row : ServerList("shops/server/activity_tasks")) {
    TTaskData rule{.TaskID = row.Number("TaskID"),
                   .ActivityID = row.Number("ActivityID"),
                   .Name = row.Words("Name"),
                   .Type = row.Number("Type"),
                   .GuideButton = row.Number("GuideButton"),
                   .IsShowCount = row.Number("IsShowCount"),
                   .Target = row.Number("Target")};
    // Rewards stand in numbered columns, and the first item id of 0 ends them: with StdItemId1 and
    // StdItemId3 filled but StdItemId2 at 0, only the first is read.
    for (int n = 1; row.Number(Format("StdItemId{0}", n)); ++n)
      rule.Rewards.push_back(TItem{row.Number(Format("StdItemId{0}", n)), row.Number(Format("Count{0}", n))});
    rules.push_back(rule);
  }
  return rules;
}
// The prefix standin:: is needed, since the plain name would find this function first. The test is
// for equality, so progress must stop exactly at Target; beyond it the task would go on running.
static void CountOn(TTaskInfo& task, const TTaskData& rule, Goal goal, std::uint32_t count) {
  task.Progress = standin::CountOn(goal, task.Progress, count, rule.Target);
  if (task.Progress == rule.Target) task.Status = ETaskStatus_waitReward;
}
static auto& TasksOf(Room& room) {
  auto& tasks = room.Kept(SM_LIST).Tasks;
  if (tasks.empty())
    for (const auto& rule : RulesOf(room))
      tasks.push_back(TTaskInfo{.TaskID = rule->TaskID, .ActivityID = rule->ActivityID, .Status = ETaskStatus_runing});
  return tasks;
}

static void BeginAnew(Room& room, std::uint32_t activity) {   // what he has reached counts again
  // Added up by item, so that two tasks that owe 2 and 3 of the same one put 5 into the letter.
  std::map<std::uint32_t, std::uint32_t> left;
  for (const auto& task : TasksOf(room)) {
    const auto rule = FindBy(RulesOf(room), &TTaskData::TaskID, task->TaskID);
    if (task->ActivityID != activity || !rule) continue;
    // Has to come before the reset below, which wipes the status that tells what is still owed.
    // Finished tasks were paid already.
    if (task->Status == ETaskStatus_waitReward)
      for (const auto& item : rule->Rewards) left[item->StdItemId] += item->Count;
    task->Progress = 0;
    task->Status = ETaskStatus_runing;
    const Goal goal{int(rule->Type)};
    if (const std::uint32_t reached = ReachedSoFar(room, goal)) CountOn(*task, *rule, goal, reached);
  }
  SendAfter(room, left);
  room.Tell(SM_LIST);
}
const Rounds kTaskRounds{BeginAnew};

static void TellRules(Room& room) { room.Send(SM_LIST_DATA, {.TaskDatas = RulesOf(room)}); }
static void TellTasks(Room& room) { room.Send(SM_LIST, {.Tasks = TasksOf(room)}); }
static void TellAll(Room& room) {
  TellRules(room);
  TellTasks(room);
}
static void TellActivity(Room& room, const TCM_LIST_ACT& ask) {
  room.Send(SM_LIST_ACT,
            {.ActivityID = ask.ActivityID, .Tasks = AllBy(TasksOf(room), &TTaskInfo::ActivityID, ask.ActivityID)});
}
static void TellStatus(Room& room, const TTaskInfo& task) {
  room.Send(SM_STATUS, {.ActivityID = task.ActivityID, .TaskID = task.TaskID, .Status = task.Status});
}
static void Reward(Room& room, const TCM_REWARDS& ask) {
  const auto task = FindBy(TasksOf(room), &TTaskInfo::TaskID, ask.TaskID);
  if (!task || task->Status != ETaskStatus_waitReward)
    return room.Send(SM_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  // Set before the items go out; from here on another request for this task is refused.
  task->Status = ETaskStatus_finish;
  for (const auto& item : FindBy(RulesOf(room), &TTaskData::TaskID, ask.TaskID)->Rewards)
    Give(room, item->StdItemId, item->Count);
  TellStatus(room, *task);
}
static void Count(Room& room, Goal goal, std::uint32_t count) {
  for (const auto& task : TasksOf(room)) {
    const auto rule = FindBy(RulesOf(room), &TTaskData::TaskID, task->TaskID);
    if (!rule || int(rule->Type) != int(goal) || task->Status != ETaskStatus_runing) continue;
    CountOn(*task, *rule, goal, count);
    room.Send(SM_PROGRESS, {.ActivityID = task->ActivityID, .TaskID = task->TaskID, .Progress = task->Progress});
    // Only running tasks get this far, so the status goes out once, with the deed that fills the
    // task.
    if (task->Status == ETaskStatus_waitReward) TellStatus(room, *task);
  }
}

const Answers kActivityTasks{
    {CM_LIST_DATA, TellRules}, {CM_LIST, TellTasks}, {CM_LIST_ACT, TellActivity}, {CM_REWARDS, Reward}};
const Deeds kGoals{Count};
const Events kAtLogin{{EachLogin, TellAll}};
}
