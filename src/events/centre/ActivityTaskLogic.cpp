/*
 * Lists an activity's tasks, each with its prizes and a button that follows the task's state. Draw
 * fetches the sorted tasks, passes them through mOrder and fills mRows, which calls ShowTask for a
 * row. In the activity that counts days, a row stands for a day since the role was made, and
 * OnOpen starts ShowToday to scroll to the right one. StateOf alone turns server statuses into a
 * Prize, so sorting, scrolling and buttons agree.
 */
#include "events/centre/ActivityTaskLogic.h"

#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_tasks.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/widgets/scroll_view.h"
#include "events/centre/ActivityMainLogic.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_ROLE.h"
#include "ui/lists/WrapContentEx.h"
using namespace PROTO_ACTIVITY_TASK;

const TemplateOf<ActivityTaskLogic> kTemplate{"ActivityFrameSub/TaskPanel"};
const ActivityPageOf<ActivityTaskLogic> kPage{PROTO_ACTIVITY::ID_Task};

Prize StateOf(const TTaskInfo& task) {
  switch (task.Status) {
    case ETaskStatus_waitReward: return Prize::Waits;
    case ETaskStatus_finish: return Prize::Taken;
    case ETaskStatus_expire: return Prize::Over;
    default: return Prize::NotYet;
  }
}

constexpr std::uint32_t kContinuousLogin = 1005;
// Waiting prizes get 0, taken ones 2, the rest 1. In the activity that counts days every task gets
// 1, so TaskID alone decides and a taken day keeps its row; ShowTask and FirstInView count on
// that.
static int Order(const TTaskInfo& task) {
  const Prize state = task.ActivityID == kContinuousLogin ? Prize::NotYet : StateOf(task);
  return state == Prize::Waits ? 0 : state == Prize::Taken ? 2 : 1;
}
List<Ref<TTaskInfo>> SortedTasks(std::uint32_t activity) {
  auto tasks = Datas<ActivityTasks>().GetActTaskInfo(activity);
  // TaskID settles ties: 7 (taken), 8 (not yet) and 9 (waiting) come out as 9, 8, 7.
  Sort(tasks, [](auto& a, auto& b) { return std::pair(Order(*a), a->TaskID) < std::pair(Order(*b), b->TaskID); });
  return tasks;
}
static int DaysSinceCreated() {
  const auto player = Datas<Player>().PlayerInfo;
  return player ? LocalTime(CurServerTime()).DayNumber() - LocalTime(player->CreateTime).DayNumber() : 0;
}

bool ActivityTaskLogic::CountsDays() const { return Activity().id == kContinuousLogin; }
void ActivityTaskLogic::OnOpen(const Any&) {
  // mShown takes the new id even when this returns early. Both tests are needed: the same activity
  // scrolls back to the start only if the page was hidden meanwhile.
  if (std::exchange(mShown, Activity().id) == Activity().id && IsVisible()) return;   // it was only told anew
  mRows.ShowFromStart();
  if (CountsDays()) ShowToday();
}
void ActivityTaskLogic::Draw() {
  // mTasks must be set before Fill, since ShowTask reads it by row number.
  mTasks = mOrder.Keep(SortedTasks(Activity().id), [](auto& task) { return task->TaskID; });
  mRows.Fill(mTasks.size());
}
int ActivityTaskLogic::FirstInView() const {   // today, or an earlier day whose prize waits
  // If nothing waits, the search ends at mTasks.size() and today wins unless it lies beyond the
  // list. With a prize waiting in row 2 on day 5 the result is 2.
  const auto waits = std::ranges::find(mTasks, Prize::Waits, [](auto& task) { return StateOf(*task); });
  return std::min(int(waits - mTasks.begin()), DaysSinceCreated());
}
Routine ActivityTaskLogic::ShowToday() {
  co_await NextFrame();
  const int first = FirstInView();
  const Weak<ScrollView> scroll = mRows.GetParentScrollView();
  const float row = mRows->Get<WrapContentEx>()->itemSize;
  // A row height of 0 can't be divided by, so no row then counts as in view.
  const int inView = row > 0 ? int(scroll->GetPanel().FinalClipRegion().w / row) : 0;
  if (first <= 0 || first >= int(mTasks.size())) co_return;
  scroll->ResetPosition();   // it may have been shown twice
  // The shift stops where the last rows fill the view: with 10 tasks, 4 in view and first at 8, it
  // moves 6 rows. The return above keeps first positive, as clamp needs.
  scroll->MoveRelative({0, row * float(std::clamp(int(mTasks.size()) - inView, 0, first)), 0});
}

void ActivityTaskLogic::TaskItem::Init() {
  mButton->onTake = [this] { Take(); };
}
void ActivityTaskLogic::TaskItem::Take() { SendToServerActTaskRewards(mTask->TaskID); }
static std::string NameOf(const TTaskInfo& task, const TTaskData& rule, bool isAlone) {
  const std::string name = Format("[DAECFE]{0}[-]", Localise(ToText(rule.Name)));
  return isAlone || (rule.IsShowCount == 1 && task.ActivityID != kContinuousLogin)
             ? Format("{0}     [f4e288]{1}/{2}[-]", name, task.Progress, rule.Target)
             : name;
}
void ActivityTaskLogic::ShowTask(TaskItem& cell, int row) {
  const auto task = cell.mTask = mTasks[std::size_t(row)];
  const auto rule = Datas<ActivityTasks>().GetActTaskData(task->TaskID);
  const bool isOpen = Activity().StartTime < CurServerTime() && CurServerTime() < Activity().StopTime;
  // Rows and days both count from 0: two days after the role was made, row 2 is today, row 3 gives
  // 1 (tomorrow) and row 5 gives 3.
  const int days = row - DaysSinceCreated();   // until its day comes
  // The rule may be missing; the row then has no name and no prizes, and its button gets 0 as
  // guide.
  cell.mName->text = rule ? NameOf(*task, *rule, !FindOwner<ActivityMainLogic>()) : "";
  cell.mSurplusDays->text = !CountsDays() || days < 1 || StateOf(*task) != Prize::NotYet ? ""
                            : days == 1 ? Localise("ID_Task_TomorrowGet")
                                        : Localise("ID_Task_SurplusDays", Format("[ffecb7]{0}[-]", days));
  cell.mRewards.Fill(rule ? rule->Rewards.size() : 0, [&](NewSimpleItemBase& prize, int i) {
    prize.UpdateData(rule->Rewards[i]->StdItemId, ToText(rule->Rewards[i]->Count));
  });
  if (!isOpen && FindOwner<ActivityMainLogic>())   // alone, only the server says what can be taken
    cell.mButton->Close();
  else
    cell.mButton->Show(StateOf(*task), rule ? int(rule->GuideButton) : 0);
}
