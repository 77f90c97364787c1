/*
 * Brings up a strip for the prompted task and takes it away again, on a count of seconds that
 * OnSecond drives. Each call reads the present task and the rules for its kind, waits out the time
 * that fits the strip's state, then shows or hides it. ShowUI reads the task anew, and Record
 * counts the show twice: in mCurShowCount for the visit, and in LoginShowCount in the shared Tasks
 * data, which BeginVisit leaves alone.
 */
#include "lobby/TaskPromptingUILogic.h"

#include "data/global/player/player.h"
#include "data/global/player/prompted_task.h"
#include "data/global/player/tasks.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdTask.h"
#include "tables/StdTaskprompt.h"
#include "ui/common/QuickUI.h"

void TaskPromptingUILogic::BeginVisit() {
  mCurShowCount = mSeconds = 0;
  mWasShown = false;
  HideUI();
}

static std::string TextOf(const PROTO_TASK::TTaskInfo& task, const StdTask& row) {
  // A career task's text has a gap for its stage; with no stage a fixed text stands in.
  if (!IsOfCareer(task)) return ToText(row.describe);
  const std::string stage = CareerStageOf(task);
  return stage.empty() ? Localise("ID_Sundrel_Task_10001weizhandou") : Format(ToText(row.describe), stage);
}
static TaskPromptingUILogic::Aim CurrentAim() {
  const auto task = PromptedTask();
  const auto row = task ? GetMetaData<StdTask>(int(task->taskid)) : Row<StdTask>();
  if (!row) return {};
  return {.id = row->protoID,
          .kind = row->taskType,
          .jump = row->Jump,
          .name = ToText(row->taskName),
          .text = TextOf(*task, *row)};
}

void TaskPromptingUILogic::OnSecond(bool isLobbyFree) {
  const Aim aim = isLobbyFree ? CurrentAim() : Aim();
  const auto rules = aim.id ? RulesFor(aim.kind) : Row<StdTaskprompt>();
  // Another task while the strip is up ends it just as a covered lobby does, so the new one waits
  // for InitialTime.
  if (!rules || (IsVisible() && aim.id != mAim.id)) return Interrupt();
  if (IsVisible() && rules->KeepTime < 1) return;   // it stays
  const int wait = IsVisible() ? rules->KeepTime : mWasShown ? rules->CoolingTime : rules->InitialTime;
  // With InitialTime 5 the strip comes on the fifth call. While MayShow refuses, the seconds go on
  // counting.
  if (++mSeconds < wait || (!IsVisible() && !MayShow(*rules))) return;
  mSeconds = 0;
  mWasShown = true;
  IsVisible() ? HideUI() : ShowUI();
}
// What covers it or ends its task doesn't use up a visit's share: it is soon back.
void TaskPromptingUILogic::Interrupt() {
  mSeconds = 0;
  if (!IsVisible()) return;
  mWasShown = false;
  if (mCurShowCount > 0) {
    --mCurShowCount;
    --Datas<Tasks>().LoginShowCount;
  }
  HideUI();
}

Row<StdTaskprompt> TaskPromptingUILogic::RulesFor(int taskType) {
  enum { kEveryday = 1, kHints };   // ID
  return GetMetaData<StdTaskprompt>(taskType == ETaskType_Everyday ? kEveryday : kHints);
}
void TaskPromptingUILogic::ShowUI(const Any& param) {
  mAim = CurrentAim();
  if (!mAim.id) return HideUI();
  mStdTaskprompt = RulesFor(mAim.kind);
  if (mStdTaskprompt && Datas<Player>().MilitaryRank() < mStdTaskprompt->UnlockGradeLevel) return HideUI();
  Screen::ShowUI(param);
  if (mStdTaskprompt) Record(*mStdTaskprompt);
  mTaskPromptingName->text = mAim.name;
  mTaskPromptingLabel->text = mAim.text;
  if (mAim.kind != ETaskType_Guide) return;
  if (mAim.jump) Datas<Tasks>().TaskPromptingJumpId = mAim.jump;
}

void TaskPromptingUILogic::Record(const StdTaskprompt& limits) {
  // A show past the limits is not counted, so neither counter climbs above its maximum here.
  if (MayShow(limits)) {
    ++mCurShowCount;
    ++Datas<Tasks>().LoginShowCount;
  }
}
bool TaskPromptingUILogic::MayShow(const StdTaskprompt& limits) const {
  return mCurShowCount < limits.CurrentMaxNumber && int(Datas<Tasks>().LoginShowCount) < limits.LoginMaxNumber;
}

void TaskPromptingUILogic::OnClickGoToTask() {
  if (mAim.kind != ETaskType_Guide)
    return void(OpenByName(mAim.kind == ETaskType_Everyday ? "TaskUILogic" : "DayTaskUILogic"));
  if (!mAim.jump) return;
  Datas<Tasks>().TaskPromptingJumpId = 0;
  QuickUI::ShowQuickUI(mAim.jump);
}
void TaskPromptingUILogic::OnClickClose() {   // not again in this visit
  // A count at the maximum makes MayShow refuse; BeginVisit sets it back to 0.
  if (mStdTaskprompt) mCurShowCount = mStdTaskprompt->CurrentMaxNumber;
  Datas<Tasks>().TaskPromptingJumpId = 0;
  HideUI();
}
