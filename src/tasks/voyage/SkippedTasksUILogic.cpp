// Lists them, those with a prize to claim among them.
#include "tasks/voyage/SkippedTasksUILogic.h"

#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/activities/task_manager.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
#include "ui/common/QuickUI.h"
using namespace MainTasks;

const TemplateOf<SkippedTasksUILogic> kTemplate{"TaskChainSkippedFrame"};

List<Stop> SkippedTasksUILogic::Tasks() {
  return Where(Chain(), [](auto& node) { return IsSkipped(*node) && StateOf(*node) != State::Rewarded; });
}

void SkippedTasksUILogic::ReloadDatas() {
  const auto tasks = Tasks();
  mTasks.Fill(tasks.size(), [&](PrefabTaskMember& cell, int i) { cell.Show(tasks[i]); });
}

void SkippedTasksUILogic::PrefabTaskMember::Show(const Stop& node) {
  mTask = node;
  const auto task = GetMetaData<StdTaskManage>(node->taskId);
  mName->text = NameOf(*node), mContent->text = task ? ToText(task->describe) : "";
  mItem->SetActive(task && task->unLvReward1 > 0);
  if (task && task->unLvReward1 > 0) mItem->ReloadDatas(task->unLvRewardNum1, task->unLvReward1);
  const bool isDone = StateOf(*node) == State::Complete;
  mReceive.SetActive(isDone), mQuickUI.SetActive(!isDone && !node->jumpTarget.empty());
}
void SkippedTasksUILogic::PrefabTaskMember::OnbtnReceiveClick() { SendToServerTaskAward(std::uint32_t(mTask->taskId)); }
void SkippedTasksUILogic::PrefabTaskMember::OnbtnQuickUIClick() { QuickUI::ShowQuickUI(mTask->jumpTarget); }
