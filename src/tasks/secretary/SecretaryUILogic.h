// The secretary: what is worth doing today, and what the chosen ship still lacks. Each entry leads to where it is done.
#pragma once
#include "handlers/matches/rankings.h"
#include "handlers/ships/keepsakes.h"
#include "tasks/secretary/errands.h"
#include "ui/framework/screen.h"

// Declares the secretary's window with its two tabs, its list of entries and the figure that
// speaks. Both tab buttons go through ShowTab, which switches mTaskType and refreshes the entries
// and the spoken line. The two server listeners write into mAnswers, which each redraw hands to
// the entries, so an answer needs no entry to be on screen yet.
struct StdSecretaryTask;

class SecretaryUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void HideUI() override;
  void ReloadDatas() override;

 private:
  // The values are data: they are matched against TaskMode and also used as row ids for the
  // voices, so they must stay 1 and 2.
  enum Mode { Doing = 1, Rank };   // TaskMode
  struct Entry : GUIGridCell {
    void UpdateInfo(const Row<StdSecretaryTask>& row, const Secretary::Answers& answers);
    void SetFlag(const StdSecretaryTask& row);
    void OnbtnGoOnClick();
    Child<Label> mName{this, "lblName"}, mDescription{this, "lblDes"}, mProgress{this, "lblProgress"};
    Child<Sprite> mFlag{this, "sprFlag"};
    Node mLine{this, "sprItemBGLine"};
    Child<ProgressBar> mBar{this, "sldProgress"};
    Click mGoOn{this, "btnGoOn", &Entry::OnbtnGoOnClick, "ID_Secretary_BtnGetGotoTxt"};
    // Set by UpdateInfo and needed by the button, which follows the entry last shown in this cell.
    Row<StdSecretaryTask> mStdData;
  };
  void OnbtnTabDoingClick() { ShowTab(Doing); }
  void OnbtnTabRankClick() { ShowTab(Rank); }
  void ShowTab(Mode mode);
  void SetCosplay();   // she says something new
  void OnReciveDatas(const PROTO_RANKING::TSM_RANKING_RESULT_TEMPLATE_3& ranking);
  void ReceiveTaskInfo(const PROTO_KEEPSAKE::TSCM_TASK_INFO& task);

  Click mClose{this, "btnClose", &SecretaryUILogic::Close};
  Child<Label> mTitle{this, "lblTitle", "ID_Secretary_Title"}, mWords{this, "lblCosplay"};
  Child<Texture> mFigure{this, "texCosplay"};
  Click mDoingTab{this, "btnTabDoing", &SecretaryUILogic::OnbtnTabDoingClick, "ID_Secretary_btnTabDoing"};
  Click mRankTab{this, "btnTabRank", &SecretaryUILogic::OnbtnTabRankClick, "ID_Secretary_btnTabRank"};
  Node mDoingMark{this, "btnTabDoing/Background"}, mRankMark{this, "btnTabRank/Background"};
  GUIGrid<Entry> mEntries{this, "grdTask", "prefabTaskItem"};
  WhileShown mRanking{this, &SecretaryUILogic::OnReciveDatas, NetDataReceiver_Depot::OnReceiveRankDataSimple3};
  WhileShown mKeepsake{this, &SecretaryUILogic::ReceiveTaskInfo, OnReceiveServerExclusiveTaskInfo};

  Mode mTaskType = Doing;
  // Emptied at each showing, before the new requests are sent.
  Secretary::Answers mAnswers;
};
