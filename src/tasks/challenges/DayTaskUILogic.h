// The day's challenges, a card for each, in tabs by their kind.
#pragma once
#include "handlers/player/special_tasks.h"
#include "tasks/challenges/DayTaskItemButton.h"
#include "ui/cells/PlayerGoldDimaondUI.h"
#include "ui/lists/TagUI.h"

// The tabs, the cards and the line of times are all drawn from the Tasks data. The screen itself
// keeps only the kinds on its tabs and the chosen one, so a reload leaves the player in the same
// tab while that kind exists.
class DayTaskUILogic : public Screen {
 public:
  void ReloadDatas() override;

 private:
  void InitDayTaskTag();
  void ShowCards();
  void OnTaskTypeTagClick(int index);
  void OnTaskUpdate(const PROTO_SPECIALTASK::TSM_SPECIALTASK_UPDATE& news);
  void OnClickMonthXunZhangGo();

  Click mCloseButton{this, "CloseButton", &DayTaskUILogic::Close};
  Child<Label> mTitle{this, "Title", "ID_DayTask"}, mTitleInfo{this, "TitleInfo", "ID_DayTask_Info"};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  TagUI<LabelledTag> mTypes{this, "TypeGrid", &DayTaskUILogic::OnTaskTypeTagClick, "TypeItem"};
  Child<Label> mTimesInfo{this, "TimesInfo"};
  GUIGrid<DayTaskItemButton> mCards{this, "TagGrid"};
  Node mMonthCardXunzhangTip{this, "MonthCardXunzhangTip"};
  Click mBtnXunzhangGo{this, "BtnXunzhangGo", &DayTaskUILogic::OnClickMonthXunZhangGo};
  WhileShown mNews{this, &DayTaskUILogic::ReloadDatas, OnReceiveServerSpecialTaskListUpdate,
                   OnReceiveServerSpecialFreshInfoUpdate};
  // Kept apart from the full reload, because a card can be compared with its successor only before
  // it is filled again.
  WhileShown mUpdate{this, &DayTaskUILogic::OnTaskUpdate, OnReceiveServerSpecialTaskUpdate};

  // In the order of the tabs: a touched tab's index is looked up here, so both must be filled
  // together.
  List<int> mKinds;   // of StdDayTask, a tab for each
  // A kind, not a place in mKinds; -1 while there are no kinds.
  int mCurTaskType = -1;
};
