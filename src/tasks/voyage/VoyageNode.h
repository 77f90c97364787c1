// One stop of the main voyage: a chapter, or a task with its prize and the one thing that can be done about it. Its
// object bears the task's number, so that a guide can point at it: "210101/btnReceive".
#pragma once
#include "data/global/activities/main_tasks.h"
#include "ui/cells/TaskItemContentItem.h"
#include "ui/framework/screen.h"

// The picture of a stop: the ship that it gives, its prize, or the sign of what opens.
std::string PictureOf(const StdTaskMainLine& node);
std::string NameOf(const StdTaskMainLine& node);
void ShowProgress(const StdTaskMainLine& node, const Child<ProgressBar>& bar, const Child<Label>& text);

class VoyageNode : public GUIGridCell {
 public:
  void Init() override;
  void ReloadData(MainTasks::Stop node, MainTasks::Stop current, bool leadsOn);

 private:
  void ShowState(bool isReached, bool isCurrent);
  void OnPrizePress(SceneObject& pressed, bool isPressed);
  void OnFunctionPress(SceneObject& pressed, bool isPressed);
  void OnShipClick();
  void OnbtnReceiveClick();
  void OnbtnQuickUIClick();
  void OnbtnSkipClick();
  void OnChapterClick();

  Node mChapter{this, "goChapter"}, mTask{this, "goTask"}, mCurrent{this, "sprCurrentTaskState"};
  Child<Texture> mChapterIcon{this, "texChapterIcon"}, mShip{this, "texAlbumIcon"}, mFunction{this, "texFunction"};
  Child<Label> mChapterTitle{this, "lblChapterTitle2"}, mTaskName{this, "lblTaskName"}, mShipName{this, "lblAlbumName"},
      mContent{this, "lblTaskContent"}, mProgress{this, "lblProgress"};
  Child<ProgressBar> mBar{this, "sldProgress"};
  Child<Sprite> mState{this, "sprTaskState"}, mLine{this, "sprLine"};
  Slot<TaskItemContentItem> mItem{this, "goprefabItem"};
  Click mReceive{this, "btnReceive", &VoyageNode::OnbtnReceiveClick};
  Click mQuickUI{this, "btnQuickUI", &VoyageNode::OnbtnQuickUIClick, "ID_TaskMainLine_ButtonJump"};
  Click mSkip{this, "btnSkip", &VoyageNode::OnbtnSkipClick};
  Click mOpen{this, "btnChapter", &VoyageNode::OnChapterClick};
  Click mShipPage{this, "btnAlbum", &VoyageNode::OnShipClick};
  MainTasks::Stop mNode;
};
