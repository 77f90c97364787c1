// The tasks by which a ship earns her keepsake, one at a time.
#pragma once
#include <optional>

#include "engine/scene/routine.h"
#include "handlers/ships/keepsakes.h"
#include "ships/keepsakes/keepsake_cells.h"
#include "ui/lists/TabPage.h"

// Tab page for the tasks of one ship and her progress towards the keepsake. The page keeps no copy
// of the task: TaskInfo looks it up in the store each time. Its own state is about showing, namely
// which progress has been counted up for which ship, the count now running, and whether a refresh
// waits for its effect. Hiding the page stops the count.
class ExclusiveTaskSubUILogic : public TabPage {
 public:
  void OnOpen(const Any& param) override;   // the ship's id
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  using Info = PROTO_KEEPSAKE::TSCM_TASK_INFO;
  Ref<Info> TaskInfo() const;   // none: the server hasn't told
  void ShowTask(const Info& info);
  void ShowRefresh(const Info& info);
  void ShowProgress(const Info& info);
  void ShowCount(float count, int all);
  // Runs over many frames and ends by recording the target in mSeen. ShowProgress starts it when
  // there is something new to show.
  Routine CountUp(int from, int to, int all);
  void ReceiveTaskInfo(const Info& info);
  void ClickReflesh();
  void ClickReward();

  Slot<KeepsakeFace> mFace{this, "Face"};
  Slot<KeepsakeSkills> mSkills{this, "Skills"};
  // mPicture reaches into the face, so that the page can darken the picture there by itself.
  Child<Texture> mPicture{this, "Face/texWeaponIcon"}, texTaskKeepsake{this, "texTaskKeepsake"};
  Child<Label> lblNotHave{this, "lblNotHave", "ID_Exclusive_NotHave"}, lblTaskDesc{this, "lblTaskDesc"},
      lblTaskProgress{this, "lblTaskProgress"}, lblTaskStarTitle{this, "lblTaskStarTitle", "ID_Exclusive_Desc_10"},
      lblTaskRefleshDesc{this, "lblTaskRefleshDesc", "ID_Exclusive_Desc_11"}, lblReward{this, "lblReward"},
      lblKeepsakeProgress{this, "lblKeepsakeProgress"}, lblProgressAdd{this, "lblProgressAdd"},
      lblBtnTaskRefleshDesc{this, "lblBtnTaskRefleshDesc"}, lblCostNum{this, "lblCostNum"};
  Child<Sprite> sprTaskStar{this, "sprTaskStar"}, sprCostIcon{this, "sprCostIcon"};
  Child<ProgressBar> texProgress{this, "texProgress"}, mTaskBar{this, "TaskBar"};
  Node goHaveTask{this, "goHaveTask"}, goCost{this, "goCost"}, goParSuccess{this, "goParSuccess"},
      goParReflesh{this, "goParReflesh"};
  // goTaskProgress is a button in spite of its name: it claims the reward of a finished task.
  Click btnTaskReflesh{this, "btnTaskReflesh", &ExclusiveTaskSubUILogic::ClickReflesh, "ID_Refersh"},
      goTaskProgress{this, "goTaskProgress", &ExclusiveTaskSubUILogic::ClickReward, "ID_Email_ReceiveAward"};
  // Task messages may start a count and the refresh effect. Changed keepsakes, in the line below,
  // just redraw.
  WhileShown mTasks{this, &ExclusiveTaskSubUILogic::ReceiveTaskInfo, OnReceiveServerExclusiveTaskInfo};
  WhileShown mChanges{this, &ExclusiveTaskSubUILogic::ReloadDatas, OnReceiveServerExclusiveKeepsakeInfo};
  std::uint32_t mShipId = 0;
  // True from the moment a refresh is granted until the next task info for this ship, or until the
  // page is shown again.
  bool mAsksForAnother = false;
  // Holds a value while the bar counts up. ReceiveTaskInfo takes an empty one as leave to start
  // another.
  std::optional<Routine> mCount;
  Dict<std::uint32_t, int> mSeen;   // by ship: what has been counted up here; the server may tell it late
};
