// The report after most battles.
#pragma once
#include "handlers/matches/arena.h"
#include "reports/OwnShip.h"
#include "reports/ReportItem.h"
#include "reports/ReportTask.h"
#include "reports/TabbedReport.h"

// Extends TabbedReport with the player's earnings, the season's figures and the list of all
// players. Fill draws what the report holds, and two messages, heeded while the screen is shown,
// add what comes later: one redraws the best results through ShowBest, the other offers a crate
// through OnSupplies.
class BattleReportUILogic : public TabbedReport {
 public:
  void OnClose() override;
  void HighlightSelectRole(const std::string& roleId) override;

 protected:
  void ShowFirstPage() override;
  void OnEverybody() override;
  void Fill(const Report& report, const Ref<ReportPlayer>& own) override;

 private:
  // A row of award cells, shared by all five groups; ShowAwards and ShowCards decide how many
  // cells each one gets.
  struct AwardGroup : GUIGridCell {
    GUIGrid<BaseAwardItem> mCells{this, "Award", "AwardItem"};
  };
  void OnShare();
  void ShowAwards(const ReportPlayer& own);
  void ShowCards(const BattleAwards& awards);
  void ShowSeason(const ReportPlayer& own);
  // The message handler below is bound to a method of this screen, so the call to the slot goes
  // through here.
  void ShowBest() { mPlayerInfo->ShowBest(); }
  // Reached by message while the screen is shown, and from ShowFirstPage for an offer that came
  // earlier.
  void OnSupplies();

  Click mSNSShareButton{this, "SNSShareButton", &BattleReportUILogic::OnShare, "ID_Share"};
  Node mGuildClose{this, "GuideClose"};   // shows newcomers how it goes on

  Node mScores{this, "Scores"};    // where points win
  Node mWhy{this, "Scores/Why"};   // they lost
  Child<Label> mOwnScore{this, "OwnScore"}, mOtherScore{this, "OtherScore"};
  Slot<OwnShip> mPlayerInfo{this, "PlayerInfo"};
  Slot<AwardGroup> mAllAward{this, "AllAward"}, mBaseAward{this, "BaseAward"}, mMvpAward{this, "MvpAward"},
      mDCardAward{this, "DCardAward"}, mOtherAward{this, "OtherAward"};
  Slot<ReportTask> mTaskAward{this, "TaskAward"};
  // Fill shows either this or mSeasonInfoObj, never both.
  Node mAwardGroup{this, "AwardProp"};
  GUIGrid<AwardItem> mDropList{this, "AwardGrid", "AwardItem"};

  Node mSeasonInfoObj{this, "SeasonInfo"};
  Child<Label> mSeasonScore{this, "SeasonScore"}, mSeasonFightNum{this, "SeasonFightCut"},
      mSeasonScoreNum{this, "SeasonScoreNum"}, mCurSeasonScore{this, "CurSeasonScore"};

  Node mBounty{this, "ReportTypeGrid/Bounty"};
  GUIGrid<ReportItem> mReportList{this, "ReportGrid", "ReportItem"};
  WhileShown mSupplements{this, &BattleReportUILogic::ShowBest, OnReceiveBattleReportShip};
  WhileShown mSupplies{this, &BattleReportUILogic::OnSupplies, OnReceiveSuppliesInfo};   // he has found a crate
};
