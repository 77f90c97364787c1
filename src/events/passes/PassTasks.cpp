// Draws tasks from the store.
#include "events/passes/PassTasks.h"

#include "data/global/carnival/carnival_rewards.h"
#include "engine/lang/localise.h"
#include "handlers/activities/task_manager.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitationTask.h"
#include "tables/StdTaskManage.h"
#include "ui/common/QuickUI.h"
using namespace PROTO_CARNIVAL_PARTY;
// Fills the task page of a pass. ReloadDatas takes the task groups of mGroup, one per tag, orders
// the tasks of the chosen tag by state, and has the grid draw them through ShowTask. A card keeps
// the task's id and its jump target, so its buttons work later without the task itself. The values
// below are compared with a task's Status.
enum { Running, Done, Rewarded };

void PassTasks::ShowPass(int group) {
  if (std::exchange(mGroup, group) != group) mTags.SetCurTagIndex(0);
  ShowUI();
}
void PassTasks::ReloadDatas() {
  static constexpr const char* kNames[] = {"ID_PeaksCombat_CurDay", "ID_PeaksCombat_CurPer",
                                           "ID_PeaksCombat_CurSeason"};
  const auto lists = Datas<Carnival>().GetCarnivalInviationTasksGroups(std::uint32_t(mGroup));
  // The lists may have become fewer since the tag was chosen. With none, the upper bound is
  // max(-1, 0) = 0.
  mTags.SetCurTagIndex(std::clamp(mTags.CurTagIndex(), 0, std::max(int(lists.size()) - 1, 0)));
  mTags.Fill(lists.size(), [&](PeaksTaskTagItem& tag, int i) {
    const auto row = GetMetaData<StdInvitationTask>(int(lists[i]->TaskGroupID));
    // Kept within 0 to 2 because it indexes the three names: a FreshCycle of 5 shows as 2, a
    // missing row as 0.
    const int cycle = row ? std::clamp(row->FreshCycle, 0, 2) : 0;
    tag.Show(Localise(kNames[cycle]), IsHasCarnivalTaskCanGetReward(std::uint32_t(mGroup), cycle));
  });
  mTasks.clear();
  for (const std::uint32_t state : {Done, Running, Rewarded})
    for (const auto& task : lists.empty() ? List<Ref<TTask>>() : lists[mTags.CurTagIndex()]->TaskLists)
      if (task->Status == state) mTasks.push_back(task);
  mTasks = mOrder.Keep(mTasks, [](auto& task) { return task->StdId; });
  mGrid.Fill(mTasks.size());
}
void PassTasks::ShowTask(PeaksCombatTaskCardItem& card, int row) { card.UpdateItem(*mTasks[row]); }

void PeaksCombatTaskCardItem::UpdateItem(const TTask& task) {
  const auto row = GetMetaData<StdTaskManage>(int(task.StdId));
  SetRootActive(bool(row));
  if (!row) return;
  mTask = int(task.StdId);
  mJump = row->guideButton;
  // A goal of at least 1 keeps the division for the bar from dividing by zero. Progress is capped:
  // 7 of 5 shows as 5/5.
  const int goal = std::max(row->ConditionP1, 1), done = std::min(int(task.Progress), goal);
  mTaskDesc->text = row->taskName;
  mTaskProgress->text =
      Format("{0}/{1}", GameUtil::SpiltMoney(std::uint32_t(done)), GameUtil::SpiltMoney(std::uint32_t(goal)));
  mBar->Set(float(done) / float(goal));
  mTaskBtn.SetActive(task.Status == Running && QuickUI::HasQuickUI(mJump));
  mReciveBtn.SetActive(task.Status == Done);
  mDone.SetActive(task.Status == Rewarded);
  ShowPrizes(mPrizes, ItemsIn(*row, "unLvReward", "unLvRewardNum"));
}
void PeaksCombatTaskCardItem::OnGo() { QuickUI::GoToTask(mJump); }
void PeaksCombatTaskCardItem::OnClaim() { SendToServerTaskAward(std::uint32_t(mTask)); }
