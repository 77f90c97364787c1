// The main voyage: a chain of tasks that leads through the game, chapter by chapter. One chapter is unfolded. The next
// thing to do stands at the left, in short; prizes fly to where they are counted.
#pragma once
#include <set>

#include "engine/scene/routine.h"
#include "handlers/activities/task_manager.h"
#include "tasks/voyage/VoyageNode.h"
#include "ui/cells/PlayerGoldDimaondUI.h"

class TaskChainUILogic : public Screen {
 public:
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;
  void OnUpdate() override;
  void Unfold(const StdTaskMainLine& chapter);   // or folds it again
  void JumpToTaskPos(int taskId);

 private:
  void FillNode(VoyageNode& cell, int row);
  MainTasks::Stop Find(int taskId) const;
  void ListNodes();
  float Step() const;   // from one stop to the next
  float View() const;   // how much of the strip is seen
  MainTasks::Stop GrandPrize() const;
  void ScrollTo(int row);
  void ShowCurrent();
  void ShowChapterProgress();
  void AskForMissing();
  void OnAward(std::uint32_t taskId);
  Routine FlyPrize(int taskId);
  SceneObject& NewPiece(const std::string& picture, glm::vec2 from, glm::vec2 to);

  void OnClickHelp();
  void OnClickGuide();
  void OnbtnQuickUIClick();
  void OnClickShowReward();
  void OnbtnGrandPrizeClick();
  void OnbtnCurrentTaskPosClick();
  void OnbtnSkipTaskClick();

  Click mClose{this, "btnClose", &TaskChainUILogic::Close};
  Click mHelp{this, "btnHelp", &TaskChainUILogic::OnClickHelp};
  Slot<PlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  GUIGrid<VoyageNode> mNodes{this, "grdMember", &TaskChainUILogic::FillNode, "cellMember"};

  Child<Label> mLeftHeading{this, "lblLeftCurrentTaskName"}, mLeftName{this, "lblLeftTaskName"},
      mLeftContent{this, "lblTaskContent"}, mLeftProgress{this, "lblProgress"};
  Child<Texture> mLeftIcon{this, "texLeftCurrentTask"};
  Child<ProgressBar> mLeftBar{this, "sldProgress"};
  Click mGo{this, "btnQuickUI", &TaskChainUILogic::OnbtnQuickUIClick, "ID_TaskMainLine_ButtonJump"};

  Node mChapterProgress{this, "goTaskProgress"};
  Child<Label> mChapterCount{this, "lblTaskProgressNum"};
  Click mGuide{this, "btnGuide", &TaskChainUILogic::OnClickGuide};
  Node mGuideOn{this, "sprGuide"}, mSkippedNews{this, "spr_RedPoint"};
  Click mShowReward{this, "btnShowReward", &TaskChainUILogic::OnClickShowReward, "ID_TaskMainLine_Award"};
  Click mGrandPrize{this, "btnGrandPrize", &TaskChainUILogic::OnbtnGrandPrizeClick};
  Child<Texture> mGrandPrizeIcon{this, "texGrandPrizeIcon"};
  Click mCurrentPos{this, "btnCurrentTaskPos", &TaskChainUILogic::OnbtnCurrentTaskPosClick,
                    "ID_TaskMainLine_TaskCurrent"};
  Click mSkipTask{this, "btnSkipTask", &TaskChainUILogic::OnbtnSkipTaskClick, "ID_TaskMainLine_ToDoTask"};
  WhileShown mNews{this, &TaskChainUILogic::ReloadDatas, OnReceiveServerTaskManagerUpdate};
  WhileShown mAward{this, &TaskChainUILogic::OnAward, OnReceiveServerMainlineGuidanceTaskAward};

  List<MainTasks::Stop> mChain, mShown;
  MainTasks::Place mPlace;
  glm::vec3 mStripStart{0};
  int mOpenChapter = 0;             // TaskGroup; 0: all are folded
  std::set<std::uint32_t> mAsked;   // chapters that the server was asked for
};
