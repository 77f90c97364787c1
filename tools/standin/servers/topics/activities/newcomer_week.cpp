// A new captain's week. What he did since his first day counts for every task, and all done ones of open days move the
// common bar.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdNew7DayInstall.h"
#include "tables/StdNew7DayStage.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::newcomer_week {
using namespace PROTO_THE7DAYACTIVITY;
using PROTO_THE7DAYACTIVITY::SM_ERROR;

enum : std::uint32_t { Open, Done, Rewarded };
constexpr int kDays = 7;

static List<Row<StdTaskManage>> WeekTasks() {
  return RowsWhere<StdTaskManage>(&StdTaskManage::src, PROTO_TASKMANAGE::Src_Guide);
}
static int DayOf(Room& room) {
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  return role ? NightsBetween(role->CreateTime, room.time()) + 1 : 0;
}
static Task& TaskOf(Room& room, const StdTaskManage& row) {
  return FindOrAdd(room.Kept(SM_GUIDE_TASK_INFO).list, &Task::taskstdid,
                   {.taskid = Format("week-{0}", row.protoID), .taskstdid = std::uint32_t(row.protoID)});
}

static void CountUp(Room& room) {
  std::uint32_t done = 0;
  for (const auto& row : WeekTasks()) {
    Task& task = TaskOf(room, *row);
    const auto needed = std::uint32_t(row->ConditionP1);
    task.progress = std::min(DoneSoFar(room, Goal(row->completeCondition)), needed);
    if (task.status == Open && task.progress == needed) task.status = Done;
    done += task.status != Open && row->daytime <= DayOf(room);
  }
  if (std::exchange(room.Kept(SM_GUIDE_REWARD).Progress, done) != done) Did(room, Goal::FIRST_WEEK, done);
}
static void TellWeek(Room& room) {
  CountUp(room);
  room.Tell(SM_GUIDE_TASK_INFO);
  room.Tell(SM_GUIDE_REWARD);
}
static bool IsOver(Room& room) {
  const auto length = GetMetaData<StdNew7DayInstall>(5);   // in seconds
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  return !role || !length || room.time() >= std::int64_t(role->CreateTime) + length->Value;
}
static void Count(Room& room, Goal goal, std::uint32_t) {
  if (IsOver(room)) return;
  if (FirstRow<StdTaskManage>(
          [=](auto& row) { return row.src == PROTO_TASKMANAGE::Src_Guide && row.completeCondition == int(goal); }))
    TellWeek(room);
}
const Deeds kWeek{Count};

// Prizes

static bool RewardTask(Room& room, int id) {
  const auto row = FindMetaData<StdTaskManage>(id);
  if (!row || row->src != PROTO_TASKMANAGE::Src_Guide || row->daytime > DayOf(room)) return false;
  Task& task = TaskOf(room, *row);
  if (task.status != Done) return false;
  task.status = Rewarded;
  GiveAll(room, row, "unLvReward", "unLvRewardNum");
  return true;
}
static std::uint32_t TakeDay(Room& room, int day) {   // its prize; 0: none is due
  auto& days = room.Kept(SM_GUIDE_REWARD).DailyStatus;
  for (const auto& known : days)
    if (int(known->day) == day) return 0;
  bool hasTasks = false;
  for (const auto& row : WeekTasks())
    if (row->daytime == day) {
      if (TaskOf(room, *row).status != Rewarded) return 0;
      hasTasks = true;
    }
  const auto prize = GetMetaData<StdNew7DayInstall>(2);
  if (!hasTasks || !prize) return 0;
  days.push_back(DailyRewardStatus{.day = std::uint32_t(day), .status = Rewarded});
  return std::uint32_t(prize->Value);
}
static bool RewardDay(Room& room, int day) {
  const std::uint32_t prize = TakeDay(room, day);
  if (prize) Give(room, prize, 1);
  return prize;
}
static bool RewardStage(Room& room, int id) {
  auto& rewards = room.Kept(SM_GUIDE_REWARD);
  const auto row = FindMetaData<StdNew7DayStage>(id);
  if (!row || int(rewards.Progress) < row->NeedValue) return false;
  for (const auto& known : rewards.StageStatus)
    if (int(known->stageid) == id) return false;
  rewards.StageStatus.push_back(StageStatus{.stageid = std::uint32_t(id), .status = Rewarded});
  GiveAll(room, row, "Reward", "RewardValue");
  return true;
}
static void Reward(Room& room, const TCM_GUIDE_TASK_REWARD& ask) {
  const auto reward = ask.Type == EmRewardType_Task    ? RewardTask
                      : ask.Type == EmRewardType_Daily ? RewardDay
                                                       : RewardStage;
  CountUp(room);
  if (!reward(room, int(ask.ID))) return room.Send(SM_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  TellWeek(room);
}

// Its page goes with the week. What he had reached there and didn't take follows him.
const NumberName kWeekOver{"newcomer's week is over"};
static void EndWeek(Room& room) {
  if (!room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo || !IsOver(room) || std::exchange(room.Number(kWeekOver), 1))
    return;
  PlacePrizes left;
  int done = 0;
  for (const auto& task : room.Kept(SM_GUIDE_TASK_INFO).list) {
    done += task->status != Open;
    const auto row = FindMetaData<StdTaskManage>(int(task->taskstdid));
    if (!row || task->status != Done) continue;
    task->status = Rewarded;
    AddTo(left, ItemsIn(row, "unLvReward{0}", "unLvRewardNum{0}"));
  }
  for (int day = 1; day <= kDays; ++day)
    if (const std::uint32_t prize = TakeDay(room, day)) ++left[prize];
  auto& stages = room.Kept(SM_GUIDE_REWARD).StageStatus;
  for (const auto& stage : EveryRow<StdNew7DayStage>())
    if (done >= stage->NeedValue && !FindBy(stages, &StageStatus::stageid, stage->ID)) {
      stages.push_back(StageStatus{.stageid = std::uint32_t(stage->ID), .status = Rewarded});
      AddTo(left, ItemsIn(stage, "Reward{0}", "RewardValue{0}"));
    }
  SendAfter(room, left);
}
const Events kEnd{{EachLogin, EndWeek}, {EachMorning, EndWeek}};

const Answers kNewcomerWeek{{CM_GUIDE_TASK_INFO, TellWeek}, {CM_GUIDE_TASK_REWARD, Reward}};
}
