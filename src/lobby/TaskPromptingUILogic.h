// A strip that names one open task, what to do next for it, and leads there. It stands hidden in the lobby, and may be
// shown so many times in each visit and after each login as the rules (StdTaskprompt) allow.
#pragma once
#include "ui/framework/screen.h"

struct StdTaskprompt;

class TaskPromptingUILogic : public Screen {
 public:
  void ShowUI(const Any& param = nullptr) override;
  void BeginVisit() { mCurShowCount = 0, HideUI(); }
  void OnClose() override { OnClickClose(); }

 private:
  void Record(const StdTaskprompt& limits);
  void OnClickGoToTask();
  void OnClickClose();

  Child<Label> mTaskPromptingLabel{this, "TaskPromptingLabel"}, mTaskPromptingName{this, "TaskPromptingName"};
  Click mGoToTask{this, "GoToTask", &TaskPromptingUILogic::OnClickGoToTask, "ID_CheckReward"};
  Click mClose{this, "Close", &TaskPromptingUILogic::OnClickClose};
  Row<StdTaskprompt> mStdTaskprompt;
  int mCurShowCount = 0;      // in this visit
  int mKind = 0, mJump = 0;   // of the task: ETaskType, and where it is done
};
