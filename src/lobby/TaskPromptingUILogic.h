// A strip that names one open task, what to do next for it, and leads there. It comes and goes by itself in the
// lobby, as often in each visit and after each login as the rules (StdTaskprompt) allow.
#pragma once
#include "ui/framework/screen.h"

struct StdTaskprompt;

class TaskPromptingUILogic : public Screen {
 public:
  struct Aim {
    int id = 0;               // 0: there is none
    int kind = 0, jump = 0;   // ETaskType, and where it is done
    std::string name, text;
  };
  void ShowUI(const Any& param = nullptr) override;
  void BeginVisit();
  void OnSecond(bool isLobbyFree);
  void OnClose() override { OnClickClose(); }

 private:
  static Row<StdTaskprompt> RulesFor(int taskType);
  void Interrupt();
  bool MayShow(const StdTaskprompt& limits) const;
  void Record(const StdTaskprompt& limits);
  void OnClickGoToTask();
  void OnClickClose();

  Child<Label> mTaskPromptingLabel{this, "TaskPromptingLabel"}, mTaskPromptingName{this, "TaskPromptingName"};
  Click mGoToTask{this, "GoToTask", &TaskPromptingUILogic::OnClickGoToTask, "ID_CheckReward"};
  Click mClose{this, "Close", &TaskPromptingUILogic::OnClickClose};
  Row<StdTaskprompt> mStdTaskprompt;
  int mCurShowCount = 0;    // in this visit
  int mSeconds = 0;         // since it came or went, or the lobby stands free
  bool mWasShown = false;   // in this visit
  Aim mAim;
};
