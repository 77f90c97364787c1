// Treasure Island: tasks dig nine stones away; who has opened them all chooses one great prize.
#pragma once
#include "engine/scene/routine.h"
#include "handlers/activities/activities.h"
#include "handlers/activities/digger.h"
#include "handlers/activities/task_manager.h"
#include "minigames/RichManGameEstateItem.h"

struct StdSudoku;
struct StdSudokuTask;

// Keeps no copy of the event's progress, which is read afresh at each reload. Its own state is
// small: the second last shown, and in the cells what an animation or a click needs later.
class SmallGameActivityDiggerUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;
  void OnUpdate() override;
  // The index must be one that the last reload filled; stones pass their own. This and FillState
  // are public because the stones call them through their owner.
  glm::vec2 PlaceOfState(int index) const;   // on screen
  void FillState(int index);

 private:
  struct State : GUIGridCell {
    Child<Sprite> mFace{this, "."};
  };
  // Its depth and flight outlast a reload. By them Show can tell a new crack from an old one and a
  // running flight from one still to start.
  struct DiggerItem : GUIGridCell {
    void Show(const Row<StdSudoku>& cell);
    void OnClick();
    Routine Open();   // the last stone bursts, and its find flies to its place
    void Crack();

    // Set by Show, which has to run before a click or a flight can use it.
    Row<StdSudoku> mCell;
    // From 0 to 5 once shown; -1 means that there is nothing to compare with yet.
    int mDepth = -1;   // fifths that are dug away
    // Stays true for five seconds after the flight is reported, so that reloads before the answer
    // don't repeat it.
    bool mIsFlying = false;
    Child<Texture> mTexRewardIcon{this, "TexRewardIcon"};
    Child<Sprite> mSprItemMask{this, "SprItemMask"}, mSprItemIndex{this, "SprItemIndex"}, mSprIconBG{this, "SprIconBG"};
    Child<Label> mLblProgress{this, "LblProgress"};
    Node mEffectStoneExplode{this, "YRLA_fx_ui_SmallGameActivityDiggerFrame_huantu"},
        mEffectFly{this, "YRLA_fx_ui_SmallGameActivityDiggerFrame_xuanwo"};
    Click mTouch{this, ".", &DiggerItem::OnClick};
  };
  struct DigTaskItem : GUIGridCell {
    void Show(const StdSudokuTask& task);
    void OnBtnJumpClick();
    // Worked out by Show and kept for the click; the button is hidden when this leads nowhere.
    int mJump = 0;
    Node mRefreshFlag{this, "SprFreshFlag"}, mStateFlag{this, "SprStateFlag"};
    Child<Label> mLblRefreshFlag{this, "LblRefreshFlag", "ID_DiggerGame_TaskTypeTag"}, mLblTaskDes{this, "LblTaskDes"},
        mLblTaskAdd{this, "LblTaskAddProbability"};
    Click mBtnJump{this, "BtnJump", &DigTaskItem::OnBtnJumpClick};
  };
  // Adds a frame and a click to the common prize cell. The click is there even when nothing may be
  // chosen, so OnChoose checks that for itself.
  struct DigCompletedRewardItem : RichManGameEstateItem {
    void OnChoose();
    Node mFrame{this, "YRLA_fx_ui_SmallGameActivityDiggerFrame_SVReward_kuang"};
    Click mChoose{this, ".", &DigCompletedRewardItem::OnChoose};
  };
  struct RecordCell : GUIGridCell {
    Child<Label> mText{this, "LblContext"};
  };
  void ShowCountDown();
  void ShowRewards();
  void SetRecordRedPoint();
  void Choose(std::uint32_t item);
  void OnAwardChosen();
  void OnClickHelpButton();
  void ShowRecordPanel();
  void CloseRecord() { mRecordPanel.SetActive(false); }

  Child<Label> mLblDiggerCountDown{this, "LblDiggerCountDown"};
  GUIGrid<DiggerItem> mDiggerItems{this, "GrdDiggerItem", "DiggerItem"};
  GUIGrid<State> mStates{this, "GridDiggerState", "State"};
  GUIGrid<DigTaskItem> mTasks{this, "GridTask", "Item"};
  GUIGrid<DigCompletedRewardItem> mRewards{this, "GridCompleteReward", "Item"};
  Node mMaskRewardSelect{this, "SprMaskRewardSelect"}, mRecordRedPoint{this, "SprRecordRedPoint"},
      mRecordPanel{this, "RecordPanel"};
  Child<Label> mRewardTips{this, "LblGameOverRewardTips"},
      mRecordTitle{this, "LblRecordTitle", "ID_DiggerGame_DigRecord"};
  GUIGrid<RecordCell> mRecords{this, "MessageGrid", "Template"};
  Click mCloseButton{this, "CloseButton", &SmallGameActivityDiggerUILogic::Close},
      mHelpButton{this, "HelpButton", &SmallGameActivityDiggerUILogic::OnClickHelpButton},
      mBtnRecord{this, "BtnRecord", &SmallGameActivityDiggerUILogic::ShowRecordPanel, "ID_DiggerGame_DigRecord"},
      mBtnRecordClose{this, "BtnRecordClose", &SmallGameActivityDiggerUILogic::CloseRecord};
  // Any of these signals redraws everything, so a handler needn't find out what has changed.
  WhileShown mNews{this,
                   &SmallGameActivityDiggerUILogic::ReloadDatas,
                   OnReceiveSudoInfo,
                   OnReceiveUpdateSudokuProgress,
                   OnReceiveServerTaskManagerUpdate,
                   OnReceiveDiggerDrop,
                   OnReceiveDiggerActivityData};
  // Kept apart from mNews for its sound; OnAwardChosen reloads by itself, so one answer brings one
  // redraw.
  WhileShown mChosen{this, &SmallGameActivityDiggerUILogic::OnAwardChosen, OnReceiveSudoAwardID};
  // Server time in seconds; 0 lets the first update through.
  std::int64_t mTimeShown = 0;
};
