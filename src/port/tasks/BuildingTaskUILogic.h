// What the port asks for: where the main line stands, side tasks and daily ones.
#pragma once
#include "data/global/port/port_tasks.h"
#include "engine/widgets/tween.h"
#include "handlers/activities/task_manager.h"
#include "handlers/port/port_tasks.h"
#include "ui/cells/CarrerRewardItem.h"
#include "ui/common/PopUp.h"
#include "ui/lists/TagUI.h"

// The window keeps no copy of the task list: ReloadDatas reads it anew and hands each group to a
// BuildingTaskGroup, which draws itself and calls back to Claim through Owner. Between calls it
// remembers just the pending claim and its slide.
class BuildingTaskUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void HideUI() override;

 private:
  // The values are tab indices, so their order must match the array of tab names and red points in
  // ReloadDatas.
  enum Tab { ZhuXian, ZhiXian, MeiRi };
  struct TaskTag : LabelledTag {
    Node mRedPoint{this, "RedPoint"};
  };
  // A task, or several that count as one
  struct BuildingTaskGroup : GUIGridCell {
    // Shows one condition as a text with either "3/5" or the done label, depending on whether the
    // progress has reached its target.
    struct BuildingTaskItem : GUIGridCell {
      void Reload(const BuildingTaskTTask& task);
      Child<Label> mMessage{this, "TaskMsgLabel"}, mProgress{this, "TaskProgressLabel"},
          mDone{this, "TaskProgressOKLabel", "ID_Task_Finished"};
    };
    void UpdateUseData(const Ref<BuildingTaskDataJH>& group);
    void OnClickGo() { BuildingTaskGoWindow(GetGuidID(*mData)); }
    void OnClickClaim() { Owner<BuildingTaskUILogic>().Claim(*this); }
    Child<Label> mName{this, "TaskNameLabel"};
    GUIGrid<BuildingTaskItem> mTasks{this, "TaskGrid", "TaskItem"};
    GUIGrid<CarrerRewardItem> mRewards{this, "RewardGrid", "RewardItem"};
    // The empty handler is intended for a state with nothing to do; UpdateUseData shows at most
    // one of these three buttons, and none once the group is rewarded.
    Click mNotYet{this, "WWCButton", [] {}, "ID_BuildingTask_WWC"};
    Click mGo{this, "QWButton", &BuildingTaskGroup::OnClickGo, "ID_BuildingTask_QW"};
    Click mClaim{this, "LQButton", &BuildingTaskGroup::OnClickClaim, "ID_BuildingTask_LQJL"};
    Node mFinished{this, "Finished"};
    Child<Label> mFinishedLabel{this, "FinisLabel", "ID_Task_Finished"};
    // Set by UpdateUseData and dereferenced by both click handlers, so a group has to be filled
    // before it can be clicked.
    Ref<BuildingTaskDataJH> mData;
  };
  // mContent is the part that slides away, while the cell itself keeps its place in the grid.
  // Claim also uses this type to tell a card from mMain.
  struct BuildingTaskCard : BuildingTaskGroup {
    Node mContent{this, "CenterAnrchor"};
  };

  void OnTab(int tab);
  void Claim(BuildingTaskGroup& group);
  void SendClaim();

  Child<Label> mTitle{this, "TitleLabel", "ID_BuildingTask_Title"};
  Click mCloseButton{this, "CloseButton", &BuildingTaskUILogic::Close};
  TagUI<TaskTag> mTabs{this, "TagGrid", &BuildingTaskUILogic::OnTab, "TagButton"};
  Slot<BuildingTaskGroup> mMain{this, "HasTaskPanel"};
  Child<Label> mRewardTitle{this, "JiangLTxtLabel", "ID_BuildingTask_JLWP"};
  Node mList{this, "CardScroll"};
  GUIGrid<BuildingTaskCard> mCards{this, "TaskBaseGrid", "TaskBaseItem"};
  Node mNoTask{this, "NoTaskSprite"};
  Child<Label> mNoTaskLabel{this, "NoTaskLabel", "ID_BuildingTask_NoTask"};
  // Any of these signals redraws the whole window, except during a slide, when ReloadDatas waits
  // for the claim to go out.
  WhileShown mChanges{this, &BuildingTaskUILogic::ReloadDatas, OnReceiveServerTaskManagerUpdate,
                      OnDelegateReceiveBuildingTask_TaskList, OnReceiveServerBuildingLevelLimetedUpdate};

  std::string mClaimed;   // a task whose card is on its way out; then the server hears of it
  // Not owned here: if the tween disappears early, OnUpdate finds null and sends the claim.
  Weak<TweenPosition> mSlide;
};
