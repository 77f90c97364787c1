// A new captain's week: the tasks of a day, a star for each that is finished, the day's own gift, and those of the
// week.
#pragma once
#include "handlers/activities/newcomer_week.h"
#include "tasks/week/WeekStage.h"
#include "tasks/week/WeekTask.h"
#include "ui/lists/SteadyOrder.h"
#include "ui/lists/TagUI.h"

// The chosen day is the one thing the screen remembers about the week. Tasks, stars and the day's
// gift follow it, while the chests and the bar are the same on each tab.
class NewerTaskUILogic : public Screen {
 public:
  bool IsBaseUI() const override { return true; }
  void OnOpen(const Any& param) override;   // on the latest day
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  // Writes only the time left; all else waits for ReloadDatas.
  void OnUpdate() override;

 private:
  // The label and the lock take turns: an open day shows its name, a closed one the lock.
  struct DayTag : TagItem {
    Child<Label> lblDay{this, "lblDay"};
    Node goLock{this, "goLock"}, sprRed{this, "sprRed"};
  };
  // One for each task of the day, lit by how many are finished.
  struct Star : GUIGridCell {
    Node mLight{this, "Light"};
  };
  void ShowDays();
  void ShowStages();
  void RefleshBtnDayReward();
  void OnClickDay(int index);
  void ClickDayReward();
  void ClickHelp();

  Click mClose{this, "btnClose", &NewerTaskUILogic::Close};
  Click mHelp{this, "btnHelp", &NewerTaskUILogic::ClickHelp};
  Child<Label> mTimeLeft{this, "lblDownTime"};

  TagUI<DayTag> mDays{this, "listGrdDays", &NewerTaskUILogic::OnClickDay, "prefabDay"};
  GUIGrid<WeekTask> mTasks{this, "listGrdTask", "prefabTask"};
  SteadyOrder mOrder{this};
  Child<Label> mDayTitle{this, "lblTitle1", "ID_New7Day_Desc_2"};
  Child<Texture> mDayPrize{this, "texDayItem"};
  GUIGrid<Star> mStars{this, "listGrdStar", "prefabStar"};
  Click mTake{this, "btnGetReward", &NewerTaskUILogic::ClickDayReward};
  Child<Sprite> mTakeFace{this, "sprGetReward"};

  Child<ProgressBar> mBar{this, "pbarTask"};
  Child<Label> mBarTitle{this, "lblProgressTitle", "ID_New7Day_Desc_1"}, mBarValue{this, "lblProgressValue"};
  // All stages but the last, which goes to mLastStage.
  GUIGrid<WeekStage> mStages{this, "listGrdProgressReward", "prefabProgressReward"};
  Slot<WeekStage> mLastStage{this, "goprefabProgressReward"};
  // Redraws after server news, but only while the screen is shown.
  WhileShown mNews{this, &NewerTaskUILogic::ReloadDatas, OnNewcomerWeekUpdate};

  // Counts from 1; the tab's index is one less.
  int mDay = 1;
};
