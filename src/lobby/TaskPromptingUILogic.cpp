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
  mCurShowCount = mSeconds = 0, mWasShown = false;
  HideUI();
}
void TaskPromptingUILogic::OnSecond(bool isLobbyFree) {
  const auto task = isLobbyFree ? PromptedTask() : nullptr;
  const auto rules = task ? RulesFor(GetMetaData<StdTask>(int(task->taskid))->taskType) : Row<StdTaskprompt>();
  if (!rules || (IsVisible() && int(task->taskid) != mTask)) return Interrupt();
  const int wait = IsVisible() ? rules->KeepTime : mWasShown ? rules->CoolingTime : rules->InitialTime;
  if (++mSeconds < wait || (!IsVisible() && !MayShow(*rules))) return;
  mSeconds = 0, mWasShown = true;
  IsVisible() ? HideUI() : ShowUI();
}
// What covers it or ends its task doesn't use up a visit's share: it is soon back.
void TaskPromptingUILogic::Interrupt() {
  mSeconds = 0;
  if (!IsVisible()) return;
  mWasShown = false;
  if (mCurShowCount > 0) --mCurShowCount, --Datas<Tasks>().LoginShowCount;
  HideUI();
}

Row<StdTaskprompt> TaskPromptingUILogic::RulesFor(int taskType) {
  enum { kEveryday = 1, kHints };   // ID
  return GetMetaData<StdTaskprompt>(taskType == ETaskType_Everyday ? kEveryday : kHints);
}
void TaskPromptingUILogic::ShowUI(const Any& param) {
  const auto task = PromptedTask();
  const auto row = task ? GetMetaData<StdTask>(int(task->taskid)) : Row<StdTask>();
  if (!row) return HideUI();
  mTask = row->protoID, mKind = row->taskType,
  mJump = mKind == ETaskType_Guide ? row->Jump : row->guideButton;   // as from his list
  mStdTaskprompt = RulesFor(mKind);
  if (mStdTaskprompt && Datas<Player>().MilitaryRank() < mStdTaskprompt->UnlockGradeLevel) return HideUI();
  Screen::ShowUI(param);
  if (mStdTaskprompt) Record(*mStdTaskprompt);
  if (mKind == ETaskType_Guide) RememberPrompted(*task);
  mTaskPromptingName->text = ToText(row->taskName);
  mTaskPromptingLabel->text = ToText(row->describe);
  if (IsOfCareer(*task)) {
    const std::string stage = CareerStageOf(*task);
    mTaskPromptingLabel->text =
        stage.empty() ? Localise("ID_Sundrel_Task_10001weizhandou") : Format(ToText(row->describe), stage);
  }
  if (mKind == ETaskType_Guide && mJump) Datas<Tasks>().TaskPromptingJumpId = mJump;
}

void TaskPromptingUILogic::Record(const StdTaskprompt& limits) {
  if (MayShow(limits)) ++mCurShowCount, ++Datas<Tasks>().LoginShowCount;
}
bool TaskPromptingUILogic::MayShow(const StdTaskprompt& limits) const {
  return mCurShowCount < limits.CurrentMaxNumber && int(Datas<Tasks>().LoginShowCount) < limits.LoginMaxNumber;
}

void TaskPromptingUILogic::OnClickGoToTask() {
  if (!mJump && mKind != ETaskType_Guide)
    return void(OpenByName(mKind == ETaskType_Everyday ? "TaskUILogic" : "DayTaskUILogic"));
  if (!mJump) return;
  Datas<Tasks>().TaskPromptingJumpId = 0;
  QuickUI::ShowQuickUI(mJump);
}
void TaskPromptingUILogic::OnClickClose() {   // not again in this visit
  if (mStdTaskprompt) mCurShowCount = mStdTaskprompt->CurrentMaxNumber;
  Datas<Tasks>().TaskPromptingJumpId = 0;
  HideUI();
}
