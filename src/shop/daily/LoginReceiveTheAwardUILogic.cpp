// Rewards that were taken go to the end; days keep their order.
#include "shop/daily/LoginReceiveTheAwardUILogic.h"

#include "data/global/activities/sign_in.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/widgets/controls.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_THE7DAYACTIVITY.h"
#include "tables/StdTaskManage.h"
using namespace PROTO_TASKMANAGE;

// Fills a popup with two grids from the same sign-in tasks: rewards to claim, and a line of text
// for each day that has one. Showing it asks the server for the state; ReloadDatas then rebuilds
// both grids from the stored data whenever an answer event fires. A claim just sends the task's
// id, so the cells change with the next reload.
const TemplateOf<LoginReceiveTheAwardUILogic> kTemplate{"LogInReceiveTheAwardFrame"};

void LoginReceiveTheAwardUILogic::ShowUI(const Any& Param) {
  Screen::ShowUI(Param);
  SendToServer8DayTaskInfo();
}

static Row<StdTaskManage> RowOf(const TaskInfo& task) { return GetMetaData<StdTaskManage>(int(task.taskstdid)); }
static List<Ref<TaskInfo>> ByDay() {
  List<Ref<TaskInfo>> tasks;
  // Tasks without a table row are dropped here, which lets the code further on use RowOf without a
  // check.
  for (const auto& [id, task] : Datas<SignIn>().SignInTaskRewardDic)
    if (RowOf(*task)) tasks.push_back(task);
  Sort(tasks, [](auto& a, auto& b) { return RowOf(*a)->ConditionP1 < RowOf(*b)->ConditionP1; });
  return tasks;
}
// Its place; the last one's, if no day ahead is described. -1: all days have come.
static int NextDay(const List<Ref<TaskInfo>>& described) {
  constexpr std::uint32_t kDays = 8;
  const auto info = Datas<SignIn>().SignIn8DayTaskInfo;
  if (!info) return -1;
  // The list is sorted by day, so the first hit is the nearest day ahead: with day_count 3 and
  // lines for 2, 4 and 6, it is index 1.
  for (int i = 0; i < int(described.size()); ++i)
    if (RowOf(*described[i])->ConditionP1 > int(info->day_count)) return i;
  // With an empty list this gives 0 - 1 = -1 as well, so the caller needs no case of its own for
  // it.
  return info->day_count < kDays ? int(described.size()) - 1 : -1;
}

void LoginReceiveTheAwardUILogic::ReloadDatas() {
  // The described list is gathered before the second sort, since NextDay needs it in day order.
  List<Ref<TaskInfo>> tasks = ByDay(), described;
  for (const auto& task : tasks)
    if (!ToText(RowOf(*task)->describe).empty()) described.push_back(task);
  // The key tells only taken or not, so the order of days within both groups rests on Sort being
  // stable.
  Sort(tasks, [](auto& a, auto& b) { return (a->status > ETaskStatus_complete) < (b->status > ETaskStatus_complete); });
  mRewards.Fill(tasks.size(), [&](LoginReceiveRewardTaskItem& cell, int i) { cell.UpdateInfo(*tasks[i]); });

  const int next = NextDay(described);
  mDays.Fill(described.size(), [&](LoginReceiveRewardTaskDesc& line, int i) {
    line.mDesc->text = ToText(RowOf(*described[i])->describe);
    line.mDesc->color = i == next ? Colour4{1, 0.81f, 0.36f, 1} : Colour4{0.7f, 0.78f, 0.84f, 1};
    line.mNext.SetActive(i == next);
  });
  // Without a next day the picture stays as it was.
  if (next >= 0) mPicture->path = Format("Gui/Textures/{0}", RowOf(*described[next])->advertisepicture);
}

void LoginReceiveTheAwardUILogic::LoginReceiveRewardTaskItem::UpdateInfo(const TaskInfo& task) {
  const auto row = RowOf(task);
  mTask = task.taskstdid;
  mReward->UpdateData(std::uint32_t(row->unLvReward1), ToText(row->unLvRewardNum1));
  mTaskName->text = ToText(row->taskName);
  // Relies on the order of the status values: those above complete are over, whether taken or
  // expired.
  const bool canTake = task.status == ETaskStatus_complete, isOver = task.status > ETaskStatus_complete;
  mSelect.SetActive(canTake);
  mFinish.SetActive(isOver);
  mReceiveButton.SetActive(task.status != ETaskStatus_runing);
  // A running task ends up with the expired text too, but its button was hidden just above.
  mReceiveButton.SetText(Localise(canTake                               ? "ID_Receive"
                                  : task.status == ETaskStatus_getaward ? "ID_Task_StatusFinished"
                                                                        : "ID_Task_StatusExpire"));
  mReceiveButton->isEnabled = canTake;
}
void LoginReceiveTheAwardUILogic::LoginReceiveRewardTaskItem::OnClickReceive() { SendToServer8DayReward(mTask); }
