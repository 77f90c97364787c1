// The home port's own tasks. Their goals are about buildings, so most of them are read from how the port stands.
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORTMESSAGE.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "tables/StdNPBuildingFunction.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::port_tasks {
using namespace PROTO_NAVALPORT_TASK;
using namespace PROTO_TASKMANAGE;

constexpr std::uint32_t kHall = 1001;
enum { kStory = 1, kSide, kDaily };   // Tasktype
// completeCondition; all others but PortDeed can't be seen from here, and hold nobody up
enum PortGoal { Enter = 2201, OpenBuilding, Raise, Research, MakeNews = 2212, AllJobs = 2216 };

static auto& TasksOf(Room& room) { return room.Kept(PROTO_NAVALPORT_TASK::SM_NP_TASK_LIST).tasklist; }

// Reads progress from the port as it stands, not from a counter. ConditionP3 names the building;
// opening gives 0 or 1, raising and research give the level itself. A building that isn't listed
// gives 0, as does a condition not handled here, and such a task moves on only by what DidAtPort
// adds.
static std::uint32_t DoneOf(Room& room, const StdTaskManage& row) {
  for (const auto& building : room.Kept(PROTO_NAVALPORTBUILDING::SM_NP_BUILDING_INFO).buildings) {
    if (int(building->buildingid) != row.ConditionP3) continue;
    if (row.completeCondition == OpenBuilding) return building->buildinglevel > 0;
    if (row.completeCondition == Raise) return building->buildinglevel;
    if (row.completeCondition == Research) return building->sciencelevel;
  }
  if (row.completeCondition == AllJobs)
    return std::uint32_t(std::ranges::count_if(TasksOf(room), [&](const auto& task) {
      const auto job = FindMetaData<StdTaskManage>(int(task->taskstdid));
      // Jobs belong to a task through taskrow. One counts once it has left the running state,
      // whether or not its reward has been taken.
      return job && job->taskrow == row.protoID && task->status != ETaskStatus_runing;
    }));
  if (row.completeCondition == MakeNews) return !room.Kept(PROTO_NAVALPORTMESSAGE::SM_NP_MESSAGE_LIST).mes.empty();
  return row.completeCondition == Enter;
}
// Takes the larger of the counted and the observed progress, capped at the goal, so progress
// doesn't fall back. With a goal of 5, progress 2 and a building at level 4 it becomes 4; with a
// goal of 3, progress 1 and 4 more it becomes 3 and the task is complete. The client hears of it
// only when the number changes, which lets FollowTheClock call this every second.
static void CountAnew(Room& room, TTask& task, std::uint32_t more = 0) {
  const auto row = GetMetaData<StdTaskManage>(int(task.taskstdid));
  if (!row || task.status != ETaskStatus_runing) return;
  const std::uint32_t needed = std::uint32_t(row->ConditionP1), before = task.progress1;
  task.progress1 = std::min(needed, std::max(task.progress1 + more, DoneOf(room, *row)));
  if (task.progress1 == needed) task.status = ETaskStatus_complete;
  if (task.progress1 != before)
    room.Send(SM_UPDATE, {.taskid = task.taskid,
                          .taskstdid = task.taskstdid,
                          .status = task.status,
                          .progress = task.progress1,
                          .src = Src_NavalPort});
}

// The first tasks of the story that a port has outgrown are over: each chapter ends with a new level of the hall.
static void Begin(Room& room) {
  for (const auto [id, row] : GetMetaDataMap<StdTaskManage>()) {
    if (row->src != Src_NavalPort) continue;
    TTask task{.taskid = Format("port-{0}", id), .taskstdid = std::uint32_t(id)};
    // The chapter is in the id: 100203 / 100 - 1000 = 2. With the hall at level 4, story tasks of
    // chapters 1 to 3 start as already rewarded, so Reward refuses to pay for them.
    const int chapter = id / 100 - 1000;
    const bool isOver =
        row->Tasktype == kStory && chapter < 6 && chapter < int(PortLevel(room, kHall)) && row->taskrow == 0;
    if (isOver) {
      task.status = ETaskStatus_getaward;
      task.progress1 = std::uint32_t(row->ConditionP1);
    }
    TasksOf(room).push_back(task);
  }
}

// Daily tasks are for one level of a building. A day keeps the one with which it began, though the building rises.
const NumberName kTodaysLevel{"port level of today: {0}"};
// Zero means that today's level hasn't been read yet. The first call of the day stores it and
// later calls return the same one; a building still at level 0 is read again each time, until it
// has a level to keep.
static std::uint32_t TodaysLevel(Room& room, std::uint32_t building) {
  if (building == 0) return 1;   // for everybody
  auto& level = room.Number(kTodaysLevel, building);
  if (level == 0) level = PortLevel(room, building);
  return std::uint32_t(level);
}

// Progress is counted before the list goes out, so that the list already shows what the port has
// reached.
static void TellAll(Room& room) {
  if (TasksOf(room).empty()) Begin(room);
  for (const auto& task : TasksOf(room)) CountAnew(room, *task);
  TSM_UPDATE_TODAY_LEVEL today{.roleLevel = 5};
  for (const auto& building : room.Kept(PROTO_NAVALPORTBUILDING::SM_NP_BUILDING_INFO).buildings)
    today.buildLevel.push_back(
        TBuildLevel{.buildType = building->buildingid, .buildLevel = TodaysLevel(room, building->buildingid)});
  today.buildLevel.push_back(TBuildLevel{.buildType = 0, .buildLevel = TodaysLevel(room, 0)});
  room.Send(SM_UPDATE_TODAY_LEVEL, today);
  room.Tell(PROTO_NAVALPORT_TASK::SM_NP_TASK_LIST);
}
static void Reward(Room& room, const TCM_NP_TASK_REWARD& ask) {
  for (const auto& task : TasksOf(room)) {
    if (task->taskid != ask.NPTaskID) continue;
    if (task->status != ETaskStatus_complete) return Refuse(room, PROTO_ERROR::eError_Task_CannotGetReward);
    // Marked as taken before anything is given, so a second request for the same task is refused.
    task->status = ETaskStatus_getaward;
    GiveAll(room, GetMetaData<StdTaskManage>(int(task->taskstdid)), "unLvReward", "unLvRewardNum");
    return room.Send(SM_UPDATE, {.taskid = task->taskid,
                                 .taskstdid = task->taskstdid,
                                 .status = task->status,
                                 .progress = task->progress1,
                                 .src = Src_NavalPort});
  }
  Refuse(room, PROTO_ERROR::eError_Task_CannotGetReward);
}
static void Renew(Room& room) {
  PlacePrizes left;
  for (const auto& task : TasksOf(room))
    if (const auto row = GetMetaData<StdTaskManage>(int(task->taskstdid)); row && row->Tasktype == kDaily) {
      // Yesterday's level still holds here, because the levels are cleared after this loop. If a
      // building began the day at 3 and is now at 4, the finished tasks for level 3 are the ones
      // whose untaken rewards are sent on. Daily tasks of other levels are reset too, but pay
      // nothing.
      const bool isHis = int(TodaysLevel(room, std::uint32_t(row->buildingtype))) == row->buildingLv;
      if (isHis && task->status == ETaskStatus_complete) AddTo(left, ItemsIn(row, "unLvReward{0}", "unLvRewardNum{0}"));
      task->status = ETaskStatus_runing;
      task->progress1 = 0;
    }
  for (const auto& building : room.Kept(PROTO_NAVALPORTBUILDING::SM_NP_BUILDING_INFO).buildings)
    room.Number(kTodaysLevel, building->buildingid) = 0;
  SendAfter(room, left);
}
static void FollowTheClock(Room& room) {   // buildings rise by themselves
  for (const auto& task : TasksOf(room)) CountAnew(room, *task);
}

const Answers kPortTasks{{CM_NP_TASK_LIST, TellAll}, {CM_NP_TASK_REWARD, Reward}};
const Events kPortDays{{EachMorning, Renew}, {EachSecond, FollowTheClock}};
}

// Adds count to the running tasks whose completeCondition equals the deed's number. A ConditionP3
// of 0 accepts any building. The task list must have been filled by TellAll before, or there is
// nothing to count on.
void standin::DidAtPort(Room& room, PortDeed deed, std::uint32_t building, std::uint32_t count) {
  using namespace port_tasks;
  for (const auto& task : TasksOf(room)) {
    const auto row = FindMetaData<StdTaskManage>(int(task->taskstdid));
    const bool isMeant = row && row->completeCondition == int(deed);
    if (isMeant && (row->ConditionP3 == 0 || row->ConditionP3 == int(building))) CountAnew(room, *task, count);
  }
}
