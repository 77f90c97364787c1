#include "lobby/TaskPromptingUILogic.h"

#include "data/global/player/player.h"
#include "data/global/player/prompted_task.h"
#include "data/global/player/tasks.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdTask.h"
#include "tables/StdTaskprompt.h"
#include "ui/common/QuickUI.h"

void TaskPromptingUILogic::ShowUI(const Any& param) {
  enum { kEveryday = 1, kHints };   // ID
  const auto task = PromptedTask();
  const auto row = task ? GetMetaData<StdTask>(int(task->taskid)) : Row<StdTask>();
  if (!row) return HideUI();
  mKind = row->taskType, mJump = row->Jump;
  mStdTaskprompt = GetMetaData<StdTaskprompt>(mKind == ETaskType_Everyday ? kEveryday : kHints);
  if (mStdTaskprompt && Datas<Player>().MilitaryRank() < mStdTaskprompt->UnlockGradeLevel) return HideUI();
  Screen::ShowUI(param);
  if (mStdTaskprompt) Record(*mStdTaskprompt);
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
  std::uint32_t& sinceLogin = Datas<Tasks>().LoginShowCount;
  if (mCurShowCount < limits.CurrentMaxNumber && int(sinceLogin) < limits.LoginMaxNumber) ++mCurShowCount, ++sinceLogin;
}

void TaskPromptingUILogic::OnClickGoToTask() {
  if (mKind != ETaskType_Guide) return void(OpenByName(mKind == ETaskType_Everyday ? "TaskUILogic" : "DayTaskUILogic"));
  if (!mJump) return;
  Datas<Tasks>().TaskPromptingJumpId = 0;
  QuickUI::ShowQuickUI(mJump);
}
void TaskPromptingUILogic::OnClickClose() {   // not again in this visit
  if (mStdTaskprompt) mCurShowCount = mStdTaskprompt->CurrentMaxNumber;
  Datas<Tasks>().TaskPromptingJumpId = 0;
  HideUI();
}
