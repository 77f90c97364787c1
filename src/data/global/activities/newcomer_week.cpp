// Joins the week's rules with what the server has told.
#include "data/global/activities/newcomer_week.h"

#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdNew7DayStage.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_THE7DAYACTIVITY;

// Combines the task and stage tables with the server's lists to tell what waits on a day of the
// newcomer's week. A status that the server has sent comes first; for stages and days without one
// it is worked out from progress or from tasks taken. Days count from 1, and OpenDays stays at 1
// while the player isn't known.
int NewcomerWeek::OpenDays() const {
  const auto role = Datas<Player>().PlayerInfo;
  return role ? std::max(GameUtil::DelayDayTimer(role->CreateTime, CurServerTime()) + 1, 1) : 1;
}

List<Row<StdTaskManage>> NewcomerWeek::TasksOf(int day) const {
  auto tasks = RowsWhere<StdTaskManage>(
      [=](const StdTaskManage& task) { return task.src == PROTO_TASKMANAGE::Src_Guide && task.daytime == day; });
  // Sorts by what the player can do: prizes that wait, then open tasks, then those taken, with
  // protoID deciding ties. Tasks 1 Taken, 2 NotYet and 3 Waits come out as 3, 2, 1.
  const auto place = [this](const Row<StdTaskManage>& task) {
    const Prize state = StateOf(*task);
    return std::pair(state == Prize::Waits ? 0 : state == Prize::NotYet ? 1 : 2, task->protoID);
  };
  std::ranges::sort(tasks, {}, place);
  return tasks;
}
int NewcomerWeek::FinishedTasksOf(int day) const {
  return int(std::ranges::count_if(TasksOf(day), [this](auto& task) { return StateOf(*task) == Prize::Taken; }));
}
int NewcomerWeek::ProgressOf(const StdTaskManage& task) const {
  const auto known = FindBy(TaskList, &PROTO_THE7DAYACTIVITY::Task::taskstdid, task.protoID);
  return known ? int(known->progress) : 0;
}

Prize NewcomerWeek::StateOf(const StdTaskManage& task) const {
  const auto known = FindBy(TaskList, &PROTO_THE7DAYACTIVITY::Task::taskstdid, task.protoID);
  // The cast needs Prize to use the same numbers as the server's status.
  return known ? Prize(known->status) : Prize::NotYet;
}
Prize NewcomerWeek::StateOf(const StdNew7DayStage& stage) const {
  if (!Rewards) return Prize::NotYet;
  if (const auto known = FindBy(Rewards->StageStatus, &StageStatus::stageid, stage.ID)) return Prize(known->status);
  return int(Rewards->Progress) >= stage.NeedValue ? Prize::Waits : Prize::NotYet;
}
Prize NewcomerWeek::StateOfDay(int day) const {
  const auto known = Rewards ? FindBy(Rewards->DailyStatus, &DailyRewardStatus::day, day) : nullptr;
  // A status of 0 settles nothing, so the tasks decide: with 4 of 5 taken the day is NotYet, with
  // all 5 it Waits.
  if (known && known->status) return Prize(known->status);
  return FinishedTasksOf(day) >= int(TasksOf(day).size()) ? Prize::Waits : Prize::NotYet;
}
bool NewcomerWeek::HasNews(int day) const {
  // Days still to come are left out even if a task is done.
  return day <= OpenDays() && AnyOf(TasksOf(day), [this](auto& task) { return StateOf(*task) == Prize::Waits; });
}

bool HasNewcomerNews() {
  const auto& week = Datas<NewcomerWeek>();
  for (int day = 1; day <= NewcomerWeek::kDays; ++day)
    if (week.HasNews(day)) return true;
  return false;
}
