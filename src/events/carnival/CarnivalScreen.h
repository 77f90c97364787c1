// Seven days of an event: tasks and a bargain for each, and one track of chests for all that was done. The events
// differ in their names, their dates and the day on which they open.
#pragma once
#include "data/global/activities/daily_event.h"
#include "handlers/activities/daily_events.h"
#include "handlers/activities/task_manager.h"
#include "ui/cells/PrizeCell.h"
#include "ui/framework/screen.h"
#include "ui/lists/SteadyOrder.h"

// One window serves two uses. Show is given a chest's row, while ShowGrandPrize is given only the
// event and no row.
class CarnivalAwardLogic : public Screen {   // what is in a chest, or what the last day brings
 public:
  void Show(const DailyEvent& event, const Row<StdThe7dayProgressReward>& chest);
  void ShowGrandPrize(const DailyEvent& event);
  void ShowUI(const Any& param = nullptr) override;
  void HideUI() override;

 private:
  void OnClickBuyButton();
  Child<Label> mTitle{this, "Title"}, mInfo{this, "InfoLabel"};
  GUIGrid<PrizeCell> mPrizes{this, "Grid", "Item"};
  Click mCloseButton{this, "AwardCloseButton", &CarnivalAwardLogic::Close};
  Click mBuyButton{this, "BuyButton", &CarnivalAwardLogic::OnClickBuyButton, "ID_Receive"};
  Row<StdThe7dayProgressReward> mChest;   // none: there is nothing to take
};

// The base of the carnival screens. A derived class must say which event it shows, what it is
// called and when it ends; the second tab's name has a default. The days, tabs, tasks, bargain and
// chests are laid out here once for all of them.
class CarnivalScreen : public Screen {
 public:
  void ShowSparkles(bool areSeen);
  void ReloadDatas() override;

 protected:
  // Tasks and prizes end separately because an event may leave its prizes open after its tasks are
  // over: the homecoming gives seven days for the tasks and eight for the prizes.
  struct Times {
    std::int64_t tasks = 0, prizes = 0;   // Unix seconds when they end; 0: nobody knows
  };
  // Returns a fresh DailyEvent at each call and none is kept in a field here, so a derived class
  // may choose its source anew each time.
  virtual DailyEvent Event() const = 0;
  virtual std::string Name(const DailyEvent& event) const = 0;
  // Of the second tab on a day without any
  virtual const char* GoalsName() const { return "ID_Carnival_ShipUpgrade"; }
  virtual Times Ends(const DailyEvent& event) const = 0;
  void ChooseDay(int place);   // 0 to 6, and what waits there
  void ChooseToday();

 private:
  // The values are places in mTabs and mTabPoints, so the order must match the buttons there.
  // Bargain has no entry in mTabNames, which holds the first two only.
  enum Tab { DailyTasks, Goals, Bargain };
  struct Day : GUIGridCell {
    void Show(const DailyEvent& event);
    void OnClick();
    int mPlace = 0;
    Click mButton{this, ".", &Day::OnClick};
    Child<Label> mName{this, "Label"};
    Node mLock{this, "Lock"}, mRedPoint{this, "RedPoint"}, mSelect{this, "Select"};
    Node mSparkle{this, "YRLA_fx_ui_qrkh1"};
  };
  // The click handlers are given no argument, so the row in mTask is what ties a touch to the task
  // that the cell shows. A cell that is filled again needs the new row there too.
  struct TaskCell : GUIGridCell {
    void Show(const DailyEvent& event, const Row<StdTaskManage>& task);
    void OnClickGotoButton();
    void OnClickLingQuButton();
    Child<Label> mDes{this, "DesLabel"}, mProgress{this, "ProgressLabel"};
    GUIGrid<PrizeCell> mPrizes{this, "ItemGrid", "Item"};
    Click mGoToButton{this, "GoToButton", &TaskCell::OnClickGotoButton, "ID_Member_GoTo"};
    Click mLingQuButton{this, "LingQuButton", &TaskCell::OnClickLingQuButton};
    Node mDone{this, "HasDoneButton?"};
    Child<Label> mDoneLabel{this, "HasDoneButton/Label?", "ID_Task_StatusFinished"};
    Row<StdTaskManage> mTask;
  };
  struct AwardButtonCell : GUIGridCell {
    void Show(const DailyEvent& event, const Row<StdThe7dayProgressReward>& chest);
    void OnClickAwardButton();
    Click mButton{this, "AwarddBox", &AwardButtonCell::OnClickAwardButton};
    Node mBox{this, "Sprite"}, mGlow{this, "YRLA_fx_ui_qrkhbx"};
    Row<StdThe7dayProgressReward> mChest;
  };

  void ShowTabs(const DailyEvent& event, int day);
  void ShowTasks(const DailyEvent& event, int day);
  void ShowBargain(const DailyEvent& event, int day);
  void ShowTrack(const DailyEvent& event);
  void OnTab();
  // The event is asked for at the touch, not remembered from the last drawing.
  void OnClickDay7AwdButton() { mAward->ShowGrandPrize(Event()); }
  void OnClickLimitBuyButton();
  // Turns a place among the seven buttons into the event's own day number. With a FirstDay() of 8
  // and the third button chosen, mDay is 2 and the result is 10.
  int ChosenDay(const DailyEvent& event) const { return event.FirstDay() + mDay; }

  SteadyOrder mOrder{this};
  // mDay is a place from 0 to 6, not a day number; go through ChosenDay() where the event's day is
  // meant. Both fields outlive a redraw, so ReloadDatas, which takes no argument, can find the
  // choice here.
  int mDay = 0, mTab = DailyTasks;
  Child<Label> mCaption{this, "Caption"}, mTitle{this, "TitleEffectLabel"}, mTime1Label{this, "Time1Label"},
      mTime2Label{this, "Time2Label"};
  Child<Label> mRewardDesc{this, "RewardDesc?", "ID_Carnival_CumulativeRewardTips1"};
  // Seven nodes are named one by one, so this list and DailyEvent::kDays must change together.
  Slot<Day> mDays[DailyEvent::kDays]{{this, "Day1"}, {this, "Day2"}, {this, "Day3"}, {this, "Day4"},
                                     {this, "Day5"}, {this, "Day6"}, {this, "Day7"}};
  Child<Toggle> mTabs[3]{{this, "TaskTypeGrid/Button1", &CarnivalScreen::OnTab, "ID_Carnival_DayTask"},
                         {this, "TaskTypeGrid/Button2", &CarnivalScreen::OnTab, "ID_Carnival_ShipUpgrade"},
                         {this, "TaskTypeGrid/Button3", &CarnivalScreen::OnTab, "ID_Carnival_LimitGood"}};
  // These labels lie inside the first two buttons of mTabs, whose captions are set there to begin
  // with.
  Child<Label> mTabNames[2]{{this, "TaskTypeGrid/Button1/Label"}, {this, "TaskTypeGrid/Button2/Label"}};
  Node mTabPoints[3]{{this, "TaskTypeGrid/Button1/RedPoint"},
                     {this, "TaskTypeGrid/Button2/RedPoint"},
                     {this, "TaskTypeGrid/Button3/RedPoint"}};
  Node mNodeTasks{this, "Tasks"}, mNodeLimit{this, "Limit"};
  GUIGrid<TaskCell> mTaskGrid{this, "Tasks/Grid", "Task"};
  GUIGrid<PrizeCell> mLimitGrid{this, "Limit/Grid", "Item"};
  Child<Label> mYuanJia{this, "YuanJiaLabel"}, mXianJia{this, "XianJiaLabel"}, mPrice{this, "XianJiaNumLabel"};
  Child<Sprite> mLimitCurrency{this, "CurrencySprite"};
  Click mLimitBuyButton{this, "LimitBuy", &CarnivalScreen::OnClickLimitBuyButton};
  Child<ProgressBar> mProgressBar{this, "ProgressBar"};
  GUIGrid<AwardButtonCell> mChests{this, "Boxes/Grid", "Box"};
  Click mDay7AwdButton{this, "Day7Award", &CarnivalScreen::OnClickDay7AwdButton, "ID_Check"};
  Click mCloseButton{this, "CloseButton", &CarnivalScreen::Close};
  Part<CarnivalAwardLogic> mAward{this, "AwardFrame"};
  // Two signals lead to the same full reload: one for the event, one for the task manager.
  // ReloadDatas can therefore run at moments the player did not cause.
  WhileShown mChanges{this, &CarnivalScreen::ReloadDatas, OnDailyEventUpdate, OnReceiveServerTaskManagerUpdate};
};
