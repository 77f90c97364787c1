// Lists them, those with a prize to claim among them.
#include "tasks/voyage/SkippedTasksUILogic.h"

#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "handlers/activities/task_manager.h"
#include "tables/StdTaskMainLine.h"
#include "tables/StdTaskManage.h"
#include "ui/common/QuickUI.h"
using namespace MainTasks;

// Lists the skipped tasks of the voyage and lets the player claim their prizes or go and do them.
// Tasks gives those still open, while ReloadDatas also keeps rows claimed since the order was
// made, so the list doesn't jump under the player's finger. Each cell remembers its task for its
// two buttons.
const TemplateOf<SkippedTasksUILogic> kTemplate{"TaskChainSkippedFrame"};

static bool IsOpen(const StdTaskMainLine& node) { return IsSkipped(node) && StateOf(node) != State::Rewarded; }
List<Stop> SkippedTasksUILogic::Tasks() {
  return Where(Chain(), [](auto& node) { return IsOpen(*node); });
}

void SkippedTasksUILogic::ReloadDatas() {
  const auto tasks = mOrder.Keep(
      Where(Chain(), [this](auto& node) { return IsOpen(*node) || (IsSkipped(*node) && mOrder.Has(node->taskId)); }),
      [](auto& node) { return node->taskId; });
  mTasks.Fill(tasks.size(), [&](PrefabTaskMember& cell, int i) { cell.Show(tasks[i]); });
}

void SkippedTasksUILogic::PrefabTaskMember::Show(const Stop& node) {
  mTask = node;
  const auto task = GetMetaData<StdTaskManage>(node->taskId);
  mName->text = NameOf(*node);
  mContent->text = task ? ToText(task->describe) : "";
  // Without a table row or a prize id the prize cell is hidden and not filled.
  mItem->SetActive(task && task->unLvReward1 > 0);
  if (task && task->unLvReward1 > 0) mItem->ReloadDatas(task->unLvRewardNum1, task->unLvReward1);
  const State state = StateOf(*node);
  mReceive.SetActive(state == State::Complete);
  // Relies on the order of State: anything before Complete can still be done, provided that the
  // task names a place to go.
  mQuickUI.SetActive(state < State::Complete && !node->jumpTarget.empty());
}
void SkippedTasksUILogic::PrefabTaskMember::OnbtnReceiveClick() { SendToServerTaskAward(std::uint32_t(mTask->taskId)); }
void SkippedTasksUILogic::PrefabTaskMember::OnbtnQuickUIClick() { QuickUI::GoToTask(mTask->jumpTarget); }
