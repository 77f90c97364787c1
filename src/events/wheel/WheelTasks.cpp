/*
 * Gathers the tasks of a wheel that isn't paid with money and lists them with progress, prizes and
 * a button. TasksOfWheel joins the wheel's task ids with their data, and ShowWheel remembers the
 * wheel before showing the list, which ReloadDatas sorts and fills. The state worked out from a
 * task's status decides both its place and its button.
 */
#include "events/wheel/WheelTasks.h"

#include "data/global/activities/lucky_shooting.h"
#include "data/global/minigames/lucky_shoot_data.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "tables/StdLuckyShootingActivity.h"
#include "tables/StdTaskManage.h"
using PROTO_LUCKYSHOOTING::Task;

List<Ref<Task>> TasksOfWheel(std::uint32_t activity) {
  constexpr int kForMoney = 1;   // consumptiontype
  const auto wheel = Datas<LuckyShooting>().GetLuckyShootData(activity);
  const auto row = FindMetaData<StdLuckyShootingActivity>(int(activity));
  List<Ref<Task>> tasks;
  if (!wheel || !row || row->consumptiontype == kForMoney) return tasks;
  // Ids whose task data isn't there are passed over, so the list may be shorter than the wheel's
  // own.
  for (const std::string& id : wheel->mTastIdList)
    if (const auto task = Datas<LuckyShooting>().GetLuckTaskData(id)) tasks.push_back(task);
  return tasks;
}

static Prize StateOf(const Task& task) {
  constexpr Prize kStates[] = {Prize::NotYet, Prize::Waits, Prize::Taken, Prize::Over};
  // The status is an index into the table above. Anything beyond the last entry counts as Over: a
  // status of 7 is cut to 3.
  return kStates[std::min<std::size_t>(task.status, std::size(kStates) - 1)];
}
static int Order(const Task& task) {   // what waits comes first, what is done last
  const Prize state = StateOf(task);
  return state == Prize::Waits ? 0 : state == Prize::NotYet ? 1 : 2;
}

void WheelTasks::ShowWheel(std::uint32_t activity) {
  mActivity = activity;
  ShowUI();
}
void WheelTasks::ReloadDatas() {
  auto tasks = TasksOfWheel(mActivity);
  // Tasks of equal rank are sorted by id, so their order doesn't depend on how the server lists
  // them.
  Sort(tasks, [](auto& a, auto& b) { return std::pair(Order(*a), a->taskstdid) < std::pair(Order(*b), b->taskstdid); });
  tasks = mOrder.Keep(tasks, [](auto& task) { return task->taskstdid; });
  mRows.Fill(tasks.size(), [&](TaskRow& row, int i) { row.Show(*tasks[std::size_t(i)]); });
}

void WheelTasks::TaskRow::Init() {
  // Reads mTask when pressed, not now, so one callback serves whatever task Show puts in the row
  // later.
  mButton->onTake = [this] { SendToServerTaskAward(std::uint32_t(mTask)); };
}
void WheelTasks::TaskRow::Show(const Task& task) {
  const auto row = FindMetaData<StdTaskManage>(int(task.taskstdid));
  SetRootActive(bool(row));
  if (!row) return;
  const int goal = std::max(row->ConditionP1, 1);
  mTask = row->protoID;
  mName->text = row->taskName;
  // Progress is cut at the goal, so 7 of 5 reads 5/5. The goal itself is at least 1.
  mProgress->text = Format("{0}/{1}", std::min(int(task.progress), goal), goal);
  ShowPrizes(mPrizes, ItemsIn(*row, "unLvReward", "unLvRewardNum"));
  mButton->Show(StateOf(task), row->guideButton);
}
