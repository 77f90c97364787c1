// The report after battles of the ladder, and after nights among ghosts.
#pragma once
#include "reports/ReportTask.h"
#include "reports/TeamReport.h"
#include "ui/sharing/share_for_gift.h"

// Overrides three steps of TeamReport and binds the template's nodes by path. Fill hands the
// player's own entry to the private Show methods, each of which writes its own group of these
// children. The share button works by itself, through the action given to it here.
class BattleAthleticsReportUILogic : public TeamReport {
 protected:
  void ShowFirstPage() override;
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;
  void GoBack() override;

 private:
  // One line of the standing, a title beside a value; ShowStanding fills the four slots of this
  // type.
  struct Line : GUIGridCell {
    Child<Label> mTitle{this, "Title"}, mValue{this, "Value"};
  };
  void ShowGain(const ReportPlayer& own, bool isOfGhosts);
  void ShowStanding(const ReportPlayer& own, bool isOfGhosts);
  void ShowAwards(const ReportPlayer& own);
  void ShowHonour(const ReportPlayer& own);

  Click mShareButton{this, "SNSShareButton", [] { ShareForGift(SocialNetwork::FightWin); }, "ID_Share"};
  Node mTianTiTower{this, "TianTiTower"}, mTianTiOther{this, "TianTiOther"};
  // Both towers lie under the TianTiTower node, so hiding mTianTiTower hides them as well.
  Slot<ReportTowers> mTeamTower{this, "TianTiTower/TeamTower"}, mEnemyTower{this, "TianTiTower/EnemyTower"};
  Child<Label> mJiSuanTitle{this, "TianTiJiFen"}, mTianTiJifenValue{this, "Score"};
  Child<Sprite> mTianTiIcon{this, "TianTiIcon"};
  Node mTianTiIconZombie{this, "TianTiIconZombie"}, mSparkles{this, "YRLA_ui_tiantijifen"};
  Slot<Line> mNameItem{this, "NameItem"}, mScoreItem{this, "ScoreItem"}, mWinItem{this, "WinItem"},
      mPlayItem{this, "PlayItem"};
  // The first shows only after a tower battle that the player's camp has won, the other two after
  // any tower battle.
  Node mDoubleSp{this, "Double"}, mDoubleSprite1{this, "BaseAward/DoubleSp"},
      mDoubleSprite2{this, "AwardProp/DoubleSp"};
  GUIGrid<BaseAwardItem> mBaseAwardList{this, "BaseAward/Award", "AwardItem"};
  GUIGrid<AwardItem> mDropList{this, "AwardGrid", "AwardItem"};
  Slot<ReportTask> mTaskAward{this, "TaskAward"};
  Child<Label> mHonorScoreDesc{this, "HonorScoreDesc"};
};
