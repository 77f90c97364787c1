// What brings tickets for a wheel of fortune: its tasks, and what they pay.
#pragma once
#include "events/cells/TaskButton.h"
#include "handlers/activities/lucky_shooting.h"
#include "handlers/activities/task_manager.h"
#include "ui/cells/PrizeCell.h"
#include "ui/lists/SteadyOrder.h"

namespace PROTO_LUCKYSHOOTING {
struct Task;
}
List<Ref<PROTO_LUCKYSHOOTING::Task>> TasksOfWheel(std::uint32_t activity);   // none: it is paid with money

class WheelTasks : public Screen {   // a part of the wheel's screen
 public:
  void ShowWheel(std::uint32_t activity);
  void ReloadDatas() override;

 private:
  struct TaskRow : GUIGridCell {
    void Init() override;
    void Show(const PROTO_LUCKYSHOOTING::Task& task);
    int mTask = 0;
    Child<Label> mName{this, "Name"}, mProgress{this, "Progress"};
    GUIGrid<PrizeCell> mPrizes{this, "Prizes", "Prize"};
    Slot<TaskButton> mButton{this, "GoToButton"};
  };
  std::uint32_t mActivity = 0;
  SteadyOrder mOrder{this};
  Child<Label> mTitle{this, "Title", "ID_Task"};
  GUIGrid<TaskRow> mRows{this, "Rows", "Row"};
  Click mCloseButton{this, "Close", &WheelTasks::Close};
  WhileShown mChanges{this, &WheelTasks::ReloadDatas, OnReceiveServerTaskManagerUpdate,
                      OnDelegateReceiveLuckyShootingTasks};
};
