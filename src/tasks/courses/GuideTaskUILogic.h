// The lessons of a type of ship, in rounds. One finishes a round's lessons in its battles, then takes its prize, and
// the next round opens. Its parameter is the type.
#pragma once
#include "handlers/activities/novice_guidance.h"
#include "handlers/activities/task_manager.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/screen.h"
#include "ui/lists/TagUI.h"

struct StdNoviceGuidance;
struct StdNoviceGuidanceRound;

// Types hold rounds and rounds hold lessons, each level with its own list of tabs. A choice at one
// level resets those below it, and nothing is stored as finished or taken: that is asked of the
// data at each drawing.
class GuideTaskUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ReloadDatas() override;
  void OnClose() override;

 private:
  // Locked when the course isn't offered or the player hasn't unlocked it.
  struct ShipType : LabelledTag {
    Node mLock{this, "sprLock"};
  };
  // The lock is for rounds past the last open one. mDone means that the prize is taken, not merely
  // that the lessons are finished.
  struct RoundTab : LabelledTag {
    Node mLock{this, "sprLock"}, mDone{this, "Done"};
  };
  struct Lesson : TagItem {
    void Selected(bool isChosen) override { mChosen.SetActive(isChosen); }
    Child<Label> mName{this, "lblName"}, mUnfinished{this, "lblUnCompleted"};
    Node mChosen{this, "Chosen"}, mDone{this, "sprFlag"};
  };
  // Must come before ShowRound or ShowTask, which rely on mRounds and both places.
  void ChooseType(int type);
  void ReSetInfo(int index);
  void ReSetTaskInfo(int index);
  void SetTaskInfo(int index);
  void SetShipTaskTabList();
  void ShowRound();
  void ShowNoRound();   // the type has none
  // Needs a round with at least one lesson.
  void ShowTask();
  void SetBtnGetRewardStatus();
  void OnRewardInfo();
  void OnbtnGetRewardClick();

  Click mClose{this, "btnClose", &GuideTaskUILogic::OnClose};
  TagUI<ShipType> mTypes{this, "grdShipType", &GuideTaskUILogic::ReSetInfo, "prefabShipTypeItem"};
  TagUI<RoundTab> mTabs{this, "grdTaskTabList", &GuideTaskUILogic::ReSetTaskInfo, "prefabTaskTabItem"};
  TagUI<Lesson> mTasks{this, "grdTaskList", &GuideTaskUILogic::SetTaskInfo, "prefabTaskItem"};
  Child<Label> mConditionTitle{this, "lblConditionTitle", "ID_GuideTaskConditionTitle"};
  Child<Label> mConditions{this, "lblConditionTips"};
  Child<Texture> mPicture{this, "texImage"};
  Child<Label> mAboutTitle{this, "lblClearanceTitle", "ID_GuideTaskClearanceTitle"}, mAbout{this, "lblClearanceDes"};
  Child<Label> mRewardTitle{this, "lblRewardTitle", "ID_GuideTaskRewardTitle"};
  Child<Label> mRewardTips{this, "lblRewardTips", "ID_Guide_TaskRewardTips"};
  GUIGrid<TaskItemContentItem> mRewards{this, "grdReward", "prefabRewardItem"};
  Click mAction{this, "btnGetReward", &GuideTaskUILogic::OnbtnGetRewardClick};
  // News of taken prizes can open a further round, so this chooses the round anew; mNews keeps the
  // player's place.
  WhileShown mRewardInfo{this, &GuideTaskUILogic::OnRewardInfo, OnGuidanceGetRewardInfo};
  WhileShown mNews{this, &GuideTaskUILogic::ReloadDatas, OnGuidanceGetRewardUpdate, OnReceiveServerTaskManagerUpdate};

  List<Row<StdNoviceGuidance>> mAllTypes;
  // Replaced as a whole by ChooseType, so a place from the former type means nothing here.
  List<Row<StdNoviceGuidanceRound>> mRounds;   // of the chosen type
  // mType is a value from the table, not a place in mAllTypes; the other two count from 0.
  int mType = 0, mRound = 0, mTask = 0;        // the type, and places in their lists
};
