// One prize for several tasks that are all done.
#include "data/global/items/cost.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/picture.h"
#include "handlers/player/tasks.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdTask.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/lists/ActivityPage.h"
using namespace PROTO_TASK;

// Shows an activity's main task, the tasks it depends on and the reward for them. Ask requests the
// task list, and news of the list or of a task's status leads to a new Draw. Draw chooses mMain
// from the activity's own tasks, then takes the rewards and the ids of the other tasks from its
// StdTask row. The button claims the reward of mMain, so it is enabled only once Draw has found
// one that waits.
class MuchConditionTaskPanel : public ActivityPage {
  struct MuchConditionTaskItem : GUIGridCell {
    void Show(const TTaskInfo& task);
    Child<Label> mName{this, "DescribeValue"}, mProgress{this, "ProgressValue"};
    Node mFinished{this, "FinishedSprite"};
  };
  void Ask() override { OnSendToServerGetTaskList(true); }
  void Draw() override;
  void OnClickOKButton() { OnSendToServerTaskGetRewards(mMain->taskid); }
  Child<Label> mTitle{this, "TitleLabel"}, mTime{this, "TimeLabel"};
  GUIGrid<MuchConditionTaskItem> mTasks{this, "TaskGrid", "TaskItem"};
  GUIGrid<TaskItemContentItem> mRewards{this, "RewardsGrid", "RewardsItem"};
  Node mGlow{this, "YRLA_fx_ui_lingqu_chixu"};
  Click mOKButton{this, "OKButton", &MuchConditionTaskPanel::OnClickOKButton, "ID_Receive"};
  WhileShown mChanges{this, &MuchConditionTaskPanel::ReloadDatas, OnReceiveTaskListCallback};
  WhileShown mStates{this, &MuchConditionTaskPanel::ReloadDatas, OnDelegateReceiveTaskUpdateStatus};
  Ref<TTaskInfo> mMain;
};
const TemplateOf<MuchConditionTaskPanel> kTemplate{"ActivityFrameSub/MuchConditionTaskPanel"};
const ActivityPageOf<MuchConditionTaskPanel> kPage{PROTO_ACTIVITY::ID_MuchConditionTask};

void MuchConditionTaskPanel::Draw() {
  mTitle->text = Localise(ToText(Activity().title));
  mTime->text = PeriodOf(Activity());
  const auto own = Datas<Tasks>().GetMTaskInfos(int(Activity().id));
  // Of three tasks with the statuses finish, waitReward and finish, the second is kept: a choice
  // is replaced only while its own status is finish.
  mMain = nullptr;   // the first whose prize isn't taken, or else the last
  for (const auto& task : own)
    if (!mMain || mMain->status == ETaskStatus_finish) mMain = task;
  // Can be true only with mMain set, which OnClickOKButton relies on when it reads the task's id.
  const bool canTake = mMain && mMain->status == ETaskStatus_waitReward;
  mOKButton->isEnabled = canTake;
  mGlow.SetActive(canTake);

  const auto rules = mMain ? FindMetaData<StdTask>(int(mMain->taskid)) : Row<StdTask>();
  List<CostItem> items;
  List<Ref<TTaskInfo>> tasks;
  if (rules) {
    const int level = int(Datas<Player>().PlayerInfo->Level);
    items = ItemsIn(*rules, "unLvReward", "unLvRewardNum");
    // Up to level 10 more rewards come from columns named after the level: at level 7,
    // Stage7Reward and Stage7RewardNum.
    if (level <= 10)
      for (const auto& item : ItemsIn(*rules, Format("Stage{0}Reward", level), Format("Stage{0}RewardNum", level)))
        items.push_back(item);
    // ConditionP2 to ConditionP10 hold task ids. An id that isn't among the ETaskType_Other tasks
    // or has no StdTask row is passed over, as Show reads that row without a check.
    for (int n = 2; n <= 10; ++n)
      if (const auto task = FindBy(Datas<Tasks>().GetMTaskInfos(ETaskType_Other), &TTaskInfo::taskid,
                                   std::uint32_t(NumberedColumn(rules, "ConditionP", n)));
          task && FindMetaData<StdTask>(int(task->taskid)))
        tasks.push_back(task);
  }
  mRewards.Fill(items.size(), [&](TaskItemContentItem& cell, int i) {
    cell.ReloadDatas(items[std::size_t(i)].mCount, items[std::size_t(i)].itemId);
  });
  mTasks.Fill(tasks.size(), [&](MuchConditionTaskItem& row, int i) { row.Show(*tasks[std::size_t(i)]); });
  OnActivityPageDrawn();
}
void MuchConditionTaskPanel::MuchConditionTaskItem::Show(const TTaskInfo& task) {
  constexpr int kLevel = 3;   // completeCondition
  const auto rules = GetMetaData<StdTask>(int(task.taskid));
  // Under the level condition the player's present level counts, not the task's own progress. With
  // ConditionP1 at 5, level 3 gives a white 3/5 and level 5 a green 5/5.
  const int reached = rules->completeCondition == kLevel ? int(Datas<Player>().PlayerInfo->Level) : int(task.progress);
  mName->text = rules->taskName;
  mProgress->text =
      Format("[{0}]{1}/{2}[-]", reached < rules->ConditionP1 ? "ffffff" : "00ff00", reached, rules->ConditionP1);
  const bool isDone = task.status == ETaskStatus_finish;
  mFinished.SetActive(isDone);
  mProgress.SetActive(!isDone);
}
