// A pass's tasks: of today, of the week, of the season.
#pragma once
#include "events/passes/pass.h"
#include "ui/framework/screen.h"
#include "ui/lists/SteadyOrder.h"

namespace PROTO_CARNIVAL_PARTY {
struct TTask;
}

class PeaksCombatTaskCardItem : public GUIGridCell {
 public:
  void UpdateItem(const PROTO_CARNIVAL_PARTY::TTask& task);   // one without a row hides it

 private:
  void OnGo();
  void OnClaim();
  Child<Label> mTaskDesc{this, "TaskDesc"}, mTaskProgress{this, "TaskProgress"};
  Child<ProgressBar> mBar{this, "TaskBar"};
  GUIGrid<PrizeCell> mPrizes{this, "RewardGrid", "TaskRewardItem"};
  Click mTaskBtn{this, "TaskBtn", &PeaksCombatTaskCardItem::OnGo, "ID_PeaksCombat_TaskSGoFinish"};
  Click mReciveBtn{this, "ReciveBtn", &PeaksCombatTaskCardItem::OnClaim, "ID_PeaksCombat_TaskRecive"};
  Node mDone{this, "TaskStatus"};
  int mTask = 0, mJump = 0;
};

class PassTasks : public Screen {   // a part of a pass's frame
 public:
  void ShowPass(int group);
  void ReloadDatas() override;

 private:
  void OnTag(int) { ReloadDatas(); }
  void ShowTask(PeaksCombatTaskCardItem& card, int row);
  int mGroup = 0;
  List<Ref<PROTO_CARNIVAL_PARTY::TTask>> mTasks;   // what can be claimed first, what is done last
  SteadyOrder mOrder{this};
  TagUI<PeaksTaskTagItem> mTags{this, "Tags", &PassTasks::OnTag, "Tag"};
  GUIGrid<PeaksCombatTaskCardItem> mGrid{this, "TaskGrid", &PassTasks::ShowTask, "PeaksTaskItem"};
};
