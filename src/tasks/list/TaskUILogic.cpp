// Prizes to take come first, tasks that were rewarded last.
#include "tasks/list/TaskUILogic.h"

#include "data/global/player/feature_unlocks.h"
#include "data/global/player/tasks.h"
#include "data/global/records.h"
#include "data/tables/feature_ids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/scroll_view.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdLiveness.h"
#include "tables/StdTask.h"
#include "ui/common/feature_locks.h"
#include "ui/lists/WrapContentEx.h"
using namespace PROTO_TASK;

// Fills the task window with the rows of one tab and redraws it when news of tasks or liveness
// arrives. OnOpen reads the wanted tab and task, ShowUI asks for the list, and OnReceiveTaskList
// settles the tab, lists the tasks and scrolls to the wanted one. ListTasks chooses and orders
// rows through TasksOf and mOrder and stores them in mTasks. ReloadDatas only draws what mTasks
// holds, so a change of liveness moves no row.
const TemplateOf<TaskUILogic> kTemplate{"TaskFrame"};

namespace {
struct TabKind {
  int feature, type;
  const char* name;
};
}   // namespace
// Indexed by the values of enum Tab, so the order here must match it. Both achievement tabs load
// the same type; TasksOf tells them apart by status.
constexpr TabKind kTabs[] = {
    {FunctionPreviewHelper::MeiRiRenWu, ETaskType_Everyday, "ID_Task_EveryDay"},
    {FunctionPreviewHelper::ChengJiuRenWu, ETaskType_Achievement, "ID_Task_Achievement"},
    {FunctionPreviewHelper::ChengJiuZhanShi, ETaskType_Achievement, "ID_Task_AchievementShow"}};
static bool IsUnlocked(int tab) { return FunctionPreviewHelper::GetIsFunctionUnlock(kTabs[tab].feature); }

bool TaskUILogic::HasTab(int tab) const { return FunctionPreviewHelper::GetIsFunctionVisible(kTabs[tab].feature); }

List<Ref<TTaskInfo>> TaskUILogic::TasksOf(int tab) const {
  const auto place = [](const TTaskInfo& task) {
    // Waiting for reward sorts first, finished last, the rest between, and equal groups go by id:
    // 30 waiting, 10 running and 5 finished are listed as 30, 10, 5.
    const int group = task.status == ETaskStatus_waitReward ? 0 : task.status == ETaskStatus_finish ? 2 : 1;
    return std::pair(group, task.taskid);
  };
  List<Ref<TTaskInfo>> known = Datas<Tasks>().GetMTaskInfos(kTabs[tab].type);
  // Reads the list of the previous call, so ListTasks may replace mTasks only after this has
  // returned.
  for (const auto& task : mTasks)   // the store forgets one whose next grade is claimed
    if (tab == Achievement && mOrder.Has(task->taskid) && !FindBy(known, &TTaskInfo::taskid, task->taskid))
      known.push_back(task);
  auto tasks = Where(known, [=, this](auto& task) {
    const bool isTaken = task->status == ETaskStatus_finish;
    const auto row = GetMetaData<StdTask>(int(task->taskid));
    const bool staysListed = tab == Achievement && mOrder.Has(task->taskid) && !(row && row->del_Achievement);
    // A finished achievement fails the middle test on the Achievement tab (true against false) and
    // remains there only through staysListed. The daily tab takes finished and unfinished alike,
    // and a deleted task is dropped from each tab.
    return task->status != ETaskStatus_delete &&
           (tab == EveryDay || isTaken == (tab == AchievementShow) || staysListed);
  });
  Sort(tasks, [=](auto& a, auto& b) { return place(*a) < place(*b); });
  return tasks;
}
int TaskUILogic::FirstTab() const {   // what is left to do today, or else achievements
  const auto mayOpen = [this](int tab) { return HasTab(tab) && IsUnlocked(tab); };
  // Relies on the numeric order of the statuses: one above waitReward counts as nothing left to
  // do.
  const auto isLeft = [](auto& task) { return task->status <= ETaskStatus_waitReward; };
  if (mayOpen(EveryDay) && AnyOf(TasksOf(EveryDay), isLeft)) return EveryDay;
  for (const int tab : {Achievement, AchievementShow})
    if (mayOpen(tab)) return tab;
  // Reached when no tab may be opened for its own sake; a visible daily tab is then taken even if
  // it is locked.
  return HasTab(EveryDay) ? EveryDay : Achievement;
}

void TaskUILogic::OnOpen(const Any& param) {
  const std::string* wanted = param.TryGet<std::string>();
  const auto parts = Split(wanted ? *wanted : "", ":");
  int tab = -1;
  TryParse(parts[0], tab);
  // Too high a number becomes -1, and OnReceiveTaskList replaces a negative tab through FirstTab.
  // "1:2001" gives tab 1 and task 2001, while "7" gives -1 and no task.
  mTab = tab <= AchievementShow ? tab : -1;
  mWanted = parts.size() > 1 ? ParseOrZero<std::uint32_t>(parts[1]) : 0;
}
void TaskUILogic::ShowUI(const Any& param) {
  mOrder.Renew();
  Screen::ShowUI(param);
  OnSendToServerGetTaskList(true);
}

void TaskUILogic::OnReceiveTaskList() {
  // A tab asked for by the parameter or tapped earlier is kept as long as it is unlocked, so a
  // repeated list doesn't throw the player back.
  if (mTab < 0 || !IsUnlocked(mTab)) mTab = FirstTab();
  ListTasks();
  const auto at = std::ranges::find(mTasks, mWanted, [](auto& task) { return task->taskid; });
  if (at != mTasks.end()) mRows->Get<WrapContentEx>()->SmoothScrollToIndex(int(at - mTasks.begin()));
  // Cleared whether or not the task was found, so that a later list doesn't scroll again.
  mWanted = 0;
}

void TaskUILogic::ListTasks() {
  // Until a tab is chosen mTab is -1, which would index before the start of kTabs; the daily tab
  // stands in for it.
  mTasks = mOrder.Keep(TasksOf(std::max(mTab, 0)), [](auto& task) { return task->taskid; });
  ReloadDatas();
}
void TaskUILogic::ReloadDatas() {   // each task stays where it is
  ShowTabs();
  MakeRoomForChests(mTab <= EveryDay);
  RefreshEveryDayLiveness();
  mRows.Fill(mTasks.size());
  ShowWhetherEmpty();
}
void TaskUILogic::ShowWhetherEmpty() {
  const bool isShowcase = mTab == AchievementShow;
  // While no tab is chosen the list hasn't come yet, so an empty mTasks doesn't count as having
  // nothing.
  mNothing.SetActive(mTab >= 0 && mTasks.empty());
  mNothingText->text = Localise(isShowcase ? "ID_Task_AchievementShow_Empty" : "ID_List_IsEmpty");
  mToAchievements.SetActive(isShowcase);
}
void TaskUILogic::ShowTask(TaskItem& row, int index) { row.ReloadDatas(mTasks[index]); }

void TaskUILogic::ShowTabs() {
  mTags.SetCurTagIndex(std::max(mTab, 0));
  mTags.Fill(std::size(kTabs), [this](TagButton& tag, int tab) {
    // A tab that isn't available is hidden but keeps its cell, so the index of a cell remains its
    // Tab value.
    tag.SetRootActive(HasTab(tab));
    tag.mLabel->text = Localise(kTabs[tab].name);
    // The showcase shares its type with the Achievement tab and would repeat that tab's red point.
    tag.mRedPoint.SetActive(tab != AchievementShow && Datas<Tasks>().SetRedPointShow(kTabs[tab].type));
  });
}
void TaskUILogic::OnClickTagButton(int tab) {
  if (!IsUnlocked(tab)) {
    FunctionPreviewHelper::ShowFunctionLockedTips(kTabs[tab].feature);
    // mTab is still the old tab here, so this puts the mark back on it.
    return ShowTabs();
  }
  mTab = tab;
  // Must come before ListTasks: TasksOf holds on to tasks of mTasks that mOrder knows, and those
  // belong to the tab just left.
  mOrder.Renew();
  ListTasks();
  mRows.GetParentScrollView()->ResetPosition();
}

void TaskUILogic::OnReceiverTaskItemStatus(const TSM_STATUS& news) {
  // Rows are refilled before the search, so the row that turns over already has the new status.
  ListTasks();
  if (news.status != ETaskStatus_finish) return;
  for (int i = 0; i < mRows.Size(); ++i)
    if (mRows[i].Shows(news.taskid)) mRows[i].PlayAnimation();
}

// The day's activity

void TaskUILogic::MakeRoomForChests(bool needed) {
  // The changes below are relative, so a second call with the same value would shift the list
  // again.
  if (mEverydayActive.IsActive() == needed) return;
  mEverydayActive.SetActive(needed);
  constexpr float kRoom = 128;
  glm::vec4& view = mRows.GetParentScrollView()->GetPanel().baseClipRegion;   // the list takes the place of the chests
  // The region is a centre and a size, so moving the centre by half keeps the lower edge in place.
  // With y 0 and height 600, making room gives y -64 and height 472: the bottom stays at -300 and
  // the top drops from 300 to 172.
  view.y += needed ? -kRoom / 2 : kRoom / 2;
  view.w += needed ? -kRoom : kRoom;
  if (const auto recycler = mRows->Get<WrapContentEx>()) recycler->CalcWrapContentSize();
}

void TaskUILogic::RefreshEveryDayLiveness() {
  const auto chests = Datas<Tasks>().GetEveryDayLivenessData();
  const auto today = Datas<Tasks>().MLiveness;
  const int done = today ? int(today->Liveness) : 0;
  // Starts at 1 so that the divisions below hold when there are no chests.
  int most = 1;
  for (const auto& chest : chests) most = std::max(most, chest->need_liveness);
  // The dearest chest marks the end of the bar. With chests at 20, 60 and 100, a length of 500 and
  // 45 done, part is 0.45, the tip stands at 225 and the chests at 100, 300 and 500. More than 100
  // done still gives 1.
  const float length = float(mBar.Object().Get<Widget>()->width), part = std::min(float(done) / float(most), 1.f);
  mChests.Fill(chests.size(), [&](ActivityChest& cell, int i) {
    cell.UpdataInfo(chests[i]);
    cell.GetGameObject()->position.x = length * float(chests[i]->need_liveness) / float(most);
  });
  mBar->Set(part);
  mBarTip.SetActive(part > 0 && part < 1);
  mBarTip->position.x = length * part;
  mActivity->text = ToText(done);
}
